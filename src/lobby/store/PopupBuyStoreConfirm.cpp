#include "lobby/store/PopupBuyStoreConfirm.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/store/SaleGood.h"
#include "lobby/store/SalePrice.h"
#include "lobby/store/StorePurchase.h"
#include "net/packets/StorePackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupBuyStoreConfirm)

namespace vyr {

void PopupBuyStoreConfirm::InitDetail() {
    countChooser->Changed.Add(this, &PopupBuyStoreConfirm::RefreshPrice);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupBuyStoreConfirm::FollowPurse);
}

void PopupBuyStoreConfirm::SetDetail(const Values& values) {
    _values = values;
    saleGood->Set(StorePurchase(*values.store));
    countChooser->SetJump(values.changeValue);
    countChooser->SetActive(values.store->LimitCount != 1);
    countChooser->Set(1, MostCount());
    RefreshPrice();
}

int32_t PopupBuyStoreConfirm::MostCount() const {
    constexpr int32_t mostWithoutLimit = 100;
    int32_t most = StorePurchase(*_values.store).MostCount();
    return _values.store->LimitCount > 0 ? most : std::min(most, mostWithoutLimit);
}

void PopupBuyStoreConfirm::RefreshPrice() {
    StorePurchase purchase(*_values.store);
    salePrice->Set(purchase.Price());
    totalPrice->Set(purchase.Price(countChooser->Count()));
    LayOutAgain(*buyButton->GetObject());
}

void PopupBuyStoreConfirm::FollowPurse() {
    if (!IsShow() || !MyPlayer()) return;
    saleGood->Set(StorePurchase(*_values.store));
    countChooser->Set(countChooser->Count(), MostCount());
    RefreshPrice();
}

void PopupBuyStoreConfirm::ClickBuyBtn() {
    StorePurchase purchase(*_values.store);
    int32_t count = countChooser->Count();
    if (!purchase.Check(count)) return;
    Ask(this, purchase.Order(count), &PopupBuyStoreConfirm::ResultStoreBuy,
        &PopupBuyStoreConfirm::ErrorStoreBuy);
}

void PopupBuyStoreConfirm::ResultStoreBuy(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, nullptr, PopupRewardType::NormalBuy);
    if (_values.bought) _values.bought();
    Close();
}

void PopupBuyStoreConfirm::ErrorStoreBuy(ResultCode code) { StorePurchase::ShowError(code, *this); }

}  // namespace vyr
