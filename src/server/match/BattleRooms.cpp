/*
 * Runs the rooms in which friends meet before a match: two seats to play, eight to watch, and an
 * owner who starts it. Requests come in through the handlers set up in the constructor, which
 * first find the sender's room and then change it. Decks says who is in a room, and the seats say
 * where, so the two have to change together; packets go to those in Decks. A player is in one room
 * at most. Step looks after those who wait alone and sends them a neighbour, who makes way when a
 * real player joins.
 */
#include "server/match/BattleRooms.h"

#include "core/common/QzRandom.h"
#include "net/packets/BattleRoomPackets.h"
#include "server/LocalServer.h"
#include "server/clan/Neighbours.h"
#include "server/match/MatchHall.h"

namespace vyr {

namespace {

constexpr size_t PlayerSeats = 2;
constexpr size_t WatcherSeats = 8;
constexpr double SecondsForAFriend = 20;

// The id 0 asks for a free seat, which must be both empty and open. A closed one is passed over
// even when nobody sits there.
template <class Seats>
int32_t FindSeat(const Seats& seats, uint32_t playerId) {  // 0: a free one; -1: none
    for (size_t i = 0; i < seats.size(); i++) {
        const RoomPlayerInstance& seat = *seats[i];
        if (playerId ? seat.Player && seat.Player->Id == playerId : !seat.Player && seat.IsOpenedSlot)
            return static_cast<int32_t>(i);
    }
    return -1;
}

}  // namespace

// The handlers hold this object and the server by reference, so both must stay in place while
// requests come in. What only the owner may do goes through NeedOwnRoom, the rest through
// NeedRoom.
BattleRooms::BattleRooms(LocalServer& server) : _server(server) {
    server.On(
        [this](Peer& peer, const RequestBattleRoomOrderCreate& order) { Create(peer, order.UseDeckType); });
    server.On([this](Peer& peer, const RequestBattleRoomOrderJoin& order) {
        Join(peer, order.RoomCode, order.UseDeckType);
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderLeave& order) {
        // Called only for its check: a late request with the code of a former room must not take
        // the player out of his present one.
        NeedRoom(peer, order.RoomCode);
        Leave(peer.Account().Player->Id);
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderReady& order) {
        SetReady(NeedRoom(peer, order.RoomCode), peer.Account().Player->Id, order.IsReady);
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderChangeDeck& order) {
        ChangeDeck(NeedRoom(peer, order.RoomCode), peer.Account(), order.UseDeckType);
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderChangePlayer& order) {
        Move(NeedRoom(peer, order.RoomCode), peer.Account().Player->Id,
             {order.ToPlayerType, order.ToPlayerIndex});
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderKick& order) {
        Kick(NeedOwnRoom(peer, order.RoomCode), {order.PlayerType, order.PlayerIndex});
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderWatchLock& order) {
        LockWatch(NeedOwnRoom(peer, order.RoomCode), order.SlotIndex, order.IsOpened);
    });
    server.On([this](Peer& peer, const RequestBattleRoomOrderStart& order) {
        uint32_t playerId = peer.Account().Player->Id;
        // The first tap has removed the room and begun the match, so NeedOwnRoom would answer the
        // second with an error.
        if (!FindRoomOf(playerId) && _server.Matches().FindMatch(playerId)) return;  // it was a double tap
        Start(NeedOwnRoom(peer, order.RoomCode));
    });
}

// ---- Coming and going ----

void BattleRooms::Create(Peer& peer, DeckType deck) {
    const PlayerAccount& account = peer.Account();
    // The result isn't needed yet. Asked before Leave, so that a deck which is refused here
    // doesn't cost the player his old room.
    account.GetPower(deck);
    Leave(account.Player->Id);
    auto room = std::make_unique<Room>();
    // Drawn again until no other room has the same code; this one isn't in _rooms yet and can't
    // find itself.
    do room->Code = std::to_string(QzRandom::Next(100000, 1000000));
    while (FindRoom(room->Code));
    // Set before Enter, which makes the owner ready by comparing with this id.
    room->OwnerId = account.Player->Id;
    room->WaitsSince = _server.Steady();
    for (auto [seats, count] :
         {std::pair(&room->Players, PlayerSeats), std::pair(&room->Watchers, WatcherSeats)}) {
        *seats = Seats(count);
        // Each seat gets an object from the start and keeps it, empty or not, so that the other
        // methods can use seats without a check for null.
        for (auto& seat : *seats) seat = std::make_shared<RoomPlayerInstance>();
    }
    _rooms.push_back(std::move(room));
    Enter(*_rooms.back(), account, deck);
}

void BattleRooms::Join(Peer& peer, const Text& code, DeckType deck) {
    const PlayerAccount& account = peer.Account();
    account.GetPower(deck);
    if (!FindRoom(code)) throw Refusal{ResultCode::BattleRoomCanNotJoin};  // and the player stays where he is
    // Can remove a room, even the very one asked for: who is alone in it and joins it again closes
    // it by this. So the room is looked up once more below instead of being kept from the check
    // above.
    Leave(account.Player->Id);
    Room* room = FindRoom(code);
    if (!room) throw Refusal{ResultCode::BattleRoomCanNotJoin};
    uint32_t neighbour = FindNeighbour(*room);
    // A neighbour gives up his seat only when no other is free. The room outlasts this, because
    // Leave keeps any room that has a real player in it.
    if (neighbour && FindSeat(room->Players, 0) < 0) Leave(neighbour);
    Enter(*room, account, deck);
}

void BattleRooms::Enter(Room& room, const PlayerAccount& account, DeckType deck) {
    // A seat to play comes first, then one to watch. If neither is free, the refusal comes before
    // anything has changed.
    Place place{RoomPlayerType::Player, FindSeat(room.Players, 0)};
    if (place.Index < 0) place = {RoomPlayerType::Watcher, FindSeat(room.Watchers, 0)};
    if (place.Index < 0) throw Refusal{ResultCode::BattleRoomCanNotJoin};

    uint32_t playerId = account.Player->Id;
    DailyStageInstance::BattlePower power = account.GetPower(deck);
    ResponseBattleRoomInfoJoin join;
    join.PlayerType = place.Type;
    join.PlayerIndex = place.Index;
    join.Player = room.SeatsOf(place.Type)[static_cast<size_t>(place.Index)];
    // A neighbour has no one to press the button for him, and the owner shows that he is ready by
    // starting.
    bool isReady = playerId == room.OwnerId || IsNeighbour(playerId);
    join.Player->Set(std::make_shared<PlayerSimpleInstance>(*account.Player), isReady,
                     account.Season->TierIndex, account.Season->PvpPoint, power.Atk, power.Def, 0);
    // Has to come before both packets, since Tell reaches only those in Decks. The newcomer gets
    // the whole room first, then everybody, he too, gets the message that he joined.
    room.Decks.Set(playerId, deck);
    TellAll(room, playerId);
    Tell(room, join);
}

void BattleRooms::Leave(uint32_t playerId) {
    Room* room = FindRoomOf(playerId);
    // Who is in no room has nothing to leave, so Create and Join can call this without asking.
    if (!room) return;
    Place place = PlaceOf(*room, playerId);
    ResponseBattleRoomInfoLeave leave;
    leave.PlayerType = place.Type;
    leave.PlayerIndex = place.Index;
    Tell(*room, leave);  // also to who leaves
    // Removed only after the packet above, which goes by Decks.
    room->Decks.Remove(playerId);
    Vacate(*room, place);
    auto next = std::ranges::find_if(  // who has been here longest
        room->Decks, [this](const auto& each) { return !IsNeighbour(each.first); });
    // Neighbours alone don't keep a room open.
    if (next == room->Decks.end()) return Remove(*room);
    if (room->OwnerId != playerId) return;
    room->OwnerId = next->first;
    // Start wants both players ready, so the new owner must not be left unready from before.
    SeatAt(*room, PlaceOf(*room, room->OwnerId)).IsReady = true;
    TellAll(*room);
}

// One that was closed under its player stays so.
void BattleRooms::Vacate(Room& room, Place place) {
    RoomPlayerInstance& seat = SeatAt(room, place);
    // Remembered before Clear, which resets the seat. Only seats of watchers are ever closed, so
    // the index is enough for LockWatch.
    bool isOpen = seat.IsOpenedSlot;
    seat.Clear();
    if (!isOpen) LockWatch(room, place.Index, false);
}

void BattleRooms::Kick(Room& room, Place target) {
    const RoomPlayerInstance& seat = SeatAt(room, target);
    if (!seat.Player || seat.Player->Id == room.OwnerId) throw Refusal{ResultCode::BattleRoomError};
    // Has to be noted while the seat still has its player, since Leave empties it. From then on
    // Step invites nobody into this room.
    if (IsNeighbour(seat.Player->Id)) room.IsNeighbourUnwanted = true;
    Leave(seat.Player->Id);
}

// ---- Before the match ----

void BattleRooms::SetReady(Room& room, uint32_t playerId, bool isReady) {
    // Watchers have nothing to be ready for, and the packet has no field for their kind of seat.
    Place place = PlaceOf(room, playerId);
    if (place.Type != RoomPlayerType::Player) throw Refusal{ResultCode::BattleRoomError};
    ResponseBattleRoomInfoReady ready;
    ready.PlayerIndex = place.Index;
    // Who starts it is always ready
    ready.IsReady = SeatAt(room, place).IsReady = isReady || playerId == room.OwnerId;
    Tell(room, ready);
}

void BattleRooms::ChangeDeck(Room& room, const PlayerAccount& account, DeckType deck) {
    DailyStageInstance::BattlePower power = account.GetPower(deck);
    Place place = PlaceOf(room, account.Player->Id);
    room.Decks.Set(account.Player->Id, deck);
    SeatAt(room, place).SetDeckPower(power.Atk, power.Def);
    // The short packet names a seat by its index alone, which would be read as a player's. For a
    // watcher the whole room is sent instead.
    if (place.Type != RoomPlayerType::Player) return TellAll(room);
    ResponseBattleRoomInfoChangeDeck change;
    change.PlayerIndex = place.Index;
    change.DeckAtk = power.Atk;
    change.DeckDef = power.Def;
    Tell(room, change);
}

void BattleRooms::Move(Room& room, uint32_t playerId, Place to) {
    Place from = PlaceOf(room, playerId);
    RoomPlayerInstance& seat = SeatAt(room, to);
    // Checked before the refusals below, because the player's own seat would count as taken.
    if (seat.Player && seat.Player->Id == playerId) return;  // it was a double tap
    // Only a change between playing and watching is a move; another seat of the same kind is
    // refused.
    if (to.Type == from.Type || seat.Player || !seat.IsOpenedSlot)
        throw Refusal{ResultCode::BattleRoomCanNotJoin};
    // Copies what is in the seat, not the pointer, so that the two seats remain separate objects.
    seat = SeatAt(room, from);
    seat.IsReady = playerId == room.OwnerId;
    // The copy also brings the state of the old seat. A watcher whose seat was closed under him
    // would otherwise close the new one.
    seat.IsOpenedSlot = true;
    ResponseBattleRoomInfoChangePlayer change;
    change.ExPlayerIndex = from.Index;
    change.NextPlayerIndex = to.Index;
    change.NextPlayerType = to.Type;
    change.NextPlayer = room.SeatsOf(to.Type)[static_cast<size_t>(to.Index)];
    Tell(room, change);
    // Comes last: until here the player stands in both seats, and a closed old seat sends its lock
    // after the move.
    Vacate(room, from);
}

// Closing a taken seat doesn't send its watcher away. It only keeps the next one out, because
// FindSeat then passes over it.
void BattleRooms::LockWatch(Room& room, int32_t index, bool isOpened) {
    RoomPlayerInstance& seat = SeatAt(room, {RoomPlayerType::Watcher, index});
    ResponseBattleRoomInfoWatchLock lock;
    lock.SlotIndex = index;
    lock.IsOpened = seat.IsOpenedSlot = isOpened;
    Tell(room, lock);
}

void BattleRooms::Start(Room& room) {
    std::array<MatchHall::Side, PlayerSeats> sides;
    for (size_t i = 0; i < PlayerSeats; i++) {
        const RoomPlayerInstance& seat = *room.Players[i];
        // Both seats are checked before the match begins, so a refusal leaves the room as it was.
        // Someone can sit here and still be in another match, which is refused too.
        if (!seat.Player || !seat.IsReady || _server.Matches().FindMatch(seat.Player->Id))
            throw Refusal{ResultCode::BattleRoomError};
        sides[i] = {_server.Accounts().Get(seat.Player->Id, _server.Now()), room.Decks.At(seat.Player->Id)};
    }
    std::vector<uint32_t> watchers;
    for (const auto& seat : room.Watchers) {
        // A watcher who is in another match is left out without stopping the start.
        if (seat->Player && !_server.Matches().FindMatch(seat->Player->Id))
            watchers.push_back(seat->Player->Id);
    }
    _server.Matches().Begin(sides, BattleType::FriendPvp, std::move(watchers));
    Tell(room, ResponseBattleRoomInfoStart());
    // Last, because the packet above still needs the room's Decks.
    Remove(room);
}

// The reference is dead after this, so callers return right away without touching the room.
void BattleRooms::Remove(const Room& room) {
    std::erase_if(_rooms, [&](const auto& each) { return each.get() == &room; });
}

// ---- Who is alone ----

void BattleRooms::Step() {
    for (const auto& room : _rooms) {
        // The time runs only while somebody waits alone. Any step with company sets it back, so 20
        // seconds count from the moment the last one left.
        if (!IsWaiting(*room))
            room->WaitsSince = _server.Steady();
        else if (!room->IsNeighbourUnwanted &&
                 (_server.Steady() - room->WaitsSince).TotalSeconds() >= SecondsForAFriend)
            InviteNeighbour(*room);
    }
}

bool BattleRooms::IsNeighbour(uint32_t playerId) const {
    return Neighbours::IsOne(_server.Accounts(), playerId);
}

// Looks at the seats to play only; 0 means that there is none.
uint32_t BattleRooms::FindNeighbour(const Room& room) const {
    for (const auto& seat : room.Players) {
        if (seat->Player && IsNeighbour(seat->Player->Id)) return seat->Player->Id;
    }
    return 0;
}

// Whoever watches may want to play.
bool BattleRooms::IsWaiting(const Room& room) const {
    auto isTaken = [](const auto& seat) { return seat->Player != nullptr; };
    return std::ranges::any_of(room.Players, isTaken) && std::ranges::none_of(room.Watchers, isTaken) &&
           FindSeat(room.Players, 0) >= 0 && !FindNeighbour(room);
}

// The one who is about as strong, and has time.
void BattleRooms::InviteNeighbour(Room& room) {
    AccountStore& accounts = _server.Accounts();
    auto powerOf = [](const PlayerAccount& account, DeckType deck) {
        DailyStageInstance::BattlePower power = account.GetPower(deck);
        return power.Atk + power.Def;
    };
    // Attack and defence together, for the deck with which the owner is in the room.
    int32_t wanted = powerOf(*accounts.Get(room.OwnerId, _server.Now()), room.Decks.At(room.OwnerId));
    std::shared_ptr<PlayerAccount> nearest;
    int32_t least = 0;
    for (uint32_t id : Neighbours::Ids(accounts)) {
        if (FindRoomOf(id) || _server.Matches().FindMatch(id)) continue;
        std::shared_ptr<PlayerAccount> neighbour = accounts.Get(id, _server.Now());
        int32_t distance = std::abs(powerOf(*neighbour, DeckType::Normal_1) - wanted);
        // With 500 wanted and neighbours of 450, 540 and 460, the distances are 50, 40 and 40. The
        // second is taken, as an equal distance doesn't replace the one found before.
        if (nearest && distance >= least) continue;
        nearest = neighbour;
        least = distance;
    }
    // Set even if nobody has time, so that the next try comes after another 20 seconds and not at
    // each step.
    room.WaitsSince = _server.Steady();
    if (nearest) Enter(room, *nearest, DeckType::Normal_1);
}

// ---- Who is where ----

BattleRooms::Room* BattleRooms::FindRoom(const Text& code) const {
    auto room = std::ranges::find_if(_rooms, [&](const auto& each) { return code == each->Code; });
    return room == _rooms.end() ? nullptr : room->get();
}

// Goes by Decks, which holds players and watchers alike, so no seats have to be searched.
BattleRooms::Room* BattleRooms::FindRoomOf(uint32_t playerId) const {
    auto room =
        std::ranges::find_if(_rooms, [=](const auto& each) { return each->Decks.Contains(playerId); });
    return room == _rooms.end() ? nullptr : room->get();
}

BattleRooms::Room& BattleRooms::NeedRoom(const Peer& peer, const Text& code) const {
    Room* room = FindRoomOf(peer.Account().Player->Id);
    // The code must be that of the room the sender is in now. So a request can't reach a room he
    // has left or never entered.
    if (!room || code != room->Code) throw Refusal{ResultCode::BattleRoomError};
    return *room;
}

BattleRooms::Room& BattleRooms::NeedOwnRoom(const Peer& peer, const Text& code) const {
    Room& room = NeedRoom(peer, code);
    if (room.OwnerId != peer.Account().Player->Id) throw Refusal{ResultCode::BattleRoomError};
    return room;
}

BattleRooms::Place BattleRooms::PlaceOf(Room& room, uint32_t playerId) {
    int32_t index = FindSeat(room.Players, playerId);
    if (index >= 0) return {RoomPlayerType::Player, index};
    // Who sits nowhere gets the index -1, which SeatAt refuses.
    return {RoomPlayerType::Watcher, FindSeat(room.Watchers, playerId)};
}

RoomPlayerInstance& BattleRooms::SeatAt(Room& room, Place place) {
    Seats& seats = room.SeatsOf(place.Type);
    // Places come straight from requests too, so kind and index are checked here, before the index
    // turns unsigned.
    if (place.Type == RoomPlayerType::None || place.Index < 0 ||
        static_cast<size_t>(place.Index) >= seats.size()) {
        throw Refusal{ResultCode::BattleRoomError};
    }
    return *seats[static_cast<size_t>(place.Index)];
}

template <class P>
void BattleRooms::Tell(const Room& room, const P& packet) const {
    for (const auto& [playerId, deck] : room.Decks) {
        // Who has no connection at the moment is passed over; he stays in the room all the same.
        if (std::shared_ptr<Peer> peer = _server.FindPeer(playerId)) peer->Push(packet);
    }
}

void BattleRooms::TellAll(const Room& room, uint32_t onlyPlayerId) const {
    ResponseBattleRoomInfo info;
    info.RoomCode = room.Code;
    info.RoomOwnerId = room.OwnerId;
    info.RoomPlayers = room.Players;
    info.WatchPlayers = room.Watchers;
    // Without an id everybody in the room gets the packet, otherwise only that one, as a newcomer
    // does.
    if (!onlyPlayerId) return Tell(room, info);
    if (std::shared_ptr<Peer> peer = _server.FindPeer(onlyPlayerId)) peer->Push(info);
}

}  // namespace vyr
