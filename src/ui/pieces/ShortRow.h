// A row in a list that scrolls: in the middle where it is shorter than the window, else from its left edge
// on.
//
//     view->ResetPosition();
//     CenterShortRow(*cardRow, *view);
#pragma once

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {

void CenterShortRow(engine::Grid& row, const engine::ScrollView& view);

}  // namespace vyr
