/*
 * Places children in a grid in three passes: measure each child with AreaBelow, find the widest
 * cell of each column and the highest of each row, then set the positions. Nothing follows later
 * changes by itself, so whoever adds, hides or resizes a child calls Reposition again.
 */
#include "engine/widgets/Table.h"

#include <algorithm>
#include <vector>

#include "engine/widgets/UiElement.h"

COMPONENT(engine::Table)

namespace engine {

void Table::Reposition() {
    struct Cell {
        Object* Child;
        Rect Area;  // around the child's own place
    };
    std::vector<Cell> cells;
    for (Object* child : GetObject()->Children()) {
        if (child->IsTemplate() || (SkipsInactive && !child->IsActiveSelf())) continue;
        // Measured in the child's own units, so where it stands now has no influence. The scale
        // then brings the area into the units of the table, in which positions are set.
        Rect area = AreaBelow(*child);
        glm::vec3 scale = child->LocalScale();
        cells.push_back(
            {child, {area.x * scale.x, area.y * scale.y, area.width * scale.x, area.height * scale.y}});
    }
    // At least one column, even without children, because the number is a divisor below. The rows
    // are rounded up: 5 cells in 2 columns need 3.
    size_t columns = Columns > 0 ? size_t(Columns) : std::max<size_t>(1, cells.size());
    std::vector<float> widths(columns), heights((cells.size() + columns - 1) / columns);
    for (size_t i = 0; i < cells.size(); i++) {
        widths[i % columns] = std::max(widths[i % columns], cells[i].Area.width + 2 * Padding.x);
        heights[i / columns] = std::max(heights[i / columns], cells[i].Area.height + 2 * Padding.y);
    }
    float x = 0, y = 0;
    for (size_t i = 0; i < cells.size(); i++) {
        const Cell& cell = cells[i];
        // y counts upwards, so rows go below 0 unless GoesUp is set. In either case top is the
        // upper edge of the row, and cells hang from it.
        float height = heights[i / columns], top = GoesUp ? y + height : y;
        // Takes off the area's own offset, so that its edge and not the child's origin meets the
        // padding. With a padding of 5, an area from -50 to 50 puts the child at x + 55.
        cell.Child->SetLocalPosition(
            {x + Padding.x - cell.Area.x, top - Padding.y - cell.Area.Top(), cell.Child->LocalPosition().z});
        x += widths[i % columns];
        if (i % columns != columns - 1) continue;
        x = 0;
        y += GoesUp ? height : -height;
    }
}

void Table::OnCopy(const Component& original) {
    const Table& from = static_cast<const Table&>(original);
    Columns = from.Columns;
    Padding = from.Padding;
    SkipsInactive = from.SkipsInactive;
    GoesUp = from.GoesUp;
}

}  // namespace engine
