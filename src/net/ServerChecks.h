// Which servers there are: what the entrance service tells, and which of several is the nearest.
#pragma once
#include "core/common/Socket.h"
#include "net/FrameSteps.h"
#include "net/NetHost.h"
#include "net/web/EntranceMessages.h"

namespace vyr {

class ServerChecks {
  public:
    using Action = NetHost::Action;
    using OpenCheck = EntranceServer::WebResponseServerOpenCheck;

    ServerChecks(NetHost& host, FrameSteps& steps, const WorkerClock& clock)
        : _host(host), _steps(steps), _clock(clock) {}

    // Takes over the addresses of all other servers. Success: the game is open; fail: it is closed for a
    // time. A game that is too old, or an entrance without an answer, ends in a popup.
    void EntranceServerStateCheck(Action success, std::function<void(const OpenCheck&)> fail);

    // ---- nobody uses these so far ----

    // Makes the nearest of the servers that the entrance told the game server; of equals the first.
    void GameServerLatencyCheck(Action end);

  private:
    void TakeOpenCheck(const OpenCheck& answer, Action enter);
    void TakeServers(const EntranceServer::ServerListInstance& servers);

    NetHost& _host;
    FrameSteps& _steps;
    const WorkerClock& _clock;
    std::shared_ptr<EntranceServer::ServerListInstance> _servers;  // as the entrance told them last
    StepHandle _latencyStep;
};

// The place of the lowest value that is not negative, the first of equals; -1 without one.
int32_t NearestServer(const std::vector<int64_t>& latencies);

}  // namespace vyr
