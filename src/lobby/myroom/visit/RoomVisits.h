// The ways into the rooms of other players, and who came to one's own.
//
//   RoomVisits::Visit(playerId);      // opens that room; from a friend's room the next one takes its place
#pragma once
#include <cstdint>

namespace vyr::RoomVisits {

void Visit(uint32_t playerId);
void VisitRandom();
void ShowFriends(uint32_t currentPlayerId = 0);  // to choose from; whose room shows now can't be visited
void ShowRecord(uint32_t currentPlayerId = 0);

}  // namespace vyr::RoomVisits
