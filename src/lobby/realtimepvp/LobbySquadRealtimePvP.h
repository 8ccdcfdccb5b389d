// The way from the squad into a match in real time: it asks the server for an opponent, and waits for one as
// long as the player does.
#pragma once
#include "data/enums/ResultCode.h"
#include "lobby/squad/SquadPanel.h"
#include "net/Listener.h"
#include "net/Packet.h"

namespace vyr {

class PopupRealtimePvPLoading;

class LobbySquadRealtimePvP : public SquadPanel {
  public:
    void Begin() override;
    void OnEnable() override { EnterFound(); }
    void OnDestroy() override;

  private:
    void GameStart();
    void GameStartCancel();
    void StartCancel();
    void RealPvpPacketListener(const PacketPtr& packet);
    void RealPvpErrorListener(ResultCode code);
    void EnterFound();  // the match, also after another screen has lain over this one
    Routine CoRealPvPStart();

    bool _isAwaited = false;                // by an opponent, now or soon
    bool _isFound = false;                  // and the match waits
    bool _isRequestLock = false;            // the player has given up, and the server is to say so
    Ref<PopupRealtimePvPLoading> _loading;  // while an opponent is looked for
    RoutineHandle _coStart;                 // there is one
    ListenerHandle _packets, _errors, _disconnect;
};

}  // namespace vyr
