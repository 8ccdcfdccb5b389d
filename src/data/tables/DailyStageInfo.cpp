/*
 * Builds the whole table of the daily stage in one go: the basic rules, the opponents of each
 * division, the pairings of schools by player level, and the line-up and rewards of each school.
 * Each nested type reads its own element and hands the child elements to the types below it. Where
 * a list is used by place, the order in the document carries meaning; schools and their division
 * rewards are keyed by number instead.
 */
#include "data/tables/DailyStageInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

DailyStageInfo::BasicRuleData::BasicRuleData(const XElement& e)
    : MaxDailyTryCount(GetInt(e, "MaxDailyTryCount")),
      StartDate(GetDateTime(e, "StartDate")),
      ExtraJoinRubyPrices(GetIntArray(e, "ExtraJoinRubyPrices")),
      ShowRewardTypes(GetEnumArray<GoodType>(e, "ShowRewardTypes")) {}

DailyStageInfo::StageUnit::StageUnit(const XElement& e)
    : UnitLevel(GetByte(e, "UnitLevel")),
      UnitType(GetEnum<vyr::UnitType>(e, "UnitType")),
      UnitTier(GetByte(e, "UnitTier")),
      UnitRank(GetByte(e, "UnitRank")),
      UnitSkillLevel(GetByte(e, "UnitSkillLevel")) {}

DailyStageInfo::StageData::StageData(const XElement& e)
    : HurdleAttack(GetInt(e, "HurdleAttack")), HurdleDefence(GetInt(e, "HurdleDefence")) {
    // The units keep the order of the document, because their index is their place in the line-up.
    for (XElement unit : e.Elements("StageUnit")) StageUnits.emplace_back(unit);
}

DailyStageInfo::DivisionData::DivisionData(const XElement& e)
    : DivisionIndex(GetInt(e, "DivisionIndex")),
      NeedBattleAtk(GetInt(e, "NeedBattleAtk")),
      NeedBattleDef(GetInt(e, "NeedBattleDef")) {
    // A stage has no step number of its own: its index is the win step, so moving an element
    // changes which match it belongs to.
    for (XElement stage : e.Elements("Stage")) StageDatas.emplace_back(stage);
}

DailyStageInfo::MatchSchoolLeague::MatchSchoolLeague(const XElement& e)
    : MinPlayerLevel(GetInt(e, "MinPlayerLevel")) {
    for (XElement match : e.Elements("MatchSchool")) {
        Matches.push_back({GetInt(match, "School_1"), GetInt(match, "School_2")});
    }
}

DailyStageInfo::SchoolUnitGroup::SchoolUnitGroup(const XElement& e)
    : UnitGroupId(GetInt(e, "UnitGroupId")), ReplaceGroup(GetInt(e, "ReplaceGroup")) {
    for (XElement unit : e.Elements("Unit")) {
        UnitClassIds.Add(GetEnum<UnitType>(unit, "UnitType"), GetInt(unit, "UnitClassId"));
    }
    // A group need not have a unit of every type, but users may count on the normal one. Bad data
    // stops the load here instead of failing at a later lookup.
    if (!UnitClassIds.Contains(UnitType::Normal)) {
        throw DataError("DailyStageInfo -> SchoolUnitGroup must have normal unit.");
    }
}

DailyStageInfo::SchoolDivisionReward::SchoolDivisionReward(const XElement& e)
    : DivisionIndex(GetInt(e, "DivisionIndex")) {
    for (XElement win : e.Elements("WinReward")) {
        // Here the step is read from the data, unlike that of a division's stages, which follows
        // from their place.
        WinRewards.push_back({GetInt(win, "WinStep"), RewardGoodFixed::ParseArray(win, "Reward")});
    }
}

DailyStageInfo::SchoolData::SchoolData(const XElement& e)
    : SchoolId(GetInt(e, "SchoolId")), CoachClassId(GetInt(e, "CoachClassId")) {
    for (XElement group : e.Elements("UnitGroup")) UnitGroups.emplace_back(group);
    DivisionRewards =
        ReadChildren<SchoolDivisionReward>(e, "DivisionReward", &SchoolDivisionReward::DivisionIndex);
}

// BasicRuleData has no default constructor, so it must be built here, before the body reads the
// rest of the same element.
DailyStageInfo::DailyStageInfo(const XElement& category)
    : BasicRule(category.Element("DailyStage").Element("BasicRule")) {
    XElement e = category.Element("DailyStage");
    for (XElement division : e.Elements("Division")) Divisions.emplace_back(division);
    for (XElement league : e.Elements("MatchSchoolLeague")) MatchLeagues.emplace_back(league);
    // With rising minimum levels, the last league whose minimum a player reaches is the closest
    // one: of 1, 20 and 40, level 25 gets 20. Leagues with equal levels keep the order of the
    // document.
    std::ranges::stable_sort(MatchLeagues, {}, &MatchSchoolLeague::MinPlayerLevel);
    Schools = ReadChildren<SchoolData>(e, "School", &SchoolData::SchoolId);
}

const DailyStageInfo::DivisionData* DailyStageInfo::FindDivision(int32_t index) const {
    // Compares the DivisionIndex field and not the place in the list, so the two may differ. The
    // result points into Divisions and holds only as long as that vector is unchanged.
    auto division = std::ranges::find(Divisions, index, &DivisionData::DivisionIndex);
    return division == Divisions.end() ? nullptr : &*division;
}

}  // namespace vyr
