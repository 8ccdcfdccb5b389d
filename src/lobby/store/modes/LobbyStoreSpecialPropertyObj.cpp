/*
 * Shows one money with its icon and count, and lets the count lag behind what the player owns
 * until the gain has flown in. _count is the number on the label, while CurrentCount is what the
 * player has now; the methods work on the difference. TakeSpending closes it at once when the
 * label is too high, CountUp closes it step by step through SetCount. Init comes first, as all of
 * them read _money.
 */
#include "lobby/store/modes/LobbyStoreSpecialPropertyObj.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "data/records/PropertyInstance.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyGetProperty.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::LobbyStoreSpecialPropertyObj)

namespace vyr {

// Works by range, so the ruby kinds must stay side by side in PropertyType, with RubyFree first
// and RubyCommon last.
static bool IsRubyKind(const RewardGoodFixed& good) {
    PropertyType type = PropertyType(good.TypeValue);
    return good.Type == GoodType::Property && type >= PropertyType::RubyFree &&
           type <= PropertyType::RubyCommon;
}

// The gold of an event is settled before the switch, because its TypeValue is no PropertyType and
// could match a case by chance. None means that only the sound plays.
static UIEffect ArrivalOf(const RewardGoodFixed& money) {
    if (money.Type == GoodType::ActEventGold) return UIEffect::UIGetPropertyGold;
    if (IsRubyKind(money)) return UIEffect::UIGetPropertyWing;
    switch (PropertyType(money.TypeValue)) {
        case PropertyType::BettingGold: return UIEffect::UIGetPropertyStick;
        case PropertyType::LiveCoin: return UIEffect::UIGetPropertyLiveCoin;
        case PropertyType::PvpCoin:
        case PropertyType::GachaMileage: return UIEffect::None;
        default: return UIEffect::UIGetPropertyGold;
    }
}

void LobbyStoreSpecialPropertyObj::Init(const RewardGoodFixed& money) {
    _money = money;
    iconSprite->SetName(RewardDisplay::GetGoodImgName(money.Type, money.TypeValue, money.TypeValue2));
    Refresh();
}

// An entry for RubyCommon thus answers for RubyFree as well, while one for LiveCoin takes nothing
// but LiveCoin.
bool LobbyStoreSpecialPropertyObj::IsFor(const RewardGoodFixed& good) const {
    if (IsRubyKind(_money)) return IsRubyKind(good);
    return good.Type == _money.Type && good.TypeValue == _money.TypeValue &&
           good.TypeValue2 == _money.TypeValue2;
}

int32_t LobbyStoreSpecialPropertyObj::CurrentCount() const {
    int32_t count = MyPlayer()->GetGoodCount(_money);
    if (_money.Type != GoodType::Property) return count;
    // The label stops at the maximum of the property: with 1,200 owned and a maximum of 1,000 it
    // says 1,000. Other goods have left above, as their TypeValue can't be looked up as a
    // property.
    return std::min(count, PropertyInstance::GetMaxProperty(PropertyType(_money.TypeValue)));
}

void LobbyStoreSpecialPropertyObj::SetCount(int32_t count) {
    _count = count;
    countLabel->SetText(FormatText("{0:n0}", count));
}

void LobbyStoreSpecialPropertyObj::Refresh() { SetCount(CurrentCount()); }

// Moves only downwards. From 500 on the label and 300 owned it goes to 300; with 700 owned it
// stays at 500, so that CountUp can still run from 500 to 700.
void LobbyStoreSpecialPropertyObj::TakeSpending() {
    if (CurrentCount() < _count) Refresh();
}

// Starts from the number on the label. A Refresh just before would make start and end equal and
// leave nothing to count.
RoutineHandle LobbyStoreSpecialPropertyObj::CountUp() {
    return LobbyManager::GetInstance()->getProperty->PlayObj(
        {.good = _money,
         .to = iconSprite->GetObject()->Position(),
         .startValue = _count,
         .endValue = CurrentCount(),
         .valueChanged = Bound(this, &LobbyStoreSpecialPropertyObj::SetCount),
         .arrived = Bound(this, &LobbyStoreSpecialPropertyObj::PlayGetCoinEffect)});
}

void LobbyStoreSpecialPropertyObj::PlayGetCoinEffect() {
    SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCollectCoin);
    UIEffect effect = ArrivalOf(_money);
    if (effect == UIEffect::None) return;
    // Made at the first arrival and kept, so later ones play the same effect again.
    if (!_getCoinEffect) {
        _getCoinEffect = CommonEffect::Make(iconSprite->GetObject(), effect);
        _getCoinEffect->SetQueueBeside(*iconSprite);
    }
    _getCoinEffect->Play();
}

}  // namespace vyr
