/*
 * Draws the card of a step package from its table row and from what the player owns of it. One of
 * two buttons shows: claimButton while a reward waits, buyButton otherwise. Both run the same
 * action with the same row, so whoever gave it to Init decides what opens.
 */
#include "lobby/store/packages/LobbyStoreStepPackageObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StepPackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyStoreStepPackageObj)

namespace vyr {

void LobbyStoreStepPackageObj::Set(const StepPackageInfo& info) {
    _stepPackage = &info;
    ResourceManager::SetStepPackageImgTexture(*bgTexture, info.ImgId);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::StepPackageStoreName, info.ClassId));
    textLabel->SetText(LanguageManager::GetTypeText(LanguageType::StepPackageSimpleText, info.ClassId));

    // Find gives a pointer to the shared pointer in the list, or null when the player has none;
    // hence the double step in (*owned)->.
    const auto* owned = MyPlayer()->StepPackageList.Find(info.ClassId);
    limitLabel->SetActive(info.OnlyOneTime);
    limitLabel->SetText(FormatText("{0} [6effce]{1}/1[-]",
                                   LanguageManager::GetText(LanguageKey::BuyLimitCount), owned ? 0 : 1));
    bool isGiving = owned && !(*owned)->IsCompletePackage();
    bool canTake = isGiving && (*owned)->CanTakeStepReward();
    claimButton->SetActive(canTake);
    buyButton->SetActive(!canTake);
    buyLabel->SetText(LanguageManager::GetText(isGiving ? LanguageKey::DetailView : LanguageKey::Buy));
    // While the package is still giving there is nothing to buy, so no sale is looked up and the
    // price goes. A completed one is treated like one never owned: it says Buy and shows a price
    // if there is a sale.
    const StoreInfo* sale = isGiving ? nullptr : StoreRules::FindSaleOf(GoodType::StepPackage, info.ClassId);
    price->SetActive(sale);
    if (sale) price->Set(StoreRules::GetPrice(*sale));
    newBadge->ShowNew(canTake);
    LayOutAgain(*GetObject());
}

}  // namespace vyr
