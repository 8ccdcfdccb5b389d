/*
 * Takes the outcome of a match from the hand-over to the panel that fits its kind. ShowResult
 * parks it in a service and loads the scene; OnWake copies it, and OnReady starts CoShow, which
 * covers the screen, unloads the match and uncovers again. Broadcasts and watched friend matches
 * leave for a lobby while the screen is covered. The rest reach CoShowPanel, after the dialogue if
 * there is one.
 */
#include "match/result/BattleResultManager.h"

#include <algorithm>

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/scenes/SceneArgs.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/widgets/Panel.h"
#include "match/result/BattleResultEndContainer.h"
#include "match/result/BattleResultTypePvP.h"
#include "match/result/BattleResultTypeStage.h"
#include "match/result/PopupBattleSimpleResult.h"
#include "match/result/ResultCamera.h"
#include "match/result/StageExits.h"
#include "ui/Finished.h"
#include "ui/SoundManager.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::BattleResultManager)

namespace vyr {

namespace {

constexpr float cameraDepth = 9;  // above the match's interface, below what lies over every screen

// What the scene opens with.
struct LastMatch : Service {
    BattleOutcome Outcome;
    // Kept apart from Outcome because SetSeasonResult runs first, and ShowResult then overwrites
    // the whole of Outcome.
    BattleOutcome::SeasonChange Season;
};

}  // namespace

void BattleResultManager::DefineScenes() {
    Scenes::Define<BattleResultManager>(EnumName(SceneType::BattleResult));
    PopupManager::Provide<PopupBattleSimpleResult>();
}

BattleResultManager* BattleResultManager::GetInstance() {
    return static_cast<BattleResultManager*>(BattleResultPort::GetInstance());
}

// ---- Ways in ----

void BattleResultManager::ShowResult(BattleOutcome outcome) {
    LastMatch& last = Engine::Get<LastMatch>();
    last.Outcome = std::move(outcome);
    // Has to follow the move above, which would overwrite it. The exchange also empties the stored
    // season, so a later match that sets none does not show this change again.
    last.Outcome.Season = std::exchange(last.Season, {});
    GameManager::ChangeSceneAsync(SceneType::BattleResult, true);
}

void BattleResultManager::ShowDailyStageSkipResult(Gains gains) {
    BattleOutcome outcome;
    outcome.Battle.BattleType = BattleType::DailyStage;
    outcome.IsWin = outcome.IsSkip = true;
    outcome.Gains = std::move(gains);
    ShowResult(std::move(outcome));
}

void BattleResultManager::SetSeasonResult(int32_t prevPoint, int32_t currentPoint, int32_t prevRank,
                                          int32_t currentRank) {
    Engine::Get<LastMatch>().Season = {prevPoint, currentPoint, prevRank, currentRank};
}

// ---- The scene ----

void BattleResultManager::OnWake() {
    Open();
    // A copy, since the panel keeps a pointer to _outcome and the next ShowResult replaces the one
    // in the service.
    _outcome = Engine::Get<LastMatch>().Outcome;
    BackKey::Add(this, BackKeyOrder::BattleResult, [this] {
        if (CanResultFinish()) EscapeResult();
        return true;  // until then nothing happens
    });
}

void BattleResultManager::OnReady() {
    GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::UI));
    // The value is kept in _background, and LeaveMatch gives it back to the camera.
    _background = std::exchange(camera->Background, std::nullopt);  // the court shows until it is covered
    camera->Depth = cameraDepth;
    camera->Layers = LayerBit(CameraLayer::UI);
    FrontUiSleepMode& sleep = *FrontUiManager::GetInstance()->sleepMode;
    if (sleep.IsShow()) {
        sleep.ClearOffCamera();
        sleep.AddOffCamera(camera);
    }
    FrontUiManager::SetShowTouchEffect(true);
    StartRoutine(CoShow());
}

bool BattleResultManager::CanResultFinish() const { return _panel && _panel->CanFinish; }
void BattleResultManager::EscapeResult() {
    if (_panel) _panel->EscapeDetail();
}

bool BattleResultManager::IsWatched() const {
    // Only a friend match can count as watched, and only when the player is not found among those
    // who played.
    return _outcome.Battle.BattleType == BattleType::FriendPvp && !_outcome.FindMe();
}

void BattleResultManager::ShowBanner() {
    auto schoolOf = [this](size_t player) {
        return player < _outcome.Players.size() ? _outcome.Players[player].SchoolId : 0;
    };
    // A broadcast takes the school of side 0 if IsWin is set and of side 1 if not.
    if (_outcome.Battle.BattleType == BattleType::OnAir)
        return endContainer->ShowOnAirResult(schoolOf(_outcome.IsWin ? 0 : 1));
    if (IsWatched()) return endContainer->ShowWatchResult();
    // MyTeam counts from 1, so team 2 reads Players[1]. A 0 would wrap round to a huge index,
    // which the bounds check in schoolOf turns into school 0. A skipped stage has no players to
    // ask and uses a fixed school.
    endContainer->Show(
        _outcome.IsSkip ? ClientDailyStageInstance::BattleSchoolId : schoolOf(size_t(_outcome.MyTeam) - 1),
        _outcome.IsWin, _outcome.IsSkip);
}

