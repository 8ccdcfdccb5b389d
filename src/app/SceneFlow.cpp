/*
 * Changes screens one at a time: checks what the next one needs, closes the cover, swaps the scene
 * and opens the cover again. ChangeScene, AddScene and UnLoadScene differ only in the action they
 * give to SceneEntry, which runs it once the screen is covered. All share FlowState, whose Change
 * number makes the callbacks of an overtaken change do nothing. NoteStart and ChangeSceneAsync go
 * past these steps but raise the same number. The end of the file tells which screens a daily
 * reset concerns.
 */
#include "app/SceneFlow.h"

#include "app/GameManager.h"
#include "app/GameSession.h"
#include "app/SceneSteps.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "data/enums/BgmType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "net/NetworkManager.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/front/FrontUiToast.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/AlarmPort.h"
#include "ui/ports/BattlePort.h"
#include "ui/ports/CourtPorts.h"
#include "ui/ports/LobbyPort.h"

namespace vyr {
using namespace engine;
namespace {

struct FlowState : Service {
    // Current already names the next screen when the cover starts to close, before that screen is
    // loaded.
    SceneType Current{}, Last{};
    int Depth = 0;
    uint32_t Change = 0;  // the latest one; what an earlier one waited for is no longer wanted
    StepHandle SignIn;
};
FlowState& Flow() { return Engine::Get<FlowState>(); }

FrontUiSceneChange& Cover() { return *FrontUiManager::GetInstance()->sceneChange; }

void RefreshBadges() {
    for (AlarmType type :
         {AlarmType::Mail, AlarmType::LobbyProfile, AlarmType::LobbyHome, AlarmType::LobbyCharacter,
          AlarmType::LobbyGacha, AlarmType::LobbyStore, AlarmType::LobbyGame, AlarmType::LobbyClan,
          AlarmType::LobbyChat, AlarmType::LobbyHomeMyRoomIcon}) {
        AlarmPort::Get().RefreshAlarmType(type);
    }
}

// The match behind the home screen and the player's room stay for as long as the lobby does.
void ShowWorldsBehind(SceneType scene) {
    // Outside the lobby both worlds are destroyed; inside it they are merely hidden. The store
    // hides both, the home screen only the room, and the room only the match. Nothing is shown
    // from here.
    if (!SceneFlow::IsLobbyScene(scene)) {
        HomeCourtPort::Get().LobbyHomeBattleDestroySelf();
        MyRoomPort::Get().LobbyMyRoomObjDestroySelf();
        return;
    }
    if (scene != SceneType::LobbyHome) {
        HomeCourtPort::Get().LobbyHomeBattleShow(false);
        HomeCourtPort::Get().ShowBackdrop(false);
    }
    if (scene != SceneType::LobbyMyRoom) MyRoomPort::Get().LobbyMyRoomObjShow(false);
}

// Matches and dialogues choose their own music, and draws put back what played before.
BgmType MusicOf(SceneType scene) {
    switch (scene) {
        case SceneType::Start: return BgmType::Title;
        case SceneType::MiniGame: return BgmType::MiniGame;
        case SceneType::LobbyMyRoom:
        case SceneType::LobbyFriendRoom: return BgmType::MyRoom;
        case SceneType::LobbyCharacterInven:
        case SceneType::LobbyCharacter:
        case SceneType::LobbyCharacterFanClub:
        case SceneType::LobbyCoach:
        case SceneType::LobbySkill:
        case SceneType::LobbySquad: return BgmType::Squad;
        case SceneType::LobbyGacha:
        case SceneType::LobbyPackageGacha:
        case SceneType::LobbyGachaLog:
        case SceneType::LobbyStore:
        case SceneType::LobbyStoreSpecial:
        case SceneType::LobbyGoodMake: return BgmType::Store;
        case SceneType::LobbyCharacterBook:
        case SceneType::LobbySquadBook:
        case SceneType::LobbyMyInven:
        case SceneType::LobbyLevelReward:
        case SceneType::LobbyQuest:
        case SceneType::LobbyGuideQuest:
        case SceneType::LobbyQuestMissionEvent:
        case SceneType::LobbyVyrPass:
        case SceneType::LobbyOnAir:
        case SceneType::LobbyOnAirPreview:
        case SceneType::LobbyDialog: return BgmType::Menu;
        case SceneType::LobbyClan:
        case SceneType::LobbyFriend:
        case SceneType::LobbyGameRoom: return BgmType::Clan;
        // Lobby screens without a case of their own share the lobby music. None for the rest means
        // that PlayMusicOf leaves on whatever is playing.
        default: return SceneFlow::IsLobbyScene(scene) ? BgmType::Lobby : BgmType::None;
    }
}

void PlayMusicOf(SceneType scene) {
    if (BgmType music = MusicOf(scene); music != BgmType::None) SoundManager::PlayBgm(music);
}

void SetScene(SceneType scene) {
    FlowState& state = Flow();
    // From here on state.Last is the screen being left, which the badge test below relies on.
    state.Last = std::exchange(state.Current, scene);
    FrontUiManager::CloseScreenPopups();
    // These actions were set for the screen being left, so they must not run once it is gone.
    if (ClientPlayerInstance* player = GameManager::MyPlayer(); player && player->BattleRoom) {
        player->BattleRoom->SetBattleStartAction(nullptr);
        player->BattleRoom->SetRefreshAction(nullptr);
    }
    // The ports are asked for by instance because a change can come while there is no match,
    // result or lobby.
    if (BattlePort* battle = BattlePort::GetInstance()) battle->Clear();
    if (BattleResultPort* result = BattleResultPort::GetInstance()) result->Clear();
    bool needsNoLobby = scene == SceneType::BattleLoading || scene == SceneType::TestUnitList;
    if (LobbyPort* lobby = LobbyPort::GetInstance()) {
        lobby->LockMainMenu();
        if (needsNoLobby) lobby->Clear();
    }
    // A screen that was about to open can't stand without the lobby, nor another match beside this one.
    if (needsNoLobby) Scenes::ForgetAwaited();
    // Badges are refreshed only from one lobby screen to another, not when the lobby is entered
    // from outside.
    if (SceneFlow::IsLobbyScene(state.Last) && SceneFlow::IsLobbyScene(scene)) RefreshBadges();
    ShowWorldsBehind(scene);
    PlayMusicOf(scene);
}

// Lobby screens take the cover away when they have set the lobby up for themselves.
void HideCoverOf(SceneType scene) {
    if (!SceneFlow::IsLobbyScene(scene)) Cover().Hide();
}

// The cover is closed, and there is nothing to go back to.
void RestartInsteadOf(SceneType scene) {
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::GameServerError, static_cast<int32_t>(scene)),
        GameManager::RestartGame, 2);
}

