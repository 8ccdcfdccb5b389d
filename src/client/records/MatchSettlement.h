// What the server has said at the end of a match that it settles. The player has it all by then; the match's
// screen takes this to show it, if there still is one.
#pragma once
#include "client/Gains.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct MatchSettlement {
    // Points and place in the season, before and after it.
    struct SeasonChange {
        int32_t PrevPoint = 0, Point = 0, PrevRank = 0, Rank = 0;
    };

    vyr::BattleType BattleType{};  // None as long as there is nothing to show
    vyr::Gains Gains;
    SeasonChange Season;
};

// Of a match that has ended while the line was lost the login tells.
inline void TakeOver(MatchSettlement& value, const MatchSettlement& before) {
    if (value.BattleType == BattleType::None) value = before;
}

}  // namespace vyr
