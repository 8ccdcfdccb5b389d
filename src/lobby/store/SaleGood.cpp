/*
 * Shows what a StorePurchase brings. Set fills the whole view for one purchase, and Ask rewrites
 * only the sentence with the amount, so a new count in the chooser needs no more than that.
 */
#include "lobby/store/SaleGood.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/StorePurchase.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::SaleGood)

namespace vyr {

void SaleGood::Set(const StorePurchase& purchase) {
    const RewardGoodFixed& good = purchase.Good();
    // Made on the first call and kept, because Set runs again whenever the purse changes while the
    // popup is shown.
    if (!_itemIcon) _itemIcon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.9f, nullptr, false);
    // The icon carries the number without the event, while the sentence below uses the raised one.
    // If an event turns 100 into 150, the icon says 100 with its mark on, and Ask says 150.
    _itemIcon->Set(good, purchase.CountWithoutEvent());
    _itemIcon->SetDropUp(purchase.Event() != nullptr);
    nameLabel->SetText(GameTexts::GetGoodName(good));
    Ask(purchase, 1);
    haveLabel->SetActive(Inventory::IsCounted(good));
    haveLabel->SetText(FormatText("{0} [FFFFFF]{1:n0}[-]", LanguageManager::GetText(LanguageKey::HaveCount),
                                  MyPlayer()->GetGoodCount(good)));
    ShowTier(purchase);
    LayOutAgain(*nameRow);
}

void SaleGood::Ask(const StorePurchase& purchase, int32_t count) {
    const RewardGoodFixed& good = purchase.Good();
    detailLabel->SetText(LanguageManager::GetText(LanguageKey::BuyConfirmDetailText,
                                                  GameTexts::GetGoodName(good),
                                                  FormatText("{0:n0}", good.Count * count)));
}

void SaleGood::ShowTier(const StorePurchase& purchase) {
    // A row that isn't gear, or whose equipment isn't found, ends with null here and hides the
    // tier.
    const EquipmentInfo* gear =
        purchase.IsGear() ? InfoManager::EquipmentInfos().Find(purchase.Good().TypeValue) : nullptr;
    tierObj->SetActive(gear != nullptr);
    if (gear) EquipmentRules::ShowEquipmentTier(gear->Tier, *tierSprite, *tierLabel, false);
}

}  // namespace vyr
