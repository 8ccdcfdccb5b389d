// A place for one listener, the newest. It ends with the handle that its owner keeps, so no screen is called
// after its end; then the one before it listens again.
#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace vyr {

using ListenerHandle = std::shared_ptr<void>;

template <class... Args>
class Listener {
  public:
    using Call = std::function<void(Args...)>;

    [[nodiscard]] ListenerHandle Set(Call call) {
        auto kept = std::make_shared<Call>(std::move(call));
        _calls.push_back(kept);
        return kept;
    }
    void Clear() { _calls.clear(); }

    // False when nobody listens. The listener may set another one meanwhile.
    bool Tell(Args... args) {
        while (!_calls.empty() && _calls.back().expired()) _calls.pop_back();
        std::shared_ptr<Call> call = _calls.empty() ? nullptr : _calls.back().lock();
        if (call) (*call)(args...);
        return call != nullptr;
    }

  private:
    std::vector<std::weak_ptr<Call>> _calls;
};

}  // namespace vyr
