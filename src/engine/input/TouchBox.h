// An area that takes touches. Its events may be run by code too: box->Clicked.Run(*box).
#pragma once
#include <glm/vec2.hpp>

#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {

class TouchBox : public Component {
  public:
    Event<TouchBox&> Clicked;             // pressed and released on it
    Event<TouchBox&, bool> Pressed;       // true when the finger comes down, false when it leaves
    Event<TouchBox&, glm::vec2> Dragged;  // by so much

    // Handlers that were declared, not added at run time: copies of this box keep them.
    void AddDeclared(Component& owner, std::function<void(TouchBox&)> clicked);

  private:
    friend class Builder;
    struct Declared {
        Ref<Component> Owner;
        std::function<void(TouchBox&)> Clicked;
    };
    std::vector<Declared> _declared;
};

}  // namespace engine
