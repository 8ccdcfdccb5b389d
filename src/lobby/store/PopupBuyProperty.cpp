/*
 * Lists the store rows of one tab next to the player's rubies and gold. SetDetail fetches the
 * rows; player news afterwards renews balances, event mark and cards over those same rows, so
 * other rows come only with the next SetDetail. A click on a card opens a confirm popup, chosen by
 * whether a BuyConfirm popup is already showing.
 */
#include "lobby/store/PopupBuyProperty.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "lobby/store/LobbyStoreProductObj.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "lobby/store/PopupBuyStoreConfirm.h"
#include "lobby/store/StoreEvent.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::PopupBuyProperty)

namespace vyr {

void PopupBuyProperty::InitDetail() {
    productList->dragPanel->Init<LobbyStoreProductObj>(
        [this](int, LobbyStoreProductObj& card) { card.Init(Bound(this, &PopupBuyProperty::ClickProduct)); },
        [this](int index, LobbyStoreProductObj& card) { card.Set(*_storeInfoList[size_t(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Store}, &PopupBuyProperty::Refresh);
}

void PopupBuyProperty::SetDetail(const Values& tab) {
    _currentTabType = tab;
    _storeInfoList = StoreRules::GetStoreInfoList(tab, 0);
    productList->SetCount(int(_storeInfoList.size()), true);
    RefreshCount();
    RefreshStoreEvent();
}

void PopupBuyProperty::Refresh() {
    if (!IsShow() || !MyPlayer()) return;
    RefreshCount();
    RefreshStoreEvent();
    // The rows are the same as before; setting the count again is for the cards, and the scroll
    // position stays.
    productList->SetCount(int(_storeInfoList.size()), false);
}

void PopupBuyProperty::RefreshStoreEvent() {
    StoreEvent::Schedule event = StoreEvent::Find(_storeInfoList);
    eventObj->SetActive(event != nullptr);
    // GetMark takes the event itself, so it is called only if there is one; ShowTime below gets
    // the pointer even when it is null.
    if (event) eventLabel->SetText(StoreEvent::GetMark(*event));
    StoreEvent::ShowTime(*eventTime, event, Bound(this, &PopupBuyProperty::Refresh));
}

void PopupBuyProperty::RefreshCount() {
    rubyLabel->SetText(FormatText("{0:n0}", MyPlayer()->Ruby()));
    goldLabel->SetText(FormatText("{0:n0}", MyPlayer()->Gold()));
}

void PopupBuyProperty::ClickProduct(const StoreInfo& store) {
    // Captures nothing of this popup, so it can still be called after the popup has closed.
    auto refresh = [] { LobbyPort::Get().CurrentRefresh(); };
    // A player short of gold may come here from an open PopupBuyConfirm; using that popup again
    // for the gold would lose the row he wanted.
    if (PopupManager::IsShowPopup(PopupType::BuyConfirm))  // it keeps what the money is for
        return PopupManager::ShowAddPopup<PopupBuyStoreConfirm>({.store = &store, .bought = refresh});
    PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = &store, .bought = refresh});
}

}  // namespace vyr
