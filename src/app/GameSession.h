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

template <class R, class... Args>
std::function<void(Args...)> SessionFunction(std::function<R(Args...)> action) {
    return [number = GameSession::Number(), action = std::move(action)](Args... values) {
        if (number == GameSession::Number()) action(std::forward<Args>(values)...);
    };
}
template <class Action>
auto InSession(Action action) {
    return SessionFunction(std::function(std::move(action)));
}

}  // namespace vyr
