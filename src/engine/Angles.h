// Turns as angles in degrees, in the order of objects: about z, then x, then y.
#pragma once
#include <glm/ext/quaternion_float.hpp>
#include <glm/vec3.hpp>

namespace engine {

glm::quat FromAngles(const glm::vec3& degrees);
glm::vec3 ToAngles(const glm::quat& rotation);  // each from 0 to 360

}  // namespace engine