void Load(SceneType scene, bool isOnTop) {
    // The name of the enum value is also the name of the scene, here and in Unload, so renaming
    // one side alone breaks loading. The first action runs when the scene is there, the second
    // when it could not be loaded.
    Scenes::LoadSoon(
        EnumName(scene), isOnTop, [scene] { HideCoverOf(scene); }, [scene] { RestartInsteadOf(scene); });
}

// While a lost line comes back nothing can be fetched, and the login brings another player.
void AfterSignIn(std::function<void()> next) {
    // Without a login under way the next step runs at once, inside this call. Otherwise it is
    // tried again each frame until the login is over.
    if (!SignManager::IsSigningIn()) return next();
    NetworkManager::GetInstance()->Steps().Start(Flow().SignIn, [next = std::move(next)](float) {
        if (SignManager::IsSigningIn()) return true;
        next();
        return false;
    });
}

// What all changes have in common: the next screen's steps, the cover, and then the change itself.
class SceneEntry : public std::enable_shared_from_this<SceneEntry> {
  public:
    // Taking the next number overtakes the change before: if number 4 still waits when 5 is made,
    // the callbacks of 4 find 5 in Flow and end there.
    SceneEntry(SceneType scene, std::function<void()> change)
        : _scene(scene), _change(std::move(change)), _number(++Flow().Change) {}
    void Start() {
        FrontUiManager::GetInstance()->toast->LeaveScreen();
        Check([this] { CloseCover(); }, [this] { Refuse(); });
    }

