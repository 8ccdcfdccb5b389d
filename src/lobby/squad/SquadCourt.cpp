/*
 * Draws a volleyball court in perspective out of plain polygons, first the floor with its two
 * zones and lines, then the net at the far end. Everything is measured from the widget's area,
 * where y falls from the top downwards, so the drawing scales with it; only line widths and the
 * mesh step are fixed.
 */
#include "lobby/squad/SquadCourt.h"

#include <array>

#include "engine/widgets/Brush.h"

COMPONENT(vyr::SquadCourt)

namespace vyr {

// In parts of the area, from its upper left.
constexpr float NetBottom = 0.16f, AttackLine = 0.5f, Inset = 0.12f;

static void Line(const Brush& brush, glm::vec2 from, glm::vec2 to, float width) {
    glm::vec2 way = to - from;
    // At right angles to the line and half its width long: from (0,0) to (10,0) with width 6 it is
    // (0,3), so the corners lie 3 to either side. The two ends must differ, or this divides by
    // zero.
    glm::vec2 side = glm::vec2(-way.y, way.x) * (width / 2 / glm::length(way));
    std::array corners = {from - side, to - side, to + side, from + side};
    brush.To.Polygon(brush.DrawOrder, brush.On, corners, brush.Tint);
}

void SquadCourt::Draw(const Brush& brush) const {
    DrawFloor(brush);
    DrawNet(brush);
}

void SquadCourt::DrawFloor(const Brush& brush) const {
    constexpr Color front = Color::Hex(0xC17C45), back = Color::Hex(0xDB9A62);
    Rect area = Area();
    // The left and right end of a line across the court, which is narrower further away.
    auto across = [&](float part) {
        // The inset shrinks evenly from the net to the near edge: in an area 1000 wide it is 120
        // at NetBottom, about 71 at AttackLine and 0 at part 1.
        float inset = Inset * (1 - part) / (1 - NetBottom) * area.width, y = area.Top() - part * area.height;
        return std::pair(glm::vec2(area.x + inset, y), glm::vec2(area.Right() - inset, y));
    };
    auto [farLeft, farRight] = across(NetBottom);
    auto [left, right] = across(AttackLine);
    auto [nearLeft, nearRight] = across(1);
    // The corners go round each outline in turn; in another order the sides would cross.
    std::array frontZone = {farLeft, farRight, right, left}, backZone = {left, right, nearRight, nearLeft};
    // The zones keep their own colours, while the lines below take the brush's tint.
    brush.To.Polygon(brush.DrawOrder, brush.On, frontZone, front);
    brush.To.Polygon(brush.DrawOrder, brush.On, backZone, back);
    for (auto [from, to] : {std::pair(farLeft, farRight),
                            {left, right},
                            {nearLeft, nearRight},
                            {farLeft, nearLeft},
                            {farRight, nearRight}})
        Line(brush, from, to, 6);
}

void SquadCourt::DrawNet(const Brush& brush) const {
    constexpr float step = 18;
    Rect area = Area();
    float left = area.x + area.width * 0.07f, right = area.Right() - area.width * 0.01f;
    float top = area.Top(), bottom = area.Top() - area.height * NetBottom;
    // Only the alpha of the tint reaches the mesh, so the white threads fade with the widget.
    Brush thread{brush.To, brush.DrawOrder, brush.On, Color(1, 1, 1, 0.45f * brush.Tint.a)};
    for (float x = left; x <= right; x += step) Line(thread, {x, top}, {x, bottom}, 2);
    // Starts one step below the top and stops before the bottom, since the thicker edges follow
    // there.
    for (float y = top - step; y > bottom; y -= step) Line(thread, {left, y}, {right, y}, 2);
    Line(brush, {left, top}, {right, top}, 12);
    Line(brush, {left, bottom}, {right, bottom}, 5);
}

}  // namespace vyr
