/*
 * Reads the battle room that the player's data holds and sends orders about it to the server. Each
 * order carries the code of the room and is sent with Tell, without changing the room here; news
 * comes back through the two actions given to Listen. Nearly all of it goes through Room(), which
 * needs the player to have a room.
 */
#include "lobby/battleroom/BattleRoomOrders.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "net/packets/BattleRoomPackets.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

namespace {

// Order can be any packet with a RoomCode; the callers then fill in the rest.
template <class Order>
Order OrderToRoom() {
    Order order;
    order.RoomCode = BattleRoomOrders::Room().RoomCode;
    return order;
}

}  // namespace

// ---- how it stands ----

ClientBattleRoomInstance& BattleRoomOrders::Room() { return *MyPlayer()->BattleRoom; }

// None can mean three things: no seats of this type, an index out of range, or a seat where nobody
// sits.
std::shared_ptr<const RoomPlayerInstance> BattleRoomOrders::SeatAt(RoomPlayerType type, int32_t index) {
    const ClientBattleRoomInstance::Seats* seats = Room().SeatsOf(type);
    return seats && index >= 0 && index < seats->Count() ? (*seats)[index] : nullptr;
}

std::shared_ptr<const RoomPlayerInstance> BattleRoomOrders::MySeat() {
    return Room().GetPlayer(MyPlayer()->Id);
}

bool BattleRoomOrders::IsMaster() { return Room().IsMaster(MyPlayer()->Id); }

bool BattleRoomOrders::IsEverybodyReady() {
    const ClientBattleRoomInstance::Seats& players = Room().RoomPlayers;
    // The test for empty is needed because all_of is true for an empty list. An empty seat counts
    // as not ready: with two seats and one ready player the match cannot start.
    return !players.empty() &&
           std::ranges::all_of(players, [](const auto& seat) { return seat && seat->IsReady; });
}

void BattleRoomOrders::Listen(Action refresh, Action battleStart) {
    Room().SetRefreshAction(refresh);
    Room().SetBattleStartAction(battleStart);
    // Must follow the two lines above: battleStart may call StopListening, and actions set after
    // that would stay. The function's own copies are called, so clearing those of the room does
    // not touch the one that runs.
    Room().IsStarted ? battleStart() : refresh();
}

void BattleRoomOrders::StopListening() {
    Room().SetRefreshAction(nullptr);
    Room().SetBattleStartAction(nullptr);
}

// ---- orders ----

void BattleRoomOrders::SetReady(bool isReady) {
    auto order = OrderToRoom<RequestBattleRoomOrderReady>();
    order.IsReady = isReady;
    Tell(order);
}

void BattleRoomOrders::Start() { Tell(OrderToRoom<RequestBattleRoomOrderStart>()); }
void BattleRoomOrders::Leave() { Tell(OrderToRoom<RequestBattleRoomOrderLeave>()); }

void BattleRoomOrders::Kick(RoomPlayerType type, int32_t index) {
    auto order = OrderToRoom<RequestBattleRoomOrderKick>();
    order.PlayerType = type;
    order.PlayerIndex = index;
    Tell(order);
}

void BattleRoomOrders::Sit(RoomPlayerType type, int32_t index) {
    auto order = OrderToRoom<RequestBattleRoomOrderChangePlayer>();
    order.ToPlayerType = type;
    order.ToPlayerIndex = index;
    Tell(order);
}

void BattleRoomOrders::SetOpen(int32_t watcherIndex, bool isOpen) {
    auto order = OrderToRoom<RequestBattleRoomOrderWatchLock>();
    // Despite the name of the packet, isOpen goes over as it is: true opens the slot, false locks
    // it.
    order.SlotIndex = watcherIndex;
    order.IsOpened = isOpen;
    Tell(order);
}

void BattleRoomOrders::GotoBattle() {
    BattleStartPort::Get().StartBattle(
        {.BattleType = BattleType::FriendPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
}

}  // namespace vyr
