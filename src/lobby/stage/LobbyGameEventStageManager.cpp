/*
 * Answers what the shared stage screen asks, for one scheduled event. Most answers start from the
 * schedule in the scene's argument: its class id picks the texts and the acts, and its own id goes
 * with an entrance and with the request for clears. Without a schedule the ids fall back to 0 and
 * no clears are requested.
 */
#include "lobby/stage/LobbyGameEventStageManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyGameEventStageManager)

namespace vyr {

using Arg = SceneLobbyGameEventStageArg;

// None when the screen was opened without an event.
static const EventStageScheduleInstance* Schedule() {
    // Either the argument or the schedule in it may be missing, and both cases give null. The
    // argument keeps ownership, so the pointer should not be stored.
    const Arg* arg = GetSceneArg<Arg>();
    return arg ? arg->EventStage.get() : nullptr;
}

int32_t LobbyGameEventStageManager::GetHelpId() const {
    // The class id is the key for texts and tables; Entrance and FetchClears use the schedule's Id
    // instead, and the two must not be swapped.
    return Schedule() ? Schedule()->EventStageClassId : 0;
}

std::string LobbyGameEventStageManager::BackMainText() const {
    return LanguageManager::GetTypeText(LanguageType::EventStageSimpleName, GetHelpId());
}

std::string LobbyGameEventStageManager::SetName() const {
    return LanguageManager::GetTypeText(LanguageType::EventStageName, GetHelpId());
}

StageEntrance LobbyGameEventStageManager::Entrance(const StageInfo* stage) const {
    return {.Stage = stage, .EventStageId = Schedule() ? Schedule()->Id : 0};
}

std::vector<StageSetScreen::Acts> LobbyGameEventStageManager::Difficulties() const {
    // An id without a row gives an empty list of acts.
    const EventStageInfo* event = InfoManager::EventStageInfos().Find(GetHelpId());
    return event ? ActsOf(event->DifficultyGroups) : std::vector<Acts>();
}

DateTime LobbyGameEventStageManager::EndDate() const {
    // Without a schedule the end is the present moment, so no time is left.
    return Schedule() ? Schedule()->EndDate : InfoManager::Now();
}
LanguageKey LobbyGameEventStageManager::InfoText() const { return LanguageKey::EventStageCautionText; }
int32_t LobbyGameEventStageManager::TakeOpened() { return TakeArg(&Arg::OpenStageClassId); }
int32_t LobbyGameEventStageManager::TakeChosen() { return TakeArg(&Arg::InitStageClassId); }

void LobbyGameEventStageManager::FetchClears(std::function<void()> end) {
    // Both paths must run end: here at once, before the method returns, and below when the refresh
    // calls back. The bool it passes is dropped, so the screen goes on whatever it says.
    if (!Schedule()) return end();
    MyPlayer()->RefreshEventClearList(Schedule()->Id, [end](bool) { end(); });
}

void LobbyGameEventStageManager::BackDetail() {
    LobbyManager::GetInstance()->LeaveLobbyScene(Type(), SceneType::LobbyGame);
}

}  // namespace vyr