// The panel is there when the banner opens the view.
Routine BattleResultManager::CoShow() {
    bool hasDialogue = _outcome.ShowDialogId > 0;
    ShowBanner();
    {
        // Lives to the end of this block, and ends on the co_return as well. The dialogue comes
        // after the block, outside the lock.
        ScreenLock lock;
        co_await endContainer->CoCover();
        LeaveMatch();
        if (LeaveAtOnce()) co_return;
        // Started without waiting, so that the panel gets ready while the banner opens. With a
        // dialogue it has to wait for the end of that, further down.
        if (!hasDialogue) StartRoutine(CoShowPanel());
        co_await endContainer->CoUncover(hasDialogue);
        GameManager::SetTimeScale(1);
    }
    if (!hasDialogue) co_return;
    co_await Finished([this](std::function<void()> end) {
        // When ShowDialogue returns false, end is called here; otherwise this routine would wait
        // for good and the panel would not come.
        if (!FrontUiManager::ShowDialogue(_outcome.ShowDialogId, end)) end();
    });
    StartRoutine(CoShowPanel());
}

Routine BattleResultManager::CoShowPanel() {
    // The order matters: the reset and the season both concern the player's own data, so the login
    // has to be complete first. Which kind of reset came back makes no difference; only the answer
    // is awaited.
    co_await Until(SignManager::IsLoginComplete);
    co_await Finished(
        [](std::function<void()> end) { MyPlayer()->RequestDailyReset([end](DailyResetType) { end(); }); });
    co_await CoRefreshSeason();
    ShowPanel();
}

// The banner covers the screen: nobody sees the match go.
void BattleResultManager::LeaveMatch() {
    camera->Layers |= LayerBit(CameraLayer::Effect);
    camera->Background = _background;
    if (_outcome.IsSkip) {
        SoundManager::StopBgm();
        if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->Clear();
    }
    std::string behind = EnumName(GameManager::LastScene());
    // Unloaded only if it is still there: a result need not have a loaded scene behind it.
    if (Scenes::Find(behind)) Scenes::Unload(behind);
}

// Who only watched goes back to where he came from.
bool BattleResultManager::LeaveAtOnce() {
    bool isBroadcast = _outcome.Battle.BattleType == BattleType::OnAir;
    // The simple result below reads Players[0] and Players[1], so a watched match with fewer than
    // two players goes on to the panel instead.
    if (!isBroadcast && (!IsWatched() || _outcome.Players.size() < 2)) return false;
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    if (isBroadcast) {
        // The lobby needs a player who is logged in; without that the game starts afresh.
        if (SignManager::IsLoginComplete())
            StageExits::GoTo(SceneType::LobbyOnAir, SceneLobbyOnAir{.ShowReplayEndPopup = true});
        else
            GameManager::RestartGame();
        return true;
    }
    BattleSimpleResultData result{_outcome.Players[0].Name.OrEmpty(),
                                  _outcome.Players[1].Name.OrEmpty(),
                                  _outcome.SetResults[0],
                                  _outcome.SetResults[1],
                                  _outcome.LastSetScores[0],
                                  _outcome.LastSetScores[1],
                                  _outcome.IsWin,
                                  _outcome.WhyEnded};
    StageExits::GoTo(SceneType::LobbyRealtimePvp, SceneLobbyRealtimePvpArg{result});
    return true;
}

Routine BattleResultManager::CoRefreshSeason() {
    const auto* content = MyPlayer()->ClientRankContentList.Find(_outcome.Battle.BattleType);
    // A kind of match that is not in the rank list has no season to refresh, and the panel follows
    // at once.
    if (!content) co_return;
    // On failure end is not called: the game restarts, and the panel is not shown with an old
    // season.
    co_await Finished([content](std::function<void()> end) {
        (*content)->RefreshCurrentSeason(
            [end](bool isSuccess) { isSuccess ? end() : GameManager::RestartGame(); });
    });
}

// ---- What belongs to the kind of match ----

void BattleResultManager::ShowPanel() {
    SoundManager::StopBgm();
    SoundManager::PlayCustomBgm(_outcome.IsWin ? "Battle_Win" : "Battle_Lose");
    _panel = PanelOf(_outcome.Battle.BattleType);
    // With no panel for this kind the player goes home. _panel stays empty, so CanResultFinish
    // remains false and the back key does nothing.
    if (!_panel) return StageExits::GoHome();
    _panel->Show(_outcome);
}

BattleResultType* BattleResultManager::PanelOf(BattleType type) const {
    switch (type) {
        case BattleType::Tutorial:
        case BattleType::Story:
        case BattleType::DailyStage:
        case BattleType::DayDungeon:
        case BattleType::Tournament: return stage;
        case BattleType::Pvp:
        case BattleType::DailyMatch:
        case BattleType::RealPvp:
        case BattleType::FriendPvp: return pvp;
        // OnAir ends up here too, but LeaveAtOnce has left the scene before a panel is asked for.
        default: return nullptr;
    }
}

}  // namespace vyr
