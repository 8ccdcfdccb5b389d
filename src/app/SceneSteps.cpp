/*
 * Asks the server for what a screen needs before it opens, one request after another. Check picks
 * a list of steps by scene type and hands it to Go, which starts a step, waits for its callback
 * and only then starts the next. Once the list is through, the caller's next runs; the first step
 * that reports false ends the run with fail, and the steps behind it are not started. Several
 * steps report true whatever the answer was, so that a missing extra doesn't bar the screen.
 */
#include "app/SceneSteps.h"

#include <memory>
#include <vector>

#include "app/GameManager.h"
#include "app/GameSession.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "net/OnceRequestManager.h"
#include "ui/LiveUnits.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/BattlePort.h"
#include "ui/ports/ChatPort.h"

namespace vyr {
namespace {

using End = std::function<void(bool isDone)>;
using Step = std::function<void(ClientPlayerInstance& player, End end)>;
using Steps = std::vector<Step>;

// ---- the steps ----

// Once a login. A failure restarts the game by itself.
Step Fetch(PacketType type) {
    // Reports true and nothing else, so a fetch can delay a screen but can't refuse it through the
    // fail path.
    return [type](ClientPlayerInstance&, End end) {
        OnceRequestManager::GetInstance()->RequestCheck(type, [end] { end(true); });
    };
}
// Passes the result on as it is. Among the steps of LobbyHome this is the only one that can report
// false and so keep that screen from opening.
void RandomGoods(ClientPlayerInstance& player, End end) { player.StoreRandomGoods->RefreshCheck(end); }
void UnitStats(ClientPlayerInstance&, End end) { RefreshLiveUnits(std::move(end)); }
void NewDay(ClientPlayerInstance& player, End end) {
    // The reset type is dropped: the step only waits until the check for a new day is through,
    // whether or not a reset was due.
    player.RequestDailyReset([end](DailyResetType) { end(true); });
}
void LeaveRoomChat(ClientPlayerInstance&, End end) {
    ChatPort::Get().LeaveChannel(ChatChannelType::FriendshipRoom, [end] { end(true); });
}
void DefaultSquad(ClientPlayerInstance& player, End end) {
    player.DefaultDeckCheck({.BattleType = BattleType::Story, .DeckType = DeckType::Normal_1}, end);
}
void GachaLog(ClientPlayerInstance& player, End end) { player.RefreshGachaLogList(end); }
void MissionEvent(ClientPlayerInstance& player, End end) { player.RefreshCheckQuestMissionEvent(end); }

void ClanInvitations(ClientPlayerInstance& player, End end) {
    constexpr int32_t secondsBetween = 60;
    // Only the callback that takes no arguments leads on, and it reports true, so the invitations
    // can't hold back the home screen.
    player.RefreshClanInviteList(
        {}, [](int32_t) {}, [end] { end(true); }, secondsBetween);
}
void Clan(ClientPlayerInstance& player, End end) { player.RefreshPlayerClan(end, true, true); }
void ClanDonations(ClientPlayerInstance& player, End end) {
    player.RefreshClanDonationList(
        {}, {}, [end] { end(true); }, false);
}

void RealPvpSeason(ClientPlayerInstance& player, End end) { player.RealPvP->RefreshCurrentSeason(end); }
// Gives 0 while no season is known. The two rank steps read the id when they run, not when the
// list is built, so RealPvpSeason has to stand before them in the list.
uint32_t RealPvpSeasonId(const ClientPlayerInstance& player) {
    return player.RealPvP->GetSeason() ? player.RealPvP->GetSeason()->SeasonId : 0;
}
void RealPvpRank(ClientPlayerInstance& player, End end) {
    player.RealPvP->RefreshMyRank(RealPvpSeasonId(player), end);
}
void RealPvpRanking(ClientPlayerInstance& player, End end) {
    player.RealPvP->RefreshRankingListCheck(RealPvpSeasonId(player), end);
}

// Its points; a refusal was told, and the screen opens without them.
void MiniGachaGame(ClientPlayerInstance& player, End end) {
    // The first schedule whose span holds the present is asked for, and the loop ends there, so a
    // second one open at the same time is not fetched. Both ends count: a schedule from 10:00 to
    // 12:00 is still open at 12:00 sharp. With none open the step ends at once with true.
    DateTime now = InfoManager::Now();
    for (const auto& [id, schedule] : player.MiniGachaGameScheduleList) {
        if (schedule->StartDate <= now && now <= schedule->EndDate)
            return player.RequestMiniGachaGameGetMine(id, [end](bool) { end(true); });
    }
    end(true);
}

// Its clears and coins; a refusal was told, and the map opens without them.
void ActEvent(ClientPlayerInstance& player, End end) {
    auto schedule = player.GetActEventSchedule(InfoManager::Now());
    // No event running, or its content still locked for this player: there is nothing to ask for,
    // and the step counts as done.
    if (!schedule || !player.IsOpenedContent(OpenContentType::SpecialMission)) return end(true);
    player.RefreshActEventClearList(schedule->Id, [end](bool) { end(true); });
}

void OnAir(ClientPlayerInstance& player, End end) {
    BattleReplayPort::Get().CheckOnAir([end](BattleReplayPort::OnAirState state) {
        // Ready lets the screen open; a state other than Ready and WrongTime reports false, which
        // for LobbyOnAir ends in the question to restart.
        if (state != BattleReplayPort::OnAirState::WrongTime)
            return end(state == BattleReplayPort::OnAirState::Ready);
        // The step stays open while this popup is up: neither true nor false is reported yet. Its
        // button runs the whole check again with the player of that moment, as the reference from
        // the first call may be out of date by then.
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::RefreshServerTime),
                                        InSession([end] { OnAir(*GameManager::MyPlayer(), end); }));
    });
}

