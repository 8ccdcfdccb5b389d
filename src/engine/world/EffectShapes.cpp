/*
 * Draws one frame of an effect from simple shapes around the middle of a thing, which is the
 * origin, with y going up. DrawEffect puts the brush into an Artist and calls the method that
 * belongs to the shape. Nothing is kept between frames: places come from Spread and movement from
 * the brush's Time and Part, so equal brushes give equal pictures. Glow, Twinkle, Hand and Rise
 * follow Time alone and go on without end, while Burst, Sparks, Ring, Confetti and Smoke follow
 * Part and have faded out when it reaches 1. Rays and Banner use both.
 */
#include "engine/world/EffectShapes.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/BoxLook.h"

namespace engine {
namespace {

// A full turn in radians. Angles here are counted in whole turns until they reach a sine or
// cosine.
constexpr float Turn = 6.2831853f;

// Evenly spread numbers from 0 to 1, the same at each run.
float Spread(int number, int row) {
    // Keeps the fraction of a multiple of the row's factor, so neighbours land far apart: in row
    // 0, number 0 gives 0.618 and number 1 gives 0.236. Adding 1 keeps number 0 from being 0 in
    // each row. Use different rows for values of one item that should not move together.
    float value = float(number + 1) * (row == 0 ? 0.6180340f : row == 1 ? 0.7548777f : 0.5698403f);
    return value - std::floor(value);
}

// From straight up towards positive x: 0 gives (0, 1) and 0.25 gives (1, 0). The result has length
// 1.
glm::vec2 Way(float turn) { return {std::sin(turn * Turn), std::cos(turn * Turn)}; }

// Scales the alpha that the colour has already. The clamp lets callers pass more than 1 to hold a
// colour before it fades: (1 - Part) * 1.6 stays full until Part is 0.375.
Color Faded(Color color, float alpha) { return color.WithAlpha(color.a * std::clamp(alpha, 0.0f, 1.0f)); }

// Holds the brush by reference, so it must not outlive the call that it is made for.
class Artist {
  public:
    explicit Artist(const EffectBrush& brush)
        : _brush(brush),
          _reach(std::max(brush.Half.x, brush.Half.y)),
          _out(1 - (1 - _brush.Part) * (1 - _brush.Part)) {}

    // Soft edges around a box, which come and go.
    void Glow() const {
        constexpr int Layers = 4;
        // Swings between 0.6 and 1, about once in 1.26 seconds.
        float strength = 0.8f + 0.2f * std::sin(_brush.Time * 5);
        for (int i = 0; i < Layers; i++) {
            // The boxes lie 3, 8, 13 and 18 units outside. Their edges are 6 wide but only 5
            // apart, so they overlap and leave no gaps.
            float beyond = 5.0f * float(i) + 3;
            Rect area{-_brush.Half.x - beyond, -_brush.Half.y - beyond, 2 * (_brush.Half.x + beyond),
                      2 * (_brush.Half.y + beyond)};
            BoxLook look{.Upper = {0, 0, 0, 0},
                         .Lower = {0, 0, 0, 0},
                         .Radius = 16 + beyond,
                         .Edge = _brush.Tint,
                         .EdgeWidth = 6};
            // Layers get weaker outwards, by the factors 1, 0.75, 0.5 and 0.25, which makes the
            // edge look soft.
            _brush.To.RoundBox(_brush.DrawOrder, _brush.On, area, look,
                               Color::Grey(1, strength * (1 - float(i) / Layers)));
        }
    }

    void Star(glm::vec2 middle, float size, Color color) const {
        glm::vec2 corners[8];
        // Even corners are the four tips, up, right, down and left. Odd ones are the notches
        // between them, at 0.3 of the size.
        for (int i = 0; i < 8; i++) corners[i] = middle + Way(float(i) / 8) * (i % 2 ? size * 0.3f : size);
        Polygon(corners, color);
    }

    void Twinkle() const {
        constexpr int Count = 7;
        for (int i = 0; i < Count; i++) {
            // Each star lives 1.25 seconds, and the seven begin a seventh of a round apart, so
            // they do not blink together.
            float round = _brush.Time * 0.8f + float(i) / Count, part = round - std::floor(round);
            // Changes only when a round ends, where the star's size is 0, so its jump to a new
            // place is not seen. Star 0 at 2.5 seconds is in round 2 and takes place 14. Steps of
            // Count keep two stars from sharing a number.
            int place = i + Count * int(round);
            glm::vec2 at{(Spread(place, 0) * 2 - 1) * _brush.Half.x,
                         (Spread(place, 1) * 2 - 1) * _brush.Half.y};
            Star(at, std::sin(part * Turn / 2) * std::clamp(_reach * 0.25f, 10.0f, 26.0f),
                 Faded(_brush.Tint, 0.95f));
        }
    }

