/*
 * Shows the goods of one store tab as a list of cards and opens the purchase popup for the one
 * clicked. Show and Refresh read the goods into _storeInfoList and then set the list's count, and
 * the cards are filled from that vector by index. Init must come first, as it sets up the cards
 * and the event by which goods are looked up.
 */
#include "lobby/store/modes/LobbyStoreSpecialGoods.h"

#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "engine/Bound.h"
#include "lobby/store/LobbyStoreProduct.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "lobby/store/modes/LobbyStoreSpecialGoodsObj.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStoreSpecialGoods)

namespace vyr {

void LobbyStoreSpecialGoods::Init(int32_t actEventId, std::function<void(const Gains&)> rewarded) {
    _actEventId = actEventId;
    _rewarded = std::move(rewarded);
    // The first callback connects a card's click and knows no index; the second fills a card with
    // the goods at its index, so _storeInfoList must be up to date before SetCount.
    productList->dragPanel->Init<LobbyStoreSpecialGoodsObj>(
        [this](int, LobbyStoreSpecialGoodsObj& card) {
            card.Init(Bound(this, &LobbyStoreSpecialGoods::ClickProduct));
        },
        [this](int index, LobbyStoreSpecialGoodsObj& card) { card.Set(*_storeInfoList[size_t(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Store, PlayerPart::Units}, &LobbyStoreSpecialGoods::Refresh);
    Hide();
}

bool LobbyStoreSpecialGoods::HasGoods(StoreTabType tab) const {
    return !LobbyStoreProduct::FindGoods(tab, _actEventId).empty();
}

void LobbyStoreSpecialGoods::OnEnable() {
    // Cards depend on the time as well as on news, so they are refreshed while the list is
    // enabled.
    StartRoutine(LobbyStoreProduct::CoFollowTime([this] {
        for (auto* card : productList->dragPanel->GetAll<LobbyStoreSpecialGoodsObj>()) card->Refresh();
    }));
}

void LobbyStoreSpecialGoods::Show(StoreTabType tab) {
    On();
    _tabType = tab;
    _storeInfoList = LobbyStoreProduct::FindGoods(tab, _actEventId);
    productList->SetCount(int(_storeInfoList.size()), true);
}

// Something was bought, or there are new goods.
void LobbyStoreSpecialGoods::Refresh() {
    // A hidden list can skip the news, because Show looks the goods up again.
    if (!IsActive() || !MyPlayer()) return;
    _storeInfoList = LobbyStoreProduct::FindGoods(_tabType, _actEventId);
    productList->SetCount(int(_storeInfoList.size()), false);
}

void LobbyStoreSpecialGoods::ClickProduct(const StoreInfo& store) {
    PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = &store, .rewarded = _rewarded});
}

}  // namespace vyr
