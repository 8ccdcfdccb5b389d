/*
 * Fills the question put to the player before a cheer and runs the caller's action when he agrees.
 * SetDetail keeps the values because ClickOkBtn needs that action later; the cancel button just
 * closes the popup.
 */
#include "lobby/onair/bets/PopupBettingConfirm.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::PopupBettingConfirm)

namespace vyr {

void PopupBettingConfirm::SetDetail(const Values& values) {
    constexpr int32_t Gold = static_cast<int32_t>(PropertyType::BettingGold);
    _values = values;
    // The count is the one before this cheer, so 0 means that it would be the first.
    LanguageKey text =
        values.bettingCount > 0 ? LanguageKey::OnAirBettingConfirm : LanguageKey::OnAirBettingConfirmFirst;
    textLabel->SetText(LanguageManager::GetText(text, GameTexts::GetCountedName({GoodType::Property, Gold, 0, values.price}),
                                                values.price, values.schoolName));
    // The cheer in question still counts as left: a maximum of 5 with 2 made shows 3.
    priceTextLabel->SetText(
        LanguageManager::GetText(LanguageKey::BettingCount,
                                 InfoManager::VyrLeagueBettingInfo().MaxBettingCount - values.bettingCount));
    priceLabel->SetText(FormatText("{0:n0}", values.price));
    haveLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::Property, Gold, 0)));
}

void PopupBettingConfirm::ClickOkBtn() {
    // Taken out before Close, so that the action runs at most once for each SetDetail and does not
    // depend on what closing does to _values.
    auto ok = std::exchange(_values.ok, nullptr);
    Close();
    if (ok) ok();
}

}  // namespace vyr
