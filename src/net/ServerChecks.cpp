/*
 * Asks the entrance service whether the game is open, takes over the server addresses it names,
 * and can choose the nearest game server. The answer passes through TakeOpenCheck, which keeps the
 * server list, has TakeServers write the addresses into the shared ServerInfo, and compares
 * versions before the caller's callbacks run. The latency check works on the list kept from the
 * last answer, so it must come after the entrance check. It measures on a worker thread while a
 * frame step waits for the result.
 */
#include "net/ServerChecks.h"

#include "core/common/Log.h"
#include "data/enums/GameEnums.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/HttpManager.h"
#include "net/TcpClientSession.h"

namespace vyr {

namespace {

// Servers of developers have no entrance service.
bool HasEntrance(ServerInfo::ServerType type) {
    // These three types skip the request altogether: the check goes straight to success, with the
    // addresses that ServerInfo already holds.
    return type != ServerInfo::ServerType::Local && type != ServerInfo::ServerType::Qrn &&
           type != ServerInfo::ServerType::Wvt;
}

// The program's own server is on this machine already.
void UseLocalWebIfSet() {
    auto& web = InfoManager::ServerInfo().WebServer;
    // A loopback address that is already set stays, whatever its port; only another address is
    // replaced by the one with port 6013.
    bool isLocal = web.HttpAddress.starts_with("http://127.0.0.1:");
    if (InfoManager::GlobalInfo().IsUseLocalWeb && !isLocal) web.SetAddress("http://127.0.0.1", 6013);
}

}  // namespace

void ServerChecks::EntranceServerStateCheck(Action success, std::function<void(const OpenCheck&)> fail) {
    const BuildInfo& build = InfoManager::BuildInfo();
    if (!HasEntrance(build.ServerType())) {
        UseLocalWebIfSet();
        return success();
    }
    EntranceServer::WebRequestServerOpenCheck check;
    check.StoreType = static_cast<uint8_t>(StoreType::Google);
    check.Type = static_cast<uint8_t>(build.ServerType());
    check.Version = build.VersionCode();
    check.Adid = _host.DeviceId();
    HttpManager::GetInstance()->RequestToEntranceServer(
        check,
        [this, success = std::move(success), fail = std::move(fail)](int32_t error, const OpenCheck& answer) {
            // Without an answer neither success nor fail is called; the restart popup is the only
            // way on.
            if (error)
                return _host.ShowRestartPopup(
                    LanguageManager::GetText(LanguageKey::EntranceServerError, error));
            // Callbacks and answer are copied into the inner function, because it may run from a
            // popup's button long after this handler has returned.
            TakeOpenCheck(answer, [this, success, fail, answer] {
                _host.AllowLoading();
                answer.ServerOpen ? success() : fail(answer);
            });
        },
        true, true);
}

void ServerChecks::TakeOpenCheck(const OpenCheck& answer, Action enter) {
    // Stored even when it is null, so an answer without a list also removes the one from before.
    _servers = answer.ServerList;
    // Whoever comes back without the new version is asked again.
    auto toMarket = [this] {
        _host.GotoMarketURL();
        _host.RestartGame();
    };
    // No list means that this version may not play: the popup offers the market alone, and enter
    // is dropped.
    if (!_servers) {
        return _host.ShowCommonPopup(LanguageManager::GetText(LanguageKey::CompulsoryUpdate), toMarket,
                                     nullptr, 1);
    }
    // The addresses must be in place before enter, which may run on the very next line.
    TakeServers(*_servers);
    // With a latest version of 120, builds 120 and 121 enter at once. Build 119 is asked first and
    // may still enter by the popup's other choice.
    if (InfoManager::BuildInfo().VersionCode() >= _servers->LatestVersion) return enter();
    _host.ShowCommonPopup(LanguageManager::GetText(LanguageKey::EncourageUpdate), toMarket, std::move(enter),
                          1);
}

void ServerChecks::TakeServers(const EntranceServer::ServerListInstance& servers) {
    ServerInfo& info = InfoManager::ServerInfo();
    info.GameServer.SetHostName(servers.GameServer.OrEmpty());
    info.GameServer.SetTcpPort(servers.GameServerTcpPort);
    info.GameServer.SetUdpPort(servers.GameServerUdpPort);
    info.WebServer.SetAddress(servers.AccountServer.OrEmpty(), servers.AccountPort);
    info.CdnServer.SetAddress(servers.CdnAddress.OrEmpty());
    info.SetHideTransferAccount(servers.IsHide);
    // Must come last, since the entrance's account server has just overwritten the web address.
    UseLocalWebIfSet();
}

void ServerChecks::GameServerLatencyCheck(Action end) {
    struct Probes {
        std::vector<std::string> Hosts;
        std::vector<int64_t> Ticks;
        std::atomic<bool> AreDone = false;
        // Members are destroyed in reverse order, so the Worker goes first, while the lists and
        // the flag that its thread uses still exist.
        engine::Worker Worker;
        explicit Probes(const WorkerClock& clock) : Worker(clock) {}
    };
    // Shared, because the frame step lives on after this method returns and its function must be
    // copyable, which Probes is not.
    auto probes = std::make_shared<Probes>(_clock);
    if (_servers) {
        for (const auto& server : _servers->Servers) probes->Hosts.push_back(server.Address.OrEmpty());
    }
    int32_t port = InfoManager::ServerInfo().GameServer.TcpPort;
    // The thread gets a plain reference: with a shared pointer it could become the last owner and
    // destroy its own Worker.
    probes->Worker.Start([&probes = *probes, port](Waiter& waiter) {
        for (const std::string& host : probes.Hosts) {
            probes.Ticks.push_back(TcpClientSession::GetServerLatencyTicks(waiter, host, port));
        }
        // Set after the last entry of Ticks. The frame step doesn't touch Ticks before it sees the
        // flag, so the list needs no lock.
        probes.AreDone = true;
    });
    _steps.Start(_latencyStep, [this, probes, end = std::move(end)](float) {
        // True keeps the step running for the next frame, false at the end finishes it.
        if (!probes->AreDone) return true;
        for (size_t i = 0; i < probes->Hosts.size(); i++) {
            Log::Info("GameServer Latency [" + probes->Hosts[i] + "] : " + std::to_string(probes->Ticks[i]));
        }
        // Ticks has one entry per host in the same order, so the index fits both lists. An empty
        // list gives -1 as well and leads to the network popup.
        int32_t nearest = NearestServer(probes->Ticks);
        if (nearest < 0) {
            _host.ShowRestartPopup(LanguageManager::GetText(LanguageKey::CheckNetwork));
        } else {
            InfoManager::ServerInfo().GameServer.SetHostName(probes->Hosts[static_cast<size_t>(nearest)]);
            end();
        }
        return false;
    });
}

int32_t NearestServer(const std::vector<int64_t>& latencies) {
    int32_t nearest = -1;
    for (int32_t i = 0; i < static_cast<int32_t>(latencies.size()); i++) {
        int64_t latency = latencies[static_cast<size_t>(i)];
        // The test for nearest < 0 comes first, as it keeps -1 from being used as an index. For
        // -1, 300, 200, 200 the result goes from -1 to 1 to 2 and stays there, because an equal
        // value is not lower.
        if (latency >= 0 && (nearest < 0 || latency < latencies[static_cast<size_t>(nearest)])) nearest = i;
    }
    return nearest;
}

}  // namespace vyr
