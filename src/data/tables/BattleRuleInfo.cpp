/*
 * Reads the BattleRule block of a category into rules that are looked up by their BattleType.
 */
#include "data/tables/BattleRuleInfo.h"

namespace vyr {

BattleRuleInfo::Rule::Rule(const XElement& e)
    : BattleType(GetEnum<vyr::BattleType>(e, "BattleType")),
      FinalScore(GetByte(e, "FinalScore")),
      FinalSetScore(GetByte(e, "FinalSetScore")),
      UseDeuce(GetBool(e, "UseDeuce")),
      CardSelectTime(GetFloat(e, "CardSelectTime")),
      FanCoinPercent(GetInt(e, "FanCoinPercent")),
      CustomMapIds(GetIntArray(e, "CustomMapIds", true)) {}

BattleRuleInfo::BattleRuleInfo(const XElement& category) {
    // Without a BattleRule element Rules stays as it was initialised, with no entries, and the
    // category still loads.
    if (XElement rules = category.Element("BattleRule"))
        Rules = ReadChildren<Rule>(rules, "Rule", &Rule::BattleType);
}

}  // namespace vyr
