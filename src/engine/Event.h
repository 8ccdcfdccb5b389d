// Lists of handlers, which code can run too: touchBox->Clicked.Run().
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

namespace engine {

template <class... Args>
class Event {
  public:
    using Handler = std::function<void(Args...)>;

    // Returns the number by which it can be removed.
    uint32_t Add(Handler handler) {
        _entries.push_back({++_lastId, std::move(handler)});
        return _lastId;
    }
    void Remove(uint32_t id) {
        std::erase_if(_entries, [id](const Entry& entry) { return entry.Id == id; });
    }
    void Clear() { _entries.clear(); }
    bool IsEmpty() const { return _entries.empty(); }

    // In the order in which they were added. A handler may change the list: that counts from the next run.
    void Run(Args... args) const {
        std::vector<Entry> entries = _entries;
        for (Entry& entry : entries) entry.Call(args...);
    }

  private:
    struct Entry {
        uint32_t Id;
        Handler Call;
    };
    std::vector<Entry> _entries;
    uint32_t _lastId = 0;
};

}  // namespace engine
