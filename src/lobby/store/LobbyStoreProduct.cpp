/*
 * Shows the goods of one store tab and keeps them current. FindGoods gives an ordered list of
 * pointers that the cards read by index, so a new list is followed by a new count for the row
 * list. Player news rebuilds it with the scroll position kept, while a routine started in OnEnable
 * checks the drawn goods every second and has the cards update their limits. If a listed good
 * belongs to a group, the reset button shows and leads through a confirm popup to another draw.
 */
#include "lobby/store/LobbyStoreProduct.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/store/LobbyStoreProductObj.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "lobby/store/StoreEvent.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStoreProduct)

namespace vyr {

// Emoticons that can still be bought come first.
static bool IsNewEmoticon(const StoreInfo* store) {
    // The check for an empty list has to come first, as only the first reward decides.
    return !store->Rewards.empty() && store->Rewards[0].Type == GoodType::Emoticon &&
           !StoreRules::IsOwned(*store);
}

void LobbyStoreProduct::Init() {
    productList->dragPanel->Init<LobbyStoreProductObj>(
        [this](int, LobbyStoreProductObj& card) { card.Init(Bound(this, &LobbyStoreProduct::ClickProduct)); },
        [this](int index, LobbyStoreProductObj& card) { card.Set(*_storeInfoList[size_t(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Store, PlayerPart::Units}, &LobbyStoreProduct::Refresh);
    Hide();
}

void LobbyStoreProduct::OnEnable() {
    StartRoutine(CoFollowTime([this] {
        // Touches just the limits of the cards; the list itself is not filled again every second.
        for (auto* card : productList->dragPanel->GetAll<LobbyStoreProductObj>()) card->RefreshBuyCount();
    }));
}

void LobbyStoreProduct::Show(StoreTabType tab) {
    On();
    _currentTabType = tab;
    _storeInfoList = FindGoods(_currentTabType, 0);
    RefreshStoreEvent();  // first: it decides on the list's room
    productList->SetCount(int(_storeInfoList.size()), true);
}

std::vector<const StoreInfo*> LobbyStoreProduct::FindGoods(StoreTabType tab, int32_t actEventId) {
    std::vector<const StoreInfo*> goods = StoreRules::GetStoreInfoList(tab, actEventId);
    std::ranges::stable_sort(goods, std::greater(), &StoreInfo::Priority);
    // The later stable sort outranks the earlier one: a new emoticon of priority 1 stands before
    // another good of priority 9. Within both groups the higher priority still comes first.
    std::ranges::stable_sort(goods, std::greater(), IsNewEmoticon);
    return goods;
}

// Something was bought, or there are new goods.
void LobbyStoreProduct::Refresh() {
    if (!IsActive() || !MyPlayer()) return;
    _storeInfoList = FindGoods(_currentTabType, 0);
    productList->SetCount(int(_storeInfoList.size()), false);
    RefreshStoreEvent();
}

void LobbyStoreProduct::RefreshStoreEvent() {
    StoreEvent::Schedule event = StoreEvent::Find(_storeInfoList);
    dailyLabel->SetActive(IsExistRandom());
    resetButton->SetActive(IsExistRandom());
    // The price is worked out only while the button that carries it is shown.
    if (IsExistRandom()) resetPrice->Set(PropertyType::RubyCommon, ResetPrice());
    StoreEvent::ShowTime(*eventTime, event, Bound(this, &LobbyStoreProduct::Refresh));
    LayOutAgain(*GetObject());
}

Routine LobbyStoreProduct::CoFollowTime(std::function<void()> refreshCards) {
    while (true) {
        co_await Seconds(1);
        // Without a player the loop goes on waiting instead of ending, so the checks resume as
        // soon as there is one.
        if (!MyPlayer()) continue;
        MyPlayer()->StoreRandomGoods->RefreshCheck(nullptr);
        refreshCards();
    }
}

void LobbyStoreProduct::ClickProduct(const StoreInfo& store) {
    PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = &store});
}

// ---- other goods for today ----

bool LobbyStoreProduct::IsExistRandom() const {
    return std::ranges::any_of(_storeInfoList, [](const StoreInfo* store) { return store->GroupId > 0; });
}

int32_t LobbyStoreProduct::ResetPrice() const {
    // Depends on the tab, as the shop is asked for the next price of that tab; without a
    // PlayerShop it is 0.
    return MyPlayer()->PlayerShop ? MyPlayer()->PlayerShop->GetNextResetPrice(_currentTabType) : 0;
}

void LobbyStoreProduct::ClickItemRefreshBtn() {
    // Too few rubies end here with a toast, before the player is asked to confirm.
    if (MyPlayer()->Ruby() < ResetPrice()) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::ResetConfirm, std::to_string(ResetPrice())),
        Bound(this, &LobbyStoreProduct::RequestReset), nullptr);
}

void LobbyStoreProduct::RequestReset() {
    MyPlayer()->StoreRandomGoods->ForceChange(_currentTabType, ResetPrice());
}

}  // namespace vyr
