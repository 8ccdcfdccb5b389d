// Follows one finger: GetTouchId tells that a press has begun, and with its id the others go on frame by
// frame.
#pragma once
#include <glm/vec2.hpp>

namespace vyr::QzInputManager {

int GetTouchId();  // of the first finger that came down in this frame, or -1
bool GetTouchPosition(int fingerId, glm::vec2& position);  // false, and (0, 0), when it is not down
glm::vec2 GetMove(int fingerId);                           // since the last frame
// How far the only two fingers moved apart since the last frame; 1 is the screen from corner to corner.
float GetSpread();
bool EndTouch(int fingerId);  // it left in this frame, or is gone
bool EndTouch();              // any finger, or the mouse button, was lifted in this frame

}  // namespace vyr::QzInputManager
