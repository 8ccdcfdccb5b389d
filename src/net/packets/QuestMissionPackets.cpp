/*
 * Enters the requests and answers for fetching and finishing mission events in the packet table.
 */
#include "net/packets/QuestMissionPackets.h"

namespace vyr {

void AddQuestMissionPackets(Packet::Table& table) {
    table.Add<RequestQuestMissionGetMyEvent, ResponseQuestMissionGetMyEvent, RequestQuestMissionFinishEvent,
              ResponseQuestMissionFinishEvent>();
}

}  // namespace vyr
