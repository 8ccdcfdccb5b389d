/*
 * Asks for a yes before a ticket is used, and leaves the reset itself to the caller. SetDetail
 * shows the ticket and the goods that come back; ClickResetBtn marks the popup as confirmed and
 * closes it; CloseDetail then calls the caller's ok. Closing by the other buttons leaves the mark
 * unset, so ok is not called. The number of tickets is read from the player each time it is
 * needed, as it can change while the popup is open.
 */
#include "lobby/character/popups/PopupLevelReset.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/character/popups/GoodsRow.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupLevelReset)

namespace vyr {

void PopupLevelReset::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.4f, nullptr, false);
    _icon->countLabel->Off();
}

void PopupLevelReset::SetDetail(const Values& values) {
    _values = values;
    // An answer given for an earlier unit must not count for this one.
    _isConfirmed = false;
    if (!_values.unit) return;
    _icon->Set(GoodType::StackItem, _values.ticketId, 0, 1);
    ticketNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::StackItemName, _values.ticketId));
    getItems->Show(FindRefund(*_values.unit, _values.ticketId));
    RefreshTicketCount();
}

std::vector<RewardGoodFixed> PopupLevelReset::FindRefund(const UnitInstance& unit, int32_t ticketId) const {
    std::vector<RewardGoodFixed> goods;
    // The map of class id and count becomes a list of stack items, the form that the goods row
    // takes.
    for (const auto& [classId, count] : unit.GetUnitLevelResetReward(ticketId))
        goods.emplace_back(GoodType::StackItem, classId, 0, count);
    return goods;
}

LanguageKey PopupLevelReset::NoTicketText() const { return LanguageKey::NotExistLevelResetTicket; }

void PopupLevelReset::RefreshTicketCount() {
    int32_t count = MyPlayer()->GetStackItemCount(_values.ticketId);
    myPropertyLabel->SetText(FormatText("{0:n0}", count));
    // The count owned is text, while the price in the button changes just its colour: pink with no
    // ticket, white from one ticket on.
    needPropertyLabel->SetColor(count < 1 ? Color{241 / 255.f, 83 / 255.f, 149 / 255.f} : Color{1, 1, 1});
}

void PopupLevelReset::ClickResetBtn() {
    // Counted anew at the tap. Without a ticket the popup stays open, so that one can still be got
    // with the get button.
    if (MyPlayer()->GetStackItemCount(_values.ticketId) < 1) return FrontUiManager::ShowToast(NoTicketText());
    _isConfirmed = true;
    Close();
}

void PopupLevelReset::CloseDetail() {
    // The mark is cleared as it is read, so one confirmation calls ok at most once. An empty ok is
    // allowed.
    if (std::exchange(_isConfirmed, false) && _values.ok) _values.ok();
}

void PopupLevelReset::ClickGetBtn() {
    // The count is refreshed when the other popup closes, since tickets may have been gained
    // there.
    PopupManager::ShowAddPopup<PopupItemGet>({.good = {GoodType::StackItem, _values.ticketId, 0, 0},
                                              .closed = Bound(this, &PopupLevelReset::RefreshTicketCount)});
}

}  // namespace vyr
