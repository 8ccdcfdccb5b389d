/*
 * Shows one kind of donation and works out how many the player may make at once. Set derives two
 * limits, what is left today and what the purse can pay, and gives the smaller to the count
 * chooser. ShowCount then writes price and rewards for the chosen count, and runs again on each
 * change of it. ClickDonateBtn reads the same limits to tell the player why nothing can be given,
 * or passes the order to the owner's action.
 */
#include "lobby/clan/donations/LobbyClanWithClanShowTypeDonationObj.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/ButtonLook.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeDonationObj)

namespace vyr {

static RewardGoodFixed PriceOf(const ClanDonationInfo& info) {
    return {GoodType::Property, static_cast<int32_t>(info.PriceType), 0, info.PriceCount};
}

void LobbyClanWithClanShowTypeDonationObj::OnReady() {
    // ShowCount reads _info, so Set has to come before the first change of the count.
    countChooser->Changed.Add(this, &LobbyClanWithClanShowTypeDonationObj::ShowCount);
}

void LobbyClanWithClanShowTypeDonationObj::Set(const ClanDonationInfo& info, bool resetCount, Action donate) {
    _info = &info;
    _donate = std::move(donate);
    RewardGoodFixed price = PriceOf(info);
    priceSprite->SetName(RewardDisplay::GetGoodImgName(price.Type, price.TypeValue, price.TypeValue2));
    pricePropertyTypeLabel->SetText(GameTexts::GetGoodName(price));

    bool isJoinDay = ClanRules::HasJoinedToday();
    int32_t used = ClanRules::GetDonationUseCount(info.ClassId);
    // Only the first donation of a kind can be free, and not on the day the player joined.
    _isFree = used == 0 && info.UseFree && !isJoinDay;
    // Never below 0: with 3 allowed and 5 used, 0 are left.
    _maxCount = isJoinDay ? 0 : std::max(0, info.MaxUseOneDay - used);
    // Whole donations only: 250 in the purse at a price of 100 pays for 2. A price of 0 gives 0
    // instead of a division by zero.
    _maxCountByProperty = info.PriceCount > 0 ? MyPlayer()->GetGoodCount(price) / info.PriceCount : 0;
    // A free donation is made singly and needs no money, so both limits become 1 even with an
    // empty purse.
    if (_isFree) _maxCount = _maxCountByProperty = 1;
    // With 3 left today and money for 2, the chooser goes up to 2.
    countChooser->Set(resetCount ? 1 : countChooser->Count(), std::min(_maxCount, _maxCountByProperty));
    // Called here too, since limits and price may change while the count stays the same.
    ShowCount();

    bool isPossible = countChooser->Count() > 0;
    SetButtonLook(*donateButton, *donateBtnLabel, isPossible ? "sky button" : "grey button",
                  _isFree ? LanguageKey::Free : LanguageKey::ClanDonate);
    Badge::On(*donateButton->GetObject()).ShowNew(_isFree);
}

// The right number is what is left today, whatever the player can pay.
void LobbyClanWithClanShowTypeDonationObj::ShowCount() {
    // At a count of 0 the card still shows the price and rewards of one donation.
    int32_t times = std::max(1, countChooser->Count());
    // With nothing left today this gives 0/0, not 1/0; with 3 left but no money it gives 1/3.
    countChooser->countLabel->SetText(FormatText("{0}/{1}", std::min(times, _maxCount), _maxCount));
    priceLabel->SetText(_isFree ? "−" : FormatText("{0:n0}", _info->PriceCount * times));
    ShowReward(*rewardClanGoldLabel, GoodType::ClanProperty, static_cast<int32_t>(ClanPropertyType::ClanGold),
               times);
    ShowReward(*rewardClanExpLabel, GoodType::PlayerValue, static_cast<int32_t>(PlayerValueType::AddClanExp),
               times);
    ShowReward(*rewardClanCoinLabel, GoodType::Property, static_cast<int32_t>(PropertyType::ClanCoin), times);
}

void LobbyClanWithClanShowTypeDonationObj::ShowReward(Label& label, GoodType type, int32_t typeValue,
                                                      int32_t times) const {
    label.SetText(
        FormatText("{0:n0}", RewardDisplay::GetRewardValue(_info->Rewards, type, typeValue) * times));
}

void LobbyClanWithClanShowTypeDonationObj::ClickDonateBtn() {
    // Asked first: on the day of joining _maxCount is 0 as well, and the next check would give the
    // wrong reason.
    if (ClanRules::HasJoinedToday()) return FrontUiManager::ShowToast(LanguageKey::CannotDonateJoinDay);
    if (_maxCount == 0) return FrontUiManager::ShowToast(LanguageKey::ClanDonationMaxCount);
    if (_maxCountByProperty == 0) {
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::LackGoods, GameTexts::GetManyName(PriceOf(*_info))));
    }
    _donate(_info->ClassId, countChooser->Count(), _isFree);
}

}  // namespace vyr
