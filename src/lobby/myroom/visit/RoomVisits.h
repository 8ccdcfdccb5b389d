// The ways into the rooms of other players, and who came to one's own.
//
//   RoomVisits::Visit(playerId);      // opens that room; from a friend's room the next one takes its place
#pragma once
#include <cstdint>
#include <functional>
#include <memory>

namespace vyr {
struct WebResponseMyRoomGetFriendInfo;
}

namespace vyr::RoomVisits {

using Room = std::shared_ptr<const WebResponseMyRoomGetFriendInfo>;

void Visit(uint32_t playerId);
void Find(uint32_t playerId, std::function<void(Room)> found);  // for who has something to do before
void Enter(Room room);
void VisitRandom();
void ShowFriends(uint32_t currentPlayerId = 0);  // to choose from; whose room shows now can't be visited
void ShowRecord(uint32_t currentPlayerId = 0);

}  // namespace vyr::RoomVisits
