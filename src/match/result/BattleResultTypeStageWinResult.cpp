/*
 * Keeps one heading above two views that follow each other, first the rewards and then the squad's
 * gains. ShowReward must come before ShowUnits, since it stores the manager and the next action
 * that both views use. From the gains the player can open the statistics, which replace heading
 * and gains until they are closed.
 */
#include "match/result/BattleResultTypeStageWinResult.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/play/StageNames.h"
#include "match/result/BattleResultType.h"
#include "match/result/BattleResultTypeRecord.h"
#include "match/result/BattleResultTypeStageWinResultReward.h"
#include "match/result/BattleResultTypeStageWinResultUnit.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageStars.h"

COMPONENT(vyr::BattleResultTypeStageWinResult)

namespace vyr {

namespace {

using LanguageType = LanguageManager::LanguageType;

// A day dungeon keeps the plain stage name, and a stage outside an event gets its number in front.
// An event stage takes its name from the player's schedule, and falls back to the stage name if
// the schedule is not found.
std::string NameOf(const BattleStart& battle) {
    const std::string& name = LanguageManager::GetTypeText(LanguageType::StageName, battle.StageClassId);
    if (battle.DayDungeonId >= 1) return name;
    if (battle.EventStageId == 0) return GetStageNumber(battle) + " " + name;
    const auto* schedule = MyPlayer()->EventStageScheduleList.Find(battle.EventStageId);
    return schedule
               ? LanguageManager::GetTypeText(LanguageType::EventStageName, (*schedule)->EventStageClassId)
               : name;
}

}  // namespace

void BattleResultTypeStageWinResult::ShowReward(BattleResultType& manager, std::function<void()> nextAction) {
    _manager = &manager;
    _nextAction = std::move(nextAction);
    On();
    SetStage();
    // Comes last because it may call the next action at once when there are no rewards. ShowUnits
    // then runs before this call returns, and the heading must be ready by then.
    resultReward->Show(manager, _nextAction);
}

void BattleResultTypeStageWinResult::SetStage() {
    const BattleStart& battle = _manager->Outcome().Battle;
    bool isStage = _manager->Outcome().IsStage(), isTournament = battle.BattleType == BattleType::Tournament;
    stageClearLabelSprite->SetName(ResultTexts::Word(isTournament ? "tournament_win" : "stage_clear"));
    stageNameLabel->SetText(isStage ? NameOf(battle) : isTournament ? ResultTexts::TournamentName() : "");
    starObj->SetActive(isStage);
    cupSprite->SetActive(!isStage);
    // Wins that are not stages show the cup, so the stars need no filling.
    if (!isStage) return;
    // One bit for each star, the lowest for the first. A value of 5 is binary 101 and lights the
    // first and the third.
    int32_t stars = static_cast<int32_t>(StageStars::Of(battle));
    for (int i = 0; i < clearStars.Count(); i++)
        clearStars[i].SetName(stars >> i & 1 ? "kit/star:on" : "kit/star:off");
}

void BattleResultTypeStageWinResult::ShowUnits() {
    resultReward->Off();
    resultUnit->Show(*_manager, _nextAction, Bound(this, &BattleResultTypeStageWinResult::ShowStatistics));
}

bool BattleResultTypeStageWinResult::IsBusy() const {
    // Covers the squad's gains only. While the rewards show, this is false, and the manager's
    // CanFinish tells whether they are done.
    return resultUnit->IsActive() && resultUnit->IsPlayShow();
}

// ---- What everybody did in the match ----

void BattleResultTypeStageWinResult::ShowStatistics() {
    resultUnit->Off();
    clearObj->Off();
    resultRecord->Show(_manager->Outcome(), Bound(this, &BattleResultTypeStageWinResult::HideStatistics));
}

// The record has already turned itself off when it calls this, so only heading and gains need to
// come back.
void BattleResultTypeStageWinResult::HideStatistics() {
    clearObj->On();
    resultUnit->On();
}

}  // namespace vyr
