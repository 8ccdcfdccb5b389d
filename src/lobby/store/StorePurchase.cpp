#include "lobby/store/StorePurchase.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StoreInfo.h"
#include "engine/Bound.h"
#include "net/packets/StorePackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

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
    int32_t most = price.Count > 0 ? MyPlayer()->GetGoodCount(price) / price.Count : StoreInfo::MostAtOnce;
    if (_store.LimitCount > 0) most = std::min(most, StoreRules::GetLeftCount(_store));
    return std::clamp(most, 1, StoreInfo::MostAtOnce);
}

// ---- buying ----

bool StorePurchase::HasRoom(int32_t count) const {
    int32_t arriving = _good.Count * count;
    if (_good.Type == GoodType::StackItem) {
        const StackItemInfo* item = InfoManager::StackItemInfos().Find(_good.TypeValue);
        if (!item || MyPlayer()->GetGoodCount(_good) + arriving <= item->MaxStack) return true;
        FrontUiManager::ShowToast(LanguageKey::MaxItemLockBuy);
        return false;
    }
    PropertyType type = _good.Type == GoodType::Property ? PropertyType(_good.TypeValue) : PropertyType::None;
    bool isStamina = type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid;
    if (!isStamina || MyPlayer()->CanTakeMoreStamina(InfoManager::Now(), arriving)) return true;
    FrontUiManager::ShowToast(LanguageKey::OverStamina);
    return false;
}

bool StorePurchase::Check(int32_t count) const { return HasRoom(count) && Supply::HasGood(Price(count)); }

RequestStoreBuy StorePurchase::Order(int32_t count) const {
    RequestStoreBuy order;
    order.GoodClassId = _store.ClassId;
    order.BuyCount = count;
    order.BuyPrice = Price(count).Count;
    order.StoreEventId = _event ? _event->Id : 0;
    return order;
}

void StorePurchase::ShowError(ResultCode code, PopupBase& popup) {
    auto close = Bound(&popup, &PopupBase::Close);
    if (code == ResultCode::StoreEventNotFound) return ShowRefusal(code, close);
    // It depends on the units of the broadcast league.
    if (code == ResultCode::StoreBuyPriceError)
        return ShowRefusal(code, [close] { MyPlayer()->VyrTvUnitStat->RefreshCheck(close); });
    ShowRefusal(code);
}

}  // namespace vyr
