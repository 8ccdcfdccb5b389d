/*
 * Explains one stat in a bubble that is placed beside the touched object but kept within the
 * popup's width.
 */
#include "lobby/character/popups/PopupStatDetail.h"

#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupStatDetail)

namespace vyr {

void PopupStatDetail::SetDetail(const Values& values) {
    constexpr glm::vec3 ToBubble{200, 84, 0};  // its tip points at the stat
    statDetailLabel->SetText(GameTexts::GetStatDetailText(values.stat));
    glm::vec3 place{0};
    // The object lies elsewhere in the tree, so its position is first brought into this popup's
    // space. Without an object the bubble sits in the middle.
    if (values.beside) place = GetObject()->ToLocal(values.beside->Position()) + ToBubble;
    // How far the bubble's centre may go to either side. With widths of 1280 and 400 it is 440, so
    // an x of 600 becomes 440. The bubble must not be wider than the popup, or the bounds of the
    // clamp would cross.
    float room = (GetComponent<Widget>()->Width() - bubbleObj->GetComponent<Widget>()->Width()) / 2;
    bubbleObj->SetLocalPosition({std::clamp(place.x, -room, room), place.y, 0});
}

// What it speaks of stays bright.
void PopupStatDetail::ShowDetail() { Blind()->SetBlindColor({1, 1, 1, 1 / 255.f}); }

}  // namespace vyr
