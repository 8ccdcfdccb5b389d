// Follows a goal without jumps or overshooting, like a damped spring.
#pragma once
#include <glm/vec3.hpp>
#include <limits>

namespace engine {

// The next value on the way to the goal, which is about reached after `time`. `speed` is carried from call to
// call; `seconds` have passed since the last one.
float SmoothDamp(float value, float goal, float& speed, float time, float seconds,
                 float maxSpeed = std::numeric_limits<float>::infinity());
glm::vec3 SmoothDamp(const glm::vec3& value, const glm::vec3& goal, glm::vec3& speed, float time,
                     float seconds, float maxSpeed = std::numeric_limits<float>::infinity());

}  // namespace engine
