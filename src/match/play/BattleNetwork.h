// What the server says during a match: the notices of real-time matches, how it settles them, and lost
// connections. It listens as long as the match's scene lives.
#pragma once
#include "client/Gains.h"
#include "engine/Component.h"
#include "net/Listener.h"
#include "net/Packet.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleNetwork : public Component {
  public:
    void Init(BattleManager& manager);

    void OnStep() override;  // hands on the notices that have come
    bool IsLineLost() const { return _isLineLost; }  // a match of this device stands still until it is back

  private:
    void PacketReceive(const PacketPtr& packet);
    void TakeSettlement();
    Routine CoEndGameCheck(Gains gains);
    bool HasEnd() const;  // it was told, though perhaps not shown yet
    Routine CoWatcherEndGameCheck();

    void PauseAtDisconnect();
    void CheckAfterReconnect();
    void CheckSeason();
    void GoOnAfterReconnect();
    void LeaveEnded();

    Ref<BattleManager> _manager;
    ListenerHandle _packets, _disconnect, _reconnectComplete;
    uint32_t _seasonId = 0;
    bool _isLineLost = false;
};

}  // namespace vyr
