/*
 * Reads the balance tables of one category element: what ranks and broadcast levels add, the two
 * overall ratios, and the points for recycled pieces. ReadSteps lets each step build on the one
 * before it, so a step already holds its running totals and a lookup needs no summing. The recycle
 * tables share one lookup that falls back to lower keys.
 */
#include "data/tables/StatBalanceInfo.h"

namespace vyr {

StatBalanceInfo::AddStatData::AddStatData(const XElement& e) {
    for (StatType stat : StatTypes)
        StatAdd.Set(stat, GetInt(e, StatTypeNames[static_cast<size_t>(stat)].data()));
}

// The totals start as this element's own values and take in those of the previous one: AddOverall
// 5, then 3, gives totals 5 and 8. They follow the order of the elements, not the value of Step.
StatBalanceInfo::StepAddStatData::StepAddStatData(const XElement& e, const StepAddStatData* previous)
    : AddStatData(e), Step(GetInt(e, "Step")), TotalStats(StatAdd), TotalAddOverall(GetInt(e, "AddOverall")) {
    if (!previous) return;
    TotalStats.Add(previous->TotalStats);
    TotalAddOverall = Sum(TotalAddOverall, previous->TotalAddOverall);
}

StatBalanceInfo::PieceRecycleData::PieceRecycleData(const XElement& e, const char* keyName) {
    if (!e) return;
    PointForPiece = Dict<uint8_t, int32_t>(Present);
    for (XElement child : e.Elements("PointForPiece"))
        PointForPiece.Add(GetByte(child, keyName), GetInt(child, "Point"));
}

// With keys 1 and 3 listed, 5 gives the points of 3, and 2 those of 1. The loop stops at 0, so the
// byte can't wrap round.
int32_t StatBalanceInfo::PieceRecycleData::GetPointForPiece(uint8_t rarity) const {
    while (rarity != 0 && !PointForPiece.Contains(rarity)) rarity--;
    return PointForPiece.At(rarity);
}

StatBalanceInfo::UnitPieceRecycleData::UnitPieceRecycleData(const XElement& e) {
    PointForPiece = Dict<uint8_t, int32_t>(Present);
    for (XElement child : e.Elements("PointForPiece")) {
        PointForPiece.Add(static_cast<uint8_t>(GetEnum<UnitType>(child, "UnitType")), GetInt(child, "Point"));
    }
}

namespace {

Dict<int32_t, StatBalanceInfo::StepAddStatData> ReadSteps(const XElement& category, const char* name) {
    Dict<int32_t, StatBalanceInfo::StepAddStatData> steps(Present);
    const StatBalanceInfo::StepAddStatData* previous = nullptr;
    for (XElement e : category.Elements(name)) {
        StatBalanceInfo::StepAddStatData step(e, previous);
        // Points at the stored step, as the local one ends with this pass. It is read before the
        // next Add.
        previous = &steps.Add(step.Step, step);
    }
    return steps;
}

}  // namespace

StatBalanceInfo::StatBalanceInfo(const XElement& category) {
    RankDatas = ReadSteps(category, "RankData");
    if (XElement ratio = category.Element("OverallRatio")) {
        OverallRatio = {GetInt(ratio, "LevelRatio"), GetInt(ratio, "TierRatio")};
    }
    VyrTvLevelDatas = ReadSteps(category, "VyrTvLevelData");
    UnitRecycle = UnitPieceRecycleData(category.Element("UnitRecycle"));
    CoachRecycle = UnitPieceRecycleData(category.Element("CoachRecycle"));
    SkillRecycle = PieceRecycleData(category.Element("SkillRecycle"), "Rarity");
    EquipmentRecycle = PieceRecycleData(category.Element("EquipmentRecycle"), "Tier");
}

}  // namespace vyr
