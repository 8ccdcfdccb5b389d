// What the place around a court does to the picture: light, shadows, the floor's reflection.
#pragma once
#include <glm/vec4.hpp>
#include <vector>

#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

struct BattleBackgroundData {
    Color Above = Color::Hex(0x0F1B3A);  // over all that stands around the court

    // Of the bloom around bright things:
    float Threshold = 0.8f;
    float Intensity = 0.5f;
    Color TintColor;
    Color AddColor{0, 0, 0, 0};
    float OptDirection = 16;
    float OptQuality = 3;
    float OptSize = 8;

    float MirrorAlpha = 0.2f;  // of the figures in the floor
    float MirrorHeight = 0;
    Color ShadowColor{0, 0, 0, 0.35f};
    // By rotation position; 0: the bench. With a fourth number the sun casts them that way, so many metres long.
    std::vector<glm::vec4> ShadowDirs = std::vector<glm::vec4>(7, {0.3f, -1, 0.2f, 0});
};

}  // namespace vyr
