/*
 * Keeps the battle room in step with what the server pushes. PacketListener tries a packet against
 * each push type, the matching Take changes the room, and then the refresh action runs; a start
 * push sets IsStarted and runs the battle start action instead. A full room info replaces both
 * seat arrays, and the other pushes then alter single seats in them by index.
 */
#include "client/records/ClientBattleRoomInstance.h"

#include "core/common/Log.h"
#include "net/packets/BattleRoomPackets.h"

namespace vyr {

namespace {

using Seats = ClientBattleRoomInstance::Seats;
using Seat = std::shared_ptr<RoomPlayerInstance>;

// The server's numbers are not trusted: a push that does not fit changes nothing.
Seat* FindSeat(Seats& seats, int32_t index) {
    // A null entry counts as no seat, so whoever gets a pointer from here can use the record
    // without another check.
    if (index >= 0 && index < seats.Count() && seats[index]) return &seats[index];
    engine::Log::Warning("the battle room has no seat " + std::to_string(index));
    return nullptr;
}

void Put(Seats& seats, int32_t index, const Seat& seat) {
    // A null record is turned away before the search: stored, it would make FindSeat refuse that
    // place from then on.
    if (Seat* place = seat ? FindSeat(seats, index) : nullptr) *place = seat;
}

template <class F>
void Change(Seats& seats, int32_t index, F change) {
    if (Seat* place = FindSeat(seats, index)) change(**place);
}

Seat FindPlayer(const Seats& seats, uint32_t playerId) {
    for (const Seat& seat : seats) {
        if (seat && seat->Player && seat->Player->Id == playerId) return seat;
    }
    return nullptr;
}

// ---- what each push changes ----

void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfo& push) {
    room.RoomCode = push.RoomCode.OrEmpty();
    room.RoomMasterId = push.RoomOwnerId;
    room.RoomPlayers = push.RoomPlayers;
    room.WatcherPlayers = push.WatchPlayers;
    room.IsStarted = false;
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoJoin& push) {
    if (Seats* seats = room.SeatsOf(push.PlayerType)) Put(*seats, push.PlayerIndex, push.Player);
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoLeave& push) {
    // The record is emptied but stays in the array, so that a later join still finds the place.
    if (Seats* seats = room.SeatsOf(push.PlayerType))
        Change(*seats, push.PlayerIndex, [](auto& seat) { seat.Clear(); });
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoReady& push) {
    Change(room.RoomPlayers, push.PlayerIndex, [&](auto& seat) { seat.IsReady = push.IsReady; });
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoChangeDeck& push) {
    Change(room.RoomPlayers, push.PlayerIndex,
           [&](auto& seat) { seat.SetDeckPower(push.DeckAtk, push.DeckDef); });
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoChangePlayer& push) {
    Seats* next = room.SeatsOf(push.NextPlayerType);
    // The target is checked before anything changes; otherwise a bad index would clear the former
    // seat of a player who arrives nowhere.
    if (!next || !push.NextPlayer || !FindSeat(*next, push.NextPlayerIndex)) return;
    // The push gives a type only for the new seat, so the former one is sought in the other array.
    // When watcher 2 becomes player 1, RoomPlayers[1] gets the record and WatcherPlayers[2] is
    // cleared.
    Seats& former = next == &room.RoomPlayers ? room.WatcherPlayers : room.RoomPlayers;
    Put(*next, push.NextPlayerIndex, push.NextPlayer);
    Change(former, push.ExPlayerIndex, [](auto& seat) { seat.Clear(); });
}
void Take(ClientBattleRoomInstance& room, const ResponseBattleRoomInfoWatchLock& push) {
    Change(room.WatcherPlayers, push.SlotIndex, [&](auto& seat) { seat.IsOpenedSlot = push.IsOpened; });
}

template <class Push>
bool TakeIf(ClientBattleRoomInstance& room, const PacketPtr& packet) {
    auto push = std::dynamic_pointer_cast<Push>(packet);
    if (push) Take(room, *push);
    return push != nullptr;
}

template <class... Pushes>
bool TakeAny(ClientBattleRoomInstance& room, const PacketPtr& packet) {
    // The fold stops at the first type that fits, so one packet is taken at most once.
    return (TakeIf<Pushes>(room, packet) || ...);
}

void Run(std::function<void()> action) {  // a copy: it may set another one
    if (action) action();
}

}  // namespace

ClientBattleRoomInstance::Seats* ClientBattleRoomInstance::SeatsOf(RoomPlayerType type) {
    if (type == RoomPlayerType::Player) return &RoomPlayers;
    return type == RoomPlayerType::Watcher ? &WatcherPlayers : nullptr;
}

void ClientBattleRoomInstance::PacketListener(const PacketPtr& packet) {
    if (std::dynamic_pointer_cast<ResponseBattleRoomInfoStart>(packet)) {
        // Set before the action runs, which therefore already finds the room started.
        IsStarted = true;
        return Run(_battleStartAction);
    }
    bool isOfRoom =
        TakeAny<ResponseBattleRoomInfo, ResponseBattleRoomInfoJoin, ResponseBattleRoomInfoLeave,
                ResponseBattleRoomInfoReady, ResponseBattleRoomInfoChangeDeck,
                ResponseBattleRoomInfoChangePlayer, ResponseBattleRoomInfoWatchLock>(*this, packet);
    // TakeIf answers by type alone, so the screen is refreshed even when the push named a seat
    // that does not exist.
    if (isOfRoom) Run(_refreshAction);
}

RoomPlayerType ClientBattleRoomInstance::GetPlayerType(uint32_t playerId) const {
    if (FindPlayer(RoomPlayers, playerId)) return RoomPlayerType::Player;
    return FindPlayer(WatcherPlayers, playerId) ? RoomPlayerType::Watcher : RoomPlayerType::None;
}

// Players are searched before watchers, in the same order as in GetPlayerType; null when the id is
// in neither array.
std::shared_ptr<RoomPlayerInstance> ClientBattleRoomInstance::GetPlayer(uint32_t playerId) const {
    Seat seat = FindPlayer(RoomPlayers, playerId);
    return seat ? seat : FindPlayer(WatcherPlayers, playerId);
}

}  // namespace vyr
