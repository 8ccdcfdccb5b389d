/*
 * Reads the final rewards and the days from the one GuideQuest element of its category.
 */
#include "data/tables/GuideQuestInfo.h"

namespace vyr {

GuideQuestInfo::GuideQuestInfo(const XElement& category)
    : SelectRewards(ReadChildren<RewardGoodFixed>(category.Element("GuideQuest"), "SelectReward")),
      DayDatas(ReadChildren<DayData>(category.Element("GuideQuest"), "DayData")) {}

}  // namespace vyr
