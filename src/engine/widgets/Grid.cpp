/*
 * Places children by their middles, with y falling from line to line. Reposition() collects the
 * children, guesses the cell size if nobody has set one, finds how many go in a line, and counts
 * on from the place of the first. The guess is kept in _guessed and in the cell size itself; as
 * long as the two are equal, each call guesses anew.
 */
#include "engine/widgets/Grid.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/widgets/ScrollView.h"

COMPONENT(engine::Grid)

namespace engine {

std::vector<Object*> Grid::Shown() const {
    std::vector<Object*> shown;
    for (Object* child : GetObject()->Children()) {
        if (!child->IsTemplate() && (child->IsActiveSelf() || !SkipsInactive)) shown.push_back(child);
    }
    if (SortsByName) {
        // Letter by letter, so "item10" comes before "item2". Children of the same name keep their
        // order.
        std::stable_sort(shown.begin(), shown.end(),
                         [](const Object* a, const Object* b) { return a->Name() < b->Name(); });
    }
    return shown;
}

void Grid::FitCells(const std::vector<Object*>& shown) {
    if (HasOwnCells()) return;
    glm::vec2 largest{0.0f};
    for (const Object* child : shown) {
        Rect area = AreaBelow(*child);
        largest = glm::max(largest, glm::vec2(area.width, area.height) * glm::vec2(child->LocalScale()));
    }
    if (largest.x <= 0) return;
    // A largest child of 80 by 40 with a Gap of 12 gives cells of 92 by 52. Once somebody sets
    // CellWidth to 100 it differs from _guessed, and the size is left alone.
    _guessed = largest + Gap;
    CellWidth = _guessed.x, CellHeight = _guessed.y;
}

glm::vec2 Grid::RoomForEach() const {
    if (HasOwnCells() || !_room) return {CellWidth - Gap, CellHeight - Gap};
    return {_room->width, _room->height};
}

// A strip that is pushed sideways has one line, whatever its length.
int Grid::PerLine(int count) const {
    if (MaxPerLine > 0) return std::min(MaxPerLine, count);
    const ScrollView* view = GetObject()->GetComponentInParents<ScrollView>();
    bool isInRows = Order == GridOrder::Rows;
    ScrollDirection along = isInRows ? ScrollDirection::Horizontal : ScrollDirection::Vertical;
    if (!_room || (view && view->Direction == along)) return count;
    float room = isInRows ? _room->width : _room->height, cell = isInRows ? CellWidth : CellHeight;
    // The last cell needs no gap behind it, and 1 forgives rounding: a room of 624 with a Gap of
    // 12 and cells of 212 gives 637 / 212, so 3. A cell wider than the room still gets a line.
    return std::clamp(int((room + Gap + 1) / std::max(cell, 1.0f)), 1, count);
}

// The middles of the cells reach from the first to the last one.
glm::vec2 Grid::FirstPlace(glm::vec2 reach) const {
    glm::vec2 part = PartOf(Corner);
    // From here on y counts from the top, so TopLeft becomes 0, 0 and puts the first child at the
    // grid's own place if there is no room.
    part.y = 1 - part.y;
    if (!_room) return glm::vec2(-reach.x, reach.y) * part;
    glm::vec2 cell{CellWidth - Gap, CellHeight - Gap},
        left = glm::vec2(_room->width, _room->height) - cell - reach;
    return {_room->x + cell.x / 2 + left.x * part.x, _room->Top() - cell.y / 2 - left.y * part.y};
}

void Grid::Reposition() {
    std::vector<Object*> shown = Shown();
    // With no children PerLine() would have no valid range and the division below no divisor.
    if (shown.empty()) return;
    FitCells(shown);
    int count = int(shown.size()), perLine = PerLine(count), lines = (count + perLine - 1) / perLine;
    bool isInRows = Order == GridOrder::Rows;
    // In columns a line runs downwards, so perLine and lines change places.
    glm::vec2 start = FirstPlace({float((isInRows ? perLine : lines) - 1) * CellWidth,
                                  float((isInRows ? lines : perLine) - 1) * CellHeight});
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
    Gap = from.Gap;
    // Goes along with the cell size, or the copy would take a guess for a size that was set.
    _guessed = from._guessed;
    _room = from._room;
}

}  // namespace engine
