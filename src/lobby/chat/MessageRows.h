// Messages in a scroll view: rows of any height above each other, the newest at its lower edge. A row stays with
// its message; those of messages that have left show the new ones.
//
//   Template<MessageRow> NAMED(pattern, Inside(scrollView));
//   MessageRows<MessageRow, uint64_t> _rows;
//
//   _rows.Show(*pattern, messages, [](const ChatMessage* message) { return message->Id; },
//              [](const ChatMessage* message, MessageRow& row) { row.Set(*message); });
//   StackUp(*scrollView, _rows.Objects());
#pragma once
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"
#include "engine/Scene.h"

namespace engine {
class ScrollView;
}

namespace vyr {
using namespace engine;

void StackUp(const ScrollView& view, const std::vector<Object*>& rows);  // the last one at the lower edge

template <class Row, class Id>
class MessageRows {
  public:
    template <class Item, class IdOf, class Fill>
    void Show(const Row& pattern, const std::vector<Item>& items, IdOf idOf, Fill fill) {
        Dict<Id, Ref<Row>> old = std::exchange(_rows, Dict<Id, Ref<Row>>(Present));
        for (const Item& item : items) {
            Id id = idOf(item);
            const Ref<Row>* kept = old.Find(id);
            _rows.TryAdd(id, kept ? *kept : Ref<Row>());
            old.Remove(id);
        }
        std::vector<Ref<Row>> spare = old.Values();
        for (const Item& item : items) {
            Ref<Row>& row = _rows.At(idOf(item));
            if (row) continue;
            if (spare.empty()) spare.push_back(MakeInstance(&pattern, pattern.GetObject()->Parent()));
            row = spare.back();
            spare.pop_back();
            row->On();
            fill(item, *row);
        }
        for (const Ref<Row>& row : spare) row->GetObject()->Destroy();
    }
    void Clear() {
        for (const auto& [id, row] : _rows) row->GetObject()->Destroy();
        _rows.Clear();
    }

    Row* Find(Id id) const {
        const Ref<Row>* row = _rows.Find(id);
        return row ? row->Get() : nullptr;
    }
    const Dict<Id, Ref<Row>>& All() const { return _rows; }
    std::vector<Object*> Objects() const {
        std::vector<Object*> objects;
        for (const auto& [id, row] : _rows) objects.push_back(row->GetObject());
        return objects;
    }

  private:
    Dict<Id, Ref<Row>> _rows{Present};
};

}  // namespace vyr
