/*
 * Draws a shield, a star and an arrow as flat polygons, with corners given as parts of a size
 * around a middle. Each function works out its corners afresh and hands them to DrawShape, which
 * adds the brush's tint. Rims are larger shapes drawn before what lies on them.
 */
#include "engine/look/Marks.h"

#include <array>
#include <cmath>

#include "engine/look/Palette.h"
#include "engine/look/Parts.h"

namespace engine {

void DrawShield(const Brush& brush, glm::vec2 middle, float size, Color color) {
    auto shape = [&](float part, float side) {  // side: -1 the left half, 1 the right one
        auto at = [&](float x, float y) { return middle + glm::vec2(x * side, y) * (size * part); };
        return std::array{at(0, 0.5f), at(0.47f, 0.36f), at(0.47f, -0.07f), at(0, -0.5f)};
    };
    // At 0.84 of the whole, the halves leave a rim: with size 100 the top is at 42 instead of 50.
    auto half = [&](float side, Color fill) { DrawShape(brush, shape(0.84f, side), fill); };
    std::array<glm::vec2, 4> right = shape(1, 1), left = shape(1, -1);
    glm::vec2 whole[] = {right[0], right[1], right[2], right[3], left[2], left[1]};
    DrawShape(brush, whole, {});
    half(-1, color);
    half(1, Lerp(color, palette::Night, 0.15f));
}

void DrawStar(const Brush& brush, glm::vec2 middle, float size, Color color, Color outline) {
    auto draw = [&](float outer, Color fill) {
        glm::vec2 corners[10];
        for (int i = 0; i < 10; i++) {
            float angle = float(i) * 0.62831853f, reach = i % 2 ? outer * 0.42f : outer;
            corners[i] = middle + glm::vec2(std::sin(angle), std::cos(angle) - 0.05f) * reach;
        }
        DrawShape(brush, corners, fill);
    };
    // Size 100 gives an outline reaching 54 under a star of 42, or a star of 50 alone when the
    // outline is fully transparent.
    if (outline.a > 0) draw(size * 0.54f, outline);
    draw(size * (outline.a > 0 ? 0.42f : 0.5f), color);
}

void DrawArrow(const Brush& brush, glm::vec2 middle, float size, float turn) {
    constexpr glm::vec2 shape[] = {{0, -0.5f},     {0.42f, -0.05f}, {0.2f, -0.05f},  {0.2f, 0.45f},
                                   {-0.2f, 0.45f}, {-0.2f, -0.05f}, {-0.42f, -0.05f}};
    glm::vec2 corners[std::size(shape)];
    float sine = std::sin(turn), cosine = std::cos(turn);
    for (size_t i = 0; i < std::size(shape); i++) {
        glm::vec2 at = shape[i] * size;
        // A turn of 1.5708 at size 100 takes the tip from (0, -50) to (50, 0).
        corners[i] = middle + glm::vec2(at.x * cosine - at.y * sine, at.x * sine + at.y * cosine);
    }
    DrawShape(brush, corners, {});
}

}  // namespace engine
