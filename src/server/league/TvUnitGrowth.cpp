/*
 * Counts, day by day, how often the school of each listed unit has won in a row, and turns enough
 * wins into levels. Each unit has a Growth that remembers the next day to count, and GrowOnce
 * moves it on by one day. GrowTvUnits does this in small portions and stores the result once all
 * is counted; GetTvUnitStats finishes whatever is left at once. Both work on the same Grown, so a
 * day that one has counted is not counted again by the other.
 */
#include "server/league/TvUnitGrowth.h"

#include "core/common/Files.h"
#include "data/load/LoadSteps.h"
#include "data/tables/RandomUnitPieceInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "server/account/AccountStore.h"
#include "server/league/KeptWithTables.h"
#include "server/league/OnAirLeague.h"

namespace vyr {

namespace {

using Day = OnAirLeague::Day;

struct Growth : SerializeData {
    uint32_t NextSeason = 0;  // whose game counts next
    int32_t NextDay = 0;
    int8_t Level = 0, Wins = 0;  // those in a row since the last level
    uint32_t LevelUpSeason = 0;  // of the last one
    int32_t LevelUpDay = 0;
    FIELDS(NextSeason, NextDay, Level, Wins, LevelUpSeason, LevelUpDay)
};

struct Grown : SerializeData {
    uint64_t Tables = 0;  // their fingerprint: with others the games end otherwise
    Dict<int32_t, Growth> Units{Present};
    // KeptUntil is left out, so that after loading it is {0, 0} and the days since then are looked
    // at.
    FIELDS(Tables, Units)
    Day KeptUntil{0, 0};
};

// Covers the text of the common tables in the order of their steps. A file that can't be read
// counts as empty text.
uint64_t FingerprintOfTables() {
    size_t all = 0;
    for (const LoadStep& step : LoadSteps()) {
        if (step.Source != TableSource::Common) continue;
        std::string text = ReadTextFile(InfoManager::PathOf(step)).value_or("");
        all = all * 31 + std::hash<std::string>()(text);
    }
    return all;
}

// What can't be read, or comes of other tables, is counted anew.
void TakeKept(Grown& grown, ConstBytes kept) {
    // Set in any case, since 0 means that the kept growth hasn't been looked at yet.
    grown.Tables = FingerprintOfTables();
    try {
        // Read into an object of its own, so that data which breaks off halfway leaves nothing in
        // grown.
        Grown stored;
        int32_t index = 0;
        stored.Deserialize(kept, index);
        if (stored.Tables == grown.Tables) grown = stored;
    } catch (const Error&) {
    }
}

// False when nothing is missing: all days before today have counted, or he grows no more.
bool GrowOnce(OnAirLeague& league, const VyrTvUnitInfo& info, Growth& growth, const Day& today) {
    Day day{growth.NextSeason, growth.NextDay};
    if (day >= today || day.SeasonId > info.EndSeasonId || growth.Level >= info.MaxLevel) return false;
    bool isLast = day.Id >= league.GetSeasonDays();
    // Moves on before the game is looked at, so that a day without one is passed too and can't
    // hold up the count. After the last day comes day 1 of the next season.
    growth.NextSeason = isLast ? day.SeasonId + 1 : day.SeasonId;
    growth.NextDay = isLast ? 1 : day.Id + 1;
    std::optional<bool> hasWon = league.HasWon(InfoManager::UnitInfos().At(info.ClassId)->School, day);
    // No result for this day: the wins in a row stay as they are.
    if (!hasWon) return true;
    growth.Wins = static_cast<int8_t>(*hasWon ? growth.Wins + 1 : 0);
    // With a TypeValue of 3, the results win, win, loss, win, win, win bring one level, on the
    // sixth day. The count then starts again from 0.
    if (growth.Wins < info.TypeValue) return true;
    growth.Wins = 0;
    growth.Level++;
    growth.LevelUpSeason = day.SeasonId;
    growth.LevelUpDay = day.Id;
    return true;
}

Growth& GrowthOf(const VyrTvUnitInfo& info, const Day& today) {
    Growth& growth = KeptWithTables<Grown>().Units.GetOrAdd(info.ClassId);
    // True for a fresh entry, whose NextSeason is 0, and when the tables start the unit later than
    // it has been counted.
    bool isNew = info.StartSeasonId > growth.NextSeason;
    // Happens when the clock was set back: days that are now ahead have been counted, so all
    // starts again.
    bool wasLater = Day{growth.NextSeason, growth.NextDay} > today;
    if (isNew || wasLater) {
        growth = {};
        growth.NextSeason = info.StartSeasonId;
        growth.NextDay = 1;
    }
    return growth;
}

bool GrowAnybody(OnAirLeague& league, const Day& today) {
    // Stops at the first unit that still had a day to count, so one call counts one day of one
    // unit. False means that all are done.
    return std::ranges::any_of(InfoManager::VyrTvUnitInfos(), [&](const auto& row) {
        return GrowOnce(league, *row.second, GrowthOf(*row.second, today), today);
    });
}

}  // namespace

void GrowTvUnits(OnAirLeague& league, AccountStore& accounts, DateTime now) {
    constexpr int gamesAtOnce = 8;
    if (!InfoManager::IsLoaded<RandomUnitPieceInfo>()) return;  // the last table
    Grown& grown = KeptWithTables<Grown>();
    Day today = league.GetToday(now);
    // Once all is counted, each further step of the day ends here.
    if (grown.KeptUntil == today) return;
    if (grown.Tables == 0) TakeKept(grown, accounts.Growth());
    for (int game = 0; game < gamesAtOnce; game++) {
        // Eight days at each step: with 100 days missing, 12 steps count 96 and the 13th the last
        // 4, then stores. Nothing is stored before all is done, so a count broken off by a restart
        // begins again from what was kept.
        if (GrowAnybody(league, today)) continue;
        accounts.KeepGrowth(ToBytes(grown));
        grown.KeptUntil = today;
        return;
    }
}

std::vector<std::shared_ptr<VyrTvUnitStatInstance>> GetTvUnitStats(OnAirLeague& league, DateTime now) {
    Day today = league.GetToday(now);
    std::vector<std::shared_ptr<VyrTvUnitStatInstance>> stats;
    for (const auto& [classId, info] : InfoManager::VyrTvUnitInfos()) {
        Growth& growth = GrowthOf(*info, today);
        // Doesn't spread the work as GrowTvUnits does: the caller waits until all days before
        // today are counted.
        while (GrowOnce(league, *info, growth, today)) {
        }
        auto stat = std::make_shared<VyrTvUnitStatInstance>();
        stat->UnitClassId = classId;
        stat->StatLevel = growth.Level;
        stat->ExpStep = growth.Wins;
        // A day id alone would be taken for one of this season, so an older level-up is left out.
        if (growth.LevelUpSeason == today.SeasonId)
            stat->LatestLevelUpDayId = static_cast<uint8_t>(growth.LevelUpDay);
        stats.push_back(stat);
    }
    return stats;
}

// Brings all units up to date to find one; a unit that isn't in the table has level 0.
int32_t GetTvUnitLevel(OnAirLeague& league, int32_t unitClassId, DateTime now) {
    for (const auto& stat : GetTvUnitStats(league, now)) {
        if (stat->UnitClassId == unitClassId) return stat->StatLevel;
    }
    return 0;
}

}  // namespace vyr
