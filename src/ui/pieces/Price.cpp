/*
 * Set stores the price and writes sign and amount. The colour is worked out apart, in
 * ShowWhetherPayable, so that news of the purse can renew it without writing the rest again.
 */
#include "ui/pieces/Price.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::Price)

namespace vyr {

void Price::OnWake() {
    // Read before ShowWhetherPayable first runs from here, as that may colour the letters and
    // needs this ink to go back to.
    _ink = countLabel->GetColor();
    PlayerNews::Listen(this, {PlayerPart::Purse}, &Price::ShowWhetherPayable);
}

void Price::Set(const RewardGoodFixed& price) {
    _price = price;
    bool isFree = price.Count == 0;
    signSprite->SetActive(!isFree);
    if (!isFree)
        signSprite->SetName(RewardDisplay::GetGoodImgName(price.Type, price.TypeValue, price.TypeValue2));
    countLabel->SetText(isFree ? LanguageManager::GetText(LanguageKey::Free)
                               : FormatText("{0:n0}", price.Count));
    ShowWhetherPayable();
    LayOutAgain(*GetObject());
}

// What is free can be paid even while there is no player; any other amount needs one.
bool Price::IsPayable() const { return _price.Count == 0 || (MyPlayer() && MyPlayer()->IsExistGood(_price)); }

void Price::ShowWhetherPayable() { countLabel->SetInk(IsPayable() ? _ink : palette::Lack); }

}  // namespace vyr