// ---- which screen needs which ----

Steps StepsOf(SceneType scene) {
    // The order within a list is the order of the requests, and each waits for the one before. A
    // step that reads what another has fetched must therefore stand behind it.
    switch (scene) {
        case SceneType::Lobby:
            // NewDay comes first, so that a change of day is dealt with before the dungeon's state
            // is asked for.
            return {NewDay, Fetch(PacketType::DayDungeonGetMyInfo), UnitStats, LeaveRoomChat};
        case SceneType::LobbyHome:
            return {Fetch(PacketType::GachaGetScheduleList),
                    Fetch(PacketType::GoodsMakeGetSchedule),
                    Fetch(PacketType::StoreGetLimits),
                    Fetch(PacketType::PackageGetMine),
                    RandomGoods,
                    ActEvent,
                    MiniGachaGame,
                    ClanInvitations};
        case SceneType::LobbyCharacterInven:
        case SceneType::LobbySquad:
        case SceneType::LobbySquadBook: return {UnitStats};
        case SceneType::LobbySkill: return {Fetch(PacketType::PlayerGetCharm)};
        case SceneType::LobbyGoodMake:  // who works in a room can't be given up
            return {Fetch(PacketType::PieceRecycleGetList), Fetch(PacketType::MyRoomGetMyRooms),
                    Fetch(PacketType::MyRoomGetMyObjects)};
        case SceneType::LobbyGameDailyStage: return {Fetch(PacketType::DailyStageGetMine)};
        case SceneType::LobbyGameDayDungeon: return {Fetch(PacketType::DayDungeonGetMyInfo)};
        case SceneType::LobbyGameTournament: return {Fetch(PacketType::TournamentGetInfo)};
        case SceneType::LobbyMyRoom:
            return {Fetch(PacketType::MyRoomGetMyRooms), Fetch(PacketType::MyRoomGetMyInventory),
                    Fetch(PacketType::MyRoomGetMyObjects)};
        case SceneType::LobbyGachaLog: return {GachaLog};
        case SceneType::LobbyStore:
            return {Fetch(PacketType::StoreGetPlayerShop), Fetch(PacketType::StoreGetLimits), RandomGoods,
                    UnitStats, Fetch(PacketType::RealPvpEmoticonGetList)};
        case SceneType::LobbyStoreSpecial: {
            Steps steps = {Fetch(PacketType::StoreGetPlayerShop), Fetch(PacketType::StoreGetLimits),
                           UnitStats, Fetch(PacketType::MyRoomGetMyRooms),
                           Fetch(PacketType::MyRoomGetMyObjects)};
            // The scene argument is read while the list is built, so it must be set before Check
            // is called. Opened for an event, the shop has six steps, the last being ActEvent;
            // without an argument or in another mode it has the five above.
            auto* store = GetSceneArg<SceneLobbyStoreSpecialArg>();
            if (store && store->InitModeType == ModeStoreType::Event) steps.push_back(ActEvent);
            return steps;
        }
        case SceneType::LobbyRealtimePvp:
            return {RealPvpSeason, RealPvpRank, RealPvpRanking, Fetch(PacketType::RealPvpGetMyTimeBox),
                    Fetch(PacketType::RealPvpEmoticonGetList)};
        case SceneType::LobbyGameWorld: {
            // The map fetches only what its entrance needs. Without an argument the entrance
            // counts as None, which gives an empty list, and the map opens at once.
            auto* world = GetSceneArg<SceneLobbyGameWorldArg>();
            WorldEntranceType entrance = world ? world->EntranceType() : WorldEntranceType::None;
            if (entrance == WorldEntranceType::DayDungeon) return {Fetch(PacketType::DayDungeonGetMyInfo)};
            if (entrance == WorldEntranceType::MiniGachaGame) return {MiniGachaGame};
            if (entrance == WorldEntranceType::SpecialEvent) return {ActEvent};
            return {};
        }
        case SceneType::LobbyGameRoom: return {DefaultSquad};
        case SceneType::LobbyOnAir: return {OnAir, UnitStats};
        case SceneType::LobbyClan: return {Clan, ClanDonations};
        case SceneType::LobbyQuestMissionEvent: return {MissionEvent};
        default: return {};
    }
}

