// The most of one good that a player can have, wherever he keeps it: stamina of both kinds, furniture that
// stands and that is stored.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

int32_t GetMostHeld(GoodType type, int32_t typeValue);  // INT32_MAX: any number

// For so many more, beside those that he has.
inline bool HasRoomFor(const RewardGoodFixed& more, int32_t held) {
    return int64_t{held} + more.Count <= GetMostHeld(more.Type, more.TypeValue);
}

}  // namespace vyr
