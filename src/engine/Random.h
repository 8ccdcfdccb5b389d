// Random numbers for effects and pictures, never for the rules of a match. They come from SharedRandom.
#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace engine {

class Random {
  public:
    static void SetSeed(int32_t seed);           // the same numbers again
    static int Below(int count);                 // 0 to count - 1; of 0 or less: 0
    static int Between(int first, int end);      // without the end, as in loops
    static float Between(float from, float to);  // with both ends
    static float Unit() { return Between(0.0f, 1.0f); }
    static glm::vec2 InDisc();  // within radius 1, evenly spread
    static glm::vec3 InSphere();
    static glm::vec3 OnSphere();
};

}  // namespace engine
