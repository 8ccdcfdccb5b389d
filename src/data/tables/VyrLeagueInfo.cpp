/*
 * Loads the league's conditions and schools from XML and answers two lookups: a school by its id,
 * and a condition drawn by weight. Both go through places in the vectors that are noted at load,
 * so these must not be reordered afterwards.
 */
#include "data/tables/VyrLeagueInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

VyrLeagueInfo::ConditionData::ConditionData(const XElement& e)
    : Condition(GetByte(e, "Condition")), Probability(ReadWeight(e, "Probability")) {}

VyrLeagueInfo::UnitData::UnitData(const XElement& e)
    : ClassId(GetInt(e, "ClassId")), Rank(GetByte(e, "Rank")), Level(GetByte(e, "Level")) {}

VyrLeagueInfo::SchoolData::SchoolData(const XElement& e)
    : SchoolId(GetInt(e, "SchoolId")),
      UseNewSeason(GetBool(e, "UseNewSeason")),
      Units(ReadChildren<UnitData>(e, "Unit")) {
    if (XElement coach = e.Element("Coach")) Coach.emplace(coach);
}

void VyrLeagueInfo::SetData(const XElement& e) {
    ConditionGroup = ReadChildren<ConditionData>(e, "ConditionGroup");
    // Sorts ConditionGroup in place, so a drawn number is a place in the sorted list.
    _conditionPick = WeightedPick(ConditionGroup, &ConditionData::Probability);
    SchoolDatas = ReadChildren<SchoolData>(e, "School");
    for (size_t i = 0; i < SchoolDatas.size(); i++) _schoolDatas.Add(SchoolDatas[i].SchoolId, i);
}

const VyrLeagueInfo::SchoolData& VyrLeagueInfo::GetSchoolData(int32_t schoolId) const {
    return SchoolDatas[_schoolDatas.At(schoolId)];
}

uint8_t VyrLeagueInfo::GetRandomCondition() const {
    constexpr uint8_t UsualCondition = 2;
    int32_t i = _conditionPick.Draw();
    // Nothing can be drawn from an empty group or from weights of 0.
    return i < 0 ? UsualCondition : ConditionGroup[static_cast<size_t>(i)].Condition;
}

}  // namespace vyr
