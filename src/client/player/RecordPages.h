// Records that the server sends ahead of an answer, without telling whose they are:
//
//   Ask(order, [pages = RecordPages::Listen()](const ResponseActEventGetMyInfo&) {
//       for (const auto& clear : pages->Take<StageClearInstance>()) …
//
// Who waits at the same time shares them: the server answers one after another.
#pragma once
#include "net/Listener.h"
#include "net/packets/PlayerPackets.h"

namespace vyr {

class RecordPages {
  public:
    static std::shared_ptr<RecordPages> Listen();

    void Add(const ResponsePlayerLoadInstanceList& page) { _pages.push_back(page); }
    // Those of a kind that have come since the last answer.
    template <class T>
    std::vector<std::shared_ptr<T>> Take() {
        std::vector<std::shared_ptr<T>> records;
        for (const ResponsePlayerLoadInstanceList& page : std::exchange(_pages, {}))
            page.ForEach<T>([&](const std::shared_ptr<T>& record) { records.push_back(record); });
        return records;
    }
    void Drop() { _pages.clear(); }  // there was no answer

  private:
    std::vector<ResponsePlayerLoadInstanceList> _pages;
    ListenerHandle _listener;
};

}  // namespace vyr
