// What the looks of things are put together from: boxes and shapes in the colours of their widget.
#pragma once
#include <span>

#include "engine/draw/BoxLook.h"
#include "engine/widgets/Brush.h"

namespace engine {

constexpr BoxLook PlainBox(Color upper, Color lower, Color edge, float radius = 18, float edgeWidth = 3) {
    return {.Upper = upper, .Lower = lower, .Radius = radius, .Edge = edge, .EdgeWidth = edgeWidth};
}

// Under a finger it has its lower colour all over.
inline void DrawBox(const Brush& brush, Rect area, BoxLook look) {
    if (brush.IsPressed) look.Upper = look.Lower;
    brush.To.RoundBox(brush.DrawOrder, brush.On, area, look, brush.Tint);
}

inline void DrawShape(const Brush& brush, std::span<const glm::vec2> corners, Color color) {
    brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
}

}  // namespace engine
