// What the server says during a match: the notices of real-time matches, how it settles them, and lost
// connections. It listens as long as the match's scene lives.
#pragma once
#include "client/Gains.h"
#include "core/common/Collections.h"
#include "engine/Component.h"
#include "net/Listener.h"
#include "net/Packet.h"

namespace vyr {
using namespace engine;

class BattleManager;
class VyrBattleNotice;

class BattleNetwork : public Component {
  public:
    void Init(BattleManager& manager);

    void OnStep() override;                          // hands on the notices that have come
    std::string WhyEnded() const;                    // before its last point; otherwise nothing
    bool IsLineLost() const { return _isLineLost; }  // a match of this device stands still until it is back

  private:
    void NotePlayers(const VyrBattleNotice& notice);
    void PacketReceive(const PacketPtr& packet);
    void TakeSettlement();
    Routine CoEndGameCheck(Gains gains);
    Routine CoWatcherEndGameCheck();

    void PauseAtDisconnect();
    void CheckAfterReconnect();
    void CheckSeason();
    void GoOnAfterReconnect();
    void LeaveEnded();
    void LeaveWith(const std::string& text);

    Ref<BattleManager> _manager;
    ListenerHandle _packets, _disconnect, _reconnectComplete;
    uint32_t _seasonId = 0;
    HashSet<uint32_t> _awayPlayers{Present};  // in the match
    uint32_t _silentPlayer = 0;               // who has chosen too few cards
    bool _hasEnd = false;                     // it was told, though perhaps not shown yet
    bool _isLineLost = false;
};

}  // namespace vyr
