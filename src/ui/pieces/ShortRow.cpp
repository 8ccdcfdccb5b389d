/*
 * Moves the row sideways only, measured by the cells it shows; with none it stays where it is.
 */
#include "ui/pieces/ShortRow.h"

#include <algorithm>

#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"

namespace vyr {

void CenterShortRow(engine::Grid& row, const engine::ScrollView& view) {
    std::vector<engine::Object*> cells = row.Shown();
    if (cells.empty()) return;
    engine::Rect window = view.GetPanel()->Area();
    // CellWidth includes the gap, and the last cell needs none: 3 cells of 110 with a gap of 10
    // take 320, so a window of 400 has 80 free, 40 on each side.
    float cell = row.CellWidth - row.Gap, free = window.width - row.CellWidth * float(cells.size()) + row.Gap;
    glm::vec3 place = row.GetObject()->LocalPosition();
    place.x = window.x + std::max(0.0f, free / 2) + cell / 2 - cells.front()->LocalPosition().x;
    row.GetObject()->SetLocalPosition(place);
}

}  // namespace vyr
