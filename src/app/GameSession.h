// From the title to the next restart. What an old session still waits for must not reach the new one:
//
//   net.ConnectWhenReachable(host, InSession([this] { Login(); }), …);
#pragma once
#include <cstdint>
#include <functional>
#include <utility>

namespace vyr {

class GameSession {
  public:
    static uint32_t Number();
    static void End();  // from now on, what belongs to it is dropped
};

template <class Action>
auto InSession(Action action) {
    return [number = GameSession::Number(), action = std::move(action)](auto&&... values) {
        if (number == GameSession::Number()) action(std::forward<decltype(values)>(values)...);
    };
}

}  // namespace vyr
