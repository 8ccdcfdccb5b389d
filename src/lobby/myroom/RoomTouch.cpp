/*
 * Follows a touch frame by frame until it is clear what it was, then calls click or press once, or
 * neither.
 */
#include "lobby/myroom/RoomTouch.h"

#include <glm/geometric.hpp>

#include "core/client/QzInputManager.h"
#include "engine/Clock.h"

namespace vyr {

Routine CoRoomTouch(int touchId, std::function<void()> click, std::function<void()> press) {
    constexpr float ClickTime = 0.25f, PressTime = 0.5f, Still = 10;
    glm::vec2 way(0.0f);
    for (float timer = 0;; timer += Clock::Delta()) {
        bool isStill = glm::length(way) < Still;
        if (QzInputManager::EndTouch(touchId)) {
            // A touch let go after 0.4 seconds is neither.
            if (timer < ClickTime && isStill) click();
            co_return;
        }
        if (press && timer >= PressTime) {
            if (isStill) press();
            co_return;
        }
        // Moves add up as vectors: 12 right and 12 back left count as still.
        way += QzInputManager::GetMove(touchId);
        co_await NextFrame();
    }
}

}  // namespace vyr
