// The broadcast league: each evening all its schools play. In a season every two of them meet twice; then one
// evening is free, and the next season begins.
//
// Nobody decides these games. Each is simulated when it is first asked for, from a seed that its number
// gives, so that it goes the same way at every start of the server. What was played stays with the tables that
// it came of: a server that begins anew plays nothing twice.
#pragma once
#include "data/records/OnAirInstances.h"
#include "data/tables/VyrLeagueInfo.h"
#include "match/rules/VyrBattleArgs.h"

namespace vyr {

class OnAirLeague {
  public:
    struct Day {
        uint32_t SeasonId = 1;
        int32_t Id = 1;
        auto operator<=>(const Day&) const = default;
    };
    struct Game {
        OnAirGameLeagueInstance Info;
        OnAirGameResult Result;
        std::vector<uint8_t> Notices;  // all of it, as it is shown
        std::vector<VyrBattleUnitArg> Units;
        std::vector<VyrBattleCoachArg> Coaches;
        std::array<int32_t, 2> TotalScores{};
        std::vector<OnAirGameSeasonUnitRecord> UnitRecords;
    };
    using Games = std::vector<Game>;  // of a day; the first one is the main one

    Day GetToday(DateTime now);  // whose games are on the air, or come next
    // From the last games of a season until the day of the next one's first.
    bool IsBetweenSeasons(DateTime now) const;
    OnAirGameSeasonInstance GetSeason(uint32_t id) const;
    int32_t GetSeasonDays() const;
    const Games& GetGames(const Day& day);  // none outside a season
    // Plays only this game, if nobody has asked for that day. None: the school had no opponent.
    std::optional<bool> HasWon(int32_t school, const Day& day);

    // From the first day of a season to this one.
    std::vector<OnAirGameSeasonSchoolRecord> GetSchoolRecords(const Day& last);
    std::vector<OnAirGameSeasonUnitRecord> GetUnitRecords(const Day& last);

  private:
    struct Pairing {
        const VyrLeagueInfo::SchoolData* School1;
        const VyrLeagueInfo::SchoolData* School2;
    };
    std::vector<Pairing> GetPairings(const Day& day) const;
    static Game Play(const Pairing& pairing, uint32_t gameId, DateTime start);
    static bool IsWonByFirst(const Pairing& pairing, uint32_t gameId, DateTime start);
};

}  // namespace vyr
