/*
 * Fills a store card and decides whether its good can still be bought. Set keeps the address of
 * the store row, shows good and price, and leaves the sold-out cover, buy button and limit text to
 * RefreshBuyCount. That one can be called again by itself as time passes, because it reads the
 * player's records anew each time. The row has to outlive the card's use of it, since no copy is
 * made.
 */
#include "lobby/store/LobbyStoreProductObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StoreInstances.h"
#include "data/tables/EmoticonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/Rewards.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/store/LimitText.h"
#include "lobby/store/StorePurchase.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyStoreProductObj)

namespace vyr {

static std::shared_ptr<StoreBuyLimitInstance> FindLimit(const StoreInfo& store) {
    // Find gives a pointer to the stored shared_ptr, or null if there is no record; both end up as
    // one pointer that callers test.
    const auto* limit = MyPlayer()->StoreBuyLimitList.Find(store.ClassId);
    return limit ? *limit : nullptr;
}

// Its good was drawn on another day; the new ones are on their way.
static bool IsOfYesterday(const StoreInfo& store) {
    const ClientStoreRandomGoodsInstance& drawn = *MyPlayer()->StoreRandomGoods;
    return store.GroupId > 0 && !CommonDataTypeExtension::IsSameDay(drawn.CheckDate, InfoManager::Now());
}

void LobbyStoreProductObj::Init(std::function<void(const StoreInfo&)> clickAction) {
    _clickAction = std::move(clickAction);
    _itemIcon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.7f, nullptr, true);
}

void LobbyStoreProductObj::Set(const StoreInfo& store) {
    _store = &store;
    // Comes before RefreshBuyCount, which reads the _isNeeded that is set here.
    ShowGood();
    price->Set(StoreRules::GetPrice(store));
    RefreshBuyCount();
}

// ---- what comes ----

// Where the store sells a player or his pieces, a sold one shows what the buyer has got.
static RewardGoodFixed BoughtGood(const StoreInfo& store, GoodType bought) {
    RewardGoodFixed good = StoreRules::GetFixedReward(store, false);
    if (good.Type != GoodType::UnitOrPiece && good.Type != GoodType::CoachOrPiece) return good;
    // If pieces were given, the buyer already had the unit or coach at that time. The good is
    // resolved by that, not by what he owns now: after buying a whole unit he owns it, yet the
    // card must still show the unit and not its pieces.
    bool wasOwned = bought == GoodType::UnitPiece || bought == GoodType::CoachPiece;
    return Rewards::GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count, wasOwned);
}

void LobbyStoreProductObj::ShowGood() {
    StorePurchase purchase(*_store);
    RewardGoodFixed good = purchase.Good();
    auto limit = FindLimit(*_store);
    // Being sold out is not enough: without a record that names the good given, the card goes on
    // showing what the store offers.
    bool isBought = StoreRules::IsSoldOut(*_store) && limit && limit->BuyGoodType != GoodType::None;
    if (isBought) good = BoughtGood(*_store, limit->BuyGoodType);
    // A bought good gets 0 here and no event mark, so the extras of an event appear only on goods
    // still shown as an offer.
    _itemIcon->Set(good, isBought ? 0 : purchase.CountWithoutEvent());
    _itemIcon->SetDropUp(!isBought && purchase.Event());
    nameLabel->SetText(GameTexts::GetGoodName(good));
    _isNeeded = purchase.IsGear() && EquipmentRules::IsEquipmentPieceNeeded(good.TypeValue, good.TypeValue2);
}

// ---- whether it can be bought ----

void LobbyStoreProductObj::RefreshBuyCount() {
    if (!_store || !MyPlayer()) return;
    // ShowOwned goes first and, if it is true, ShowLimit is not called, so the text for an owned
    // good is not overwritten by a countdown.
    bool isSoldOut = ShowOwned() || ShowLimit();
    soldOutObj->SetActive(isSoldOut);
    buyButton->SetActive(!isSoldOut);
    neededObj->SetActive(!isSoldOut && _isNeeded);
    limitLabel->SetActive(_store->LimitCount > 0 && !StoreRules::IsOwned(*_store));
    limitLabel->SetText(LimitText(_store->ResetType, StoreRules::GetLeftCount(*_store), _store->LimitCount));
}

// Several stores may sell the same.
bool LobbyStoreProductObj::ShowOwned() {
    if (!StoreRules::IsOwned(*_store)) return false;
    const RewardGoodFixed& good = _store->Rewards[0];
    const EmoticonInfo* emoticon =
        good.Type == GoodType::Emoticon ? InfoManager::EmoticonInfos().Find(good.TypeValue) : nullptr;
    bool isFree = emoticon && emoticon->IsFree;
    soldOutLabel->SetText(LanguageManager::GetText(isFree ? LanguageKey::Free : LanguageKey::BuyComplete));
    return true;
}

bool LobbyStoreProductObj::ShowLimit() {
    auto limit = FindLimit(*_store);
    if (_store->LimitCount == 0 || !limit) return false;
    bool isSoldOut = StoreRules::IsSoldOut(*_store);
    // Goods of another day count as closed even if some are left to buy.
    if (!isSoldOut && !IsOfYesterday(*_store)) return false;
    // Those of an event end with it
    bool comesAgain = _store->ResetType != ResetType::None && _store->ResetType != ResetType::ActEvent;
    // Without a further reset there is nothing to count down to, so the text is final.
    if (isSoldOut && !comesAgain) {
        soldOutLabel->SetText(LanguageManager::GetText(LanguageKey::BuyComplete));
        return true;
    }
    DateTime now = InfoManager::Now();
    TimeSpan left = limit->GetNextResetTime(now, MyPlayer()->ActEventScheduleList.Values()) - now;
    // Sold out with two hours left shows the remaining time. A time of zero or below shows 0
    // seconds rather than a negative one, and so do goods of another day that were not sold out.
    bool isOver = !isSoldOut || left.Ticks() <= 0;
    soldOutLabel->SetText(isOver ? LanguageManager::GetText(LanguageKey::RemainSeconds2, "0")
                                 : TimeTexts::GetRemainTimeString(left));
    return true;
}

void LobbyStoreProductObj::ClickBuyBtn() {
    // A click before Set has given the card a row does nothing.
    if (_store && _clickAction) _clickAction(*_store);
}

}  // namespace vyr
