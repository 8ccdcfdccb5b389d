// What a game fetches after each login, one thing after the other: the new day, what screens had asked for
// before, schedules, clan, room.
#pragma once
#include <functional>

namespace vyr {

void LoginStepCheck(std::function<void()> end);

}  // namespace vyr
