/*
 * Shows and switches the repeated play of a stage. The state of the run lives in the player's
 * StageAutoRepeat, not here, so each change has to be followed by Refresh to reach the labels.
 * Switching on goes through a settings popup, switching off happens at once and may open a popup
 * with the results. Init has to come first, as the clicks use the manager without a check.
 */
#include "match/hud/BattleStageAutoRepeat.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleStageAutoRepeat)

namespace vyr {

void BattleStageAutoRepeat::Init(BattleManager& manager) {
    _manager = &manager;
    Hide();
}

void BattleStageAutoRepeat::Show() {
    constexpr float lockedAlpha = 0.5f;
    On();
    staminaLabel->SetText(LeftText());
    // Only dimmed, not switched off: a click still arrives, and ClickRepeatBtn answers it with a
    // toast.
    repeatBtn->GetComponent<Widget>()->SetColor(Color().WithAlpha(HasAllStars() ? 1 : lockedAlpha));
    Refresh();
}

std::string BattleStageAutoRepeat::LeftText() const {
    ClientPlayerInstance& player = *MyPlayer();
    const BattleEntry& entry = BattleEntry::Now();
    if (entry.BattleType != BattleType::DayDungeon)
        return FormatText("{0}/{1}", player.GetStamina(InfoManager::Now()), player.GetMaxStamina());
    const DayDungeonInfo& dungeon = *InfoManager::DayDungeonInfos().At(entry.DayDungeonId);
    const PlayerDayDungeonInstance& today = *player.PlayerDayDungeon;
    // Extra tries that were bought count on top: with 3 a day, 1 bought and 2 used, 2 are left and
    // the label reads "2/3". With none used it would read "4/3".
    int32_t left = dungeon.MaxTryCount + today.GetDungeonExtraBuyCount(entry.DayDungeonId) -
                   today.GetDungeonTryCount(entry.DayDungeonId);
    return FormatText("{0}/{1}", left, dungeon.MaxTryCount);
}

bool BattleStageAutoRepeat::HasAllStars() const {
    const BattleEntry& entry = BattleEntry::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    // An act event goes before an event stage, and the player's ordinary list serves when both ids
    // are 0. The list may be null, which counts as not cleared.
    const auto* clears = entry.ActEventId != 0     ? player.GetActEventStageClearList(entry.ActEventId)
                         : entry.EventStageId != 0 ? player.GetEventStageClearList(entry.EventStageId)
                                                   : &player.StageClearList;
    const auto* clear = clears ? clears->Find(entry.StageClassId) : nullptr;
    return clear && (*clear)->ClearStar == StageClearInstance::Star::Star_All;
}

bool BattleStageAutoRepeat::IsRepeating() const {
    // The flag belongs to the player and says nothing about this match, so the panel must be
    // switched on as well.
    return GetObject()->IsActiveSelf() && MyPlayer()->StageAutoRepeat->IsAutoRepeat;
}

void BattleStageAutoRepeat::Refresh() {
    const ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    repeatBtnLabel->SetText(LanguageManager::GetText(LanguageKey::RepeatText) +
                            (run.IsAutoRepeat ? " ON" : " OFF"));
    repeatBtnLabel->SetColor(run.IsAutoRepeat ? Color::Hex(0xFFD45C) : Color());
    onWidget->SetActive(run.IsAutoRepeat);
    repeatCountLabel->SetText(LanguageManager::GetText(LanguageKey::RepeatCount, run.PlayCount));
}

void BattleStageAutoRepeat::ClickRepeatBtn() {
    if (!HasAllStars()) return FrontUiManager::ShowToast(LanguageKey::AutoRepeatNeed3Star);
    ClientStageAutoRepeatInstance& run = *MyPlayer()->StageAutoRepeat;
    if (!run.IsAutoRepeat) {
        // Nothing is switched on here. CoShowPopup reads the flag again once the popup has closed,
        // so leaving the popup without a run simply shows OFF.
        StartRoutine(CoShowPopup(PopupType::StageAutoSetting));
        return;
    }
    // Before Refresh, which reads the flag for the text, the colour and the counter.
    run.SetAutoRepeat(false);
    _manager->RefreshAutoPlay();
    Refresh();
    // A run stopped before a win or a loss was counted has no result to show.
    if (run.WinCount + run.LoseCount > 0) StartRoutine(CoShowPopup(PopupType::AutoRepeatResult));
}

Routine BattleStageAutoRepeat::CoShowPopup(PopupType popup) {
    // Held until the loop below sees the popup closed; the pause is lifted before the play
    // settings are applied again.
    _manager->SetPause(true);
    PopupManager::Show(popup);
    while (PopupManager::IsShowPopup(popup)) co_await NextFrame();
    _manager->SetPause(false);
    // A new run brings its own way to play.
    _manager->options->SetFastMode(GameManager::GetLocalBool(PlayerPrefKey::BattleSettingSpeed, false));
    _manager->RefreshAutoPlay();
    Refresh();
}

void BattleStageAutoRepeat::ClickSleepModeBtn() {
    FrontUiManager::GetInstance()->sleepMode->Show();
    _manager->options->SetSleepMode();
}

}  // namespace vyr
