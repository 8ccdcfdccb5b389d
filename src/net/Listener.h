// A place for one listener. It ends with the handle that its owner keeps, so no screen is called after its
// end.
#pragma once
#include <functional>
#include <memory>

namespace vyr {

using ListenerHandle = std::shared_ptr<void>;

template <class... Args>
class Listener {
  public:
    using Call = std::function<void(Args...)>;

    [[nodiscard]] ListenerHandle Set(Call call) {
        auto kept = std::make_shared<Call>(std::move(call));
        _call = kept;
        return kept;
    }
    void Clear() { _call.reset(); }

    // False when nobody listens. The listener may set another one meanwhile.
    bool Tell(Args... args) const {
        std::shared_ptr<Call> call = _call.lock();
        if (call) (*call)(args...);
        return call != nullptr;
    }

  private:
    std::weak_ptr<Call> _call;
};

}  // namespace vyr
