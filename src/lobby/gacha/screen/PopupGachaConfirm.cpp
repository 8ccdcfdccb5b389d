/*
 * Asks the player to confirm a draw and passes a yes on only after the popup has closed. SetDetail
 * stores the values, clears the last answer and fills in price and purse. ClickSelf notes the yes
 * and closes, and AfterCloseDetail then runs the callback. Cancelling closes without that note, so
 * the callback is dropped.
 */
#include "lobby/gacha/screen/PopupGachaConfirm.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupGachaConfirm)

namespace vyr {

void PopupGachaConfirm::SetDetail(const Values& values) {
    _values = values;
    _isConfirmed = false;
    bool isTenth = values.draw.BuyType == GachaBuyType::Tenth;
    RewardGoodFixed cost = values.draw.Price();
    auto money = static_cast<PropertyType>(cost.TypeValue);
    // A count of 0 means a free draw, whose text takes no price. Otherwise the text gets the
    // money's name, the amount and the number of draws, "10+1" for a tenth.
    textLabel->SetText(cost.Count == 0 ? LanguageManager::GetText(LanguageKey::GachaFreeConfirmText)
                                       : LanguageManager::GetText(
                                             LanguageKey::GachaConfirmText, GameTexts::GetCountedName(cost),
                                             FormatText("{0:n0}", cost.Count), isTenth ? "10+1" : "1"));

    const PropertyInstance& purse = *MyPlayer()->Property;
    bool isRuby = money == PropertyType::Ruby;
    rubyObj->SetActive(isRuby);
    propertyObj->SetActive(!isRuby);
    freeRubyLabel->SetText(FormatText("{0:n0}", purse.GetProperty(PropertyType::RubyFree)));
    paidRubyLabel->SetText(FormatText("{0:n0}", purse.GetProperty(PropertyType::RubyPaid)));
    propertySprite->SetName(RewardDisplay::GetGoodImgName(GoodType::Property, cost.TypeValue, 0));
    propertyLabel->SetText(FormatText("{0:n0}", purse.GetProperty(money)));

    okLabel->SetText(LanguageManager::GetText(isTenth ? LanguageKey::GachaTenth : LanguageKey::GachaOnce));
    price->Set(cost);
    // Comes after okLabel and price are set, as both lie inside the button that is laid out here.
    LayOutAgain(*okButton->GetObject());
}

void PopupGachaConfirm::ClickSelf() {
    // Has to be set before Close, because AfterCloseDetail reads it.
    _isConfirmed = true;
    Close();
}

void PopupGachaConfirm::AfterCloseDetail() {
    // Taken out of _values before the call, so it runs at most once for each SetDetail. The
    // callback may also fill this popup again without its new values being wiped afterwards.
    auto confirmed = std::exchange(_values.confirmed, nullptr);
    if (_isConfirmed && confirmed) confirmed();
}

}  // namespace vyr
