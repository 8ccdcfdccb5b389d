/*
 * Types composed letters early when something else ends them, and drops the device's own copy if
 * it comes within 0.2 seconds.
 */
#include "engine/input/InputMethod.h"

#include <algorithm>
#include <utility>

#include "engine/Clock.h"
#include "engine/input/Input.h"

namespace engine {

static bool IsAscii(std::string_view text) {
    return std::ranges::all_of(text, [](char c) { return static_cast<signed char>(c) >= 0; });
}

void InputMethod::Take(std::string_view text) {
    if (Clock::RealTime() > _earlyUntil) _early.clear();
    // The copy may come in pieces: with "ab" awaited, "a" is dropped and "b" stays awaited.
    if (!text.empty() && _early.starts_with(text)) {
        _early.erase(0, text.size());
        _isReset = false;  // it has nothing left to forget
        return;
    }
    bool isSingle = text.size() == 1;
    // A single byte, such as a full stop, ends the letters composed before it, so they are typed
    // first.
    if (isSingle && !IsAscii(_composed)) Finish();
    if (text == _composed) _composed.clear();
    Engine::Get<Input>().TypeText(text);
}

void InputMethod::Finish() {
    constexpr double LatestCopy = 0.2;
    if (_composed.empty()) return;
    _early = std::exchange(_composed, {});
    _earlyUntil = Clock::RealTime() + LatestCopy;
    _isReset = true;
    Engine::Get<Input>().TypeText(_early);
}

// Not when the next letters have begun meanwhile.
bool InputMethod::TakeReset() { return std::exchange(_isReset, false) && _composed.empty(); }

}  // namespace engine
