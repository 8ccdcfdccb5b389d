/*
 * Leads from a finished match to the lobby screen it belongs to. GoOn and GoBack sort out the
 * tutorial and closed day dungeons, then Leave picks the screen by battle type and, after that, by
 * event ids; the story is what remains. After a win the selected stage may move on to the next
 * one, after a defeat it stays. Scene changes go through GoTo, which opens the lobby and hands it
 * the screen with its argument.
 */
#include "match/result/StageExits.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "match/result/BattleOutcome.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

constexpr int32_t FirstStage = 110101;  // of the tutorial, and the first one of the story

void ShowEventEnd() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ActEventScheduleEnd),
                                    StageExits::GoHome);
}

// The next stage, if the player can go on there and has not been there yet.
int32_t ToPlay(int32_t played, int32_t next, bool isOpen, const StageClears::Clears* clears) {
    // After stage 7 with 8 as the next one, the answer is 8 if that is open and not cleared,
    // otherwise 7. A next of 0 or less means there is none, and null clears count as nothing
    // cleared.
    bool isNew = next > 0 && isOpen && !(clears && StageClearInstance::IsClearedStage(*clears, next));
    return isNew ? next : played;
}

void GoToActEvent(const BattleOutcome& outcome, bool isWon) {
    const ClientPlayerInstance& player = *MyPlayer();
    const BattleStart& battle = outcome.Battle;
    auto schedule = player.GetActEventSchedule(InfoManager::Now());
    // Another schedule may run by now than the one the match was played in; its stages would be
    // the wrong ones to show.
    if (!schedule || schedule->Id != battle.ActEventId) return ShowEventEnd();

    int32_t eventId = schedule->ActEventClassId, stageId = battle.StageClassId;
    if (isWon) {
        const auto* clears = player.GetActEventStageClearList(battle.ActEventId);
        int32_t next = StageOrder::GetNextActEventStage(eventId, stageId);
        stageId = ToPlay(stageId, next, StageOrder::IsOpenActEventStage(eventId, clears, next), clears);
    }
    const ActEventInfo* event = InfoManager::ActEventInfo().Find(eventId);
    // The category is looked up by the stage that was played, not by the next one chosen above.
    const auto* category = event ? event->GetEventCategoryFromStageClassId(battle.StageClassId) : nullptr;
    StageExits::GoTo(SceneType::LobbyGameEvent,
                     SceneLobbyGameEventArg{.Schedule = schedule,
                                            .InitCategoryId = category ? category->CategoryId : 0,
                                            .InitStageClassId = stageId,
                                            .OpenStageClassId = isWon ? outcome.OpenStageClassId : 0});
}

void GoToEventStage(const BattleOutcome& outcome, bool isWon) {
    const ClientPlayerInstance& player = *MyPlayer();
    const BattleStart& battle = outcome.Battle;
    auto schedule = player.GetEventStageSchedule(InfoManager::Now());
    if (!schedule || schedule->Id != battle.EventStageId) return ShowEventEnd();

    int32_t eventId = schedule->EventStageClassId, stageId = battle.StageClassId;
    if (isWon) {
        const auto* clears = player.GetEventStageClearList(battle.EventStageId);
        int32_t next = StageOrder::GetNextEventStage(eventId, stageId);
        stageId = ToPlay(stageId, next, StageOrder::IsOpenEventStage(eventId, clears, next), clears);
    }
    StageExits::GoTo(SceneType::LobbyGameEventStage,
                     SceneLobbyGameEventStageArg{schedule, stageId, isWon ? outcome.OpenStageClassId : 0});
}

void GoToStory(const BattleOutcome& outcome, bool isWon) {
    int32_t stageId = outcome.Battle.StageClassId;
    const StageInfo* stage = InfoManager::StageInfos().Find(stageId);
    // After a defeat, or for a stage missing from the tables, the same stage is selected and
    // nothing is passed on as opened.
    if (!isWon || !stage)
        return StageExits::GoTo(SceneType::LobbyGameStory,
                                SceneLobbyGameStoryArg{.InitStageClassId = stageId});
    // A hidden stage stays selected: no next one is looked for.
    if (!stage->IsHiddenStage) {
        const StageClears::Clears& clears = MyPlayer()->StageClearList;
        int32_t next = StageOrder::GetNextStage(stageId);
        // The third argument is worked out before ToPlay runs, so next has to be tested against 0
        // here too.
        stageId = ToPlay(stageId, next, next > 0 && StageClearInstance::IsOpenStage(clears, next), &clears);
    }
    StageExits::GoTo(SceneType::LobbyGameStory,
                     SceneLobbyGameStoryArg{.InitStageClassId = stageId,
                                            .OpenStageClassId = outcome.OpenStageClassId,
                                            .OpenHiddenStageClassId = outcome.OpenHiddenStageClassId});
}

void Leave(const BattleOutcome& outcome, bool isWon) {
    const BattleStart& battle = outcome.Battle;
    // The battle type is tested before the event ids, so a match of these three types goes to its
    // own screen whatever ids it carries.
    if (battle.BattleType == BattleType::DailyStage) return StageExits::GoTo(SceneType::LobbyGameDailyStage);
    if (battle.BattleType == BattleType::Tournament)
        return StageExits::GoTo(SceneType::LobbyGameTournament, SceneLobbyGameTournament{isWon});
    if (battle.BattleType == BattleType::DayDungeon) {
        SceneLobbyGameDayDungeon arg{battle.DayDungeonId, isWon ? outcome.OpenStageClassId : 0};
        return StageExits::GoTo(SceneType::LobbyGameDayDungeon, arg);
    }
    if (battle.ActEventId != 0) return GoToActEvent(outcome, isWon);
    if (battle.EventStageId != 0) return GoToEventStage(outcome, isWon);
    GoToStory(outcome, isWon);
}

}  // namespace

void StageExits::GoTo(SceneType screen, ISceneArg arg) {
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{screen, std::move(arg)});
}

void StageExits::GoOn(const BattleOutcome& won) {
    bool isTutorial = won.Battle.BattleType == BattleType::Tutorial;
    // The tutorial's first stage is also the first of the story, so winning it goes on through
    // Leave; its other stages lead home.
    if (isTutorial && won.Battle.StageClassId != FirstStage) return GoHome();
    Leave(won, true);
}

void StageExits::GoBack(const BattleOutcome& lost) {
    const BattleStart& battle = lost.Battle;
    if (battle.BattleType == BattleType::Tutorial) return GoHome();  // which leads into it again
    // No scene is changed here when the dungeon has closed; IsDayDungeonOpen has already called
    // the reset.
    if (battle.BattleType == BattleType::DayDungeon && !IsDayDungeonOpen(battle.DayDungeonId)) return;
    Leave(lost, false);
}

bool StageExits::IsDayDungeonOpen(int32_t dayDungeonId) {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(dayDungeonId);
    // A dungeon missing from the tables counts as closed.
    if (dungeon && dungeon->OpenDays.Contains(InfoManager::Now().DayOfWeek())) return true;
    MyPlayer()->ResetDayDungeonStepCheck();
    return false;
}

}  // namespace vyr
