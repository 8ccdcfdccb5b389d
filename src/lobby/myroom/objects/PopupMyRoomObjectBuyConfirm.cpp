/*
 * Works out how many pieces the player may buy, shows the price for the chosen count, and reports
 * a confirmed purchase after closing. SetDetail fills the facts, chooser and price, and later
 * changes to the player's data pass through FollowPlayer to the same limits. ClickBuyBtn only sets
 * _isBuyClose and closes; AfterCloseDetail reads that flag to tell buying from cancelling.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectBuyConfirm.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/records/MostHeld.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/objects/MyRoomObjectFacts.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupMyRoomObjectBuyConfirm)

namespace vyr {

void PopupMyRoomObjectBuyConfirm::InitDetail() {
    countChooser->Changed.Add(this, &PopupMyRoomObjectBuyConfirm::RefreshPrice);
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Room, PlayerPart::Store},
                       &PopupMyRoomObjectBuyConfirm::FollowPlayer);
}

void PopupMyRoomObjectBuyConfirm::SetDetail(const Values& values) {
    // With facts 200 high the popup becomes 268 + 200 + 96 = 564, or 468 for a piece already
    // placed, where the chooser is hidden.
    constexpr float Frame = 268, Chooser = 96;  // around the facts, with the buttons
    _values = values;
    _isBuyClose = false;
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(values.objectClassId);
    facts->Set(info);
    facts->ShowHaveCount(info);
    buyCountChangeObj->SetActive(!values.isBuyInstall);
    // Set before RefreshPrice, which reads the chooser's count for both the price and the button.
    countChooser->Set(1, MostCount());
    GetComponent<Sprite>()->SetHeight(Frame + facts->Height() + (values.isBuyInstall ? 0 : Chooser));
    RefreshPrice();
    LayOutAgain(*GetObject());
}

// What the player can pay, has room for, and may still buy.
int32_t PopupMyRoomObjectBuyConfirm::MostCount() const {
    const StoreInfo& store = *InfoManager::StoreInfos().At(_values.storeClassId);
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(_values.objectClassId);
    RewardGoodFixed price = StoreRules::GetPrice(store);
    // The smallest limit wins. With 10 allowed and 7 owned, 3 remain; 500 coins at 200 each lower
    // that to 2; one purchase left lowers it to 1. A price of 0 skips the division, and a negative
    // remainder is raised to 0.
    int32_t most =
        GetMostHeld(GoodType::MyRoomObject, info.ClassId) - MyPlayer()->GetRoomObjectCount(info.ClassId);
    if (price.Count > 0) most = std::min(most, MyPlayer()->GetGoodCount(price) / price.Count);
    if (store.LimitCount > 0) most = std::min(most, StoreRules::GetLeftCount(store));
    return std::clamp(most, 0, _values.isBuyInstall ? 1 : StoreInfo::MostAtOnce);
}

void PopupMyRoomObjectBuyConfirm::FollowPlayer() {
    // Once buying is confirmed, the count must stay as chosen until AfterCloseDetail has read it.
    if (!IsShow() || _isBuyClose || !MyPlayer()) return;
    countChooser->Set(countChooser->Count(), MostCount());
    RefreshPrice();
}

void PopupMyRoomObjectBuyConfirm::RefreshPrice() {
    RewardGoodFixed price = StoreRules::GetPrice(*InfoManager::StoreInfos().At(_values.storeClassId));
    // With a count of 0 the price of one piece is still shown, while the button is disabled. A
    // price of 200 and a count of 3 show 600.
    price.Count *= std::max(1, countChooser->Count());
    buyPrice->Set(price);
    buyButton->SetEnabled(countChooser->Count() > 0);
    LayOutAgain(*buyButton->GetObject());
}

void PopupMyRoomObjectBuyConfirm::ClickBuyBtn() {
    _isBuyClose = true;
    Close();
}

void PopupMyRoomObjectBuyConfirm::AfterCloseDetail() {
    // Clears the flag as it reads it, so one confirmation leads to one call of buy.
    if (!std::exchange(_isBuyClose, false)) return;
    if (auto buy = _values.buy) buy(_values.storeClassId, countChooser->Count());
}

}  // namespace vyr
