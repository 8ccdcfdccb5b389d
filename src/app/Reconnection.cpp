#include "net/Reconnection.h"

#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/NetworkManager.h"
#include "net/ServerChecks.h"
#include "net/packets/DeckPackets.h"

namespace vyr {

namespace {

bool IsMatchScene(SceneType scene) {
    return scene == SceneType::Battle || scene == SceneType::BattleResult ||
           scene == SceneType::BattleLoading;
}

std::string PeriodText(const EntranceServer::WebResponseServerOpenCheck& closed) {
    constexpr std::string_view form = "MM/dd HH:mm:ss";
    return LanguageManager::GetText(LanguageKey::ServerCheckTime, closed.StartTime.Format(form),
                                    closed.EndTime.Format(form));
}

}  // namespace

void Reconnection::ShowRestartPopup(const std::string& text) {
    _host.ShowCommonPopup(
        text, [this] { _host.RestartGame(); }, nullptr, 2);
}

void Reconnection::Start(ResultCode latestError) {
    _host.UnlockScreen();
    _host.CloseLoading();
    bool isAtStart = _host.CurrentScene() == SceneType::Start;
    if (latestError == ResultCode::DuplicateLoginNew || isAtStart) {
        if (latestError == ResultCode::DuplicateLoginNew)
            ShowRestartPopup(LanguageManager::GetText(LanguageKey::DuplicateLoginNew));
        else if (_net.State() != SocketState::VersionError)
            ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork));
        _net._disconnectAction.Tell();
        _net._disconnectAction.Clear();
        return;
    }
    _host.RaisePopupsOverTutorial(true);
    if (_net._lastRequest) {
        _net._lastRequest.reset();
        _host.UnblockInput();
        return ShowRestartPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork));
    }
    ReconnectCheck();
    _net._disconnectAction.Tell();
}

void Reconnection::ReconnectCheck() {
    bool isSameDay = _host.ResetDate().Date() == InfoManager::Now().Date();
    if (!IsMatchScene(_host.CurrentScene()) && !isSameDay) {
        return ShowRestartPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork));
    }
    _net.Checks().EntranceServerStateCheck(
        [this] { ReconnectPatchFileCheck(); },
        [this](const auto& closed) { ShowRestartPopup(PeriodText(closed)); });
}

void Reconnection::ReconnectPatchFileCheck() {
    _host.ShowLoading();
    _host.GetPatchFileSize([this](int64_t size) {
        _host.CloseLoading();
        if (size > 0) return ShowRestartPopup(LanguageManager::GetText(LanguageKey::NeedResourceUpdate));
        auto fail = [this] { ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork)); };
        if (size < 0) return fail();
        _net.ConnectWhenReachable(
            InfoManager::ServerInfo().GameServer.HostName, [this] { ReconnectSuccess(); }, fail);
    });
}

void Reconnection::ReconnectSuccess() {
    _tempPacketListener = _net._packetListener;
    LoginType type = _host.IsBattleReconnect() ? LoginType::BattleReconnect : LoginType::ReconnectLogin;
    _host.ShowLoading();
    _steps.Start(_delayedLogin, [this, type, waited = 0.f](float delta) mutable {
        waited += delta;
        if (waited < 1) return true;
        _host.CloseLoading();
        _host.Login(
            type, [this] { ReConnectLoginSucess(); },
            [this](ResultCode) { ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork)); });
        return false;
    });
}

void Reconnection::ReConnectLoginSucess() {
    _host.SetLoginComplete(false);
    if (!_host.RestorePlayerState())
        return ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork));
    _host.ReconnectChat([this] { RestoreTempSquad(); });
}

void Reconnection::RestoreTempSquad() {
    PacketPtr order = _host.MakeTempSquadRequest();
    if (!order) return ReconnectComplete();
    auto complete = [this](const ResponseDeckEdit&) {
        _host.ConfirmTempSquad();
        ReconnectComplete();
    };
    _net.RequestToServer(order, complete, [this](ResultCode code) {
        _net.ShowErrorPopup(
            code, [this] { _host.RestartGame(); }, 2);
    });
}

void Reconnection::ReconnectComplete() {
    _host.RaisePopupsOverTutorial(false);
    _net._packetListener = _tempPacketListener;
    for (const OpenLobbyScene& open : _host.OpenLobbyScenes()) {
        std::optional<SceneType> next = SceneAfterReconnect(open, InfoManager::Now());
        if (!next) continue;
        auto leave = [this, scene = *next] {
            _net.StopCoRequestLoginCheck();
            _host.SetLoginComplete(true);
            _host.ChangeLobbyScene(scene);
        };
        return _host.ShowCommonPopup(LanguageManager::GetText(LanguageKey::DisconnectNetwork), leave, nullptr,
                                     2);
    }
    _host.ReloadRoom();
    _host.SetLoginComplete(true);
    _net._reConnectCompleteAction.Tell();
}

std::optional<SceneType> SceneAfterReconnect(const OpenLobbyScene& open, DateTime now) {
    bool isOver = open.EventEndDate && *open.EventEndDate < now;
    switch (open.Scene) {
        case SceneType::LobbySquad:
            if (open.BattleType == BattleType::RealPvp || open.BattleType == BattleType::FriendPvp)
                return SceneType::LobbyRealtimePvp;
            if (open.BattleType == BattleType::Pvp) return SceneType::LobbyGame;
            return std::nullopt;
        case SceneType::LobbyGameDailyStage:
        case SceneType::LobbyGameTournament:
        case SceneType::LobbyRealtimePvp: return SceneType::LobbyGame;
        case SceneType::LobbyOnAir:
        case SceneType::LobbyOnAirPreview: return SceneType::LobbyHome;
        case SceneType::LobbyGameWorld:
            if (open.IsMiniGachaGame) return SceneType::LobbyHome;
            [[fallthrough]];
        case SceneType::LobbyGameEvent:
        case SceneType::LobbyGameEventStage:
            return isOver ? std::optional(SceneType::LobbyGame) : std::nullopt;
        case SceneType::LobbyGameDayDungeon:
            if (std::ranges::find(open.OpenDays, now.DayOfWeek()) != open.OpenDays.end()) return std::nullopt;
            return SceneType::LobbyGame;
        default: return std::nullopt;
    }
}

}  // namespace vyr
