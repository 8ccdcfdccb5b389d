// What rank and broadcast level add to a unit, how its overall rating is shared out, and what recycled
// pieces give.
#pragma once
#include "data/tables/StatMap.h"

namespace vyr {

class StatBalanceInfo {
  public:
    struct AddStatData {
        StatMap<int32_t> StatAdd;  // all ten

        explicit AddStatData(const XElement& e);
    };

    struct StepAddStatData : AddStatData {
        int32_t Step;
        StatMap<int32_t> TotalStats;  // with those of all elements before it
        int32_t TotalAddOverall;

        StepAddStatData(const XElement& e, const StepAddStatData* previous);
    };

    struct OverallRatioData {
        int32_t LevelRatio = 0;
        int32_t TierRatio = 0;
    };

    struct PieceRecycleData {
        Dict<uint8_t, int32_t> PointForPiece;  // none without a table

        PieceRecycleData() = default;
        PieceRecycleData(const XElement& e, const char* keyName);
        int32_t GetPointForPiece(uint8_t rarity) const;  // of the highest key listed up to this one
    };

    struct UnitPieceRecycleData : PieceRecycleData {
        UnitPieceRecycleData() = default;
        explicit UnitPieceRecycleData(const XElement& e);
        int32_t GetPointForPiece(UnitType unitType) const {
            return PieceRecycleData::GetPointForPiece(static_cast<uint8_t>(unitType));
        }
    };

    explicit StatBalanceInfo(const XElement& category);

    Dict<int32_t, StepAddStatData> RankDatas;  // by unit rank
    OverallRatioData OverallRatio;
    Dict<int32_t, StepAddStatData> VyrTvLevelDatas;  // by broadcast level
    UnitPieceRecycleData UnitRecycle;
    UnitPieceRecycleData CoachRecycle;
    PieceRecycleData SkillRecycle;      // by rarity
    PieceRecycleData EquipmentRecycle;  // by tier
};

}  // namespace vyr
