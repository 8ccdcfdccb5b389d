/*
 * Turns a press or a drag on the bar into a scroll position of the list given to Init.
 */
#include "ui/pieces/ListScrollBar.h"

#include <algorithm>

#include "core/client/QzDragPanel.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(vyr::ListScrollBar)

namespace vyr {

void ListScrollBar::Init(QzDragPanel& list) {
    _list = &list;
    _touches->SetPassesDrag(false);
    _touches->Pressed.Add([this](TouchBox&, bool isPressed) {
        if (isPressed) Follow();
    });
    _touches->Dragged.Add([this](TouchBox&, glm::vec2) { Follow(); });
}

void ListScrollBar::Follow() {
    glm::vec2 finger = Input::PlaceOn(*GetObject(), Input::FingerOn(*_touches));
    Rect bar = _touches->Area();
    if (bar.height <= 0) return;
    // 0 at the bar's top, 1 at its bottom: with the top at 300, a height of 400 and the finger at
    // 200, it is 0.25.
    _list->MoveByScroll(std::clamp((bar.Top() - finger.y) / bar.height, 0.0f, 1.0f));
    _list->ScrollView()->Restrict();
}

}  // namespace vyr
