// How buttons look while they are used: pressed under a finger, grey without touches. Everything on and below
// the object of a touch box belongs to it, so that no screen has to say it.
#pragma once
#include <vector>

#include "engine/Engine.h"

namespace engine {

class Object;
class TouchBox;

class ButtonStates : public Service {
  public:
    static constexpr float PressDepth = 6;  // how far a raised button goes down

    struct State {
        bool IsPressed = false, IsDisabled = false;
        bool IsRaised = false;  // it has a ground that stands out
    };
    void Add(TouchBox& box) { _boxes.push_back(&box); }
    void Remove(TouchBox& box) { std::erase(_boxes, &box); }

    void Refresh();  // before each picture
    State Of(const Object& object) const;

  private:
    std::vector<TouchBox*> _boxes;                        // that ever woke
    std::vector<std::pair<const Object*, State>> _found;  // sorted; empty when no button is in another state
};

}  // namespace engine
