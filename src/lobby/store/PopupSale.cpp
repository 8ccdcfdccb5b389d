/*
 * Runs the sale that the derived popups share. ShowSale stores the row, shows the good, bounds the
 * chooser and then prices the chosen count. A fresh StorePurchase is made for each of these looks,
 * so changes in the purse, events or limits are picked up.
 */
#include "lobby/store/PopupSale.h"

#include "client/Ask.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/store/SaleGood.h"
#include "lobby/store/SalePrice.h"
#include "lobby/store/StorePurchase.h"
#include "net/packets/StorePackets.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupSale)

namespace vyr {

void PopupSale::InitDetail() {
    countChooser->Changed.Add(this, &PopupSale::RefreshPrice);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupSale::FollowPurse);
}

void PopupSale::ShowSale(const StoreInfo& store) {
    // Must come first, because Store() dereferences this pointer in all the steps that follow.
    _store = &store;
    ShowGood();
    countChooser->Set(1, MostCount());
    RefreshPrice();
}

void PopupSale::ShowGood() {
    StorePurchase purchase(Store());
    _good = purchase.Good();
    saleGood->Set(purchase);
}

void PopupSale::RefreshPrice() {
    StorePurchase purchase(Store());
    saleGood->Ask(purchase, countChooser->Count());
    salePrice->Set(purchase.Price());
    totalPrice->Set(purchase.Price(countChooser->Count()));
    LayOutAgain(*buyButton->GetObject());
}

void PopupSale::FollowPurse() {
    if (!IsShow() || !MyPlayer()) return;
    ShowGood();
    // Hands the chosen count back with a new upper bound, so news of the purse doesn't start the
    // choice over at 1.
    countChooser->Set(countChooser->Count(), MostCount());
    RefreshPrice();
}

void PopupSale::ClickBuyBtn() {
    StorePurchase purchase(Store());
    // The good is worked out again at the click. If it is no longer the one last shown, the popup
    // closes without an order.
    if (!purchase.Good().IsSameGood(_good)) return Close();
    int32_t count = countChooser->Count();
    if (!purchase.Check(count)) return;
    Ask(this, purchase.Order(count), &PopupSale::ResultStoreBuy, &PopupSale::ErrorStoreBuy);
}

void PopupSale::ErrorStoreBuy(ResultCode code) { StorePurchase::ShowError(code, *this); }

}  // namespace vyr
