// Guide quests.
#pragma once
#include "data/records/QuestInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseGuideQuestGetMyInfo : Response<PacketType::GuideQuestGetMyInfo> {
    std::shared_ptr<GuideQuestInstance> GuideQuest;
    // Quests that come in addition to the GuideQuest record, in a list of a different type.
    List<std::shared_ptr<QuestInstance>> AddGuideQuestList;
    FIELDS(GuideQuest, AddGuideQuestList)
};

struct RequestGuideQuestChangeUnit : Request<PacketType::GuideQuestChangeUnit> {
    int32_t SelectIndex = 0;
    FIELDS(SelectIndex)
};
// Returns nothing, so the sender has to apply its own SelectIndex once this arrives.
struct ResponseGuideQuestChangeUnit : Response<PacketType::GuideQuestChangeUnit> {
    FIELDS()
};

struct RequestGuideQuestFinish : Request<PacketType::GuideQuestFinish> {
    int32_t SelectIndex = 0;
    FIELDS(SelectIndex)
};
// Unlike the change response it brings a GuideQuest record, which should replace the one held
// before.
struct ResponseGuideQuestFinish : Response<PacketType::GuideQuestFinish> {
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<GuideQuestInstance> GuideQuest;
    FIELDS(Rewards, GuideQuest)
};

}  // namespace vyr
