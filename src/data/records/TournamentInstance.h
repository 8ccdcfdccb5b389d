// A player's run through the tournament. Its seed and date alone tell the schools, the opponents of each
// round and their line-ups, the same on every device.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

class TournamentInfo;

class TournamentInstance : public SerializeData {
  public:
    static constexpr int32_t PlayerPlace = -1;  // stands in the bracket for the player

    struct UnitData {
        std::vector<int32_t> Units;  // one class for each place in the line-up
    };

    uint8_t TournamentLevel = 0;
    uint8_t TournamentClear = 0;  // the highest level cleared
    int32_t Seed = 0;
    uint8_t Round = 0;  // rounds won
    DateTime MatchDate;

    static int32_t GetTournamentClassIdByTournamentLevel(uint8_t level) { return level; }
    const TournamentInfo& Info() const;  // of its level
    int32_t GetTotalRound() const;
    bool IsAllClear() const { return Round >= GetTotalRound(); }
    // A school that stands in the bracket again has its place times 10000 added.
    std::vector<int32_t> GetTournamentSchoolClassIds() const;
    std::vector<int32_t> GetRoundSchools(int32_t rounds) const;  // those left after so many
    int32_t GetRoundTargetSchoolId(int32_t round) const;
    int32_t GetTargetSchoolId() const { return GetRoundTargetSchoolId(GetBattleRound(Round)); }  // in the next match
    UnitData GetTournamentUnitData(int32_t roundIndex) const;
    uint8_t GetBattleRound(uint8_t roundIndex) const;  // the number to show

    FIELDS(TournamentLevel, TournamentClear, Seed, Round, MatchDate)
};

}  // namespace vyr
