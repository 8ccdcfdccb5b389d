/*
 * Loads the conditions, step rewards and divisions of the daily match, and works out from the
 * points in the last division which one comes next.
 */
#include "data/tables/DailyMatchInfo.h"

namespace vyr {

DailyMatchInfo::Grade::Grade(const XElement& e)
    : ResetPoint(GetInt(e, "ResetPoint")),
      NeedRanking(GetInt(e, "NeedRanking")),
      NeedPoint(GetInt(e, "NeedPoint")),
      SeasonRewards(ReadChildren<RewardGoodFixed>(e, "SeasonReward")) {}

DailyMatchInfo::Division::Division(const XElement& e)
    : Index(GetSByte(e, "Index")),
      DemotionPoint(GetInt(e, "DemotionPoint")),
      PromotionPoint(GetInt(e, "PromotionPoint")),
      Grades(ReadChildren<Grade>(e, "Grade")) {
    // FindGrade takes the first grade that fits, so in another order an easy grade could hide a
    // harder one that was also reached.
    SortGrades(Grades);
}

DailyMatchInfo::DailyMatchInfo(const XElement& category) {
    XElement e = category.Element("DailyMatch");
    SelectSchoolConditions = ReadChildren<ConditionData>(e.Element("SelectSchool"), "ConditionData");
    NonSelectSchoolConditions = ReadChildren<ConditionData>(e.Element("NonSelectSchool"), "ConditionData");
    RewardSteps = ReadChildren<PvpInfo::RewardStep>(e, "RewardStep");
    Divisions = ReadChildren<Division>(e, "Division", &Division::Index);
}

int32_t DailyMatchInfo::GetNextDivisionIndex(int32_t exDivisionIndex, int32_t exPoint) const {
    // 0 stands for no earlier division, and is not looked up in the table.
    if (exDivisionIndex == 0) return 1;
    const Division& division = Divisions.At(exDivisionIndex);
    // Falling needs fewer points than its limit, rising needs only to reach its own: with limits
    // 100 and 200, 99 falls, 100 stays and 200 rises. A limit of 0 turns its move off, and the
    // ends of the table rely on that to keep the result a division that exists.
    if (division.DemotionPoint > 0 && exPoint < division.DemotionPoint) return exDivisionIndex - 1;
    return division.PromotionPoint > 0 && exPoint >= division.PromotionPoint ? exDivisionIndex + 1
                                                                             : exDivisionIndex;
}

}  // namespace vyr
