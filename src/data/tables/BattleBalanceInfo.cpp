/*
 * Loads the match balance tables and picks the probability step that fits two compared values.
 * Each BalanceData is filed by its type and holds a list of steps, and each step holds win, draw
 * and lose figures for four kinds of comparison. A caller gets a step from GetStepProbability and
 * then asks one of its results for the figure that matches an AttributeResult.
 */
#include "data/tables/BattleBalanceInfo.h"

namespace vyr {

// The prefix selects one group of attributes on a shared element: "Stat" reads StatWin, StatDraw
// and StatLose, so one StepProbability element can feed four results.
BattleBalanceInfo::ProbabilityResult::ProbabilityResult(const XElement& e, const std::string& prefix)
    : Win(GetFloat(e, (prefix + "Win").c_str())),
      Draw(GetFloat(e, (prefix + "Draw").c_str())),
      Lose(GetFloat(e, (prefix + "Lose").c_str())) {}

float BattleBalanceInfo::ProbabilityResult::GetResult(AttributeResult type) const {
    if (type == AttributeResult::Good) return Win;
    // Whatever is neither Good nor Bad counts as a draw.
    return type == AttributeResult::Bad ? Lose : Draw;
}

BattleBalanceInfo::StepProbability::StepProbability(const XElement& e)
    : Step(GetInt(e, "Step")),
      Stat(e, "Stat"),
      SkillStat(e, "SkillStat"),
      SkillVs(e, "SkillVs"),
      SkillAttribute(e, "SkillAttribute") {}

BattleBalanceInfo::ConditionData::ConditionData(const XElement& e)
    : BattleType(GetEnum<vyr::BattleType>(e, "BattleType")),
      UnitType(GetEnum<vyr::UnitType>(e, "UnitType")),
      UnitConditionFactors(GetFloatArray(e, "UnitConditionFactors")),
      TargetConditionFactors(GetFloatArray(e, "TargetConditionFactors")) {}

BattleBalanceInfo::BalanceData::BalanceData(const XElement& e)
    : Type(GetEnum<BattleProbabilityType>(e, "Type")),
      UnitConditionFactors(GetFloatArray(e, "UnitConditionFactors")),
      TargetConditionFactors(GetFloatArray(e, "TargetConditionFactors")),
      Steps(ReadChildren<StepProbability>(e, "StepProbability")) {
    for (XElement child : e.Elements("OverrideCondition")) {
        ConditionData condition(child);
        // Filed by battle type first and unit type second, so a lookup needs both.
        OverrideConditions.GetOrAdd(condition.BattleType).Add(condition.UnitType, condition);
    }
}

// Searches from the back for the first step that the difference reaches, which gives the largest
// fitting one only if the document lists steps in rising order. With steps 5, 10 and 30, the
// values 50 and 75 differ by 25 and get step 10, while a difference of 3 gets null. The pointer
// leads into Steps and lasts only as long as that list is unchanged.
const BattleBalanceInfo::StepProbability* BattleBalanceInfo::BalanceData::GetStepProbability(
    int32_t value1, int32_t value2) const {
    // Widening to 64 bits keeps the subtraction from overflowing for values far apart. The sign is
    // dropped, so swapping the two values gives the same step.
    int64_t difference = std::abs(static_cast<int64_t>(value1) - value2);
    auto found = std::find_if(Steps.rbegin(), Steps.rend(),
                              [&](const StepProbability& step) { return step.Step <= difference; });
    return found == Steps.rend() ? nullptr : &*found;
}

BattleBalanceInfo::BattleBalanceInfo(const XElement& category) {
    if (!category) return;
    XElement balance = category.Element("BattleBalance");
    BalanceDatas = ReadChildren<BalanceData>(balance, "BalanceData", &BalanceData::Type);
    // Without this element the three probabilities stay at 0.
    if (XElement e = balance.Element("ProbabilityData")) {
        Probability = {GetInt(e, "HardTossProbability"), GetInt(e, "LineOutReceiveProbabilityServe"),
                       GetInt(e, "TossReceiveSuccessProbability")};
    }
    XElement mvp = balance.Element("MvpData");
    Mvp.BonusExpPercent = GetInt(mvp, "BonusExpPercent");
    for (XElement point : mvp.Elements("RecordPoint")) {
        Mvp.RecordPoints.Add(GetEnum<BattleRecordDataType>(point, "Type"), GetInt(point, "AddPoint"));
    }
    XElement health = balance.Element("HealthData");
    Health = {GetIntArray(health, "HealthCheckPercent"), GetIntArray(health, "StatFactorPercent"),
              GetIntArray(health, "LuckFactorPercent")};
}

}  // namespace vyr
