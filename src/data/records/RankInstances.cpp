/*
 * Orders ranking entries and fills in a missing portrait.
 */
#include "data/records/RankInstances.h"

#include "data/records/UnitInstance.h"

namespace vyr {

int32_t QzRankPlayer::CompareTo(const QzRankPlayer* other) const {
    // An existing entry goes before none.
    if (!other) return -1;
    if (Point != other->Point) return Point > other->Point ? -1 : 1;
    return Ver < other->Ver ? -1 : Ver > other->Ver;
}

void PlayerPvpTargetInstance::SetUnit(const UnitSimpleInstance* unit) {
    // A portrait already set stays, so the first unit given wins.
    if (unit && LeaderUnitClassId == 0) LeaderUnitClassId = unit->ClassId();
}

}  // namespace vyr
