// Those who wait for one request, all of whom are called when it ends:
//
//   if (!_refresh.Begin(std::move(end))) return;       // it runs already
//   Ask(…, [waiting = _refresh.Running()](…) { waiting->End(true); });
//
// The request holds the list too, so that nobody is lost when a new login replaces the player meanwhile.
#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace vyr {

template <class... Args>
class Waiting {
  public:
    using Call = std::function<void(Args...)>;

    class List {
      public:
        // Whoever waits anew from within a call belongs to the next request.
        void End(Args... args) {
            IsOver = true;
            for (const Call& call : std::exchange(Calls, {})) {
                if (call) call(args...);
            }
        }

      private:
        friend Waiting;
        std::vector<Call> Calls;
        bool IsOver = false;
    };

    // True when the request is still to be sent.
    bool Begin(Call call) {
        bool isFirst = !IsRunning();
        if (isFirst) _list = std::make_shared<List>();
        _list->Calls.push_back(std::move(call));
        return isFirst;
    }
    bool IsRunning() const { return _list && !_list->IsOver; }
    const std::shared_ptr<List>& Running() const { return _list; }

  private:
    std::shared_ptr<List> _list;
};

}  // namespace vyr
