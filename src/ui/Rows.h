// The rows of a short list: made when they are first needed, and used again by their position.
//
//     Child<Grid> NAMED(grid);
//     Template<GuideRow> NAMED(rowPattern, Inside(grid));
//     Rows<GuideRow> _rows;
//
//     _rows.Show(*rowPattern, int(quests.size()), [&](int i, GuideRow& row) { row.Set(quests[i]); });
//
// What a row needs only once, such as its handlers, is given to it when it is made:
//
//     _rows.Show(*rowPattern, count, [&](int, GuideRow& row) { row.Init(…); },
//                [&](int i, GuideRow& row) { … });
//
// Hundreds of rows belong into a RowList (ui/pieces), which has only those that can be seen.
#pragma once
#include <vector>

#include "engine/Scene.h"
#include "engine/widgets/Grid.h"

namespace vyr {
using namespace engine;

template <class Row>
class Rows {
  public:
    // They stand beside their pattern; a grid there closes up.
    template <class Fill>
    void Show(const Row& pattern, int count, Fill fill) {
        Show(pattern, count, [](int, Row&) {}, fill);
    }
    template <class Begin, class Fill>
    void Show(const Row& pattern, int count, Begin begin, Fill fill) {
        Object* parent = pattern.GetObject()->Parent();
        size_t made = _rows.size();
        while (int(_rows.size()) < count) _rows.push_back(MakeInstance(&pattern, parent));
        for (int i = 0; i < int(_rows.size()); i++) _rows[size_t(i)]->SetActive(i < count);
        for (; made < _rows.size(); made++) begin(int(made), *_rows[made]);
        for (int i = 0; i < count; i++) fill(i, *_rows[size_t(i)]);
        _count = count;
        if (Grid* grid = parent->GetComponent<Grid>()) grid->Reposition();
    }

    int Count() const { return _count; }  // of those that show
    Row& operator[](int index) const { return *_rows.at(size_t(index)); }

  private:
    std::vector<Ref<Row>> _rows;
    int _count = 0;
};

}  // namespace vyr