  private:
    using Action = std::function<void()>;

    // Nothing is done any more once another change or a restart has come.
    Action Later(Action next) {
        // Holding self keeps the entry alive for as long as a callback waits, which is why the
        // inner actions may use a plain this. It needs an entry made by make_shared, and can't be
        // used in the constructor.
        return InSession([self = shared_from_this(), next = std::move(next)] {
            if (self->_number == Flow().Change) next();
        });
    }

    void Check(Action ready, Action refused) {
        AfterSignIn(Later([=, this] {
            // Locked only after the wait for the login, so that the screen isn't held during it.
            // Refuse or Enter takes the lock off.
            FrontUiManager::SetScreenLock(true);
            SceneSteps::Check(_scene, Later(ready), Later(refused));
        }));
    }
    void Refuse() {
        FrontUiManager::SetScreenLock(false);
        // Nothing has been changed yet at this point: the scene, the depth and the cover are as
        // before, and the player stays on the old screen.
        if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->RefuseChange();
    }

    void CloseCover() {
        SetScene(_scene);
        // Noted before the cover closes, for Covered to compare with. Closing takes time, and the
        // line may be lost and come back meanwhile.
        _line = NetworkManager::GetInstance()->ConnectionId();
        auto cover = InSession(
            [covered = Later([this] { Covered(); })] { Cover().Show(SceneChangeType::Type1, covered); });
        // The quest step comes before the cover and calls it when done; without a player there is
        // no such step.
        if (ClientPlayerInstance* player = GameManager::MyPlayer())
            player->NormalQuestStart(cover);
        else
            cover();
    }
    void Covered() {
        // Both tests are needed: a login may still be running, or a new line may already be
        // complete under another number. What was checked for the old login is then checked again.
        bool isSameLogin =
            !SignManager::IsSigningIn() && NetworkManager::GetInstance()->ConnectionId() == _line;
        if (isSameLogin) return Enter();
        // A refusal can't go back to the old screen any more, since SetScene has run and the cover
        // is closed, so it ends in the restart popup.
        Check([this] { Enter(); }, [this] { RestartInsteadOf(_scene); });
    }
    void Enter() {
        // Unlocked and with fresh bars before the change itself, which may unload screens or start
        // loading.
        FrontUiManager::SetScreenLock(false);
        if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->RefreshBars();
        _change();
    }

    SceneType _scene;
    Action _change;
    uint32_t _number, _line = 0;
};
void Enter(SceneType scene, std::function<void()> change) {
    std::make_shared<SceneEntry>(scene, std::move(change))->Start();
}

}  // namespace

SceneType SceneFlow::CurrentScene() { return Flow().Current; }
SceneType SceneFlow::LastScene() { return Flow().Last; }
int SceneFlow::CurrentSceneDepth() { return Flow().Depth; }

void SceneFlow::ChangeScene(SceneType scene, ISceneArg sceneArg) {
    // Stored before Enter, so that the argument is there while the steps for the scene are
    // checked.
    SetSceneArg(scene, std::move(sceneArg));
    Enter(scene, [scene] {
        if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->ForgetScenes();
        // A full change replaces the whole stack, so the count starts again at 0. It happens under
        // the cover, so a refused change leaves the depth alone.
        Flow().Depth = 0;
        Load(scene, false);
    });
}

void SceneFlow::AddScene(SceneType scene, ISceneArg sceneArg, Action endAction) {
    SetSceneArg(scene, std::move(sceneArg));
    Enter(scene, [scene, endAction = std::move(endAction)] {
        // Counted only once the change goes through. UnLoadScene and ClearAddScene count down
        // again.
        Flow().Depth++;
        if (endAction) endAction();
        Load(scene, true);
    });
}

