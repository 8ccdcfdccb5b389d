// Small shapes by themselves.
#pragma once
#include <glm/vec2.hpp>

#include "engine/draw/Color.h"

namespace engine {

struct Brush;

void DrawShield(const Brush& brush, glm::vec2 middle, float size, Color color);
void DrawStar(const Brush& brush, glm::vec2 middle, float size, Color color, Color outline);
// Clockwise from below, radians
void DrawArrow(const Brush& brush, glm::vec2 middle, float size, float turn);

}  // namespace engine
