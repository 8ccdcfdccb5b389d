// Brings a lost connection back without a restart of the game: is the game open, are the files the same,
// connect, log in, put back what a login loses, and leave the screens that cannot go on. Every failure on
// the way ends in a popup that restarts the game.
#pragma once
#include "net/FrameSteps.h"
#include "net/Listener.h"
#include "net/NetHost.h"

namespace vyr {

class NetworkManager;

class Reconnection {
  public:
    Reconnection(NetworkManager& net, NetHost& host, FrameSteps& steps)
        : _net(net), _host(host), _steps(steps) {}

    // The connection was lost. The latest failure that the server told before is Success when it told none.
    void Start(ResultCode latestError);

  private:
    void ReconnectCheck();
    void ReconnectPatchFileCheck();
    void ReconnectSuccess();
    void ReConnectLoginSucess();
    void RestoreTempSquad();
    void ReconnectComplete();
    void ShowRestartPopup(const std::string& text);

    NetworkManager& _net;
    NetHost& _host;
    FrameSteps& _steps;
    Listener<const PacketPtr&> _tempPacketListener;  // of the screen that was there before
    StepHandle _delayedLogin;
};

// Where the lobby must go because this screen cannot go on after a reconnection; none when it can.
std::optional<SceneType> SceneAfterReconnect(const OpenLobbyScene& open, DateTime now);

}  // namespace vyr
