/*
 * Shows one stat in a row and decides whether its next step can be bought. Init hands over the
 * action for the click, and Set fills the row: ShowStat gives the value as it stands, ShowNextStep
 * the price and the state of the button. ShowNextStep also leaves two flags behind, by which
 * ClickLevelUpBtn later chooses between the order and a toast, so they are as fresh as the last
 * Set.
 */
#include "lobby/character/detail/LobbyCharacterUpgradeFanObj.h"

#include <algorithm>

#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyCharacterUpgradeFanObj)

namespace vyr {

void LobbyCharacterUpgradeFanObj::Init(std::function<void(uint8_t)> clickLevelUpAction) {
    _clickLevelUpAction = std::move(clickLevelUpAction);
}

void LobbyCharacterUpgradeFanObj::Set(const UnitInstance& unit, const FanCoinStatInfo::StatUp& stat) {
    _statId = stat.StatId;
    int32_t level = unit.GetFanStatLevel(_statId);
    int32_t highest = UnitStats::GetMaxLevel(InfoManager::FanCoinInfo());
    bool isPercent = stat.StatType == StatType::Luck || stat.StatType == StatType::Mental;
    // Luck and Mental are kept in hundredths: a gain of 50 becomes 0.5 a level, and at level 3 the
    // row says + 1.5. Other stats are taken as they are.
    float bonus = stat.GetAddStatByLevelUp() * (isPercent ? 0.01f : 1.0f);
    ShowStat(unit, stat.StatType);
    levelLabel->SetText(FormatText("Lv. {0}[BCD0F2]/{1}[-]", level, highest));
    currentStatPlusLabel->SetText(FormatText("+ {0:0.###}", bonus * static_cast<float>(level)));
    ShowNextStep(unit, level, highest);
    // Comes last, when the texts that decide the widths are in place.
    LayOutAgain(*GetObject());
}

void LobbyCharacterUpgradeFanObj::ShowStat(const UnitInstance& unit, StatType type) {
    // At least 1, because the progress bar divides by it.
    int32_t value = UnitStats::GetUnitStat(unit, type), most = std::max(1, StatLimits::GetStatMaxValue(type));
    statTypeSprite->SetName("stat_icon_" + EnumName(type));
    statTypeLabel->SetText(GameTexts::GetStatName(type));
    currentStatLabel->SetText(FormatText("{0:n0}", value));
    currentStatLabel->SetColor(StatLimits::ForLetters(StatLimits::GetStatColor(type, value)));
    currentStatProgress->SetValue(static_cast<float>(value) / static_cast<float>(most));
}

// The button says what is still missing.
void LobbyCharacterUpgradeFanObj::ShowNextStep(const UnitInstance& unit, int32_t level, int32_t highest) {
    const FanCoinInfo& fans = InfoManager::FanCoinInfo();
    bool isHighest = level >= highest;
    // At the highest level there is no next one to look up, so price and needed rank are 0 and the
    // step is not allowed.
    int32_t price = isHighest ? 0 : fans.GetStatLevelUpPrice(unit.UnitType(), level + 1);
    bool isAllowed = !isHighest && fans.CanStatLevelUp(unit.UnitType(), unit.Rank(), level + 1);
    int32_t needRank = isHighest ? 0 : UnitStats::GetNeedRank(fans, level + 1);
    _isLackingCoins = unit.FanCoin < price;
    // Rank and coins are kept apart: _isLackingCoins may be true although the rank is too low as
    // well, and the click then tells of the coins.
    _isCanLevelUp = isAllowed && !_isLackingCoins;
    priceObj->SetActive(!isHighest);
    needLevelUpFanCoinLabel->SetText(FormatText("{0:n0}", price));
    needLevelUpFanCoinLabel->SetColor(_isLackingCoins ? palette::Lack : palette::White);

    std::string text =
        LanguageManager::GetText(_isCanLevelUp ? LanguageKey::RaiseStat : LanguageKey::LackFanCoin);
    // The later cases win over the text chosen above. With rank 2 where 3 is needed, the button
    // names rank 3 even if coins are lacking too; at the highest level it says MAX whatever else
    // holds.
    if (isHighest)
        text = "MAX";
    else if (unit.Rank() < needRank)
        text = FormatText("{0} : {1}", LanguageManager::GetText(LanguageKey::NeedRank), needRank);
    levelUpBtnLabel->SetText(text);
    levelUpButton->SetActive(_isCanLevelUp || isHighest || unit.Rank() < needRank || _isLackingCoins);
    // Grey is for the look alone: the button still takes clicks, so that ClickLevelUpBtn can
    // explain the lack of coins.
    levelUpButton->GetComponent<Sprite>()->SetGrey(!_isCanLevelUp);
    bgSprite->SetName(_isCanLevelUp ? "kit/row" : "kit/row:off");
}

void LobbyCharacterUpgradeFanObj::ClickLevelUpBtn() {
    if (_isCanLevelUp) return _clickLevelUpAction(_statId);
    if (_isLackingCoins) FrontUiManager::ShowToast(LanguageKey::LackFanCoinText);
}

}  // namespace vyr
