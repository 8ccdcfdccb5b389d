/*
 * Takes the game from a lost line back to a running login, as a chain in which each step starts
 * the next from its callback. NoteDisconnect saves the squad, the open contents and the reset
 * date; Start decides whether a quiet return is possible at all. Then follow the server check, the
 * patch size, the connection, a delayed login, the comparison of contents, the chat channels and
 * the squad. ReconnectComplete ends the chain by marking the login complete, or by a popup that
 * leads away from a screen that has expired.
 */
#include "app/Reconnection.h"

#include "app/GameSession.h"
#include "app/PatchManager.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/HttpManager.h"
#include "net/ServerChecks.h"
#include "net/packets/DeckPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/BattlePort.h"
#include "ui/ports/ChatPort.h"
#include "ui/ports/CourtPorts.h"
#include "ui/ports/LobbyPort.h"

namespace vyr {

namespace {

// In these scenes ReconnectCheck allows a change of day, which it refuses elsewhere.
bool IsMatchScene(SceneType scene) {
    return scene == SceneType::Battle || scene == SceneType::BattleResult ||
           scene == SceneType::BattleLoading;
}

std::string PeriodText(const EntranceServer::WebResponseServerOpenCheck& closed) {
    // The year is left out: 5 March, two in the afternoon, reads "03/05 14:00:00".
    constexpr std::string_view form = "MM/dd HH:mm:ss";
    return LanguageManager::GetText(LanguageKey::ServerCheckTime, closed.StartTime.Format(form),
                                    closed.EndTime.Format(form));
}

}  // namespace

void Reconnection::GetPatchFileSize(std::function<void(int64_t)> result) {
    PatchManager::GetInstance()->GetPatchFileSize(std::move(result));
}
void Reconnection::Login(LoginType type, Action success, std::function<void(ResultCode)> fail) {
    SignManager::Login(type, std::move(success), std::move(fail));
}

void Reconnection::NoteDisconnect() {
    // Else it still waits for the line before this one to be back.
    if (SignManager::IsLoginComplete()) _disconnectTempDeck = nullptr;
    // Unlike the squad, the contents are taken afresh at each loss, and stay empty when there is
    // no player.
    _disconnectContentOpen = nullptr;
    if (ClientPlayerInstance* player = MyPlayer()) {
        const auto* deck = player->DeckList.Find(DeckType::Temp);
        // A squad still kept from an earlier loss goes before the one the player holds now.
        if (deck && !_disconnectTempDeck) _disconnectTempDeck = *deck;
        _disconnectContentOpen = player->ContentOpen;
        _disconnectResetDate = player->ResetDate;
    }
    // Cleared only here, because the test at the top of this method needs the state from before
    // the loss.
    SignManager::SetLoginComplete(false);
    HttpManager::GetInstance()->DropLogin();
    ChatPort::Get().DisconnectChatCheck();
}

void Reconnection::Start(ResultCode latestError, bool wasAsking) {
    _delayedLogin = nullptr;  // of a line that was lost again
    FrontUiManager::SetScreenLock(false);
    _host.CloseLoading();
    bool isAtStart = _host.CurrentScene() == SceneType::Start;
    // No return from here: the account is in use elsewhere, or there is no screen yet to come back
    // to. The duplicate login is tested first, so its message also wins on the start screen.
    if (latestError == ResultCode::DuplicateLoginNew || isAtStart) {
        if (latestError == ResultCode::DuplicateLoginNew)
            _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::DuplicateLoginNew));
        else if (_net.State() != SocketState::VersionError)
            _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork));
        _net.TellDisconnect();
        _net.ForgetDisconnectAction();
        return;
    }
    // Lifts the popups and the loading sign of this chain over an unfinished tutorial;
    // ReconnectComplete takes that back.
    if (MyPlayer() && !MyPlayer()->IsEndTutorial()) FrontUiManager::RaiseOverTutorial(true);
    // A request without its answer leaves open whether the server carried it out, so the game
    // restarts instead of going on.
    if (wasAsking) return _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork));
    ReconnectCheck();
    _net.TellDisconnect();
}

void Reconnection::ReconnectCheck() {
    // Only the dates count, not the hours. With a reset date of 5 May and a clock that says 6 May,
    // a lobby screen restarts, while a match goes on to the server check.
    bool isSameDay = _disconnectResetDate.Date() == InfoManager::Now().Date();
    if (!IsMatchScene(_host.CurrentScene()) && !isSameDay) {
        return _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork));
    }
    _net.Checks().EntranceServerStateCheck(
        InSession([this] { ReconnectPatchFileCheck(); }),
        InSession([this](const EntranceServer::WebResponseServerOpenCheck& closed) {
            _host.ShowRestartPopup(PeriodText(closed));
        }));
}