// Their screens show what others do: without it they would show nothing.
bool MustRestartWithout(SceneType scene) {
    return scene == SceneType::LobbyRealtimePvp || scene == SceneType::LobbyOnAir ||
           scene == SceneType::LobbyClan;
}

// One pass through a list. The callbacks of the steps share it, so it lives until the last of them
// is gone, long after Check has returned.
struct Run {
    Steps Steps;
    std::function<void()> Next;
    std::function<void()> Fail;
};

// Starts the step at this index and calls itself with the next one from that step's callback. For
// LobbyClan, index 0 runs Clan, index 1 runs ClanDonations, and index 2 equals the size, so Next
// is called. The player is looked up anew at each step instead of being kept over the wait.
void Go(std::shared_ptr<Run> run, size_t index) {
    ClientPlayerInstance* player = GameManager::MyPlayer();
    // Without a player there is nobody to fetch for: the remaining steps are skipped and the
    // screen opens.
    if (!player || index == run->Steps.size()) return run->Next();
    run->Steps[index](*player,
                      InSession([run, index](bool isDone) { isDone ? Go(run, index + 1) : run->Fail(); }));
}

}  // namespace

// With an empty list, next is called before this returns, so the caller must have finished its own
// preparations by then.
void SceneSteps::Check(SceneType scene, std::function<void()> next, std::function<void()> fail) {
    // The caller's fail goes first, so its clean-up is done before the popup appears. For scenes
    // outside MustRestartWithout that call is all that happens, and the player stays where they
    // were.
    auto refuse = [scene, fail = std::move(fail)] {
        fail();
        if (MustRestartWithout(scene)) {
            FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                            GameManager::RestartGame);
        }
    };
    Go(std::make_shared<Run>(Run{StepsOf(scene), std::move(next), std::move(refuse)}), 0);
}

}  // namespace vyr
