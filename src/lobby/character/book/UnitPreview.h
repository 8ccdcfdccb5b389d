// How far the album thinks a unit has grown. It begins with what the player has, and the player tries out more.
#pragma once
#include "client/rules/UnitStats.h"

namespace vyr {

struct UnitPreview {
    const UnitInfo* Unit = nullptr;
    int32_t Level = 1;
    int32_t Rank = 1;
    int32_t Tier = 0;   // of its gear, of which it wears all; 0: the first tier, and nothing worn
    int32_t Live = -1;  // its level in the broadcast league; -1: it is no unit of that league

    static UnitPreview Of(const UnitInfo& unit);
    static int32_t MostTier();
    int32_t MostLive() const;  // 0: it can't grow there

    int32_t IconTier() const { return std::max(Tier, 1); }
    UnitGrowth Growth() const;
    int32_t Overall() const;
};

}  // namespace vyr
