// What the server says during a match: the notices of real-time matches, their rewards, and lost connections.
// It listens as long as the match's scene lives.
#pragma once
#include "client/Gains.h"
#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "net/Listener.h"
#include "net/Packet.h"

namespace vyr {
using namespace engine;

class BattleManager;
struct ResponsePvpResult;
struct ResponseRealPvpResult;

class BattleNetwork : public Component {
  public:
    void Init(BattleManager& manager);

    void OnStep() override;  // hands on the notices that have come
    bool IsLineLost() const { return _isLineLost; }  // a match of this device stands still until it is back

  private:
    void PacketReceive(const PacketPtr& packet);
    void TakeResult(const ResponsePvpResult& push);
    void TakeResult(const ResponseRealPvpResult& push);
    Routine CoEndGameCheck(BattleType type, Gains gains);
    Routine CoWatcherEndGameCheck();

    void PauseAtDisconnect();
    void CheckAfterReconnect();
    void CheckSeason();
    void GoOnAfterReconnect();

    Ref<BattleManager> _manager;
    ListenerHandle _packets, _disconnect, _reconnectComplete;
    uint32_t _seasonId = 0;
    bool _isLineLost = false;
};

}  // namespace vyr
