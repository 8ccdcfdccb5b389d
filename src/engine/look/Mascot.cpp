/*
 * Paints a ball with limbs and a face from coordinates of a fixed small picture, scaled evenly and
 * centred in the area asked for. DrawMascot lists the parts from back to front, and Sketch turns
 * each into polygons or, for the ball itself, a picture. Nothing is sorted afterwards, so the
 * order of the calls decides what covers what.
 */
#include "engine/look/Mascot.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/draw/Emoji.h"
#include "engine/look/Palette.h"
#include "engine/look/Parts.h"

namespace engine {

namespace {

// The same values stand in palette::Tints as colours of buttons, but are not tied to them: a
// change there does not reach the mascot.
constexpr Color Skin = Color::Hex(0xFFCB45), Red = Color::Hex(0xE5485B);

// Draws in a picture of 176 x 156 with its origin in the upper left corner.
class Sketch {
  public:
    // The smaller scale wins, and the rest is left free on both sides: an area of 352 x 468 at 0,
    // 0 gives a unit of 2 and a corner of (0, 390), with 78 free above and below. The corner is
    // worked out from the unit, so _unit must stay declared before _corner.
    Sketch(const Brush& brush, Rect area)
        : _brush(brush),
          _unit(std::min(area.width / 176, area.height / 156)),
          _corner(area.x + area.width / 2 - 88 * _unit, area.y + area.height / 2 + 78 * _unit) {}

    void Oval(glm::vec2 middle, glm::vec2 half, Color color, float edge = 0) const {
        constexpr int Steps = 24;
        auto draw = [&](glm::vec2 reach, Color fill) {
            glm::vec2 corners[Steps];
            for (int i = 0; i < Steps; i++) {
                float angle = float(i) * 6.2831853f / Steps;
                corners[i] = At(middle + glm::vec2(std::cos(angle), std::sin(angle)) * reach);
            }
            DrawShape(_brush, corners, fill);
        };
        // The edge is a larger oval beneath, so it adds to the size: a half of 9 with an edge of 3
        // reaches 12.
        if (edge > 0) draw(half + edge, palette::Dark);
        draw(half, color);
    }
    void Limb(glm::vec2 from, glm::vec2 to, float width, Color color) const {
        // Both ends must differ, as a length of zero has no direction to normalize.
        glm::vec2 along = glm::normalize(to - from), side(-along.y, along.x);
        // The dark strip goes first, 14 wide for a width of 9. It is no longer than the coloured
        // one, so the ends get no edge.
        for (float half : {width / 2 + 2.5f, width / 2}) {
            glm::vec2 corners[] = {At(from + side * half), At(to + side * half), At(to - side * half),
                                   At(from - side * half)};
            DrawShape(_brush, corners, half > width / 2 ? palette::Dark : color);
        }
    }
    void Shape(std::initializer_list<glm::vec2> corners, Color color) const {
        std::vector<glm::vec2> places;
        for (glm::vec2 corner : corners) places.push_back(At(corner));
        DrawShape(_brush, places, color);
    }
    void Ball(glm::vec2 middle, float size) const {
        _brush.To.Picture(_brush.DrawOrder, _brush.On, At(middle), size * _unit, {.Code = U'🏐'},
                          _brush.Tint);
    }

  private:
    // Heights count downwards in the sketch and upwards in the area, hence the minus.
    glm::vec2 At(glm::vec2 place) const { return _corner + glm::vec2(place.x, -place.y) * _unit; }

    const Brush& _brush;
    float _unit;
    glm::vec2 _corner;
};

}  // namespace

void DrawMascot(const Brush& brush, Rect area) {
    Sketch sketch(brush, area);
    sketch.Oval({88, 146}, {50, 7}, Color::Hex(0x0C1833, 0.45f));
    for (float side : {-1.0f, 1.0f}) {
        sketch.Limb({88 + 18 * side, 104}, {88 + 18 * side, 138}, 9, Skin);
        sketch.Limb({88 + 10 * side, 141}, {88 + 34 * side, 141}, 9, Red);
    }
    sketch.Limb({44, 50}, {16, 73}, 9, Skin);
    sketch.Limb({132, 48}, {158, 16}, 9, Skin);
    sketch.Oval({12, 76}, {9, 9}, palette::White, 3);
    sketch.Oval({162, 12}, {9, 9}, palette::White, 3);
    // Comes after the limbs to cover their inner ends, and before the headband and the face, which
    // lie on it.
    sketch.Ball({88, 59}, 92);
    sketch.Shape({{32, 32},
                  {60, 20},
                  {88, 16},
                  {116, 20},
                  {144, 32},
                  {140, 51},
                  {114, 39},
                  {88, 35},
                  {62, 39},
                  {36, 51}},
                 palette::Dark);
    sketch.Shape({{36, 34},
                  {61, 23},
                  {88, 19},
                  {115, 23},
                  {140, 34},
                  {137, 46},
                  {113, 36},
                  {88, 32},
                  {63, 36},
                  {39, 46}},
                 Red);
    for (float side : {-1.0f, 1.0f}) {
        sketch.Oval({88 + 20 * side, 61}, {7, 7}, palette::Dark);
        // Counted from 86 rather than 88, so both glints sit 2 to the left of their eyes' middles,
        // at 66 and 106, instead of mirroring each other.
        sketch.Oval({86 + 20 * side, 58}, {2.5f, 2.5f}, palette::White);
        sketch.Oval({88 + 34 * side, 76}, {8, 5}, Color::Hex(0xFF8B98, 0.85f));
    }
    sketch.Shape({{77, 76}, {99, 76}, {95, 85}, {88, 88}, {81, 85}}, palette::Dark);
    sketch.Shape({{83, 82}, {93, 82}, {88, 86}}, Red);
}

}  // namespace engine
