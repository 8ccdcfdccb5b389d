/*
 * Stacks rows upwards from the lower left corner of the scroll window, beginning with the last.
 */
#include "lobby/chat/MessageRows.h"

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"

namespace vyr {

void StackUp(const ScrollView& view, const std::vector<Object*>& rows) {
    const Panel& panel = *view.GetPanel();
    Rect window = panel.Area();  // wherever it has scrolled to
    float left = window.x - panel.ClipOffset().x, bottom = window.y - panel.ClipOffset().y;
    for (size_t i = rows.size(); i-- > 0;) {
        Rect row = ElementOn(*rows[i])->Area();
        // Subtracting the area's corner aligns its edge, wherever the row's own origin lies.
        rows[i]->SetLocalPosition({left - row.x, bottom - row.y, 0});
        bottom += row.height;
    }
}

}  // namespace vyr
