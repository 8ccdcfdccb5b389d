/*
 * Draws an effect as it looks at one moment. DrawEffect goes through the parts of a look, DrawCopy
 * works out time, place, size, turn and color for each copy of a part, and a Stroke draws that
 * copy in the part's form. Nothing is kept between calls: what looks random comes from Chance, so
 * the same brush and look give the same picture again. Copies that are not yet begun, already
 * over, too small or too pale are left out early.
 */
#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/Ease.h"
#include "engine/draw/BoxLook.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"
#include "engine/world/EffectLook.h"

namespace engine {
namespace {

constexpr Color Ink = Color::Hex(0x161A2E);

// From 0 to 1, the same for a number at each run.
float Chance(int number, int row) {
    // Rows 0 to 2 give a number three values of its own; row 3 would repeat row 0 of the next
    // number.
    float value = std::sin(float(number * 3 + row) * 12.9898f + 4.1f) * 43758.547f;
    return value - std::floor(value);
}

// 0 degrees points up and 90 to the right, unlike the usual angle that starts at the right.
glm::vec2 WayOf(float degrees) {
    float angle = glm::radians(degrees);
    return {std::sin(angle), std::cos(angle)};
}

Color Faded(Color color, float alpha) { return color.WithAlpha(color.a * std::clamp(alpha, 0.0f, 1.0f)); }

// One copy of a part, at one moment. Sizes are those of its plane, which is turned but not stretched.
struct Stroke {
    // Held by reference, so a Stroke must not outlive its brush; DrawCopy uses it within a single
    // statement.
    const EffectBrush& Brush;
    Plane On;
    float Size;
    Color Tint;

    void Shape(std::span<const glm::vec2> corners, Color color) const {
        Brush.To.Polygon(Brush.DrawOrder, On, corners, color);
    }

    void Disc(float radius, float alpha) const {
        glm::vec2 corners[28];
        for (int i = 0; i < 28; i++) corners[i] = WayOf(float(i) * 360 / 28) * radius;
        Shape(corners, Faded(Tint, alpha));
    }
    void Glow() const {  // the inner discs lie over the outer ones
        // One disc covers the rim and all seven the middle, where 16% each comes to about 70% with
        // ordinary blending.
        for (float part : {1.0f, 0.88f, 0.76f, 0.64f, 0.52f, 0.4f, 0.28f}) Disc(Size / 2 * part, 0.16f);
    }

    void Spark() const {
        glm::vec2 corners[8];
        // Even corners are the tips at half the size, odd ones the notches near the middle, which
        // makes a star with four points.
        for (int i = 0; i < 8; i++) corners[i] = WayOf(float(i) * 45) * (Size * (i % 2 ? 0.11f : 0.5f));
        Shape(corners, Tint);
    }
    void Streak() const {
        float half = Size / 2, thick = std::max(Size * 0.09f, 2.0f);
        // Widest at 0.4 of the way to the upper end, so the long tail lies behind; with IsOutward
        // the short end points away from the middle.
        glm::vec2 corners[] = {{0, -half}, {thick, half * 0.4f}, {0, half}, {-thick, half * 0.4f}};
        Shape(corners, Tint);
    }

    void Rays() const {
        constexpr int count = 12;
        for (int i = 0; i < count; i++) {
            float from = float(i) * 360 / count;
            for (float part : {1.0f, 0.9f, 0.8f, 0.7f, 0.6f, 0.5f, 0.4f}) {  // paler and paler
                // Each ray fills 15 of its 30 degrees and leaves the rest as a gap. The shorter
                // triangles lie over the longer ones, so the color gathers toward the middle.
                glm::vec2 corners[] = {{0, 0},
                                       WayOf(from) * (Size / 2 * part),
                                       WayOf(from + 180.0f / count) * (Size / 2 * part)};
                Shape(corners, Faded(Tint, 0.18f));
            }
        }
    }

