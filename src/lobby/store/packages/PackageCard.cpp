/*
 * Draws what package cards have in common, for the derived cards to call from their own Set and
 * clock refresh. ShowPackage takes everything from the table row and the current sale, while
 * ShowRemainTime needs only an end date and can be called again and again.
 */
#include "lobby/store/packages/PackageCard.h"

#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/Price.h"

namespace vyr {

void PackageCard::ShowPackage(const PackageInfo& package) {
    ResourceManager::SetStorePackageBgImgTexture(*bgTexture, package.BgId);
    ResourceManager::SetStorePackageImgTexture(*imgTexture, package.ImgId);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::PackageName, package.ClassId));
    _goods.Show(*goodPattern, int(package.Goods.size()), [&](int i, Label& label) {
        const RewardGoodFixed& good = package.Goods[size_t(i)];
        label.SetText(FormatText(
            "{0} x{1:n0}", GameTexts::GetStorePackageGoodName(good.Type, good.TypeValue, good.TypeValue2),
            good.Count));
    });
    bool isJapanese = LanguageManager::Code() == LanguageManager::LanguageCode::Jpn;
    efficiencyObj->SetActive(package.Efficiency > 0 && !isJapanese);
    // Efficiency is a fraction: 0.25 is shown as 25%. The text is set even when the object around
    // it is hidden.
    efficiencyLabel->SetText(FormatText("{0:0}%", package.Efficiency * 100));
    const StoreInfo* sale = StoreRules::FindSaleOf(GoodType::Package, package.ClassId);
    price->SetActive(sale);
    if (sale) price->Set(StoreRules::GetPrice(*sale));
    LayOutAgain(*GetObject());
    // Comes after the layout, so that the height from the table is the position that stays.
    imgTexture->GetObject()->SetLocalPosition({0, float(package.StoreImgYPos), 0});
}

// What ends in ten years or later has no end that a player would wait for.
void PackageCard::ShowRemainTime(DateTime end) {
    DateTime now = InfoManager::Now();
    // Only calendar years are compared: with now in 2030, an end in 2039 is shown and one in 2040
    // is not, whatever the month.
    bool isNear = end.Year() <= now.Year() + 9;
    remainTimeObj->SetActive(isNear);
    if (!isNear) return;
    remainTimeLabel->SetText(
        now < end ? LanguageManager::GetText(LanguageKey::RemainTime, TimeTexts::GetTimeString(end - now))
                  : LanguageManager::GetText(LanguageKey::End));
}

}  // namespace vyr
