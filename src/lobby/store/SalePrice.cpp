/*
 * Shows a price above the player's own amount of the same good. The short Set picks the captions
 * by the kind of money and passes them to the long one, which fills the widgets; callers with
 * captions of their own use the long one directly.
 */
#include "lobby/store/SalePrice.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::SalePrice)

namespace vyr {

// All of these are called coins.
static bool IsCoin(const RewardGoodFixed& price) {
    // LiveCoin is a coin under both good types, the others only under Property: a PvpCoin value
    // under VyrTvProperty gives false. The type is tested first because TypeValue is read as a
    // PropertyType only for these two.
    bool isProperty = price.Type == GoodType::Property;
    if (!isProperty && price.Type != GoodType::VyrTvProperty) return false;
    switch (PropertyType(price.TypeValue)) {
        case PropertyType::LiveCoin: return true;
        case PropertyType::ClanCoin:
        case PropertyType::PvpCoin:
        case PropertyType::TournamentCoin:
        case PropertyType::RealPvpCoin:
        case PropertyType::FanCoin: return isProperty;
        default: return false;
    }
}

void SalePrice::Set(const RewardGoodFixed& price) {
    auto text = [&](LanguageKey ofCoins, LanguageKey ofOthers) {
        return IsCoin(price) ? LanguageManager::GetText(ofCoins)
                             : LanguageManager::GetText(ofOthers, GameTexts::GetGoodName(price));
    };
    // Coins share one caption without a name, while other goods have their name put into the text.
    Set(price, text(LanguageKey::PriceCoinCountText, LanguageKey::PricePropertyCountText),
        text(LanguageKey::CurrentCoinCountText, LanguageKey::CurrentPropertyCountText));
}

void SalePrice::Set(const RewardGoodFixed& good, const std::string& priceCaption,
                    const std::string& ownCaption) {
    priceCaptionLabel->SetText(priceCaption);
    ownCaptionLabel->SetText(ownCaption);
    price->Set(good);
    ownSprite->SetName(RewardDisplay::GetGoodImgName(good.Type, good.TypeValue, good.TypeValue2));
    ownLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(good)));
    // Comes last, when the new texts have their final widths.
    LayOutAgain(*GetObject());
}

}  // namespace vyr
