/*
 * Fills the popup behind the option button of a match and tells the match how it was left.
 * SetDetail stores the values, opens the game tab and draws the name, the star conditions or the
 * warning, and the opposing units. The buttons do not act on the match themselves: they close the
 * popup, and AfterCloseDetail calls either giveUp or close, depending on _isGiveUpClose. A battle
 * of a stage asks in a second popup before it is given up.
 */
#include "match/hud/PopupBattleSetting.h"

#include "app/GameManager.h"
#include "app/settings/SettingMatchPage.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleEntry.h"
#include "match/play/StageNames.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupBattleSetting)

namespace vyr {

namespace {

// The values are positions in the list that InitDetail hands to SetTabs, so both must change
// together.
constexpr int gameTab = 0, systemTab = 1;
// Also the picture id for the emblem when there is no school to show.
constexpr int32_t noSchool = 100;  // from here on: schools that nobody has joined

std::string NameOf(const BattleStart& battle) {
    switch (battle.BattleType) {
        case BattleType::Pvp: return LanguageManager::GetText(LanguageKey::PvP);
        case BattleType::Tournament: return LanguageManager::GetText(LanguageKey::Tournament);
        case BattleType::DailyStage: return LanguageManager::GetText(LanguageKey::DailyStage);
        case BattleType::DailyMatch: return LanguageManager::GetText(LanguageKey::DailyMatch);
        case BattleType::RealPvp: return LanguageManager::GetText(LanguageKey::RealTimePvP);
        case BattleType::FriendPvp: return LanguageManager::GetText(LanguageKey::FriendlyMatch);
        default: return GetStageNumber(battle) + " " + GetStageName(battle);
    }
}

std::string GetWarning(const BattleStart& battle) {
    // Checked before the battle type, so an online battle gets the text with the disconnect time
    // whatever its type is.
    if (battle.IsOnlineMode)
        return LanguageManager::GetText(LanguageKey::OnlineBattleGiveUpText,
                                        ConstantInfo::Pvp.RealPvpDisconnectLoseTime);
    return LanguageManager::GetText(battle.BattleType == BattleType::Tournament
                                        ? LanguageKey::GiveUpTournamentConfirmText
                                        : LanguageKey::GiveUpNotStoryConfirmText);
}

}  // namespace

void PopupBattleSetting::InitDetail() {
    tabs->SetTabs(
        {LanguageManager::GetText(LanguageKey::Game), LanguageManager::GetText(LanguageKey::System)},
        {"kit/icon information/F2FC", "kit/icon cog/F493"});
    tabs->Chosen.Add(this, &PopupBattleSetting::SelectTab);
}

// Asks the current battle entry and not _values, so the answer does not depend on SetDetail.
bool PopupBattleSetting::IsShowBlind() const { return !BattleEntry::Now().IsOnlineMode; }

void PopupBattleSetting::SetDetail(const Values& values) {
    _values = values;
    // Cleared on each opening. Left over from an earlier giving up, it would turn an ordinary
    // close into another one.
    _isGiveUpClose = false;
    SelectTab(gameTab);
    textLabel->SetText(NameOf(values.battle));
    const StageInfo* stage = InfoManager::StageInfos().Find(values.battle.StageClassId);
    // A stage without a progress list counts as having no conditions. Either the conditions or the
    // warning is visible, not both.
    bool hasConditions = stage && !values.clearStarProgress.empty();
    gameClearStar->SetActive(hasConditions);
    warningLabel->SetActive(!hasConditions);
    if (hasConditions) ShowConditions(*stage);
    warningLabel->SetText(GetWarning(values.battle));
    ShowOpponents();
}

void PopupBattleSetting::SelectTab(int index) {
    tabs->Select(index);
    gamePage->SetActive(index == gameTab);
    systemPage->SetActive(index == systemTab);
    // Refreshed whenever its tab is chosen, because SetDetail starts on the other tab.
    if (index == systemTab) systemPage->Refresh();
}

void PopupBattleSetting::ShowConditions(const StageInfo& stage) {
    for (int i = 0; i < starRows.Count(); i++) {
        starRows[i].SetActive(i < stage.ClearStars.Count());
        // Rows past the last condition are hidden and skipped, since ClearStars has no entry for
        // them.
        if (i >= stage.ClearStars.Count()) continue;
        // One bit per condition, and the shift binds before the &: a value of 5 means that rows 0
        // and 2 are held and row 1 is not.
        bool hasStar = static_cast<int>(_values.clearStar) & 1 << i;
        // A progress list shorter than the conditions counts as 0 for the rest.
        int32_t progress =
            size_t(i) < _values.clearStarProgress.size() ? _values.clearStarProgress[size_t(i)] : 0;
        starSprites[i].SetName(hasStar ? "star_on" : "star_off");
        checkSprites[i].SetActive(hasStar);
        starConditionLabels[i].SetText(
            GameTexts::GetStageClearStarText(*InfoManager::StageClearStarInfos().At(stage.ClearStars[i]),
                                             stage, !hasStar, hasStar ? 0 : progress));
    }
}

void PopupBattleSetting::ShowOpponents() {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(_values.enemySchoolId);
    // The id must be in the table and below 100; otherwise the emblem and the text for no school
    // are used.
    bool isSchool = school && _values.enemySchoolId < noSchool;
    ResourceManager::SetSchoolIconTexture(*enemySchoolTexture, isSchool ? school->ImgId : noSchool);
    enemySchoolLabel->SetText(
        isSchool ? LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolBattleName,
                                                _values.enemySchoolId)
                 : LanguageManager::GetText(LanguageKey::NoSchool));
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    for (int i = 0; i < enemyIconObjs.Count(); i++) {
        // Looked up first, so that opening the popup again fills the same icons instead of adding
        // new ones.
        auto* icon = enemyIconObjs[i].GetObject()->GetComponentInChildren<CommonUnitIcon>(true);
        if (!icon) icon = MakeIcon<CommonUnitIcon>(enemyIconObjs[i].GetObject(), 10, 0.65f, false);
        // With fewer units than icons the rest get null and are switched off: four units leave the
        // last two of six icons dark.
        const BattleUnit* unit =
            size_t(i) < _values.enemyUnits.size() ? _values.enemyUnits[size_t(i)].Get() : nullptr;
        icon->SetActive(unit);
        if (!unit) continue;
        icon->Shirt = unit->Shirt;
        icon->Set(unit->UnitInfo, levels.LevelToTotalExp(unit->Level), unit->Rank, unit->Tier);
        icon->SetShowPieceProgressObj(false);
        icon->nameLabel->Off();
    }
}

