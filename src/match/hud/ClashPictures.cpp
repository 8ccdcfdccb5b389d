/*
 * Draws a fixed pattern of cracks over the area of the widget. The lines are given as parts of its
 * sides, so they stretch with it, and branches begin at points of other lines so that they join.
 */
#include "match/hud/ClashPictures.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/widgets/Brush.h"

COMPONENT(vyr::CardCrack)

namespace vyr {

void CardCrack::Draw(const Brush& brush) const {
    // From the lower left corner of the card, as parts of its sides.
    static const std::vector<std::vector<glm::vec2>> cracks = {
        {{0.44f, 1}, {0.5f, 0.82f}, {0.38f, 0.67f}, {0.6f, 0.52f}, {0.76f, 0.4f}, {1, 0.3f}},
        {{0, 0.62f}, {0.18f, 0.72f}, {0.38f, 0.67f}},
        {{0.6f, 0.52f}, {0.8f, 0.58f}, {1, 0.5f}},
        {{0, 0.28f}, {0.22f, 0.36f}, {0.44f, 0.38f}, {0.6f, 0.52f}},
        {{0.44f, 0.38f}, {0.5f, 0.28f}}};
    Rect area = Area();
    // The wide dark pass comes first and the narrow white one on top, which leaves a dark rim. On
    // a width of 200 they are 7.4 and 3.4; neither gets thinner than 3.
    for (auto [part, color] : {std::pair{0.037f, Color::Hex(0x14234A)}, {0.017f, Color()}}) {
        float width = std::max(part * area.width, 3.0f);
        for (const std::vector<glm::vec2>& crack : cracks) {
            for (size_t i = 1; i < crack.size(); i++) {
                auto place = [&](glm::vec2 part) {
                    return glm::vec2(area.x + part.x * area.width, area.y + part.y * area.height);
                };
                glm::vec2 from = place(crack[i - 1]), to = place(crack[i]);
                // Half the width along the line and half across. Each piece reaches that far past
                // both ends, which closes the bends. Neighbouring points must differ, or there is
                // no direction to normalize.
                glm::vec2 way = glm::normalize(to - from) * (width / 2), side(-way.y, way.x);
                glm::vec2 corners[] = {from - way + side, to + way + side, to + way - side,
                                       from - way - side};
                brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
            }
        }
    }
}

}  // namespace vyr
