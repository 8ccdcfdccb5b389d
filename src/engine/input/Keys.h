// The keys of a keyboard. The back key of a phone is Escape.
#pragma once
#include "core/common/Enum.h"

namespace engine {

// clang-format off
ENUM(Key, int32_t, None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
     Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
     F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
     Left, Right, Up, Down, Space, Enter, Escape, Backspace, Delete, Tab, Home, End, PageUp, PageDown,
     LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, Plus, Minus, Comma, Period)
// clang-format on

}  // namespace engine
