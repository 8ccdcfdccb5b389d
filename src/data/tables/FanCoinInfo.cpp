/*
 * Reads the rules for fan coins from the FanCoin element: the limits, what actions in battle bring
 * and what raising a unit's stats costs. The constructors follow the XML downwards, each reading
 * its own element and passing child elements on to the next. CanStatLevelUp and
 * GetStatLevelUpPrice then answer from the tables under UnitStat.
 */
#include "data/tables/FanCoinInfo.h"

#include "core/common/Numbers.h"

namespace vyr {

FanCoinInfo::FanFactor::FanFactor(const XElement& e)
    : UnitType(GetEnum<vyr::UnitType>(e, "UnitType")),
      UnitFanPercent(GetInt(e, "UnitFanPercent")),
      TeamFanPercent(GetInt(e, "TeamFanPercent")) {}

FanCoinInfo::FanUnitRank::FanUnitRank(const XElement& e)
    : Rank(GetByte(e, "Rank")), ExtraFan(GrowableStat::Parse(e, "ExtraFan")) {}

FanCoinInfo::FanUnit::FanUnit(const XElement& e) {
    // Without the element the ranks keep their default.
    if (e) FanUnitRanks = ReadChildren<FanUnitRank>(e, "FanUnitRank", &FanUnitRank::Rank);
}

FanCoinInfo::ActionResult::ActionResult(const XElement& e)
    : ActionId(GetByte(e, "ActionId")), Probability(GetInt(e, "Probability")), AddFan(GetInt(e, "AddFan")) {}

FanCoinInfo::BallAction::BallAction(const XElement& e)
    : BallResult(GetEnum<vyr::FanCoinInfo::BallResult>(e, "BallResult")),
      ActionDetails(ReadChildren<ActionResult>(e, "ActionResult")) {
    // Must come before the sums, which follow the sorted order. Stable, so that results of equal
    // probability stay in the order of the XML.
    std::stable_sort(
        ActionDetails.begin(), ActionDetails.end(),
        [](const ActionResult& a, const ActionResult& b) { return a.Probability > b.Probability; });
    // Running sums give each result its own stretch of the total: probabilities 20, 50 and 30 are
    // sorted to 50, 30, 20 and get the sums 50, 80 and 100, the last being the total.
    for (ActionResult& result : ActionDetails)
        result.SumProbability = TotalActionProbability = Sum(TotalActionProbability, result.Probability);
}

FanCoinInfo::BattleAction::BattleAction(const XElement& e)
    : SkillType(GetEnum<SkillInfo::SkillType>(e, "SkillType")),
      BallActions(ReadChildren<BallAction>(e, "BallAction", &BallAction::BallResult)) {}

FanCoinInfo::BattleFanData::BattleFanData(const XElement& e)
    : FeverModeReceive(GetInt(e, "FeverModeReceive")),
      FeverModePercent(GetInt(e, "FeverModePercent")),
      MaxAddUnitFanCoinInBattle(GetInt(e, "MaxAddUnitFanCoinInBattle")),
      FanUnit(e.Element("FanUnit")),
      BattleActions(ReadChildren<BattleAction>(e, "BattleAction", &BattleAction::SkillType)) {
    // The factors are optional and lie one element deeper than the other children.
    if (XElement factors = e.Element("FanFactors"))
        FanFactors = ReadChildren<FanFactor>(factors, "FanFactor", &FanFactor::UnitType);
}

FanCoinInfo::UnitStatLevelUp::UnitStatLevelUp(const XElement& e)
    : UnitType(GetEnum<vyr::UnitType>(e, "UnitType")) {
    for (XElement price : e.Elements("LevelUpPrice")) LevelUpPirces.push_back(GetInt(price, "Price"));
}

int32_t FanCoinInfo::UnitStatLevelUp::GetLevelUpPrice(int32_t nextLevel) const {
    int64_t count = static_cast<int64_t>(LevelUpPirces.size());
    // Level 1 has the first price, and levels past the end keep the last: with prices 10, 20 and
    // 30, level 2 costs 20 and level 7 costs 30. An empty list or a level below 1 gives a negative
    // index and is an error. In 64 bits the subtraction cannot overflow.
    int64_t index = std::min<int64_t>(nextLevel, count) - 1;
    if (index < 0) ThrowIndex(index, count);
    return LevelUpPirces[static_cast<size_t>(index)];
}

FanCoinInfo::UnitStatData::UnitStatData(const XElement& e) {
    if (!e) return;
    RankLevels = Dict<uint8_t, RankLevel>(Present);
    for (XElement child : e.Elements("RankLevel")) {
        RankLevel level{GetByte(child, "NeedUnitRank"), GetByte(child, "MaxStatLevel")};
        // Keyed by the rank, which is how CanStatLevelUp looks the limit up.
        RankLevels.Add(level.NeedUnitRank, level);
    }
    UnitStatLevelUps = ReadChildren<UnitStatLevelUp>(e, "UnitStatLevelUp", &UnitStatLevelUp::UnitType);
}

FanCoinInfo::FanCoinInfo(const XElement& category) {
    XElement e = category.Element("FanCoin");
    NeedPlayerLevel = GetInt(e, "NeedPlayerLevel");
    MaxUnitFanCoin = GetInt(e, "MaxUnitFanCoin");
    MaxFanCoin = GetInt(e, "MaxFanCoin");
    BattleFan = BattleFanData(e.Element("BattleFan"));
    UnitStat = UnitStatData(e.Element("UnitStat"));
}

bool FanCoinInfo::CanStatLevelUp(UnitType, uint8_t rank, int32_t nextLevel) const {
    const RankLevel* level = UnitStat.RankLevels.Find(rank);
    // The rank must match an entry exactly; one without an entry allows no level. A MaxStatLevel
    // of 5 still allows the step to 5, but not to 6.
    return level && level->MaxStatLevel >= nextLevel;
}

int32_t FanCoinInfo::GetStatLevelUpPrice(UnitType unitType, int32_t nextLevel) const {
    // The price does not depend on the rank, so whether the step is allowed has to be asked of
    // CanStatLevelUp.
    return UnitStat.UnitStatLevelUps.At(unitType).GetLevelUpPrice(nextLevel);
}

}  // namespace vyr
