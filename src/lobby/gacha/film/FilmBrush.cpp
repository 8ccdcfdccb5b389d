/*
 * Turns places in interface units into calls on the painter. A brush carries a plane for pictures
 * and shapes, a matrix for people and an alpha; In derives a new brush with all three changed, so
 * what is painted through it moves, scales and fades together. Pictures go through PlaneAt, while
 * the plain shapes build their corners and end in Shape. FilmSets paints a still background once
 * into a texture through a brush of its own and afterwards shows that texture like a picture.
 */
#include "lobby/gacha/film/FilmBrush.h"

#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/Ease.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "engine/world/FigurePicture.h"
#include "engine/world/Material.h"
#include "lobby/gacha/film/FilmPictures.h"

namespace vyr {

namespace {

constexpr float FullTurn = 6.2831853f;

// Turns count clockwise from the top: 0 points up, 0.25 to the right.
glm::vec2 WayOf(float turns) { return {std::sin(turns * FullTurn), std::cos(turns * FullTurn)}; }

// The corners run clockwise from the top, and the first is not repeated at the end.
template <size_t Count>
std::array<glm::vec2, Count> Oval(glm::vec2 middle, glm::vec2 half) {
    std::array<glm::vec2, Count> corners;
    for (size_t i = 0; i < Count; i++) corners[i] = middle + WayOf(float(i) / Count) * half;
    return corners;
}

}  // namespace

// Takes the fraction of a multiple of an irrational-like step, so successive numbers spread out
// instead of clustering: row 0 gives about 0.618, 0.236, 0.854. Counting from number + 1 keeps
// number 0 from giving 0. There are four rows, so row 4 repeats row 0.
float FilmChance(int number, int row) {
    static constexpr float Steps[] = {0.6180340f, 0.7548777f, 0.5698403f, 0.8191725f};
    float value = float(number + 1) * Steps[size_t(row) % std::size(Steps)];
    return value - std::floor(value);
}

// ---- time ----

float FilmTime::Part(float from, float to) const {
    // An empty or reversed span acts as a switch at `from`, which also avoids dividing by zero.
    return to <= from ? float(Now >= from) : std::clamp((Now - from) / (to - from), 0.0f, 1.0f);
}
float FilmTime::Part(float from, float to, EaseType ease) const { return Ease(ease, Part(from, to)); }
float FilmTime::Sway(float period, float start) const {
    // 0 at start, 1 after half a period, 0 again after a whole one.
    return 0.5f - 0.5f * std::cos((Now - start) / period * FullTurn);
}

// ---- places ----

FilmBrush::FilmBrush(Painter& painter, const engine::Order& order, const glm::mat4& world, float alpha)
    : _painter(painter), _order(order), _plane(painter.PlaneOf(world)), _world(world), _alpha(alpha) {}

// Turns the axes first and then stretches each along its new direction, so a stretched column
// keeps its shape when turned. At 90 degrees Right points down, hence clockwise.
Plane FilmBrush::PlaneAt(const FilmSpot& spot) const {
    float angle = glm::radians(spot.Turn), sine = std::sin(angle), cosine = std::cos(angle);
    Plane plane;
    plane.Origin = _plane.ToPixel(spot.At);
    plane.Right = (_plane.Right * cosine - _plane.Up * sine) * (spot.Size * spot.Stretch.x);
    plane.Up = (_plane.Right * sine + _plane.Up * cosine) * (spot.Size * spot.Stretch.y);
    return plane;
}

FilmBrush FilmBrush::In(const FilmSpot& spot) const {
    FilmBrush inner = *this;
    inner._plane = PlaneAt(spot);
    // The matrix for people takes the place and the size, but neither the turn nor the stretch.
    inner._world = glm::scale(glm::translate(_world, glm::vec3(spot.At, 0)), glm::vec3(spot.Size));
    inner._alpha *= spot.Alpha;
    return inner;
}

// ---- pictures and people ----

void FilmBrush::Show(std::string_view name, const FilmSpot& spot, Color tint) const {
    // Asked for before the tests below, so a picture's name is requested even while it is still
    // invisible.
    const FilmPicture& picture = FilmPictures::Get(name);
    if (!picture.Pixels) return;
    Color color = tint.WithAlpha(tint.a * spot.Alpha * _alpha);
    if (color.a <= 0 || spot.Size <= 0 || spot.Shown <= 0) return;
    Plane plane = PlaneAt(spot);
    // The lower left corner measured from the pivot: a pivot of {0, 0.5} puts it at the left edge,
    // half the height down.
    glm::vec2 corner = -spot.Pivot * picture.Size;
    // In its own size it keeps to whole pixels: so it is sharp, and quickly drawn.
    if (spot.Turn == 0) {
        // The corner is what gets rounded, not the pivot: if it falls on pixel 100.4, the whole
        // plane moves back by 0.4.
        glm::vec2 pixel = plane.ToPixel(corner);
        plane.Origin += glm::round(pixel) - pixel;
    }
    // Width and texture part shrink alike, so the picture is uncovered from the left and not
    // squeezed: 0.35 of a picture 1000 wide paints 350 units.
    _painter.Image(_order, plane, {corner.x, corner.y, picture.Size.x * spot.Shown, picture.Size.y},
                   *picture.Pixels, {0, 0, spot.Shown, 1}, color);
    _painter.Keep(picture.Pixels);
}

void FilmBrush::Show(std::shared_ptr<const Texture> picture, glm::vec2 size, const FilmSpot& spot) const {
    glm::vec2 corner = -spot.Pivot * size;
    _painter.Image(_order, PlaneAt(spot), {corner.x, corner.y, size.x, size.y}, *picture, {0, 0, 1, 1},
                   Color::Grey(1, spot.Alpha * _alpha));
    // Only now may the pointer be moved away, since the call above still reads the texture through
    // it.
    _painter.Keep(std::move(picture));
}

void FilmBrush::Person(const FigureLook& look, const FilmPose& pose) const {
    constexpr float Upright = 1.62f;  // metres, with the hair
    // Pixels per metre: a height of 810 gives 500, and 1000 in a brush of double size.
    float scale = pose.Height / Upright * glm::length(glm::vec3(_world[0]));
    glm::vec3 foot(_world * glm::vec4(pose.Foot, 0, 1));
    Joints bones = PoseAt(pose.Clip, pose.Seconds, pose.Turn);
    // The lower foot is put on the given spot. Otherwise ground stays 0 and the lift in the clip
    // remains visible.
    float ground = 0;
    if (pose.StandsOnFoot)
        ground = std::min(bones[int(Bone::LeftFoot)].Place.y, bones[int(Bone::RightFoot)].Place.y);
    // Ground must be measured before this loop, which overwrites the places with those of the
    // world.
    for (Joint& joint : bones) joint.Place = foot + (joint.Place - glm::vec3(0, ground, 0)) * scale;

    Material material;
    material.SetFloat("_Depth", 0);  // among widgets, what comes later lies above
    // A copy, as the caller's look must keep its shadow and number.
    FigureLook shown = look;
    shown.HasShadow = false;
    Color shade = pose.Shade;
    if (pose.IsShadow) {
        shade = Color::Hex(0x0C1833);
        shown.Number.clear();
    }
    material.SetColor("_Color", shade.WithAlpha(shade.a * _alpha));
    // The shade lies over the rim, too, which shines all the same.
    if (pose.Rim.a > 0)
        material.SetColor("_OutLineColor",
                          {pose.Rim.r / shade.r, pose.Rim.g / shade.g, pose.Rim.b / shade.b, 1});
    DrawFigure(_painter, _painter.GetView(), _order, {bones, scale, foot.y}, shown, material);
}

void FilmBrush::Letters(std::string_view text, glm::vec2 middle, float height, Color color, Color rim) const {
    constexpr int Size = 96;  // letters are made up to a certain one
    // Text is laid out at 96 and enlarged by the plane, so a height of 480 means a scale of 5. The
    // outline distance is in layout units and grows along with it.
    float scale = height / Size;
    TextStyle style{
        .FontSize = Size, .IsBold = true, .UseMarkup = false, .Overflow = TextOverflow::ResizeFreely};
    TextLayout layout = LayOutText(text, style);
    TextPaint paint{.Tint = color.WithAlpha(color.a * _alpha),
                    .Effect = TextPaint::Outline,
                    .EffectColor = rim,
                    .EffectDistance = glm::vec2(Size / 14),
                    .Alignment = 0};
    _painter.Text(_order, PlaneAt({.At = middle, .Size = scale}), {0, layout.Height / 2}, layout, paint);
}

// ---- plain shapes ----

void FilmBrush::Shape(std::span<const glm::vec2> corners, Color color) const {
    // The brush's alpha is applied here for the shapes built on it, so they pass their colours on
    // without it.
    color.a *= _alpha;
    if (color.a > 0) _painter.Polygon(_order, _plane, corners, color);
}

float FilmBrush::HalfWidth() const {
    // Half the screen in pixels divided by pixels per unit: 2400 pixels at 1.25 per unit give 960.
    // The lower bound prevents a division by zero in a brush shrunk to nothing.
    return _painter.GetView().Area.width / 2 / std::max(glm::length(_plane.Right), 1e-4f);
}

void FilmBrush::Fill(Color color) const {
    color.a *= _alpha;
    if (color.a <= 0) return;
    Rect screen = _painter.GetView().Area;
    // Uses a plain plane rather than that of the brush, so a shaken or enlarged brush still covers
    // exactly the screen.
    _painter.Box(_order, {}, {screen.x, -screen.Top(), screen.width, screen.height}, color);
}

void FilmBrush::Disc(glm::vec2 middle, glm::vec2 half, Color color) const {
    Shape(Oval<48>(middle, half), color);
}

// Two halves, whose edges do not cross.
void FilmBrush::Ring(glm::vec2 middle, glm::vec2 half, float width, Color color) const {
    constexpr int Steps = 24;
    // A width beyond the radius gives a full disc instead of an inner edge turned inside out.
    glm::vec2 inner = glm::max(half - width, glm::vec2(0));
    for (float start : {0.0f, 0.5f}) {
        std::array<glm::vec2, 2 * (Steps + 1)> corners;
        for (int i = 0; i <= Steps; i++) {
            glm::vec2 way = WayOf(start + 0.5f * float(i) / Steps);
            // The outer edge is filled from the front and the inner one from the back, so the
            // outline goes out along one and returns along the other: step 24 writes corners 24
            // and 25 of the 50.
            corners[size_t(i)] = middle + way * half;
            corners[corners.size() - 1 - size_t(i)] = middle + way * inner;
        }
        Shape(corners, color);
    }
}

// Even corners reach 0.78 to 1 of the radius, odd ones 0.52 to 0.64. Each is also shifted by less
// than half a step, so their order round the middle holds and the outline does not cross itself.
// Another form gives other numbers, and the same form the same star every time.
void FilmBrush::Star(glm::vec2 middle, float radius, int spikes, Color color, int form) const {
    if (radius <= 0) return;
    std::vector<glm::vec2> corners;
    for (int i = 0; i < spikes * 2; i++) {
        float chance = FilmChance(i + form * 31, form);
        float reach = i % 2 == 0 ? 0.78f + 0.22f * chance : 0.52f + 0.12f * chance;
        corners.push_back(middle + WayOf((float(i) + 0.5f * chance) / float(spikes * 2)) * (radius * reach));
    }
    Shape(corners, color);
}

void FilmBrush::Spark(glm::vec2 middle, float radius, Color color) const {
    if (radius <= 0) return;
    std::array<glm::vec2, 8> corners;
    // Every other corner is drawn in to a fifth of the radius, which leaves four thin points.
    for (size_t i = 0; i < corners.size(); i++)
        corners[i] = middle + WayOf(float(i) / 8) * (i % 2 ? radius * 0.2f : radius);
    Shape(corners, color);
}

void FilmBrush::Rays(glm::vec2 middle, float radius, float turn, Color color, int count) const {
    for (int i = 0; i < count; i++) {
        // A ray starts up to 0.2 of a step late and is 0.42 to 0.62 of a step wide, so it ends by
        // 0.82 and never overlaps the next. With 18 rays a step is 20 degrees.
        float start = turn / 360 + (float(i) + 0.2f * FilmChance(i)) / float(count),
              width = (0.42f + 0.2f * FilmChance(i, 1)) / float(count);
        glm::vec2 corners[] = {middle, middle + WayOf(start) * radius,
                               middle + WayOf(start + width) * radius};
        Shape(corners, color);
    }
}

void FilmBrush::SoftRays(glm::vec2 middle, float radius, float turn, Color color, int count) const {
    // The three layers use the same chances, so their rays lie exactly on each other and grow
    // fainter towards the tips.
    for (float part : {1.0f, 0.7f, 0.42f})
        Rays(middle, radius * part, turn, color.WithAlpha(color.a * 0.36f), count);
}

void FilmBrush::Glow(glm::vec2 middle, glm::vec2 half, Color color) const {
    for (float part : {1.0f, 0.76f, 0.52f, 0.3f}) Disc(middle, half * part, color.WithAlpha(color.a * 0.28f));
}

// ---- sets ----

void FilmSets::Show(const FilmBrush& film, const std::string& name, const FilmSpot& spot,
                    const Paint& paint) {
    // While pictures are only being asked for, the painting runs straight on the given brush, so
    // that the pictures within it are named too and no texture is made.
    if (FilmPictures::IsOnlyAsking()) return paint(film);
    std::shared_ptr<const Texture>& set = _sets[name];
    // The set is made in the pixels of the screen: a height of 720 gives a width of 1600.
    float scale = float(Screen::Height()) / Size.y;
    int width = int(std::lround(Size.x * scale)), height = Screen::Height();
    // Painted again only when the height of the screen changes. The name is the sole key, so other
    // content under the same name does not show until Clear. A picture that is not there when this
    // runs stays absent from the stored set.
    if (!set || set->Height() != height) {
        auto picture = std::make_shared<Texture>(width, height);
        View view;
        view.Area = {0, 0, float(width), float(height)};
        view.Eye = {0, 0, -1, 0};
        // Spans the 2400 by 1080 units round the middle, so the painting uses the same coordinates
        // as on the screen.
        view.ToClip = glm::orthoLH_ZO(-Size.x / 2, Size.x / 2, -Size.y / 2, Size.y / 2, -10.0f, 10.0f);
        Painter painter(picture);
        painter.Begin(view);
        paint(FilmBrush(painter, {.Queue = 3000}, glm::mat4(1)));
        painter.End();
        set = picture;
    }
    // The caller's spot and brush apply only here; the stored texture is free of them and can be
    // shown at any place or size.
    film.Show(set, Size, spot);
}

}  // namespace vyr
