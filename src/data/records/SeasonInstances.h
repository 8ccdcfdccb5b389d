// Seasons of the ranked contents, and where a player stands in the current one.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class SeasonBasicInstance : public SerializeData {
  public:
    static const DateTime BasicDate;  // season 0 began then
    static constexpr int32_t DailyMatchSeasonGapDay = 7;
    static constexpr int32_t PvPSeasonGapDay = 28;

    uint32_t SeasonId = 0;
    int32_t PvpPoint = 0;
    uint8_t TierIndex = 0;

    void SetPvpPoint(int32_t pvpPoint) { PvpPoint = std::max(0, pvpPoint); }

    static uint32_t GetPvpSeasonId(RankContentType contentType, DateTime now);
    static DateTime GetSeasonStartTime(RankContentType contentType, uint32_t seasonId);
    static int32_t GetPvpClassId(uint32_t seasonId) { return 1; }  // one row of settings serves all seasons

    FIELDS(SeasonId, PvpPoint, TierIndex)
};

// Matches against stored squads, and the daily match.
class SeasonPvpInstance : public SeasonBasicInstance {
  public:
    int32_t DivisionIndex = 0;
    int32_t HighestPoint = 0;
    DateTime TierDate;  // when the tier was set

    void SetTierIndex(uint8_t tierIndex, DateTime tierDate) {
        TierIndex = tierIndex;
        TierDate = tierDate;
    }
    bool IsNoviceLeague() const { return DivisionIndex < 1'000'000; }
    FIELDS_AFTER(SeasonBasicInstance, DivisionIndex, HighestPoint, TierDate)
};

class SeasonRealPvpInstance : public SeasonBasicInstance {
  public:
    int16_t TierPoint = 0;
    FIELDS_AFTER(SeasonBasicInstance, TierPoint)
};

}  // namespace vyr
