/*
 * Lists the store rows whose first reward is a piece of furniture, narrowed by theme and tab and
 * sorted by the chosen order. SetDetail opens the list, ShowGoods rebuilds _stores, and the cards
 * read _stores by index. A card's buttons lead one of two ways: through the confirm popup to a
 * request whose gains refresh the list, or to closing the store and giving the chosen id to the
 * caller's buyInstall.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectBuy.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/StoreInfo.h"
#include "engine/widgets/Label.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuyConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuyObj.h"
#include "lobby/store/StorePurchase.h"
#include "net/packets/StorePackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupMyRoomObjectBuy)

namespace vyr {

// What the row sells; none when that is no furniture.
static const MyRoomObjectInfo* FindObjectOf(const StoreInfo& store) {
    // Rewards is tested for emptiness before its first entry is read. Only that first reward
    // counts, and one whose id has no furniture row gives null as well.
    bool isObject = store.TabType == StoreTabType::MyRoomObject && !store.Rewards.empty() &&
                    store.Rewards[0].Type == GoodType::MyRoomObject;
    return isObject ? InfoManager::MyRoomObjectInfos().Find(store.Rewards[0].TypeValue) : nullptr;
}

void PopupMyRoomObjectBuy::InitDetail() {
    using enum MyRoomObjectOrderType;
    InitList({Id, BeautyPoint, Price});
    goodsList->dragPanel->Init<PopupMyRoomObjectBuyObj>(
        [this](int, PopupMyRoomObjectBuyObj& card) {
            card.Init(Bound(this, &PopupMyRoomObjectBuy::ShowBuyConfirmPopup),
                      Bound(this, &PopupMyRoomObjectBuy::BuyInstall));
        },
        [this](int index, PopupMyRoomObjectBuyObj& card) {
            // The index is valid only for the _stores that SetCount was last told of. FindObjectOf
            // can be dereferenced unchecked because ShowGoods keeps only rows for which it found
            // something.
            const StoreInfo& store = *_stores[size_t(index)];
            card.Set(store, *FindObjectOf(store));
        });
}

void PopupMyRoomObjectBuy::SetDetail(const Values& values) {
    _values = values;
    // Starts with no choice, so that closing this opening without one calls nobody.
    _installedStoreClassId = 0;
    OpenAt(values.tab, values.isClearFilter);
}

// ---- what it shows ----

void PopupMyRoomObjectBuy::ShowGoods(bool isResetPos) {
    _stores.clear();
    for (const auto& [classId, store] : InfoManager::StoreInfos()) {
        const MyRoomObjectInfo* info = FindObjectOf(*store);
        if (info && IsOfTheme(*info) && RoomObjectTabs::IsIn(info->Type, CurrentTabType()))
            _stores.push_back(store);
    }
    switch (OrderType()) {
        case MyRoomObjectOrderType::BeautyPoint:
            Sort(_stores, [](const StoreInfo* store) { return FindObjectOf(*store)->BeautyPoint; });
            break;
        case MyRoomObjectOrderType::Price:  // within each currency
            // The price sort has to come first: the stable sort by PriceTypeValue then keeps that
            // order among rows of equal currency. Two rows of one currency at 100 and 300 stay in
            // the order this line gave them, even if a row of another currency stood between.
            Sort(_stores, &StoreInfo::PriceCount);
            std::ranges::stable_sort(_stores, {}, &StoreInfo::PriceTypeValue);
            break;
        default: Sort(_stores, [](const StoreInfo* store) { return FindObjectOf(*store)->ClassId; });
    }
    // Comes after filtering and sorting, since the cards look up their row in _stores by position.
    goodsList->SetCount(int(_stores.size()), isResetPos);
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t coins = player.GetGoodCount(GoodType::Property, int32_t(PropertyType::MyRoomCoin), 0);
    myRoomCoinCountLabel->SetText(FormatText("{0:n0}", coins));
    myRubyCountLabel->SetText(FormatText("{0:n0}", player.Ruby()));
}

// Only those with goods, whatever the themes.
std::vector<MyRoomObjectTabType> PopupMyRoomObjectBuy::TabsFor(Tab tab) const {
    std::vector<Tab> tabs = RoomObjectTabs::RowOf(tab);
    std::erase_if(tabs, [](Tab other) {
        return std::ranges::none_of(InfoManager::StoreInfos(), [other](const auto& entry) {
            const MyRoomObjectInfo* info = FindObjectOf(*entry.second);
            return info && RoomObjectTabs::IsIn(info->Type, other);
        });
    });
    return tabs;
}

// ---- buying ----

void PopupMyRoomObjectBuy::ShowBuyConfirmPopup(const StoreInfo& store) {
    // Reading the first reward needs no check here, as the cards only hold rows that passed
    // FindObjectOf.
    PopupManager::ShowAddPopup<PopupMyRoomObjectBuyConfirm>(
        {.storeClassId = store.ClassId,
         .objectClassId = store.Rewards[0].TypeValue,
         .buy = Bound(this, &PopupMyRoomObjectBuy::RequestBuyStore)});
}

void PopupMyRoomObjectBuy::RequestBuyStore(int32_t storeClassId, int32_t count) {
    StorePurchase purchase(*InfoManager::StoreInfos().At(storeClassId));
    // When Check refuses the count, nothing is sent and the list stays as it is; otherwise the
    // answer arrives in ResultBuyStore.
    if (purchase.Check(count)) Ask(this, purchase.Order(count), &PopupMyRoomObjectBuy::ResultBuyStore);
}

void PopupMyRoomObjectBuy::ResultBuyStore(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, nullptr, PopupRewardType::NormalBuy);
    // Rebuilds the cards and the coin and ruby labels after the purchase, and keeps the scroll
    // position.
    ShowGoods(false);
}

void PopupMyRoomObjectBuy::BuyInstall(const StoreInfo& store) {
    // Only notes the choice. AfterCloseDetail passes it on, so placing starts once the store is
    // out of the way.
    _installedStoreClassId = store.ClassId;
    Close();
}

void PopupMyRoomObjectBuy::AfterCloseDetail() {
    // The id is cleared before the call and the callback is copied, so a callback that opens this
    // store again can replace _values without destroying the function that is running.
    int32_t chosen = std::exchange(_installedStoreClassId, 0);
    if (auto buyInstall = _values.buyInstall; chosen != 0 && buyInstall) buyInstall(chosen);
}

}  // namespace vyr
