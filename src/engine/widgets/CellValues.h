// What layout files say about the room of an object, read as its Authored values.
#pragma once
#include <glm/vec2.hpp>

#include "engine/widgets/Arrangement.h"

namespace engine {

class Label;

// The size is that which its style or kind brings along, below 0 where it is open. A label may fit its
// letters.
void ReadCell(Cell& cell, glm::vec2 size, const Label* label = nullptr);

}  // namespace engine
