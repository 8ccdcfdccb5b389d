// How many of one piece of furniture a player can have, placed and stored.
#pragma once
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

inline int32_t MostRoomObjects(const MyRoomObjectInfo& info) {
    return info.UseStack ? MyRoomObjectInfo::MaxStackCount : 1;
}

}  // namespace vyr
