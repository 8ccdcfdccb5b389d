#include "engine/look/Gauges.h"

#include "engine/look/Palette.h"
#include "engine/look/Parts.h"

namespace engine {

using namespace palette;

void DrawBar(const Brush& brush, Rect area, Rect filled, LookTint tint) {
    BoxLook ground{.Upper = Night, .Lower = Night, .Radius = 999};
    brush.To.RoundBox(brush.DrawOrder, brush.On, area, ground, brush.Tint);
    constexpr float Edge = 3;
    Rect inside{area.x + Edge, area.y + Edge, area.width - 2 * Edge, area.height - 2 * Edge};
    filled = Intersect(filled, inside);
    if (filled.width < 1 || filled.height < 1) return;
    const TintColors& colors = ColorsOf(tint);
    BoxLook look{.Upper = Lerp(colors.Upper, White, 0.3f),
                 .Lower = Lerp(colors.Lower, colors.Upper, 0.2f),
                 .Radius = 999};
    // The end is straight, so that a small part of it is one, too.
    Painter::Cut cut(brush.To, brush.On, filled);
    brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, brush.Tint);
}

void DrawGauge(const Brush& brush, Rect area, float value, bool isRing, LookTint tint) {
    float size = std::min(area.width, area.height), edge = std::max(2.0f, size * 0.03f);
    glm::vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
    Rect disc{middle.x - size / 2, middle.y - size / 2, size, size};
    BoxLook ground = PlainBox(Well, Well, isRing ? White : Color::Hex(0x8FB2E8), 999, edge);
    brush.To.RoundBox(brush.DrawOrder, brush.On, disc, ground, brush.Tint);
    const TintColors& colors = ColorsOf(tint);
    if (isRing) {
        brush.To.Ring(brush.DrawOrder, brush.On, middle, size / 2 - edge, size * 0.11f,
                      colors.Upper * brush.Tint, value);
        return;
    }
    // It stands like water, with a bright line on top.
    Rect inside{disc.x + edge, disc.y + edge, size - 2 * edge, size - 2 * edge};
    float level = inside.height * value, line = std::min(level, edge);
    auto fill = [&](Rect part, Color upper, Color lower) {
        Painter::Cut cut(brush.To, brush.On, part);
        BoxLook look{.Upper = upper, .Lower = lower, .Radius = 999};
        brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, brush.Tint);
    };
    if (level < 1) return;
    fill({inside.x, inside.y, inside.width, level}, Lerp(colors.Upper, White, 0.25f), colors.Lower);
    fill({inside.x, inside.y + level - line, inside.width, line}, White, White);
}

}  // namespace engine