void SceneFlow::UnLoadScene(SceneType scene, SceneType prevScene, Action endAction) {
    // The checks, the music and the cover are those of prevScene, the screen that appears again;
    // scene is only what gets unloaded.
    Enter(prevScene, [scene, prevScene, endAction = std::move(endAction)] {
        Flow().Depth = std::max(0, Flow().Depth - 1);
        Scenes::Unload(EnumName(scene));
        if (endAction) endAction();
        // prevScene is still loaded, so no Load comes that would open the cover.
        HideCoverOf(prevScene);
    });
}

void SceneFlow::NoteStart() {
    FlowState& state = Flow();
    state.Last = std::exchange(state.Current, SceneType::Start);
    // Overtakes any change still waiting, so that it can't open its screen over the start.
    state.Change++;
    state.Depth = 0;
    GameManager::SetTimeScale(1);
    PlayMusicOf(SceneType::Start);
}

void SceneFlow::ChangeSceneAsync(SceneType scene, bool isAdditive) {
    FlowState& state = Flow();
    // Skips SceneEntry and SetScene: no checks, no cover, no change of music. The number still
    // rises, so a waiting change is dropped, and Load opens the cover afterwards as usual.
    state.Last = std::exchange(state.Current, scene);
    state.Change++;
    if (!isAdditive) state.Depth = 0;
    FrontUiManager::GetInstance()->toast->LeaveScreen();
    GameManager::SetTimeScale(1);
    Load(scene, isAdditive);
}

void SceneFlow::ClearAddScene(SceneType lastSceneType) {
    LobbyPort* lobby = LobbyPort::GetInstance();
    if (!lobby) return;
    for (SceneType scene : lobby->TakeScenesUpTo(lastSceneType)) {
        Scenes::Unload(EnumName(scene));
        // One step down for each screen taken: from depth 3, two screens leave 1. It stops at 0.
        Flow().Depth = std::max(0, Flow().Depth - 1);
    }
}

// ---- the daily reset ----

template <class Schedule>
static bool HasEnded(const std::shared_ptr<Schedule>& schedule) {
    // A missing schedule counts as not ended, so such a screen is not reset.
    return schedule && schedule->EndDate < InfoManager::Now();
}

// The type of reset matters to the clan alone; the other cases answer the same for each type.
bool SceneFlow::IsDailyResetScene(SceneType scene, DailyResetType type) {
    switch (scene) {
        case SceneType::LobbyGacha:
        case SceneType::LobbyStore:
        case SceneType::LobbyStoreSpecial:
        case SceneType::LobbyGameDaily:
        case SceneType::LobbyGameDailyStage:
        case SceneType::LobbyGameTournament:
        case SceneType::LobbyGoodMake:
        case SceneType::LobbyOnAir:
        case SceneType::LobbyVyrPass:
        case SceneType::LobbyQuest:
        case SceneType::LobbyRealtimePvp:
        case SceneType::LobbyPackageGacha:
        case SceneType::LobbyGameDayDungeon: return true;
        // The clan screen is concerned only when the week turns, not on an ordinary day.
        case SceneType::LobbyClan: return type == DailyResetType::Week;
        case SceneType::LobbySquad: {
            auto* squad = GetSceneArg<SceneLobbySquadArg>();
            // Only these two battle types count. A squad for a match with a friend is not reset,
            // though a reconnection does leave it.
            return squad &&
                   (squad->InitBattleType == BattleType::Pvp || squad->InitBattleType == BattleType::RealPvp);
        }
        case SceneType::LobbyGameEvent: {
            auto* event = GetSceneArg<SceneLobbyGameEventArg>();
            return event && HasEnded(event->Schedule);
        }
        case SceneType::LobbyGameEventStage: {
            auto* event = GetSceneArg<SceneLobbyGameEventStageArg>();
            return event && HasEnded(event->EventStage);
        }
        case SceneType::LobbyGameWorld: {
            auto* world = GetSceneArg<SceneLobbyGameWorldArg>();
            // The world may have been entered for something other than an event; get_if then gives
            // null and the screen stays.
            auto* event =
                world ? std::get_if<SceneLobbyGameWorldArg::EventData>(&world->EntranceData) : nullptr;
            return event && HasEnded(event->Schedule);
        }
        default: return false;
    }
}

}  // namespace vyr
