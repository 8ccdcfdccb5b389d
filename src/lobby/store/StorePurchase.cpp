/*
 * Works out one purchase from a store row and the event that runs at construction. Price, limit,
 * room and order all start from that row, and Check is meant to pass before Order is sent. Event
 * and good are fixed in the constructor, while the price and the player's holdings are read at
 * each call.
 */
#include "lobby/store/StorePurchase.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/StoreInfo.h"
#include "engine/Bound.h"
#include "net/packets/StorePackets.h"
#include "ui/LiveUnits.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

// The plain count is taken from the good before the body applies the event. This relies on _good
// being declared ahead of _plainCount in the class.
StorePurchase::StorePurchase(const StoreInfo& store)
    : _store(store),
      _event(StoreRules::GetStoreEventSchedule(store)),
      _good(StoreRules::GetFixedReward(store, true)),
      _plainCount(_good.Count) {
    if (_event) _good = StoreRules::GetStoreEventFinalReward(_good, _event->Id);
}

bool StorePurchase::IsGear() const {
    return _good.Type == GoodType::Equipment || _good.Type == GoodType::EquipmentPiece;
}

RewardGoodFixed StorePurchase::Price(int32_t count) const {
    RewardGoodFixed price = StoreRules::GetPrice(_store);
    price.Count *= count;
    return price;
}

int32_t StorePurchase::MostCount() const {
    RewardGoodFixed price = Price();
    // Whole purchases only: 1000 in hand at a price of 300 gives 3. A price of 0 would divide by
    // zero, so it takes the general maximum.
    int32_t most = price.Count > 0 ? MyPlayer()->GetGoodCount(price) / price.Count : StoreInfo::MostAtOnce;
    if (_store.LimitCount > 0) most = std::min(most, StoreRules::GetLeftCount(_store));
    // Raises 0 to 1, so a player who can't pay still gets a count of one and hears the reason from
    // Check.
    return std::clamp(most, 1, StoreInfo::MostAtOnce);
}

// ---- buying ----

bool StorePurchase::HasRoom(int32_t count) const {
    RewardGoodFixed arriving = _good;
    arriving.Count *= count;
    if (MyPlayer()->HasRoomFor(arriving)) return true;
    // TypeValue means a PropertyType only when the good is a Property; otherwise None keeps
    // another good from passing for stamina.
    PropertyType type = _good.Type == GoodType::Property ? PropertyType(_good.TypeValue) : PropertyType::None;
    bool isStamina = type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid;
    FrontUiManager::ShowToast(isStamina ? LanguageKey::OverStamina : LanguageKey::MaxItemLockBuy);
    return false;
}

bool StorePurchase::Check(int32_t count) const {
    // Room is tested before money, and the && stops there, so a player without room gets only that
    // message.
    if (!StoreRules::IsSoldOut(_store)) return HasRoom(count) && Supply::HasGood(Price(count));
    FrontUiManager::ShowToast(LanguageKey::PackageMaxBuy);
    return false;
}

RequestStoreBuy StorePurchase::Order(int32_t count) const {
    RequestStoreBuy order;
    order.GoodClassId = _store.ClassId;
    order.BuyCount = count;
    // The total for the whole count, not the price of one.
    order.BuyPrice = Price(count).Count;
    order.StoreEventId = _event ? _event->Id : 0;
    return order;
}

void StorePurchase::ShowError(ResultCode code, PopupBase& popup) {
    auto close = Bound(&popup, &PopupBase::Close);
    // Here the popup's Close goes along with the message; for a wrong price the live units are
    // refreshed first, and the popup closes whatever the result. Other codes leave it open.
    if (code == ResultCode::StoreEventNotFound) return ShowRefusal(code, close);
    // It depends on the units of the broadcast league.
    if (code == ResultCode::StoreBuyPriceError)
        return ShowRefusal(code, [close] { RefreshLiveUnits([close](bool) { close(); }); });
    ShowRefusal(code);
}

}  // namespace vyr
