// Vectors of tables and records as the engine takes them.
#pragma once
#include <glm/vec3.hpp>

#include "core/common/Vectors.h"

namespace vyr {

inline glm::vec3 ToGlm(Vec3 v) { return {v.x, v.y, v.z}; }

}  // namespace vyr
