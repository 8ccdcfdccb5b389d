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
    XElement rules = category.Element("BattleRule");
    if (!rules) return;
    for (XElement child : rules.Elements("Rule")) {
        Rule rule(child);
        BattleType type = rule.BattleType;
        Rules.Add(type, std::move(rule));
    }
}

}  // namespace vyr
