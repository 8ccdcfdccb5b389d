// What a login asks for itself, from its first request to its last record. The server knows nobody before it:
// so this is sent at once, and all else waits until the login is complete. What it brings belongs to the
// player who arrives; open screens see the one who was there (see client/PlayerArrival).
//
//   LoginWork login;                     // up to the end of the block
//   net.RequestToServer(order, take);    // `take` will be a part of it, too
//
// What somebody else calls later, a popup for example, is handed over with Keep.
#pragma once
#include <functional>
#include <utility>

namespace vyr {

class LoginWork {
  public:
    explicit LoginWork(bool isOn = true) : _before(std::exchange(_isOn, isOn)) {}
    ~LoginWork() { _isOn = _before; }
    LoginWork(const LoginWork&) = delete;

    static bool IsOn() { return _isOn; }

    // Runs as what it is now, a part of the login or none, whoever calls it.
    template <class R, class... Args>
    static std::function<R(Args...)> Keep(std::function<R(Args...)> action) {
        if (!action) return nullptr;
        return [isOn = _isOn, action = std::move(action)](Args... args) {
            LoginWork same(isOn);
            return action(std::forward<Args>(args)...);
        };
    }
    template <class F>
    static auto Keep(F action) {
        return Keep(std::function(std::move(action)));
    }

  private:
    static inline bool _isOn = false;
    bool _before;
};

}  // namespace vyr
