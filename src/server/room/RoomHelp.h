// What all requests about the rooms begin with, and what they tell at their end.
#pragma once
#include "net/packets/MyRoomPackets.h"
#include "server/LocalServer.h"
#include "server/room/Rooms.h"

namespace vyr {

namespace RoomHelp {

using ObjectType = MyRoomObjectInfo::ObjectType;

Rooms& OpenRooms(Peer& peer, DateTime now);  // as they are now, with the coins made until then
const MyRoomInfo::RoomData& RoomData(uint8_t roomId);
MyRoomInstance& OpenSpace(const Rooms& rooms, uint8_t roomId);
const std::shared_ptr<MyRoomObjectInstance>& FindObject(const Rooms& rooms, uint64_t seq);
IUnit* FindOperator(PlayerAccount& account, const MyRoomObjectInstance& object);

std::shared_ptr<RewardInstance> FindWorker(const PlayerAccount& account, RewardInstanceType type,
                                           uint64_t id);

// What it has made until now, whether the player has heard of it or not.
bool HasGoods(PlayerAccount& account, const MyRoomObjectInstance& object, DateTime now);

// Before a lease ends: its last hours count. False: the hour has been counted.
bool MakeCoins(PlayerAccount& account, DateTime now);
// Tells how tired those who live there are.
void CountHours(Peer& peer, DateTime now);
// What has changed, for answers that have no room for it.
void TellChanges(Peer& peer, std::vector<std::shared_ptr<RewardInstance>> changes);

}  // namespace RoomHelp

void AddRoomObjectRequests(LocalServer& server);

}  // namespace vyr