// Of a stage the stamina is lost, so it asks first.
void PopupBattleSetting::ClickGiveUpBtn() {
    const StageInfo* stage = InfoManager::StageInfos().Find(_values.battle.StageClassId);
    // Without a stage there is no stamina to name, so it gives up at once.
    if (!stage) return GiveUp();
    bool isDungeon = _values.battle.BattleType == BattleType::DayDungeon;
    FrontUiManager::ShowCommonPopup(
        {.title = LanguageManager::GetText(LanguageKey::GiveUpTitle),
         .text = isDungeon ? LanguageManager::GetText(LanguageKey::DayDungeonGiveUpText)
                           : LanguageManager::GetText(LanguageKey::GiveUpStoryConfirmText,
                                                      stage->GetEnterStamina()),
         .okText = LanguageManager::GetText(LanguageKey::GiveUp),
         .ok = Bound(this, &PopupBattleSetting::GiveUp),
         .hasCancel = true});
}

void PopupBattleSetting::GiveUp() {
    // Set before Close, because AfterCloseDetail reads it to choose the callback.
    _isGiveUpClose = true;
    Close();
}

void PopupBattleSetting::AfterCloseDetail() {
    if (_isGiveUpClose) return _values.giveUp();
    // Read after the popup has closed, so a change made while it was open counts. On this path
    // both refreshShowDebugText and close must be filled, as an empty std::function throws when
    // called.
    _values.refreshShowDebugText(GameManager::GetLocalBool(PlayerPrefKey::SettingShowBattleDebugText, true));
    _values.close();
}

}  // namespace vyr
