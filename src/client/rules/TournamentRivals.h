// Who waits in the next round of the tournament. They grow from round to round.
#pragma once
#include <cstdint>
#include <vector>

namespace vyr {

class TournamentInstance;
class UnitInfo;

struct TournamentRival {
    const UnitInfo* Unit = nullptr;  // none in an empty place
    int32_t Level = 0, Rank = 0;
};

std::vector<TournamentRival> GetTournamentRivals(const TournamentInstance& tournament);

}  // namespace vyr
