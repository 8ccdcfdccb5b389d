#include "match/hud/ClashPictures.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/widgets/Brush.h"

COMPONENT(vyr::ClashGround)
COMPONENT(vyr::CardCrack)

namespace vyr {

static void DrawBurst(const Brush& brush, glm::vec2 middle, float radius, Color color) {
    constexpr int spikes = 14;
    glm::vec2 corners[2 * spikes];
    for (int i = 0; i < 2 * spikes; i++) {
        float angle = 3.1415927f * static_cast<float>(i) / spikes,
              reach = i % 2 == 0 ? radius : radius * 0.5f;
        corners[i] = middle + glm::vec2(std::sin(angle) * 0.85f, std::cos(angle)) * reach;
    }
    brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
}

void ClashGround::Draw(const Brush& brush) const {
    constexpr int strips = 48;
    constexpr float line = 6;
    constexpr Color night = Color::Hex(0x0C1833), sun = Color::Hex(0xFFCB45);
    Rect area = Area();
    float width = area.width / strips;
    for (int i = 0; i < strips; i++) {
        float side = (static_cast<float>(i) + 0.5f) / strips * 2 - 1;
        float part = std::clamp((std::abs(side) - 0.2f) / 0.6f, 0.0f, 1.0f);
        Color color = Lerp(night, side < 0 ? _left : _right, part);
        brush.To.Box(brush.DrawOrder, brush.On,
                     {area.x + width * static_cast<float>(i), area.y, width, area.height},
                     color * brush.Tint);
    }
    for (float y : {area.y, area.Top() - line})
        brush.To.Box(brush.DrawOrder, brush.On, {area.x, y, area.width, line}, sun * brush.Tint);
    glm::vec2 middle(area.x + area.width / 2, area.y + area.height / 2 - Lowered);
    DrawBurst(brush, middle, 225, Color::Hex(0xFFF3C8));
    DrawBurst(brush, middle, 180, Color::Hex(0xFFD45C));
}

void CardCrack::Draw(const Brush& brush) const {
    // From the lower left corner of the card, as parts of its sides.
    static const std::vector<std::vector<glm::vec2>> cracks = {
        {{0.44f, 1}, {0.5f, 0.82f}, {0.38f, 0.67f}, {0.6f, 0.52f}, {0.76f, 0.4f}, {1, 0.3f}},
        {{0, 0.62f}, {0.18f, 0.72f}, {0.38f, 0.67f}},
        {{0.6f, 0.52f}, {0.8f, 0.58f}, {1, 0.5f}},
        {{0, 0.28f}, {0.22f, 0.36f}, {0.44f, 0.38f}, {0.6f, 0.52f}},
        {{0.44f, 0.38f}, {0.5f, 0.28f}}};
    Rect area = Area();
    for (auto [part, color] : {std::pair{0.037f, Color::Hex(0x14234A)}, {0.017f, Color()}}) {
        float width = std::max(part * area.width, 3.0f);
        for (const std::vector<glm::vec2>& crack : cracks) {
            for (size_t i = 1; i < crack.size(); i++) {
                auto place = [&](glm::vec2 part) {
                    return glm::vec2(area.x + part.x * area.width, area.y + part.y * area.height);
                };
                glm::vec2 from = place(crack[i - 1]), to = place(crack[i]);
                glm::vec2 way = glm::normalize(to - from) * (width / 2), side(-way.y, way.x);
                glm::vec2 corners[] = {from - way + side, to + way + side, to + way - side,
                                       from - way - side};
                brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
            }
        }
    }
}

}  // namespace vyr
