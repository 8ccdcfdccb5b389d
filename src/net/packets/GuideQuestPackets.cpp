/*
 * Adds the guide quest packets to the table; the info response has no request beside it.
 */
#include "net/packets/GuideQuestPackets.h"

namespace vyr {

void AddGuideQuestPackets(Packet::Table& table) {
    table.Add<ResponseGuideQuestGetMyInfo, RequestGuideQuestChangeUnit, ResponseGuideQuestChangeUnit,
              RequestGuideQuestFinish, ResponseGuideQuestFinish>();
}

}  // namespace vyr
