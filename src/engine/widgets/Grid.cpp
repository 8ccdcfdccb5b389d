#include "engine/widgets/Grid.h"

#include <algorithm>
#include <glm/common.hpp>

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

void Grid::GuessCells(glm::vec2 size) {
    if (glm::vec2(CellWidth, CellHeight) != _guessed) return;
    CellWidth = size.x, CellHeight = size.y;
    _guessed = _room = size;
}

glm::vec2 Grid::FitCells(const std::vector<Object*>& shown) {
    glm::vec2 largest{0.0f};
    for (const Object* child : shown) {
        Rect area = AreaBelow(*child);
        largest = glm::max(largest, glm::vec2(area.width, area.height) * glm::vec2(child->LocalScale()));
    }
    if (glm::vec2(CellWidth, CellHeight) != _guessed || largest.x <= 0) return {0, 0};
    constexpr float Gap = 6;
    _guessed = largest + Gap;
    CellWidth = _guessed.x, CellHeight = _guessed.y;
    return _room.x > 0 ? (_guessed - _room) * 0.5f : glm::vec2(0);
}

void Grid::Reposition() {
    std::vector<Object*> shown = Shown();
    glm::vec2 shift = FitCells(shown);
    int count = int(shown.size()), perLine = MaxPerLine > 0 ? std::min(MaxPerLine, count) : count;
    if (count == 0) return;
    int lines = (count + perLine - 1) / perLine;
    bool isInRows = Order == GridOrder::Rows;
    // The cells' middles reach from the first to the last one.
    glm::vec2 reach{float((isInRows ? perLine : lines) - 1) * CellWidth,
                    float((isInRows ? lines : perLine) - 1) * CellHeight};
    glm::vec2 part = PartOf(Corner), start{-reach.x * part.x, reach.y * (1 - part.y)};
    start += Start + shift * (1.0f - 2.0f * part);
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
    Start = from.Start;
    _guessed = from._guessed;
    _room = from._room;
}

}  // namespace engine
