// What effects look like in the interface: around, behind or over the thing that they belong to.
#pragma once
#include <glm/vec2.hpp>

#include "core/common/Enum.h"
#include "engine/draw/Painter.h"

namespace engine {

ENUM(EffectShape, int32_t, Sparks, Glow, Twinkle, Rays, Burst, Confetti, Smoke, Ring, Hand, Sleep, Work,
     Build, Banner)

struct EffectBrush {
    Painter& To;
    Order DrawOrder;
    Plane On;
    glm::vec2 Half;  // of the thing's size
    float Time;      // seconds since its start
    float Part;      // of its length, or of one round
    Color Tint;
};

void DrawEffect(EffectShape shape, const EffectBrush& brush);

}  // namespace engine