void Reconnection::ReconnectPatchFileCheck() {
    _host.ShowLoading();
    GetPatchFileSize(InSession([this](int64_t size) {
        _host.CloseLoading();
        // Three outcomes: above 0 there are files to fetch, which needs a restart; below 0 the
        // size could not be found out, which counts as a network failure; exactly 0 means the
        // files are the same and the connection may start.
        if (size > 0) return _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::NeedResourceUpdate));
        auto fail =
            InSession([this] { _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork)); });
        if (size < 0) return fail();
        _net.ConnectWhenReachable(InfoManager::ServerInfo().GameServer.HostName,
                                  InSession([this] { ReconnectSuccess(); }), fail);
    }));
}

void Reconnection::ReconnectSuccess() {
    // Kept before the login starts, so that ReconnectComplete can hand the packets back to the
    // screen that listened until now.
    _tempPacketListener = _net.GetPacketListener();
    bool isMatchWaiting = BattleStartPort::Get().IsRequestBattleReconnect();
    LoginType type = isMatchWaiting ? LoginType::BattleReconnect : LoginType::ReconnectLogin;
    _host.ShowLoading();
    uint32_t session = GameSession::Number();
    // The step runs once a frame and adds up the time: after 0.5 and 0.4 seconds it waits on, with
    // another 0.2 it has 1.1 and logs in. True asks for another frame, false ends it.
    _net.Steps().Start(_delayedLogin, [this, type, session, waited = 0.f](float delta) mutable {
        // After a restart the number differs, and the login of the old session must not be sent
        // any more.
        if (session != GameSession::Number()) return false;
        waited += delta;
        if (waited < 1) return true;
        _host.CloseLoading();
        Login(
            type, [this] { ReConnectLoginSucess(); },
            [this](ResultCode) { _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork)); });
        return false;
    });
}

// Until all is as it was, what is asked here belongs to the login.
void Reconnection::ReConnectLoginSucess() {
    LoginWork login;
    // Remembered for ReconnectComplete, which then asks none of the open screens whether it can go
    // on.
    _isMatchWaiting = SignManager::IsRejoiningBattle();
    // The login counts as incomplete until ReconnectComplete. If the line drops in between,
    // NoteDisconnect sees this and keeps the squad that is still waiting to be restored.
    SignManager::SetLoginComplete(false);
    if (!HasSameContents())
        return _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork));
    // The number of this line is captured now. If it differs when the channels are back, another
    // return is under way and will restore the squad itself.
    ChatPort::Get().ReconnectChannels(InSession([this, line = _net.ConnectionId()] {
        bool isLostAgain = _net.IsComingBack() || _net.ConnectionId() != line;
        if (!isLostAgain) RestoreTempSquad();
    }));
}

bool Reconnection::HasSameContents() const {
    // Missing contents on either side compare like an empty set. The player must exist here, as it
    // is used without a test; one content opened or closed since the loss is enough for a restart.
    const ContentsOpenInstance none;
    const ContentsOpenInstance& before = _disconnectContentOpen ? *_disconnectContentOpen : none;
    const ContentsOpenInstance& now = MyPlayer()->ContentOpen ? *MyPlayer()->ContentOpen : none;
    return std::ranges::all_of(ContentsOpenInstance::SystemContentTypes(), [&](SystemContent type) {
        return before.IsOpenContent(type) == now.IsOpenContent(type);
    });
}

void Reconnection::RestoreTempSquad() {
    LoginWork login;
    if (!_disconnectTempDeck) return ReconnectComplete();
    RequestDeckEdit order;
    order.Deck = std::exchange(_disconnectTempDeck, nullptr);
    // Refused: somebody in it has left the team. Its stage makes up a new one.
    Ask(
        order, [this] { ReconnectComplete(); },
        [this](ResultCode) {
            // When the line is lost again, the refusal comes from that loss, and the next return
            // has to finish the work.
            if (!_net.IsComingBack()) ReconnectComplete();
        });
}

