// Brings one of its object's children to the middle of the scroll view around it: the nearest when a drag
// ends, or the one that it is told.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {

class ScrollView;

class CenterOnChild : public Component {
  public:
    Event<Object*> Centered;  // as soon as it is chosen
    Event<> Finished;         // when it has arrived

    Object* Current() const { return _current; }
    void CenterOn(Object* child);
    void Recenter();  // on the nearest

    void OnWake() override;

  private:
    Ref<ScrollView> _view;
    Ref<Object> _current;
};

}  // namespace engine
