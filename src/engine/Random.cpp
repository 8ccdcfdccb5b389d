/*
 * Turns numbers from the one shared generator into ranges and points; each draw moves it on, so a
 * seed repeats a result only with the same calls in the same order.
 */
#include "engine/Random.h"

#include <cmath>

#include "core/common/SeededRandom.h"

namespace engine {

void Random::SetSeed(int32_t seed) { SharedRandom() = SeededRandom(seed); }

int Random::Below(int count) { return count <= 0 ? 0 : SharedRandom().Next(count); }

// An empty or reversed range gives `first`: Between(5, 5) is 5.
int Random::Between(int first, int end) { return first + Below(end - first); }

float Random::Between(float from, float to) {
    return static_cast<float>(from + (static_cast<double>(to) - from) * SharedRandom().NextDouble());
}

glm::vec2 Random::InDisc() {
    // The root makes up for area growing with the square of the radius: a quarter of the numbers
    // lie below 0.25, and they fill radius 0.5, a quarter of the disc.
    float radius = std::sqrt(Unit()), angle = Between(0.0f, 6.2831853f);
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

glm::vec3 Random::OnSphere() {
    // Bands of equal height on a sphere have equal area, so an even y spreads the points evenly.
    float y = Between(-1.0f, 1.0f), angle = Between(0.0f, 6.2831853f), ring = std::sqrt(1 - y * y);
    return {ring * std::cos(angle), y, ring * std::sin(angle)};
}

// Volume grows with the cube: 0.125 becomes radius 0.5, which holds an eighth of the ball.
glm::vec3 Random::InSphere() { return OnSphere() * std::cbrt(Unit()); }

}  // namespace engine
