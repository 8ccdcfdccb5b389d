/*
 * Shows a good with its drop factor, and on a tap opens the popup of the event whose schedule id
 * Set has stored.
 */
#include "ui/icon/CommonDropEventIcon.h"

#include "core/common/FormatText.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::CommonDropEventIcon)

namespace vyr {

void CommonDropEventIcon::Init(int depth, bool isDrag) {
    InitIcon(depth, 1, isDrag);
    // The inner icon takes no touches, so that a tap is left to the icon around it.
    itemIcon->SetTouchable(false);
    itemIcon->countLabel->Off();
}

void CommonDropEventIcon::Set(uint32_t scheduleId, GoodType type, int32_t typeValue1, int32_t typeValue2,
                              int32_t bonusPercent) {
    _scheduleId = scheduleId;
    itemIcon->Set(type, typeValue1, typeValue2, 1);
    // The bonus comes on top of the usual 100 percent: 50 gives 150 / 100, shown as x1.5. Dividing
    // as double keeps the fraction.
    bonusLabel->SetText(FormatText("x{0:0.##}", double(bonusPercent + 100) / 100));
}

void CommonDropEventIcon::ClickSelf() {
    LobbyPort* lobby = LobbyPort::GetInstance();
    // Without a lobby the popup is shown with no parent given.
    PopupManager::Show(PopupType::DropEvent, _scheduleId, lobby ? lobby->PopupParent() : nullptr);
}

}  // namespace vyr