void Reconnection::ReconnectComplete() {
    LoginWork over(false);
    FrontUiManager::RaiseOverTutorial(false);
    _net.RestoreListener(_tempPacketListener);
    // A match that waits comes in place of all screens.
    for (SceneType open : _isMatchWaiting ? std::vector<SceneType>() : LobbyPort::Get().OpenScenes()) {
        // The first open screen that can't go on decides for all; later ones are not asked.
        std::optional<SceneType> next = SceneAfterReconnect(open, InfoManager::Now());
        if (!next) continue;
        auto leave = [this, scene = *next] {
            _net.StopCoRequestLoginCheck();
            SignManager::SetLoginComplete(true);
            LobbyPort::Get().ChangeLobbyScene(scene, {});
        };
        // The login stays incomplete until the player answers the popup, since only the action
        // behind it sets the mark. The usual end below is skipped.
        return _host.ShowCommonPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork), leave, nullptr,
                                     2);
    }
    MyRoomPort::Get().Reload();
    SignManager::SetLoginComplete(true);
    _net.TellReconnectComplete();
}

namespace {

// The event for which the screen is open has ended.
template <class Schedule>
std::optional<SceneType> LeaveWhenOver(const std::shared_ptr<Schedule>& schedule, DateTime now) {
    // No schedule means the screen may stay. The end itself still belongs to the event: it is over
    // only when the end lies before now.
    return schedule && schedule->EndDate < now ? std::optional(SceneType::LobbyGame) : std::nullopt;
}

// Squads for a match against another player lead back to where such a match is chosen; for other
// battle types the screen stays.
std::optional<SceneType> SceneAfterSquad(BattleType type) {
    if (type == BattleType::RealPvp || type == BattleType::FriendPvp) return SceneType::LobbyRealtimePvp;
    return type == BattleType::Pvp ? std::optional(SceneType::LobbyGame) : std::nullopt;
}

std::optional<SceneType> SceneAfterWorld(const SceneLobbyGameWorldArg& arg, DateTime now) {
    if (std::holds_alternative<SceneLobbyGameWorldArg::MiniGachaGame>(arg.EntranceData))
        return SceneType::LobbyHome;
    // The entrance data holds one of several kinds. What is neither the mini game nor an event has
    // no end date to check, so the screen stays.
    const auto* event = std::get_if<SceneLobbyGameWorldArg::EventData>(&arg.EntranceData);
    return event ? LeaveWhenOver(event->Schedule, now) : std::nullopt;
}

std::optional<SceneType> SceneAfterDungeon(const SceneLobbyGameDayDungeon* arg, DateTime now) {
    const DayDungeonInfo* dungeon =
        arg ? InfoManager::DayDungeonInfos().Find(arg->DayDungeonClassId) : nullptr;
    // An absent argument, an unknown dungeon and a closed day all count as not open. A dungeon
    // open on Monday alone is left on Tuesday.
    bool isOpen = dungeon && dungeon->OpenDays.Contains(now.DayOfWeek());
    return isOpen ? std::nullopt : std::optional(SceneType::LobbyGame);
}

}  // namespace

// A screen without its argument stays as it is, except the day dungeon, which passes the null on
// and is left.
std::optional<SceneType> SceneAfterReconnect(SceneType open, DateTime now) {
    switch (open) {
        case SceneType::LobbySquad:
            if (auto* arg = GetSceneArg<SceneLobbySquadArg>()) return SceneAfterSquad(arg->InitBattleType);
            return std::nullopt;
        case SceneType::LobbyGameDailyStage:
        case SceneType::LobbyGameTournament:
        case SceneType::LobbyRealtimePvp: return SceneType::LobbyGame;
        case SceneType::LobbyOnAir:
        case SceneType::LobbyOnAirPreview: return SceneType::LobbyHome;
        case SceneType::LobbyGameWorld:
            if (auto* arg = GetSceneArg<SceneLobbyGameWorldArg>()) return SceneAfterWorld(*arg, now);
            return std::nullopt;
        case SceneType::LobbyGameEvent:
            if (auto* arg = GetSceneArg<SceneLobbyGameEventArg>()) return LeaveWhenOver(arg->Schedule, now);
            return std::nullopt;
        case SceneType::LobbyGameEventStage:
            if (auto* arg = GetSceneArg<SceneLobbyGameEventStageArg>())
                return LeaveWhenOver(arg->EventStage, now);
            return std::nullopt;
        case SceneType::LobbyGameDayDungeon:
            return SceneAfterDungeon(GetSceneArg<SceneLobbyGameDayDungeon>(), now);
        default: return std::nullopt;
    }
}

}  // namespace vyr
