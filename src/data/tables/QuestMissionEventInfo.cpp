/*
 * Fills an event's rewards, days and picture ids from its element, sharing the day format of
 * GuideQuestInfo.
 */
#include "data/tables/QuestMissionEventInfo.h"

namespace vyr {

void QuestMissionEventInfo::SetData(const XElement& e) {
    SelectRewards = ReadChildren<RewardGoodFixed>(e, "SelectReward");
    DayDatas = ReadChildren<GuideQuestInfo::DayData>(e, "DayData");
    IconId = GetInt(e, "IconId");
    BgId = GetInt(e, "BgId");
}

}  // namespace vyr
