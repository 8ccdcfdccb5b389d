// A first room that somebody has furnished: of the tester, and of those who live nearby.
#pragma once
#include "server/room/Rooms.h"

namespace vyr {

// Each variety leaves something else out, and has another floor and wall. 0: all of it.
void FurnishFirstRoom(Rooms& rooms, int32_t variety);

}  // namespace vyr
