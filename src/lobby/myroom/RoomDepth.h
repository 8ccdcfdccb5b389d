// Which of the things on the floor hides which.
#pragma once
#include <vector>

#include "engine/Ref.h"

namespace vyr {
using namespace engine;

class RoomObjectBase;

// Gives each its depth point, counted from the back, and puts the list into the order in which that was done.
void OrderByDepth(std::vector<Ref<RoomObjectBase>>& objects);

}  // namespace vyr
