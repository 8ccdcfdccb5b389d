#include "ui/pieces/ScrollTabRow.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(vyr::ScrollTabRow)

namespace vyr {

// How far the content moves so that a tab stands in the middle of the window, or as near as the ends allow.
static float WayToMiddle(float tab, float tabLength, float window, float length, float start, float end) {
    float wanted = tab + tabLength / 2 - length / 2;
    return window - std::clamp(wanted, start, std::max(start, end - length));
}

void ScrollTabRow::Select(int index) {
    TabRow::Select(index);
    if (index < 0 || index >= Count()) return;
    Rect tab = AreaIn(*(*this)[index].GetObject(), GetObject()), window = _view->GetPanel()->Area(),
         all = _view->Content();
    glm::vec3 way(0);
    if (_view->Direction == ScrollDirection::Horizontal)
        way.x = WayToMiddle(tab.x, tab.width, window.x, window.width, all.x, all.Right());
    else
        way.y = WayToMiddle(tab.y, tab.height, window.y, window.height, all.y, all.Top());
    _view->SpringTo(GetObject()->LocalPosition() + way * GetObject()->LocalScale());
}

}  // namespace vyr
