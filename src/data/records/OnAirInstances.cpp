/*
 * Turns dates into days of a season and back, and adds finished games up into school and unit
 * records. Day numbers start at 1 and 0 is kept for dates outside the season. The records are
 * running sums, so SetNew comes first and each game is then added exactly once.
 */
#include "data/records/OnAirInstances.h"

namespace vyr {

DateTime OnAirGameSeasonInstance::GetGameStartDateTime(DateTime seasonStart, int32_t dayId) {
    return seasonStart + TimeSpan(DayTerm.Ticks() * (dayId - 1));
}

uint8_t OnAirGameSeasonInstance::GetDayId(DateTime now) const {
    if (now < StartDate || now > EndDate) return 0;
    // A day that has begun counts: 25 hours after the start, 25 / 24 gives 1, and adding 1 makes
    // it day 2.
    return static_cast<uint8_t>((now - StartDate).Ticks() / DayTerm.Ticks() + 1);
}

void OnAirBettingInstance::Set(uint32_t seasonId, uint8_t dayId, uint8_t selectTeam, uint8_t bettingCount) {
    SeasonId = seasonId;
    DayId = dayId;
    SelectTeam = selectTeam;
    BettingCount = bettingCount;
}

void OnAirGameSeasonSchoolRecord::SetNew(int32_t school) {
    *this = OnAirGameSeasonSchoolRecord();
    School = school;
}

void OnAirGameSeasonSchoolRecord::AddData(int32_t winSet, int32_t loseSet, int32_t totalScore,
                                          int32_t totalLoseScore) {
    WinSet += winSet;
    LoseSet += loseSet;
    TotalScore += totalScore;
    TotalLoseScore += totalLoseScore;
    if (winSet == 2) {
        Win++;
        // A 2:0 win gives 3 points and a 2:1 win gives 2; the loser of a 2:1 game still gets 1.
        if (loseSet < 2) Point += 3 - loseSet;
    } else if (loseSet == 2) {
        Lose++;
        Point += winSet == 1;
    }
}

void OnAirGameSeasonUnitRecord::SetNew(int32_t school, int32_t unitClassId) {
    School = school;
    UnitClassId = unitClassId;
    Record = std::make_shared<VyrBattleUnitRecord>();
}

void OnAirGameSeasonUnitRecord::AddRecord(const VyrBattleUnitRecord& record) {
    // A record on which SetNew was not called has no Record yet.
    if (!Record) Record = std::make_shared<VyrBattleUnitRecord>();
    Record->AddCount(record);
}

const Array<uint8_t>* OnAirUnitCondition::GetTeamCondition(uint8_t team) const {
    if (team == 1) return &ConditionTeam_1;
    return team == 2 ? &ConditionTeam_2 : nullptr;
}

}  // namespace vyr
