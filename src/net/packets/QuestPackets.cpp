/*
 * Enters the quest requests and answers, including the progress packets, in the packet table.
 */
#include "net/packets/QuestPackets.h"

namespace vyr {

void AddQuestPackets(Packet::Table& table) {
    table.Add<RequestQuestStart, ResponseQuestStart, ResponseQuestProgress, RequestQuestReward,
              ResponseQuestReward, RequestQuestClientProgress>();
}

}  // namespace vyr
