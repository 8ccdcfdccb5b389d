// What is saved of a squad, and where its screen leads back to.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/SquadRules.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitInven.h"
#include "net/packets/DeckPackets.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// Marks the one unit lent for the first stage, so that it can be found and removed again. It must
// not reach the server.
constexpr uint64_t LentUnitId = UINT64_MAX;

// ---- saving ----

bool LobbySquadManager::IsDeckChanged() const {
    // A squad that was never saved counts as changed; without a TempDeck there is nothing to save.
    const auto* saved = MyPlayer()->DeckList.Find(_currentDeckType);
    return TempDeck && (!saved || !SquadRules::IsSameDeck(*TempDeck, **saved, true));
}

// The end action runs at once if nothing needs saving, or else when the server has accepted the
// squad. After a refusal it does not run, so callers can put their leaving or their battle start
// into it.
void LobbySquadManager::DeckChangeCheck(Action endAction) {
    // Has to come first, so that neither the comparison nor the request contains the lent unit.
    TakeBackLentUnit();
    if (_arg.InitBattleType == BattleType::Story && _arg.StageInfoData) {
        // An empty place is stored as 0, which keeps the other class ids at their positions.
        std::vector<int32_t> classIds;
        for (const LobbySquadUnitSelect* place : DeckUnitList())
            classIds.push_back(place->Unit ? place->Unit->ClassId() : 0);
        InterfaceMarks::SaveLastUseStoryDeck(classIds);
    }
    // That of a single stage has been cleared here alone: the server still has the one before.
    if (!IsDeckChanged() && _currentDeckType != DeckType::Temp) return endAction();
    RequestDeckEdit order;
    order.Deck = SquadRules::MakeCopyDeck(*TempDeck);
    Ask(
        this, order,
        [this, endAction] {
            TellRoom(_currentDeckType);
            endAction();
        },
        [this](ResultCode code) {
            // The screen stays open after a refusal, so the unit taken back above is lent again.
            LendUnit();
            ShowRefusal(code, {});
        });
}

bool LobbySquadManager::HasVersionOf(const UnitInfo& info) {
    return std::ranges::any_of(MyPlayer()->UnitList, [&](const auto& entry) {
        // Versions of one character share a GroupId, so another version counts too, provided it is
        // born.
        return entry.second->IsBorned() && entry.second->Info->GroupId == info.GroupId;
    });
}

void LobbySquadManager::LendUnit() {
    const StageInfo* stage = _arg.StageInfoData;
    // Lends only in the first stage, and not a second time while the lent unit is still in the
    // player's list.
    if (!stage || stage->ClassId != FirstStage || !stage->PlayerTeam || MyPlayer()->GetUnit(LentUnitId))
        return;
    const auto* given = stage->PlayerTeam->Units.Find(1);
    if (!given) return;
    std::shared_ptr<UnitInstance> unit = UnitStats::MakeUnitInstance(*given);
    // The unit is made first because its Info gives the group to compare. It is dropped if the
    // player has a version of it.
    if (HasVersionOf(*unit->Info)) return;
    // The id has to be set before the unit is added, since the unit is looked up and removed under
    // it.
    unit->SetId(LentUnitId);
    unit->SetBorned(true);
    MyPlayer()->AddUnitList(unit);
}

void LobbySquadManager::TakeBackLentUnit() {
    // This runs on every save and when the screen is destroyed, whether or not a unit was lent. By
    // then there may be no player any more.
    if (!MyPlayer()) return;
    MyPlayer()->UnitList.Remove(LentUnitId);
    if (TempDeck) SquadRules::RemoveUnit(*TempDeck, LentUnitId);
}

void LobbySquadManager::OnDestroy() { TakeBackLentUnit(); }

// ---- the way back ----

// The key takes back a choice before it leaves; the arrow leaves at once.
bool LobbySquadManager::DropSelection() {
    if (!_selection) return false;
    // True tells the caller that the key has been used up and must not leave the screen too.
    ClearSelectUnit();
    return true;
}