    void Rays() const {
        constexpr int Count = 12;
        // Comes in during the first sixth of the length, goes during the last, and is at most 0.45
        // between them.
        float alpha = std::min({_brush.Part * 6, (1 - _brush.Part) * 6, 1.0f}) * 0.45f;
        for (int i = 0; i < Count; i++) {
            // A whole turn takes 20 seconds. Each ray fills half of its twelfth, 15 degrees, and
            // leaves as much free.
            float from = float(i) / Count + _brush.Time * 0.05f;
            glm::vec2 corners[] = {
                {0, 0}, Way(from) * (_reach * 2.2f), Way(from + 0.5f / Count) * (_reach * 2.2f)};
            Polygon(corners, Faded(_brush.Tint, alpha));
        }
    }

    void Sparks(int count, float reach) const {
        for (int i = 0; i < count; i++) {
            // The shift is below 0.06 of a turn, less than the step between 12 sparks, 0.083, so
            // they look uneven but keep their order.
            glm::vec2 way = Way(float(i) / float(count) + Spread(i, 2) * 0.06f), side{way.y, -way.x};
            // The base flies from 0.35 to 1.1 of the reach while the length shrinks. The 4 units
            // added keep a point on it up to the end.
            float from = reach * (0.35f + 0.75f * _out), to = from + reach * 0.3f * (1 - _brush.Part) + 4;
            glm::vec2 corners[] = {way * from - side * 3.0f, way * to, way * from + side * 3.0f};
            Polygon(corners, Faded(_brush.Tint, (1 - _brush.Part) * 1.6f));
        }
    }

    void Ring() const {
        // Widens from 0.5 to 1.4 of the reach, fast at first through _out, while the line thins to
        // no less than 2 units.
        float radius = _reach * (0.5f + 0.9f * _out),
              width = std::max(_reach * 0.22f * (1 - _brush.Part), 2.0f);
        _brush.To.Ring(_brush.DrawOrder, _brush.On, {0, 0}, radius, width,
                       Faded(_brush.Tint, (1 - _brush.Part) * 1.5f));
    }

    void Burst() const {
        Ring();
        Sparks(12, _reach * 1.5f);
        // Each star has its own direction and distance, and shrinks from 18 to nothing. They are
        // white whatever the tint is.
        for (int i = 0; i < 6; i++)
            Star(Way(Spread(i, 0)) * (_reach * (0.4f + Spread(i, 1) * _out)), (1 - _brush.Part) * 18,
                 Color::Grey(1, 0.9f));
    }

    // A band across the whole screen, behind words. It opens and closes, and stripes run through it.
    void Banner() const {
        constexpr int Stripes = 7;
        constexpr Color Night = Color::Hex(0x0C1833, 0.86f);
        // Opens in the first eighth of the length and closes in the last. Height and line both
        // follow it, so a closed banner has no thickness.
        float open = std::clamp(std::min(_brush.Part, 1 - _brush.Part) * 8, 0.0f, 1.0f),
              width = _brush.Half.x * 3, height = _brush.Half.y * 0.66f * open, line = 7 * open;
        auto box = [&](float bottom, float top, Color color) {
            glm::vec2 corners[] = {{-width, bottom}, {width, bottom}, {width, top}, {-width, top}};
            Polygon(corners, color);
        };
        // The night colour does not come from the tint, so it takes the tint's alpha here to fade
        // along with the rest.
        box(-height, height, Faded(Night, _brush.Tint.a));
        for (int i = 0; i < Stripes; i++) {
            // Stripes run at 0.5 to 1 rounds a second, from the left end to the right, then start
            // again at the left.
            float round = Spread(i, 0) + _brush.Time * (0.5f + 0.5f * Spread(i, 1)),
                  part = round - std::floor(round), left = (part * 2 - 1) * width,
                  wide = 30 + 70 * Spread(i, 2);
            // The upper side is shifted by the band's half height, which makes the stripe lean,
            // and less so while the band is closing.
            glm::vec2 corners[] = {{left, -height},
                                   {left + wide, -height},
                                   {left + wide + height, height},
                                   {left + height, height}};
            Polygon(corners, Faded(_brush.Tint, 0.13f));
        }
        box(height, height + line, _brush.Tint);
        box(-height - line, -height, _brush.Tint);
    }

