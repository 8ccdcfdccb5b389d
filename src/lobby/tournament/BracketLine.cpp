/*
 * Turns two places in a bracket into a path of four points, and draws it as three straight bars.
 * Set comes first, because Travel and Draw both read _way; SetWin only replaces the colour and
 * depth that Set gave.
 */
#include "lobby/tournament/BracketLine.h"

#include "engine/Tween.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::BracketLine)

namespace vyr {

static constexpr float LineWidth = 9;

void BracketLine::Set(glm::vec2 from, glm::vec2 to) {
    float half = (from.x + to.x) / 2;
    // From (0, 0) to (100, 40) the way turns at (50, 0) and (50, 40).
    _way = {from, glm::vec2(half, from.y), glm::vec2(half, to.y), to};
    glm::vec2 low = glm::min(from, to) - LineWidth, high = glm::max(from, to) + LineWidth;
    SetArea({low.x, low.y, high.x - low.x, high.y - low.y});
    SetColor(Color::Hex(0x86B4FF));
    SetDepth(1);
}

// The way of a winner lies over that of the other one.
void BracketLine::SetWin(bool hasWon) {
    SetColor(hasWon ? Color::Hex(0xFF89CC) : Color::Hex(0xB6BDE4));
    SetDepth(hasWon ? 3 : 2);
}

void BracketLine::Travel(Object* school, float seconds) const {
    float whole = 0, passed = 0;
    for (size_t i = 1; i < _way.size(); i++) whole += glm::distance(_way[i - 1], _way[i]);
    school->SetLocalPosition({_way[0], 0});
    for (size_t i = 1; i < _way.size(); i++) {
        // The floor of 1 avoids a division by zero when both ends are the same point.
        float part = glm::distance(_way[i - 1], _way[i]) / std::max(1.0f, whole);
        // Each part waits for those before it, so lengths 50, 40 and 50 start at 0, 5/14 and 9/14
        // of the time. A level line has no middle part to move along.
        if (part > 0) TweenPosition(school, {_way[i], 0}, seconds * part).Delay(seconds * passed);
        passed += part;
    }
}

void BracketLine::Draw(const Brush& brush) const {
    glm::vec2 origin(GetObject()->LocalPosition());
    for (size_t i = 1; i < _way.size(); i++) {
        // Half a width more at the ends too closes the corners where two bars meet.
        glm::vec2 low = glm::min(_way[i - 1], _way[i]) - origin - LineWidth / 2;
        glm::vec2 high = glm::max(_way[i - 1], _way[i]) - origin + LineWidth / 2;
        std::array corners = {low, glm::vec2(high.x, low.y), high, glm::vec2(low.x, high.y)};
        brush.To.Polygon(brush.DrawOrder, brush.On, corners, brush.Tint);
    }
}

}  // namespace vyr
