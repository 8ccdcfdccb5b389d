// Brings a lost connection back without a restart of the game: is the game open, are the files the same,
// connect, log in, put back what a login loses, and leave the screens that cannot go on. Every failure on
// the way ends in a popup that restarts the game.
//
// The NetHost passes on what the network tells it: NoteDisconnect, and in the next frame Start.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"
#include "data/enums/SceneType.h"
#include "data/records/RecordNames.h"
#include "net/FrameSteps.h"
#include "net/NetworkManager.h"

namespace vyr {

class Reconnection {
  public:
    using Action = std::function<void()>;

    explicit Reconnection(NetworkManager& net, NetHost& host) : _net(net), _host(host) {}
    virtual ~Reconnection() = default;

    void NoteDisconnect();
    // The latest failure that the server told before is Success when it told none.
    void Start(ResultCode latestError, bool wasAsking);

  protected:
    // Replaced by tests.
    virtual void GetPatchFileSize(std::function<void(int64_t)> result);
    virtual void Login(LoginType type, Action success, std::function<void(ResultCode)> fail);

  private:
    void ReconnectCheck();
    void ReconnectPatchFileCheck();
    void ReconnectSuccess();
    void ReConnectLoginSucess();
    bool HasSameContents() const;
    void RestoreTempSquad();
    void ReconnectComplete();

    NetworkManager& _net;
    NetHost& _host;
    NetworkManager::PacketListener _tempPacketListener;  // of the screen that was there before
    StepHandle _delayedLogin;
    bool _isMatchWaiting = false;  // to be joined again

    // What a new login would lose.
    std::shared_ptr<DeckInstance> _disconnectTempDeck;
    std::shared_ptr<ContentsOpenInstance> _disconnectContentOpen;
    DateTime _disconnectResetDate;
};

// Where the lobby must go because this open screen cannot go on after a reconnection; none when it can.
std::optional<SceneType> SceneAfterReconnect(SceneType open, DateTime now);

}  // namespace vyr