    void Confetti() const {
        constexpr Color colors[] = {{1, 0.79f, 0.27f},
                                    {0.37f, 0.75f, 1},
                                    {1, 0.52f, 0.52f},
                                    {0.33f, 0.88f, 0.64f},
                                    {0.75f, 0.55f, 1}};
        constexpr int Count = 40;
        for (int i = 0; i < Count; i++) {
            // Pieces start up to 0.4 late, and the factor 1.4 makes up for it, so even the last is
            // down by the end. One with a spread of 0.5 falls while Part goes from 0.14 to 0.86.
            float fall = _brush.Part * 1.4f - Spread(i, 1) * 0.4f;
            if (fall < 0 || fall > 1) continue;
            glm::vec2 at{(Spread(i, 0) * 2 - 1) * _reach * 1.6f + std::sin(fall * 9 + float(i)) * 14,
                         _reach * (1.2f - 2.6f * fall)};
            // Half the length and half the width of a piece, 18 by 9 units, which makes two turns
            // on its way down.
            glm::vec2 along = Way(fall * 2 + Spread(i, 2)) * 9.0f, side{along.y * 0.5f, -along.x * 0.5f};
            glm::vec2 corners[] = {at - along - side, at - along + side, at + along + side,
                                   at + along - side};
            Polygon(corners, Faded(colors[i % 5], (1 - fall) * 4));
        }
    }

    void Smoke() const {
        for (int i = 0; i < 8; i++) {
            float size = _reach * (0.25f + 0.35f * _out);
            // Multiplying by both halves puts the puffs on an ellipse that fits the thing, and
            // they drift from 0.5 to 1.2 of it.
            glm::vec2 at = Way(Spread(i, 0)) * _brush.Half * (0.5f + 0.7f * _out);
            Rect area{at.x - size, at.y - size, 2 * size, 2 * size};
            BoxLook look{.Upper = Color::Grey(1), .Lower = Color::Grey(0.9f), .Radius = 999};
            _brush.To.RoundBox(_brush.DrawOrder, _brush.On, area, look,
                               Color::Grey(1, (1 - _brush.Part) * 0.45f));
        }
    }

    // A finger that taps here.
    void Hand() const {
        // The absolute value makes the finger bounce: it is at the place for a moment and up to 16
        // units away between taps.
        float nearer = std::abs(std::sin(_brush.Time * 4)) * 16, size = 78;
        _brush.To.Sign(
            _brush.DrawOrder, _brush.On, {size * 0.25f + nearer, -size * 0.45f - nearer}, size,
            {.Code = 0xF1B7, .Tint = {1, 1, 1}, .Outline = {0.05f, 0.09f, 0.2f}, .OutlineWidth = 4});
        float part = _brush.Time - std::floor(_brush.Time);
        _brush.To.Ring(_brush.DrawOrder, _brush.On, {0, 0}, 20 + 30 * part, 5, Faded(_brush.Tint, 1 - part));
    }

    // Signs that rise out of it one after the other, and fade.
    void Rise(char32_t sign, int count, float size) const {
        for (int i = 0; i < count; i++) {
            // One rise takes about 2.2 seconds. The signs share it evenly, so with two of them one
            // is half way when the other starts.
            float round = _brush.Time * 0.45f + float(i) / float(count), part = round - std::floor(round);
            glm::vec2 at{std::sin(part * Turn) * 8 + part * 16, _brush.Half.y * (0.4f + 1.4f * part)};
            // Full from a fifth of the way to three fifths. It can go above 1, so the outline,
            // which does not pass through Faded, clamps it itself.
            float alpha = std::min(part * 5, (1 - part) * 2.5f);
            _brush.To.Sign(_brush.DrawOrder, _brush.On, at, size * (0.6f + 0.4f * part),
                           {.Code = sign,
                            .Tint = Faded(_brush.Tint, alpha),
                            .Outline = {0.09f, 0.1f, 0.18f, std::clamp(alpha, 0.0f, 1.0f)},
                            .OutlineWidth = 3});
        }
    }

  private:
    void Polygon(std::span<const glm::vec2> corners, Color color) const {
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color);
    }

    const EffectBrush& _brush;
    float _reach, _out;  // how far the thing goes, and what flies out of it: fast at first
};

}  // namespace

// A new shape needs a case here, as one without a case draws nothing.
void DrawEffect(EffectShape shape, const EffectBrush& brush) {
    Artist artist(brush);
    switch (shape) {
        case EffectShape::Sparks: return artist.Sparks(8, std::max(brush.Half.x, brush.Half.y));
        case EffectShape::Glow: return artist.Glow();
        case EffectShape::Twinkle: return artist.Twinkle();
        case EffectShape::Rays: return artist.Rays();
        case EffectShape::Burst: return artist.Burst();
        case EffectShape::Confetti: return artist.Confetti();
        case EffectShape::Smoke: return artist.Smoke();
        case EffectShape::Ring: return artist.Ring();
        case EffectShape::Hand: return artist.Hand();
        case EffectShape::Sleep: return artist.Rise(0xF4B2, 2, 44);
        case EffectShape::Work: return artist.Rise(0xF493, 2, 34);
        case EffectShape::Build: return artist.Rise(0xF5B7, 3, 110);
        case EffectShape::Banner: return artist.Banner();
    }
}

}  // namespace engine
