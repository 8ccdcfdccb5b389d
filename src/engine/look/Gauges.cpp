/*
 * Draws bars and round gauges in two layers, a dark ground and a filling above it. A filling is
 * the whole inner shape seen through a cut, so its round outline stays the same at every level.
 * The brush's alpha fades everything, while its colour goes only into the filling.
 */
#include "engine/look/Gauges.h"

#include "engine/look/Palette.h"
#include "engine/look/Parts.h"

namespace engine {

using namespace palette;

// A colour of the widget's own takes the place of the tint.
static std::pair<Color, Color> FillingOf(const Brush& brush, LookTint tint) {
    // Alpha is left out of the comparison, so that a white brush which fades still takes the
    // colours of the tint.
    Color own = brush.Tint.WithAlpha(1);
    if (own == White) return {ColorsOf(tint).Upper, ColorsOf(tint).Lower};
    return {own, Lerp(own, Night, 0.15f)};
}

void DrawBar(const Brush& brush, Rect area, Rect filled, LookTint tint) {
    BoxLook ground{.Upper = Night, .Lower = Night, .Radius = 999};
    Color visible = White.WithAlpha(brush.Tint.a);
    brush.To.RoundBox(brush.DrawOrder, brush.On, area, ground, visible);
    FillBar(brush, area, filled, tint);
}

void FillBar(const Brush& brush, Rect area, Rect filled, LookTint tint) {
    constexpr float Edge = 3;
    Rect inside{area.x + Edge, area.y + Edge, area.width - 2 * Edge, area.height - 2 * Edge};
    // Callers may pass a part that covers the edge: in a bar 100 wide, a filled part of 50 from
    // the left keeps 47.
    filled = Intersect(filled, inside);
    if (filled.width < 1 || filled.height < 1) return;
    auto [upper, lower] = FillingOf(brush, tint);
    BoxLook look{.Upper = Lerp(upper, White, 0.3f), .Lower = Lerp(lower, upper, 0.2f), .Radius = 999};
    // The end is straight, so that a small part of it is one, too.
    Painter::Cut cut(brush.To, brush.On, filled);
    // Draws the full inside, not the filled part; the cut above trims it and must stay in scope
    // until here.
    brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, White.WithAlpha(brush.Tint.a));
}

void DrawGauge(const Brush& brush, Rect area, float value, bool isRing, LookTint tint) {
    float size = std::min(area.width, area.height), edge = std::max(2.0f, size * 0.03f);
    glm::vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
    Rect disc{middle.x - size / 2, middle.y - size / 2, size, size};
    BoxLook ground = PlainBox(Well, Well, isRing ? White : Color::Hex(0x8FB2E8), 999, edge);
    Color visible = White.WithAlpha(brush.Tint.a);
    brush.To.RoundBox(brush.DrawOrder, brush.On, disc, ground, visible);
    auto [upper, lower] = FillingOf(brush, tint);
    if (isRing) {
        brush.To.Ring(brush.DrawOrder, brush.On, middle, size / 2 - edge, size * 0.11f, upper * visible,
                      value);
        return;
    }
    // It stands like water, with a bright line on top.
    Rect inside{disc.x + edge, disc.y + edge, size - 2 * edge, size - 2 * edge};
    // With size 100 and value 0.5 the edge is 3, the level 94 * 0.5 = 47, and the line covers 44
    // to 47. At a low level the line is no thicker than the water.
    float level = inside.height * value, line = std::min(level, edge);
    auto fill = [&](Rect part, Color above, Color below) {
        Painter::Cut cut(brush.To, brush.On, part);
        BoxLook look{.Upper = above, .Lower = below, .Radius = 999};
        brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, visible);
    };
    if (level < 1) return;
    fill({inside.x, inside.y, inside.width, level}, Lerp(upper, White, 0.25f), lower);
    // Comes after the water, since it lies on the same pixels.
    fill({inside.x, inside.y + level - line, inside.width, line}, White, White);
}

}  // namespace engine