    // Soft edges around the thing.
    void Edge() const {
        constexpr int layers = 4;
        for (int i = 0; i < layers; i++) {
            // The frames grow by 5 but are 6 wide, so they overlap and leave no gap. Their alpha
            // falls from full over 0.75 and 0.5 to 0.25 of the tint's.
            glm::vec2 half = Brush.Half + (5.0f * float(i) + 6);
            BoxLook look{.Upper = {0, 0, 0, 0},
                         .Lower = {0, 0, 0, 0},
                         .Radius = 22 + 5.0f * float(i),
                         .Edge = Tint.WithAlpha(1),
                         .EdgeWidth = 6};
            Brush.To.RoundBox(Brush.DrawOrder, On, {-half.x, -half.y, 2 * half.x, 2 * half.y}, look,
                              Color::Grey(1, Tint.a * (1 - float(i) / layers)));
        }
    }

    // Across the whole screen, behind words; stripes run through it.
    void Band() const {
        constexpr int stripes = 7;
        constexpr float line = 7;
        float width = Brush.Half.x * 3, height = Size / 2;
        // While the band is lower than this, its two border lines would run out of it.
        if (height < line) return;
        auto box = [&](float bottom, float top, Color color) {
            glm::vec2 corners[] = {{-width, bottom}, {width, bottom}, {width, top}, {-width, top}};
            Shape(corners, color);
        };
        box(-height, height, Color::Hex(0x0C1833, 0.86f * Tint.a));
        for (int i = 0; i < stripes; i++) {
            // The fraction of round carries a stripe from one side to the other and then starts it
            // again: 0.25 with a width of 300 puts it at -150. Each stripe has its own start,
            // speed and breadth from Chance.
            float round = Chance(i, 0) + Brush.Time * (0.5f + 0.5f * Chance(i, 1)),
                  left = ((round - std::floor(round)) * 2 - 1) * width, wide = 30 + 70 * Chance(i, 2);
            glm::vec2 corners[] = {{left, -height},
                                   {left + wide, -height},
                                   {left + wide + height, height},
                                   {left + height, height}};
            Shape(corners, Faded(Tint, 0.13f));
        }
        box(height - line, height, Tint);
        box(-height, line - height, Tint);
    }

    void Picture(const Texture& picture) const {
        glm::vec2 size{picture.Width(), picture.Height()};
        // The longer side becomes Size and the other keeps its proportion: 200 x 100 at a Size of
        // 50 is drawn 50 x 25.
        size *= Size / std::max(size.x, size.y);
        Brush.To.Image(Brush.DrawOrder, On, {-size.x / 2, -size.y / 2, size.x, size.y}, picture, {0, 0, 1, 1},
                       Tint);
    }

    void Letters() const {
        constexpr int lines = 96;  // letters are made up to a certain size
        // The text is laid out at a fixed size and the plane is scaled instead: a Size of 48
        // halves both axes.
        Plane plane{On.Origin, On.Right * (Size / lines), On.Up * (Size / lines)};
        TextLayout text = LayOutText(
            Brush.Label,
            {.FontSize = lines, .IsBold = true, .UseMarkup = false, .Overflow = TextOverflow::ResizeFreely});
        Brush.To.Text(Brush.DrawOrder, plane, {0, text.Height / 2}, text,
                      {.Tint = Tint,
                       .Effect = TextPaint::Outline,
                       .EffectColor = Ink,
                       .EffectDistance = glm::vec2(7),
                       .Alignment = 0});
    }

