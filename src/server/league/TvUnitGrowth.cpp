#include "server/league/TvUnitGrowth.h"

#include "data/tables/RandomUnitPieceInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "server/league/KeptWithTables.h"
#include "server/league/OnAirLeague.h"

namespace vyr {

namespace {

using Day = OnAirLeague::Day;

struct Growth {
    Day Next;                    // whose game counts next
    int8_t Level = 0, Wins = 0;  // those in a row since the last level
    Day LastLevelUp{0, 0};
};

// False when nothing is missing: all days before today have counted, or he grows no more.
bool GrowOnce(OnAirLeague& league, const VyrTvUnitInfo& info, Growth& growth, const Day& today) {
    if (growth.Next >= today || growth.Next.SeasonId > info.EndSeasonId || growth.Level >= info.MaxLevel)
        return false;
    Day day = growth.Next;
    growth.Next = day.Id < league.GetSeasonDays() ? Day{day.SeasonId, day.Id + 1} : Day{day.SeasonId + 1, 1};
    std::optional<bool> hasWon = league.HasWon(InfoManager::UnitInfos().At(info.ClassId)->School, day);
    if (!hasWon) return true;
    growth.Wins = static_cast<int8_t>(*hasWon ? growth.Wins + 1 : 0);
    if (growth.Wins < info.TypeValue) return true;
    growth.Wins = 0;
    growth.Level++;
    growth.LastLevelUp = day;
    return true;
}

Growth& GrowthOf(const VyrTvUnitInfo& info, const Day& today) {
    Growth& growth = KeptWithTables<Dict<int32_t, Growth>>().GetOrAdd(info.ClassId);
    bool isNew = info.StartSeasonId > growth.Next.SeasonId;
    bool wasLater = growth.Next > today;
    if (isNew || wasLater) growth = {.Next = {info.StartSeasonId, 1}};
    return growth;
}

}  // namespace

void GrowTvUnits(OnAirLeague& league, DateTime now) {
    if (!InfoManager::IsLoaded<RandomUnitPieceInfo>()) return;  // the last table
    Day today = league.GetToday(now);
    for (const auto& [classId, info] : InfoManager::VyrTvUnitInfos()) {
        if (GrowOnce(league, *info, GrowthOf(*info, today), today)) return;
    }
}

std::vector<std::shared_ptr<VyrTvUnitStatInstance>> GetTvUnitStats(OnAirLeague& league, DateTime now) {
    Day today = league.GetToday(now);
    std::vector<std::shared_ptr<VyrTvUnitStatInstance>> stats;
    for (const auto& [classId, info] : InfoManager::VyrTvUnitInfos()) {
        Growth& growth = GrowthOf(*info, today);
        while (GrowOnce(league, *info, growth, today)) {
        }
        auto stat = std::make_shared<VyrTvUnitStatInstance>();
        stat->UnitClassId = classId;
        stat->StatLevel = growth.Level;
        stat->ExpStep = growth.Wins;
        if (growth.LastLevelUp.SeasonId == today.SeasonId)
            stat->LatestLevelUpDayId = static_cast<uint8_t>(growth.LastLevelUp.Id);
        stats.push_back(stat);
    }
    return stats;
}

int32_t GetTvUnitLevel(OnAirLeague& league, int32_t unitClassId, DateTime now) {
    for (const auto& stat : GetTvUnitStats(league, now)) {
        if (stat->UnitClassId == unitClassId) return stat->StatLevel;
    }
    return 0;
}

}  // namespace vyr
