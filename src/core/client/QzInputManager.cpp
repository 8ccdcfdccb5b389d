/*
 * Answers questions about the touches of the current frame and keeps no state, so the caller holds
 * on to the id from GetTouchId and passes it in again each frame. An id that the engine no longer
 * lists gives a zero position and movement, and counts as ended.
 */
#include "core/client/QzInputManager.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

namespace vyr::QzInputManager {

using engine::Input;
using engine::Touch;
using engine::TouchPhase;

int GetTouchId() {
    for (const Touch& touch : Input::Touches()) {
        if (touch.Phase == TouchPhase::Began) return touch.Finger;
    }
    return -1;
}

bool GetTouchPosition(int fingerId, glm::vec2& position) {
    const Touch* touch = Input::FindTouch(fingerId);
    bool isDown = touch && touch->Phase != TouchPhase::Ended && touch->Phase != TouchPhase::Cancelled;
    position = isDown ? touch->Position : glm::vec2(0);
    return isDown;
}

glm::vec2 GetMove(int fingerId) {
    const Touch* touch = Input::FindTouch(fingerId);
    return touch && touch->Phase == TouchPhase::Moved ? touch->Movement : glm::vec2(0);
}

float GetSpread() {
    const std::vector<Touch>& touches = Input::Touches();
    if (touches.size() != 2) return 0;
    glm::vec2 way = touches[1].Position - touches[0].Position;
    // Taking back both movements gives the gap of one frame ago. If it is (300, 0) now, and the
    // second finger moved by (20, 0) and the first by (-10, 0), it was (270, 0); on a screen of
    // 600 by 800 the result is 30 / 1000 = 0.03.
    glm::vec2 before = way - GetMove(touches[1].Finger) + GetMove(touches[0].Finger);
    glm::vec2 screen(engine::Screen::Width(), engine::Screen::Height());
    return (glm::length(way) - glm::length(before)) / std::max(glm::length(screen), 1.0f);
}

bool EndTouch(int fingerId) {
    const Touch* touch = Input::FindTouch(fingerId);
    return !touch || touch->Phase == TouchPhase::Ended;
}

bool EndTouch() {
    const std::vector<Touch>& touches = Input::Touches();
    return Input::WasMouseReleased() || std::any_of(touches.begin(), touches.end(), [](const Touch& touch) {
               return touch.Phase == TouchPhase::Ended;
           });
}

}  // namespace vyr::QzInputManager