    void Draw(const EffectPart& part) const {
        switch (part.Form) {
            case EffectForm::Picture: return Picture(*part.Picture);
            case EffectForm::Sign:
                return Brush.To.Sign(Brush.DrawOrder, On, {0, 0}, Size,
                                     {part.Sign, Tint, Ink.WithAlpha(Tint.a), 4});
            case EffectForm::Letters: return Letters();
            case EffectForm::Ring:
                return Brush.To.Ring(Brush.DrawOrder, On, {0, 0}, Size / 2, std::max(Size * 0.06f, 3.0f),
                                     Tint);
            case EffectForm::Disc: return Disc(Size / 2, 1);
            case EffectForm::Glow: return Glow();
            case EffectForm::Spark: return Spark();
            case EffectForm::Streak: return Streak();
            case EffectForm::Rays: return Rays();
            case EffectForm::Edge: return Edge();
            case EffectForm::Band: return Band();
        }
    }
};

void DrawCopy(const EffectPart& part, const EffectBrush& brush, int index) {
    constexpr float smallest = 70, largest = 200, widest = 320;
    float time, round = 0;
    if (brush.Loops) {
        // Copies are spread evenly over a round, and Start, End and Delay play no role. With Time
        // 5, Round 2 and Count 4, copy 1 gets 2.5 + 0.25 = 2.75: two rounds are over and time is
        // 0.75.
        time = brush.Time / part.Round + float(index) / float(part.Count);
        time -= round = std::floor(time);
    } else {
        // Each copy starts one Delay after the one before. With Start 0.2, End 0.8 and Delay 0.1,
        // copy 2 at Part 0.7 is at 0.3 / 0.6 = 0.5 of its time.
        time = (brush.Part - part.Start - part.Delay * float(index)) / (part.End - part.Start);
    }
    if (time < 0 || time > 1) return;
    float moved = Ease(part.Ease, time);
    // The tracks are written for a thing 100 across: with a Half of 60 x 40 the shorter side is
    // 80, so unit is 0.8. The limits hold it between 0.7 and 2.
    float unit =
        part.IsFixed ? 1 : std::clamp(2 * std::min(brush.Half.x, brush.Half.y), smallest, largest) / 100;
    // The ease shapes size and movement, while alpha follows the plain time.
    float size = part.Size.At(moved) * unit, alpha = part.Alpha.At(time) / 100;
    if (size < 2 || alpha <= 0.01f) return;

    // A full circle is divided by Count, or the last copy would lie on the first. A narrower fan
    // runs from edge to edge: 90 degrees with 3 copies gives -45, 0 and 45, and a single copy goes
    // straight up.
    float away = part.Fan >= 360
                     ? 360 * float(index) / float(part.Count)
                     : part.Fan * (part.Count == 1 ? 0 : float(index) / float(part.Count - 1) - 0.5f);
    glm::vec2 place{part.X.At(moved) * unit, part.Y.At(moved) * unit};
    // Counts on through the rounds, so that a looping copy gets new chances each time it starts
    // again.
    int number = index + part.Count * int(round);
    float reach = 1;
    if (part.Form == EffectForm::Picture && part.Count > 1) {  // things don't fly in ranks
        // Moves a copy by at most half of its share of the fan to either side; its reach then
        // varies from 0.7 to 1.2.
        away += (Chance(number, 0) - 0.5f) * part.Fan / float(part.Count);
        reach = 0.7f + 0.5f * Chance(number, 1);
    }
    if (part.IsInside) place += (glm::vec2(Chance(number, 0), Chance(number, 1)) * 2.0f - 1.0f) * brush.Half;
    // Out is in percent of the thing's half sizes, so 100 ends on an ellipse that touches its
    // edges, up to 320 each way.
    place += WayOf(away) * glm::min(brush.Half, widest) * (reach * part.Out.At(moved) / 100);

    float angle = glm::radians(part.Turn.At(moved) + (part.IsOutward ? away : 0)), sine = std::sin(angle),
          cosine = std::cos(angle);
    Plane plane{brush.On.ToPixel(place), brush.On.Right * cosine - brush.On.Up * sine,
                brush.On.Right * sine + brush.On.Up * cosine};
    // The part's own colors take turns by index. Their alpha is dropped; that of the brush's tint
    // still fades them.
    Color color = part.Colors.empty() ? brush.Tint : part.Colors[size_t(index) % part.Colors.size()];
    Stroke{brush, plane, size, Faded(color.WithAlpha(1), alpha * brush.Tint.a)}.Draw(part);
}

}  // namespace

void DrawEffect(const EffectLook& look, const EffectBrush& brush) {
    for (const EffectPart& part : look) {
        if (part.Form == EffectForm::Letters && brush.Label.empty()) continue;
        for (int i = 0; i < part.Count; i++) DrawCopy(part, brush, i);
    }
}

}  // namespace engine
