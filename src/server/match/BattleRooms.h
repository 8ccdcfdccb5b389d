// Rooms in which friends meet for a match: two play, the others watch. A room ends with the start of its
// match. To who waits there for long comes a neighbour, until a friend wants his seat.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/FriendInstances.h"
#include "server/Peer.h"

namespace vyr {

class LocalServer;

class BattleRooms {
  public:
    explicit BattleRooms(LocalServer& server);  // answers the requests of these rooms

    void Leave(uint32_t playerId);  // wherever that player is
    void Step();

  private:
    using Seats = Array<std::shared_ptr<RoomPlayerInstance>>;
    struct Room {
        std::string Code;
        uint32_t OwnerId = 0;
        Seats Players;
        Seats Watchers;
        Dict<uint32_t, DeckType> Decks{Present};  // of everybody in it
        DateTime WaitsSince;                      // for somebody to play with
        bool IsNeighbourUnwanted = false;         // he was sent away

        Seats& SeatsOf(RoomPlayerType type) { return type == RoomPlayerType::Player ? Players : Watchers; }
    };
    struct Place {
        RoomPlayerType Type;
        int32_t Index;
    };

    void Create(Peer& peer, DeckType deck);
    void Join(Peer& peer, const Text& code, DeckType deck);
    void Enter(Room& room, const PlayerAccount& account, DeckType deck);
    void SetReady(Room& room, uint32_t playerId, bool isReady);
    void ChangeDeck(Room& room, const PlayerAccount& account, DeckType deck);
    void Vacate(Room& room, Place place);
    void Kick(Room& room, Place target);
    void Move(Room& room, uint32_t playerId, Place to);
    void LockWatch(Room& room, int32_t index, bool isOpened);
    void Start(Room& room);
    void Remove(const Room& room);

    bool IsNeighbour(uint32_t playerId) const;
    uint32_t FindNeighbour(const Room& room) const;  // 0: there is none
    bool IsWaiting(const Room& room) const;          // somebody is there, and the other seat is free
    void InviteNeighbour(Room& room);

    Room* FindRoom(const Text& code) const;
    Room* FindRoomOf(uint32_t playerId) const;
    Room& NeedRoom(const Peer& peer, const Text& code) const;     // Refusal: the player is not in it
    Room& NeedOwnRoom(const Peer& peer, const Text& code) const;  // Refusal: or does not own it
    static Place PlaceOf(Room& room, uint32_t playerId);
    static RoomPlayerInstance& SeatAt(Room& room, Place place);  // Refusal: there is none
    template <class P>
    void Tell(const Room& room, const P& packet) const;
    void TellAll(const Room& room, uint32_t onlyPlayerId = 0) const;  // how the whole room stands

    LocalServer& _server;
    std::vector<std::unique_ptr<Room>> _rooms;
};

}  // namespace vyr
