// Rooms in which friends meet for a match.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/FriendInstances.h"
#include "net/Packet.h"

namespace vyr {

// Runs a room by orders from the players and infos to them. ResponseBattleRoomInfo holds the whole
// room; the other infos tell one change each and carry no RoomCode, so they make sense only to a
// receiver that knows which room it is in. Creating takes no code, while every other order names
// the room by it. A place is given by an index, often with a RoomPlayerType.
struct RequestBattleRoomOrderCreate : Request<PacketType::BattleRoomOrderCreate> {
    As<uint8_t, DeckType> UseDeckType{};
    FIELDS(UseDeckType)
};

struct RequestBattleRoomOrderJoin : Request<PacketType::BattleRoomOrderJoin> {
    As<uint8_t, DeckType> UseDeckType{};
    Text RoomCode;
    FIELDS(UseDeckType, RoomCode)
};
struct ResponseBattleRoomOrderJoin : Response<PacketType::BattleRoomOrderJoin> {
    int32_t MoveToServerId = 0;
    FIELDS(MoveToServerId)
};

struct RequestBattleRoomOrderReady : Request<PacketType::BattleRoomOrderReady> {
    Text RoomCode;
    // The state that is wanted, not a toggle: sending true twice asks for the same thing.
    bool IsReady = false;
    FIELDS(RoomCode, IsReady)
};

struct RequestBattleRoomOrderLeave : Request<PacketType::BattleRoomOrderLeave> {
    Text RoomCode;
    FIELDS(RoomCode)
};

struct RequestBattleRoomOrderStart : Request<PacketType::BattleRoomOrderStart> {
    Text RoomCode;
    FIELDS(RoomCode)
};

struct RequestBattleRoomOrderChangeDeck : Request<PacketType::BattleRoomOrderChangeDeck> {
    Text RoomCode;
    As<uint8_t, DeckType> UseDeckType{};
    FIELDS(RoomCode, UseDeckType)
};

// Names whom to kick by place, not by player id.
struct RequestBattleRoomOrderKick : Request<PacketType::BattleRoomOrderKick> {
    Text RoomCode;
    As<uint8_t, RoomPlayerType> PlayerType{};
    int32_t PlayerIndex = 0;
    FIELDS(RoomCode, PlayerType, PlayerIndex)
};

struct ResponseBattleRoomInfo : Response<PacketType::BattleRoomInfo> {
    Text RoomCode;
    uint32_t RoomOwnerId = 0;
    Array<std::shared_ptr<RoomPlayerInstance>> RoomPlayers;
    // Players and watchers come in lists of their own, so index 0 alone does not tell who is
    // meant.
    Array<std::shared_ptr<RoomPlayerInstance>> WatchPlayers;
    FIELDS(RoomCode, RoomOwnerId, RoomPlayers, WatchPlayers)
};

struct ResponseBattleRoomInfoJoin : Response<PacketType::BattleRoomInfoJoin> {
    As<uint8_t, RoomPlayerType> PlayerType{};
    int32_t PlayerIndex = 0;
    std::shared_ptr<RoomPlayerInstance> Player;
    FIELDS(PlayerType, PlayerIndex, Player)
};

struct ResponseBattleRoomInfoLeave : Response<PacketType::BattleRoomInfoLeave> {
    As<uint8_t, RoomPlayerType> PlayerType{};
    int32_t PlayerIndex = 0;
    FIELDS(PlayerType, PlayerIndex)
};

// Has no PlayerType, unlike the infos of joining and leaving: the index stands alone.
struct ResponseBattleRoomInfoReady : Response<PacketType::BattleRoomInfoReady> {
    int32_t PlayerIndex = 0;
    bool IsReady = false;
    FIELDS(PlayerIndex, IsReady)
};

// Gives DeckAtk and DeckDef, but not the DeckType that the order chose.
struct ResponseBattleRoomInfoChangeDeck : Response<PacketType::BattleRoomInfoChangeDeck> {
    int32_t PlayerIndex = 0;
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    FIELDS(PlayerIndex, DeckAtk, DeckDef)
};

struct ResponseBattleRoomInfoStart : Response<PacketType::BattleRoomInfoStart> {
    FIELDS()
};

struct RequestBattleRoomOrderChangePlayer : Request<PacketType::BattleRoomOrderChangePlayer> {
    Text RoomCode;
    As<uint8_t, RoomPlayerType> ToPlayerType{};
    int32_t ToPlayerIndex = 0;
    FIELDS(RoomCode, ToPlayerType, ToPlayerIndex)
};

// The type is that of the new place; for the old one there is just an index.
struct ResponseBattleRoomInfoChangePlayer : Response<PacketType::BattleRoomInfoChangePlayer> {
    int32_t ExPlayerIndex = 0;
    int32_t NextPlayerIndex = 0;
    As<uint8_t, RoomPlayerType> NextPlayerType{};
    std::shared_ptr<RoomPlayerInstance> NextPlayer;
    FIELDS(ExPlayerIndex, NextPlayerIndex, NextPlayerType, NextPlayer)
};

struct RequestBattleRoomOrderWatchLock : Request<PacketType::BattleRoomOrderWatchLock> {
    Text RoomCode;
    int32_t SlotIndex = 0;
    // True means open: the reverse of the lock in the message's name.
    bool IsOpened = false;
    FIELDS(RoomCode, SlotIndex, IsOpened)
};

struct ResponseBattleRoomInfoWatchLock : Response<PacketType::BattleRoomInfoWatchLock> {
    int32_t SlotIndex = 0;
    bool IsOpened = false;
    FIELDS(SlotIndex, IsOpened)
};

}  // namespace vyr
