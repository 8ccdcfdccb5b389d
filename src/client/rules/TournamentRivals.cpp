/*
 * Matches the units of a tournament's round with the unit groups of its table, place by place, and
 * works out their levels and ranks from the round.
 */
#include "client/rules/TournamentRivals.h"

#include "data/load/InfoManager.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

std::vector<TournamentRival> GetTournamentRivals(const TournamentInstance& tournament) {
    const TournamentInfo& info = tournament.Info();
    auto grown = [&](int32_t start, float perRound) {
        // The fraction is cut off after the multiplication: from 10 with 1.5 a round, round 3 adds
        // 4 and gives 14.
        return start + static_cast<int32_t>(perRound * static_cast<float>(tournament.Round));
    };
    std::vector<TournamentRival> rivals;
    std::vector<int32_t> units = tournament.GetTournamentUnitData(tournament.Round).Units;
    // The shorter list ends the loop, as a rival needs both a unit id and a group.
    for (size_t i = 0; i < units.size() && i < info.UnitGroups.size(); i++) {
        const TournamentInfo::UnitGroup& group = info.UnitGroups[i];
        rivals.push_back({InfoManager::UnitInfos().Find(units[i]), grown(group.Level.Max, info.RoundAddLevel),
                          grown(group.Rank.Max, info.RoundAddRank)});
    }
    return rivals;
}

}  // namespace vyr
