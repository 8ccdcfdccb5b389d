/*
 * Loads the grades and the coins that gather with time; a table without CoolTimeReward leaves that
 * optional empty.
 */
#include "data/tables/PvpGradeInfo.h"

namespace vyr {

PvpGradeInfo::CoolTimeRewardData::CoolTimeRewardData(const XElement& e)
    : NeedMinutesForOneStack(GetInt(e, "NeedMinutesForOneStack")),
      RewardType(GetEnum<GoodType>(e, "RewardType")),
      RewardValue(GetInt(e, "RewardValue")),
      RewardValue2(GetInt(e, "RewardValue2")),
      MaxCount(GetInt(e, "MaxCount")) {}

PvpGradeInfo::PvpGradeInfo(const XElement& category) {
    if (!category) return;
    XElement e = category.Element("PvpGrade");
    if (XElement reward = e.Element("CoolTimeReward")) CoolTimeReward.emplace(reward);
    Grades = ReadChildren<Grade>(e, "Grade");
    // Done once after reading, as GetGrade passes this list to DailyMatchInfo::FindGrade on every
    // call.
    DailyMatchInfo::SortGrades(Grades);
}

}  // namespace vyr
