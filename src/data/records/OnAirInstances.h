// The broadcast league: a season of daily games between schools, bets on them, and their records.
#pragma once
#include "data/records/VyrBattleUnitRecord.h"

namespace vyr {

struct OnAirGameSeasonInstance : SerializeData {
    static constexpr TimeSpan DayTerm = TimeSpan(24, 0, 0);

    uint32_t SeasonId = 0;
    int32_t LeagueClassId = 0;
    DateTime StartDate;  // of day 1
    DateTime EndDate;

    static DateTime GetGameStartDateTime(DateTime seasonStart, int32_t dayId);
    DateTime GetGameStartDateTime(int32_t dayId) const { return GetGameStartDateTime(StartDate, dayId); }
    uint8_t GetDayId(DateTime now) const;  // 0 outside the season
    FIELDS(SeasonId, LeagueClassId, StartDate, EndDate)
};

struct OnAirGameLeagueInstance : SerializeData {
    uint32_t GameId = 0;
    int32_t School_1 = 0;
    int32_t School_2 = 0;
    int32_t PlayTime = 0;
    FIELDS(GameId, School_1, School_2, PlayTime)
};

struct OnAirBettingInstance : SerializeData {
    uint32_t SeasonId = 0;
    uint8_t DayId = 0;
    uint8_t SelectTeam = 0;  // 1 or 2
    uint8_t BettingCount = 0;

    void Set(uint32_t seasonId, uint8_t dayId, uint8_t selectTeam, uint8_t bettingCount);
    FIELDS(SeasonId, DayId, SelectTeam, BettingCount)
};

struct OnAirGameUnitInstance : SerializeData {
    int32_t UnitClassId = 0;
    uint32_t GameId = 0;
    int32_t SchoolId = 0;
    std::shared_ptr<VyrBattleUnitRecord> Record;
    FIELDS(UnitClassId, GameId, SchoolId, Record)
};

// How far a unit of the league has grown for its followers.
struct VyrTvUnitStatInstance : SerializeData {
    int32_t UnitClassId = 0;
    int8_t StatLevel = 0;
    int8_t ExpStep = 0;
    uint8_t LatestLevelUpDayId = 0;
    FIELDS(UnitClassId, StatLevel, ExpStep, LatestLevelUpDayId)
};

// ---- known to the web service only ----

struct OnAirGameResult {
    uint32_t GameId = 0;
    int32_t School_1 = 0;
    int32_t School_2 = 0;
    int32_t SetScore_1 = 0;
    int32_t SetScore_2 = 0;
    int32_t FinalSetScore_1 = 0;
    int32_t FinalSetScore_2 = 0;
    NAMED_FIELDS(GameId, School_1, School_2, SetScore_1, SetScore_2, FinalSetScore_1, FinalSetScore_2)
};

struct OnAirGameSeasonSchoolRecord {
    int32_t School = 0;
    int32_t Point = 0;
    int32_t Win = 0;
    int32_t Lose = 0;
    int32_t WinSet = 0;
    int32_t LoseSet = 0;
    int32_t TotalScore = 0;
    int32_t TotalLoseScore = 0;

    void SetNew(int32_t school);
    // Two sets win a game
    void AddData(int32_t winSet, int32_t loseSet, int32_t totalScore, int32_t totalLoseScore);
    NAMED_FIELDS(School, Point, Win, Lose, WinSet, LoseSet, TotalScore, TotalLoseScore)
};

struct OnAirGameSeasonUnitRecord {
    int32_t School = 0;
    int32_t UnitClassId = 0;
    std::shared_ptr<VyrBattleUnitRecord> Record;

    void SetNew(int32_t school, int32_t unitClassId);
    void AddRecord(const VyrBattleUnitRecord& record);
    NAMED_FIELDS(School, UnitClassId, Record)
};

struct OnAirGameSeasonMatchRecord {
    struct PastMatch {
        uint32_t GameId = 0;
        int32_t TargetSchool = 0;
        int32_t WinSet = 0;
        int32_t LoseSet = 0;
        NAMED_FIELDS(GameId, TargetSchool, WinSet, LoseSet)
    };

    int32_t School = 0;
    int32_t CurrentSeasonWin = 0;
    int32_t LastSeasonWin = 0;
    int32_t TotalScore = 0;
    int32_t TotalSet = 0;
    std::vector<PastMatch> LatestMatchList;
    NAMED_FIELDS(School, CurrentSeasonWin, LastSeasonWin, TotalScore, TotalSet, LatestMatchList)
};

// The condition of each unit in a game, in the order of its side.
struct OnAirUnitCondition {
    uint32_t GameId = 0;
    Array<uint8_t> ConditionTeam_1 = Array<uint8_t>(size_t{12});
    Array<uint8_t> ConditionTeam_2 = Array<uint8_t>(size_t{12});

    NAMED_FIELDS(GameId, ConditionTeam_1, ConditionTeam_2)

    // ---- nobody uses these so far ----

    const Array<uint8_t>* GetTeamCondition(uint8_t team) const;  // none for other teams than 1 and 2
};

}  // namespace vyr
