/*
 * Moves a number or a vector towards a goal like a damped spring. Both public functions go through
 * the template Damp, and the overloads of LengthOf and Dot let its formulas serve either type.
 */
#include "engine/SmoothDamp.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace engine {

namespace {

float LengthOf(float value) { return std::abs(value); }
float LengthOf(const glm::vec3& value) { return glm::length(value); }
float Dot(float a, float b) { return a * b; }
float Dot(const glm::vec3& a, const glm::vec3& b) { return glm::dot(a, b); }

template <class V>
V Damp(const V& value, const V& goal, V& speed, float time, float seconds, float maxSpeed) {
    if (seconds <= 0) return value;
    // Keeps the division below from dividing by zero.
    time = std::max(time, 0.0001f);
    float omega = 2 / time, x = omega * seconds;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // close to e to the power of -x
    V way = value - goal;
    // With maxSpeed 10 and time 0.5 the limit is 5: going from 0 to 20, way shrinks from -20 to
    // -5, and the spring pulls towards 5 for now.
    float limit = maxSpeed * time, length = LengthOf(way);
    if (length > limit) way *= limit / length;
    V target = value - way;
    V push = (speed + way * omega) * seconds;
    speed = (speed - push * omega) * decay;
    V next = target + (way + push) * decay;
    // From 0 to 10 with next at 10.2 the product is 10 * 0.2, above 0, so it stops at 10.
    if (Dot(goal - value, next - goal) > 0) {  // past the goal
        speed = V(0.0f);
        return goal;
    }
    return next;
}

}  // namespace

float SmoothDamp(float value, float goal, float& speed, float time, float seconds, float maxSpeed) {
    return Damp(value, goal, speed, time, seconds, maxSpeed);
}

glm::vec3 SmoothDamp(const glm::vec3& value, const glm::vec3& goal, glm::vec3& speed, float time,
                     float seconds, float maxSpeed) {
    return Damp(value, goal, speed, time, seconds, maxSpeed);
}

}  // namespace engine
