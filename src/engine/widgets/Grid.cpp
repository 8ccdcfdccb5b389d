#include "engine/widgets/Grid.h"

#include <algorithm>

COMPONENT(engine::Grid)

namespace engine {

std::vector<Object*> Grid::Shown() const {
    std::vector<Object*> shown;
    for (Object* child : GetObject()->Children()) {
        if (!child->IsTemplate() && (child->IsActiveSelf() || !SkipsInactive)) shown.push_back(child);
    }
    if (SortsByName) {
        std::stable_sort(shown.begin(), shown.end(),
                         [](const Object* a, const Object* b) { return a->Name() < b->Name(); });
    }
    return shown;
}

void Grid::Reposition() {
    std::vector<Object*> shown = Shown();
    int count = int(shown.size()), perLine = MaxPerLine > 0 ? std::min(MaxPerLine, count) : count;
    if (count == 0) return;
    int lines = (count + perLine - 1) / perLine;
    bool isInRows = Order == GridOrder::Rows;
    // The cells' middles reach from the first to the last one.
    glm::vec2 reach{float((isInRows ? perLine : lines) - 1) * CellWidth,
                    float((isInRows ? lines : perLine) - 1) * CellHeight};
    glm::vec2 part = PartOf(Corner), start{-reach.x * part.x, reach.y * (1 - part.y)};
    for (int i = 0; i < count; i++) {
        int inLine = i % perLine, line = i / perLine;
        float x = start.x + float(isInRows ? inLine : line) * CellWidth;
        float y = start.y - float(isInRows ? line : inLine) * CellHeight;
        shown[i]->SetLocalPosition({x, y, shown[i]->LocalPosition().z});
    }
}

void Grid::OnCopy(const Component& original) {
    const Grid& from = static_cast<const Grid&>(original);
    Order = from.Order;
    CellWidth = from.CellWidth;
    CellHeight = from.CellHeight;
    MaxPerLine = from.MaxPerLine;
    SkipsInactive = from.SkipsInactive;
    Corner = from.Corner;
    SortsByName = from.SortsByName;
}

}  // namespace engine
