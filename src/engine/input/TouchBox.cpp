#include "engine/input/TouchBox.h"

COMPONENT(engine::TouchBox)

namespace engine {

void TouchBox::AddDeclared(Component& owner, std::function<void(TouchBox&)> clicked) {
    Clicked.Add([owner = Ref<Component>(&owner), clicked](TouchBox& box) {
        if (owner) clicked(box);
    });
    _declared.push_back({&owner, std::move(clicked)});
}

}  // namespace engine
