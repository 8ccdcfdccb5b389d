// The room in which friends meet for a match, as its screens use it. Orders are not answered: the server
// tells all who are there how the room stands then.
//
//   BattleRoomOrders::Listen(Bound(this, &LobbyGameRoom::Refresh), Bound(this, &LobbyGameRoom::BattleStart));
//   BattleRoomOrders::SetReady(true);  // Refresh follows
#pragma once
#include <cstdint>
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"

namespace vyr {

class ClientBattleRoomInstance;
class RoomPlayerInstance;

class BattleRoomOrders {
  public:
    using Action = std::function<void()>;

    static ClientBattleRoomInstance& Room();
    static std::shared_ptr<const RoomPlayerInstance> SeatAt(RoomPlayerType type, int32_t index);  // or none
    static std::shared_ptr<const RoomPlayerInstance> MySeat();  // none: the player is not in it
    static bool IsMaster();
    static bool IsEverybodyReady();  // and there: the match can start

    // From now on the screen hears of each change, and at once how the room stands. Each change of the screen
    // ends that.
    static void Listen(Action refresh, Action battleStart);
    static void StopListening();

    static void SetReady(bool isReady);
    static void Start();
    static void Leave();
    static void Kick(RoomPlayerType type, int32_t index);
    static void Sit(RoomPlayerType type, int32_t index);
    static void SetOpen(int32_t watcherIndex, bool isOpen);

    static void GotoBattle();  // which the server has begun
};

}  // namespace vyr
