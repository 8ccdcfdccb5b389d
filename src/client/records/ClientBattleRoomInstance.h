// The room in which friends meet for a match, while the player is in one.
#pragma once
#include <functional>
#include <string>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/FriendInstances.h"
#include "net/Packet.h"

namespace vyr {

class ClientBattleRoomInstance {
  public:
    using Seats = Array<std::shared_ptr<RoomPlayerInstance>>;

    std::string RoomCode;
    uint32_t RoomMasterId = 0;
    Seats RoomPlayers;
    Seats WatcherPlayers;
    bool IsStarted = false;  // its match has begun: the room is no more

    void PacketListener(const PacketPtr& packet);  // what the server sends unasked
    bool IsMaster(uint32_t playerId) const { return playerId == RoomMasterId; }
    RoomPlayerType GetPlayerType(uint32_t playerId) const;
    std::shared_ptr<RoomPlayerInstance> GetPlayer(uint32_t playerId) const;
    Seats* SeatsOf(RoomPlayerType type);  // none for None

    // Of the open screen; a change of the scene clears both.
    void SetBattleStartAction(std::function<void()> action) { _battleStartAction = std::move(action); }
    void SetRefreshAction(std::function<void()> action) { _refreshAction = std::move(action); }

  private:
    std::function<void()> _battleStartAction;
    std::function<void()> _refreshAction;
};

}  // namespace vyr
