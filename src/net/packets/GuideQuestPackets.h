// Guide quests.
#pragma once
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestGuideQuestChangeUnit : Request<PacketType::GuideQuestChangeUnit> {
    int32_t SelectIndex = 0;
    FIELDS(SelectIndex)
};
struct ResponseGuideQuestChangeUnit : Response<PacketType::GuideQuestChangeUnit> { FIELDS() };

struct RequestGuideQuestFinish : Request<PacketType::GuideQuestFinish> {
    int32_t SelectIndex = 0;
    FIELDS(SelectIndex)
};

}  // namespace vyr
