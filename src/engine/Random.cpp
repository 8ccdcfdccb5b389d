#include "engine/Random.h"

#include <cmath>

namespace engine {

uint64_t Random::_state = 1;

void Random::SetSeed(uint64_t seed) { _state = seed; }

uint64_t Random::Next() {
    _state += 0x9E3779B97F4A7C15ull;
    uint64_t x = _state;
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9ull;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EBull;
    return x ^ (x >> 31);
}

int Random::Below(int count) {
    return count <= 0 ? 0 : static_cast<int>((Next() >> 32) * static_cast<uint64_t>(count) >> 32);
}

int Random::Between(int first, int end) { return first + Below(end - first); }

float Random::Between(float from, float to) {
    double part = static_cast<double>(Next() >> 11) / ((1ull << 53) - 1);
    return static_cast<float>(from + (static_cast<double>(to) - from) * part);
}

glm::vec2 Random::InDisc() {
    float radius = std::sqrt(Unit()), angle = Between(0.0f, 6.2831853f);
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

glm::vec3 Random::OnSphere() {
    float y = Between(-1.0f, 1.0f), angle = Between(0.0f, 6.2831853f), ring = std::sqrt(1 - y * y);
    return {ring * std::cos(angle), y, ring * std::sin(angle)};
}

glm::vec3 Random::InSphere() { return OnSphere() * std::cbrt(Unit()); }

}  // namespace engine