void LobbySquadManager::BackDetail() {
    if (IsScreenLock()) return;
    // The order matters: a player who is ready cannot leave, and an open step within the list is
    // undone before the screen itself is left. Only then is the squad saved or asked about.
    if (IsReadyToPlay()) return FrontUiManager::ShowToast(LanguageKey::ReadyStateLeaveLock);
    if (IsSquadShown() && unitInven->HasBackBtn()) return unitInven->ClickBackBtn();
    if (_arg.InitBattleType != BattleType::None)
        return DeckChangeCheck(Bound(this, &LobbySquadManager::Leave));
    if (!AskBeforeLeaving(Bound(this, &LobbySquadManager::Leave))) Leave();
}

// The training squad is only saved when its training starts.
bool LobbySquadManager::AskBeforeLeaving(Action leave) {
    // False means that nothing was asked and the caller has to leave by itself. True means that
    // `leave` has been handed on, and calling it again would leave twice.
    if (!IsDeckChanged()) return false;
    if (_arg.InitBattleType == BattleType::None)
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::AutoMatchDeckChangeText),
                                        leave, nullptr);
    else
        DeckChangeCheck(leave);
    return true;
}

void LobbySquadManager::Leave() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    const StageInfo* stage = _arg.StageInfoData;
    // The panel may handle the way back itself. Next comes the screen below, if this one was added
    // on top; the type of battle decides only when there is none.
    if (panel && panel->Leave()) return;
    if (lobby->AddSceneDict.Contains(Type())) return lobby->RemoveLobbyScene(Type());
    if (_arg.InitBattleType == BattleType::Pvp) return lobby->GoToLobbyGame();
    if (_arg.InitBattleType == BattleType::RealPvp || _arg.InitBattleType == BattleType::FriendPvp)
        return lobby->ChangeLobbyScene(SceneType::LobbyRealtimePvp);
    // The returns below need a stage: the story screen and GoBackToEvent both read its ClassId
    // without another check.
    if (_arg.InitBattleType != BattleType::Story || !stage) return lobby->GoToLobbyHome();
    if (_arg.DayDungeonId > 0) return GoBackToDayDungeon();
    if (_arg.ActEventId != 0 || _arg.EventStageId != 0) return GoBackToEvent();
    lobby->ChangeLobbyScene(SceneType::LobbyGameStory,
                            SceneLobbyGameStoryArg{.InitStageClassId = stage->ClassId,
                                                   .OpenStageClassId = _arg.OpenStageClassId,
                                                   .OpenHiddenStageClassId = _arg.OpenHiddenStageClassId});
}

// It may have closed at midnight.
void LobbySquadManager::GoBackToDayDungeon() {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(_arg.DayDungeonId);
    // On a day when the dungeon is closed this resets its step check and changes no screen.
    if (!dungeon || !dungeon->OpenDays.Contains(InfoManager::Now().DayOfWeek()))
        return MyPlayer()->ResetDayDungeonStepCheck();
    LobbyManager::GetInstance()->ChangeLobbyScene(
        SceneType::LobbyGameDayDungeon, SceneLobbyGameDayDungeon{_arg.DayDungeonId, _arg.OpenStageClassId});
}

// An event that has ended meanwhile has no screen any more.
void LobbySquadManager::GoBackToEvent() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    int32_t stageId = _arg.StageInfoData->ClassId;
    auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    // Compares the id of the schedule, so the event running now must be the very one the player
    // came from. If not, the stage event is tried the same way, and last the game screen.
    if (event && event->Id == _arg.ActEventId) {
        const ActEventInfo* info = InfoManager::ActEventInfo().Find(event->ActEventClassId);
        // A stage found in no category opens the event with category 0.
        const auto* category = info ? info->GetEventCategoryFromStageClassId(stageId) : nullptr;
        return lobby->ChangeLobbyScene(
            SceneType::LobbyGameEvent,
            SceneLobbyGameEventArg{event, category ? category->CategoryId : 0, stageId, _arg.OpenStageClassId,
                                   0, Difficulty::None});
    }
    auto stages = MyPlayer()->GetEventStageSchedule(InfoManager::Now());
    if (stages && stages->Id == _arg.EventStageId)
        return lobby->ChangeLobbyScene(SceneType::LobbyGameEventStage,
                                       SceneLobbyGameEventStageArg{stages, stageId, _arg.OpenStageClassId});
    lobby->GoToLobbyGame();
}

}  // namespace vyr
