#include "net/packets/GuideQuestPackets.h"

namespace vyr {

void AddGuideQuestPackets(Packet::Table& table) {
    table.Add<RequestGuideQuestChangeUnit, ResponseGuideQuestChangeUnit, RequestGuideQuestFinish>();
}

}  // namespace vyr
