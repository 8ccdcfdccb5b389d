// What a camera sees: the way from places in the world to pixels of a picture.
#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <optional>

#include "engine/draw/Color.h"

namespace engine {

struct View {
    glm::mat4 ToClip{1.0f};     // world to clip space: x, y from -w to w, depth from 0 (near) to w (far)
    Rect Area;                  // the part of the picture that it fills, in pixels from the top left
    glm::vec4 Eye{0, 0, 0, 1};  // where the camera stands; of an orthographic one the way there, w is 0
    uint32_t Layers = ~0u;      // one bit a layer that is seen
    std::optional<Color> Background;  // none: what other cameras drew before stays

    // The pixel of a place, and its depth from 0 to 1. Places behind the camera have a depth below 0.
    glm::vec3 ToPixel(glm::vec3 place) const;
};

}  // namespace engine
