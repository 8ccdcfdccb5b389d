// Tells the player that the server will shut down, and closes the connection when it does.
#pragma once
#include "net/FrameSteps.h"
#include "net/NetHost.h"

namespace vyr {

class NetworkManager;

class ServerQuitCountdown {
  public:
    ServerQuitCountdown(NetworkManager& net, NetHost& host, FrameSteps& steps)
        : _net(net), _host(host), _steps(steps) {}
    void Start(DateTime quitDate);  // by the server's clock; takes the place of one that runs

  private:
    bool Tick(DateTime quitDate);  // every second; false: it is over
    void Notice(const std::string& text, bool isInfinite);

    NetworkManager& _net;
    NetHost& _host;
    FrameSteps& _steps;
    StepHandle _step;
    DateTime _lastNotice;
};

}  // namespace vyr
