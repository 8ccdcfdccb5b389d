/*
 * Confirms the purchase of a store row with a count chooser, then shows the gains, tells the
 * caller and closes.
 */
#include "lobby/store/PopupBuyStoreConfirm.h"

#include <algorithm>

#include "data/tables/StoreInfo.h"
#include "lobby/store/StorePurchase.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupBuyStoreConfirm)

namespace vyr {

void PopupBuyStoreConfirm::SetDetail(const Values& values) {
    _values = values;
    countChooser->SetJump(values.changeValue);
    // A limit of 1 leaves nothing to choose.
    countChooser->SetActive(values.store->LimitCount != 1);
    ShowSale(*values.store);
}

int32_t PopupBuyStoreConfirm::MostCount() const {
    constexpr int32_t mostWithoutLimit = 100;
    int32_t most = StorePurchase(Store()).MostCount();
    // Without a limit, a possible 250 is cut to 100; with one, the result of StorePurchase stands.
    return Store().LimitCount > 0 ? most : std::min(most, mostWithoutLimit);
}

void PopupBuyStoreConfirm::ResultStoreBuy(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, nullptr, PopupRewardType::NormalBuy);
    if (_values.bought) _values.bought();
    Close();
}

}  // namespace vyr
