/*
 * Asks before a unit buys a skill, with the price next to what the player has of that currency.
 * SetDetail fills the texts once, while RefreshProperty renews the amount at each piece of news
 * about the purse. A click on buy checks the amount, sends the order, and Bought tells the caller
 * and closes.
 */
#include "lobby/character/skill/PopupWildSkillBuyConfirm.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupWildSkillBuyConfirm)

namespace vyr {

void PopupWildSkillBuyConfirm::InitDetail() {
    _skillIcon = MakeIcon<CommonSkillIcon>(iconObj, 10, 0.69f, nullptr, false, true);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupWildSkillBuyConfirm::RefreshProperty);
}

void PopupWildSkillBuyConfirm::SetDetail(const Values& values) {
    _values = values;
    // With either of them missing, the labels stay as they are.
    if (!_values.unit || !_values.skill) return;
    const UnitSkillInfo::SkillData& skill = *_values.skill;
    _skillIcon->Shirt = TeamColors::ShirtOf(*_values.unit);
    // The card shows level 1, not a level read from the unit.
    _skillIcon->Set(_values.unit->Info, &skill, 1);
    textLabel->SetText(
        LanguageManager::GetText(LanguageKey::SkillBuyConfirmText,
                                 LanguageManager::GetTypeText(LanguageType::SkillName, skill.SkillClassId)));
    std::string currency =
        GameTexts::GetGoodName(GoodType::Property, static_cast<int32_t>(skill.PriceType), 0);
    propertyPriceTextLabel->SetText(LanguageManager::GetText(LanguageKey::PricePropertyCountText, currency));
    price->Set(skill.PriceType, skill.PriceCount);
    propertyHaveTextLabel->SetText(LanguageManager::GetText(LanguageKey::CurrentPropertyCountText, currency));
    RefreshProperty();
}

void PopupWildSkillBuyConfirm::RefreshProperty() {
    // News of the purse can come before SetDetail has given a skill, and there is no currency to
    // count then.
    if (!_values.skill) return;
    int32_t count =
        MyPlayer()->GetGoodCount(GoodType::Property, static_cast<int32_t>(_values.skill->PriceType), 0);
    propertyHaveLabel->SetText(FormatText("{0:n0}", count));
}

void PopupWildSkillBuyConfirm::ClickBuyBtn() {
    // When the check fails no order goes out and the popup stays open.
    if (!Supply::HasProperty(_values.skill->PriceType, _values.skill->PriceCount)) return;
    RequestUnitSkillBuy order;
    order.UnitId = _values.unit->Id();
    order.SkillClassId = _values.skill->SkillClassId;
    Ask(this, order, &PopupWildSkillBuyConfirm::Bought);
}

void PopupWildSkillBuyConfirm::Bought() {
    // The callback is optional. It runs before Close, while the values are still in place.
    if (_values.bought) _values.bought();
    Close();
}

}  // namespace vyr
