// Lists of handlers, which code can run too: touchBox->Clicked.Run().
//
//   field->Changed.Add(this, &SearchBar::Refresh);   // ends with the component
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/Bound.h"

namespace engine {

template <class... Args>
class Event {
  public:
    using Handler = std::function<void(Args...)>;

    // Returns the number by which it can be removed.
    uint32_t Add(Handler handler) { return Put({0, std::move(handler), {}}); }
    // The handler may leave out what the event tells.
    template <class T, class Action>
    uint32_t Add(T* owner, Action action) {
        auto call = Bound(owner, std::move(action));
        if constexpr (std::is_invocable_v<decltype(call), Args...>)
            return Put({0, std::move(call), Ref<T>(owner).Any()});
        else
            return Put({0, [call = std::move(call)](Args...) { call(); }, Ref<T>(owner).Any()});
    }
    void Remove(uint32_t id) {
        std::erase_if(_entries, [id](const Entry& entry) { return entry.Id == id; });
    }
    void Clear() { _entries.clear(); }
    bool IsEmpty() const { return _entries.empty(); }

    // In the order in which they were added. A handler may change the list: that counts from the next run.
    void Run(Args... args) const {
        std::vector<Entry> entries = _entries;
        for (Entry& entry : entries) {
            if (!entry.IsOver()) entry.Call(args...);
        }
    }

  private:
    struct Entry {
        uint32_t Id;
        Handler Call;
        AnyRef Owner;  // none: it has no end

        bool IsOver() const { return Owner.Key() != 0 && !Owner.Get(); }
    };
    uint32_t Put(Entry entry) {
        std::erase_if(_entries, [](const Entry& old) { return old.IsOver(); });
        entry.Id = ++_lastId;
        _entries.push_back(std::move(entry));
        return _lastId;
    }

    std::vector<Entry> _entries;
    uint32_t _lastId = 0;
};

}  // namespace engine
