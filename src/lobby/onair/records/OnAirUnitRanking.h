// The players of a season, ordered by what they have done. Who has tried something too rarely to be compared
// stands behind all others in its rate.
//
//   OnAirUnitRanking ranking(unitRecords, schoolRecords);
//   for (const auto& unit : ranking.Sort(OnAirUnitCategory::Block)) …
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/common/Enum.h"
#include "data/enums/BattleRecordDataType.h"

namespace vyr {

struct OnAirGameSeasonUnitRecord;
struct WebResponseOnAirGetSeasonSchoolRecords;
struct WebResponseOnAirGetSeasonUnitRecords;

ENUM(OnAirUnitCategory, int32_t, Score, ScoreRate, Serve, Block, ReceiveRate, SetRate)

class OnAirUnitRanking {
  public:
    using Unit = std::shared_ptr<const OnAirGameSeasonUnitRecord>;

    OnAirUnitRanking() = default;  // nobody
    OnAirUnitRanking(const WebResponseOnAirGetSeasonUnitRecords* units,
                     const WebResponseOnAirGetSeasonSchoolRecords* schools);

    std::vector<Unit> Sort(OnAirUnitCategory category) const;
    // "96" or "0.581"; "-" for a rate that does not count.
    std::string GetText(const OnAirGameSeasonUnitRecord& unit, OnAirUnitCategory category) const;

  private:
    struct Entry {
        Unit Record;
        float LeastTries;
    };
    static float ValueOf(const OnAirGameSeasonUnitRecord& unit, OnAirUnitCategory category);
    static bool Counts(const OnAirGameSeasonUnitRecord& unit, float leastTries, OnAirUnitCategory category);

    std::vector<Entry> _units;
};

}  // namespace vyr
