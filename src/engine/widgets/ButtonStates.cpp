/*
 * Finds out which objects belong to a button that is held or greyed. Refresh lists the states of
 * the active touch boxes, and Of climbs from an object to the nearest box in that list. While no
 * button is held or grey the list stays empty, and Of answers at once.
 */
#include "engine/widgets/ButtonStates.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"

namespace engine {

static ButtonStates::State StateOf(const TouchBox& box) {
    return {.IsPressed = Input::IsHeld(box), .IsDisabled = box.GreysWhenOff() && !box.IsEnabled()};
}

static bool HasRaisedGround(const Object& button) {
    for (const Sprite* sprite : button.GetComponentsInChildren<Sprite>()) {
        if (sprite->IsRaised()) return true;
    }
    return false;
}

void ButtonStates::Refresh() {
    _found.clear();
    bool isAnySpecial = std::ranges::any_of(_boxes, [](const TouchBox* box) {
        State state = StateOf(*box);
        return state.IsPressed || state.IsDisabled;
    });
    if (!isAnySpecial) return;
    for (const TouchBox* box : _boxes) {
        if (!box->IsActive()) continue;
        State state = StateOf(*box);
        if (state.IsPressed) state.IsRaised = HasRaisedGround(*box->GetObject());
        // Boxes in their usual state are listed too, so that one inside a pressed button answers
        // for itself.
        _found.emplace_back(box->GetObject(), state);
    }
    // Sorted by address, as the binary search in Of needs it.
    std::ranges::sort(_found, {}, &std::pair<const Object*, State>::first);
}

// The nearest touch box decides.
ButtonStates::State ButtonStates::Of(const Object& object) const {
    if (_found.empty()) return {};
    for (const Object* at = &object; at; at = at->Parent()) {
        auto found = std::ranges::lower_bound(_found, at, {}, &std::pair<const Object*, State>::first);
        if (found != _found.end() && found->first == at) return found->second;
    }
    return {};
}

}  // namespace engine
