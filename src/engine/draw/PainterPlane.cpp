// What the painter draws on the plane of an object: boxes, pictures, signs and letters, as widgets are made
// of.
#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/draw/Drawing.h"
#include "engine/draw/Emoji.h"
#include "engine/draw/Font.h"
#include "engine/draw/PainterParts.h"
#include "engine/draw/TextLayout.h"

namespace engine {

// Lays flat things, given in the units of an object's plane, into the lists of _parts as places in
// pixels, and tells Add which run of entries belongs together. PlaneOf projects the object's
// origin and two axes once; the other methods reckon from that plane. Text passes through
// AddLetters, first for its effect and then for itself, and AddEmoji hands its emoji on to Picture
// and Image. Entries hold bare addresses of glyphs and textures, which must live until the view is
// drawn; Keep sees to that for pictures made on the way.
Plane Painter::PlaneOf(const glm::mat4& objectToWorld) const {
    glm::mat4 toClip = _view.ToClip * objectToWorld;
    // An origin at or behind the camera gives a plane of no size. Its scale is 0, so the tests for
    // small sizes in AddLetters, Sign and Picture then leave everything out.
    if (toClip[3].w < 1e-4f) return {{0, 0}, {0, 0}, {0, 0}};
    auto pixel = [&](glm::vec4 place) {
        float w = std::max(place.w, 1e-5f);
        return glm::vec2(_view.Area.x + (place.x / w + 1) * 0.5f * _view.Area.width,
                         _view.Area.y + (1 - place.y / w) * 0.5f * _view.Area.height);
    };
    Plane plane;
    plane.Origin = pixel(toClip[3]);
    // Axes are differences between projected places, one unit apart. Perspective within the plane
    // is lost by this: what is parallel on the object stays parallel. As pixels count downwards,
    // Up has a negative y on an upright object.
    plane.Right = pixel(toClip[3] + toClip[0]) - plane.Origin;
    plane.Up = pixel(toClip[3] + toClip[1]) - plane.Origin;
    return plane;
}

static Slab SlabOf(const Plane& plane, Rect area) {
    return {plane.ToPixel({area.x, area.y}), plane.Right * area.width, plane.Up * area.height};
}

void Painter::Box(const Order& order, const Plane& plane, Rect area, Color lower, Color upper) {
    _parts->Boxes.push_back({SlabOf(plane, area), Shade(lower), Shade(upper)});
    Add(order, Kind::Boxes, _parts->Boxes.size() - 1, _parts->Boxes.size());
}

void Painter::Frame(const Order& order, const Plane& plane, Rect area, float width, Color color) {
    size_t first = _parts->Boxes.size();
    // The lower and upper sides take the full width and the others what is left between them, so
    // no corner is covered twice, which would show in a translucent colour. A height of 40 with a
    // width of 2 leaves 36.
    float inner = area.height - 2 * width;
    for (Rect side :
         {Rect{area.x, area.y, area.width, width}, Rect{area.x, area.Top() - width, area.width, width},
          Rect{area.x, area.y + width, width, inner},
          Rect{area.Right() - width, area.y + width, width, inner}}) {
        _parts->Boxes.push_back({SlabOf(plane, side), Shade(color), Shade(color)});
    }
    Add(order, Kind::Boxes, first, _parts->Boxes.size());
}

void Painter::RoundBox(const Order& order, const Plane& plane, Rect area, const BoxLook& look, Color tint) {
    _parts->RoundBoxes.push_back({SlabOf(plane, area), look, glm::length(plane.Up), tint});
    if (_isGrey) {
        BoxLook& grey = _parts->RoundBoxes.back().Look;
        for (Color* color : {&grey.Upper, &grey.Lower, &grey.Edge, &grey.LipColor}) *color = color->ToGrey();
    }
    Add(order, Kind::RoundBoxes, _parts->RoundBoxes.size() - 1, _parts->RoundBoxes.size());
}

void Painter::Polygon(const Order& order, const Plane& plane, std::span<const glm::vec2> corners, Color lower,
                      Color upper) {
    size_t first = _parts->Corners.size();
    for (glm::vec2 corner : corners) _parts->Corners.push_back(plane.ToPixel(corner));
    _parts->Polygons.push_back({uint32_t(first), uint32_t(corners.size()), Texture::ToPixel(Shade(upper)),
                                Texture::ToPixel(Shade(lower))});
    Add(order, Kind::Polygons, _parts->Polygons.size() - 1, _parts->Polygons.size());
}

void Painter::Ring(const Order& order, const Plane& plane, glm::vec2 middle, float radius, float width,
                   Color color, float part) {
    // Both measures are scaled by the length of Up alone, so a slanted plane doesn't squeeze the
    // ring. Radius 10 and width 2 at 3 pixels a unit give the arc 27 and 6.
    float scale = glm::length(plane.Up);
    Arc arc{plane.ToPixel(middle), (radius - width / 2) * scale, width * scale, Sweep(part, false)};
    _parts->Arcs.push_back({arc, Texture::ToPixel(Shade(color))});
    Add(order, Kind::Arcs, _parts->Arcs.size() - 1, _parts->Arcs.size());
}

// A vector file in the size of its place, which is moved to whole pixels, so that it is sharp.
const Texture* Painter::DrawnFor(Slab& place, const Texture& picture, Rect uv) {
    constexpr float Longest = 4096;
    // The size is that of the whole picture, of which uv may show a piece: 100 pixels for a
    // uv.width of 0.5 ask for a drawing 200 wide.
    float width = glm::length(place.Along) / std::abs(uv.width),
          height = glm::length(place.Up) / std::abs(uv.height);
    // Written as a negation, so that a size that is not a number, as from 0 / 0, is turned away
    // too. The given picture is then used and the place stays.
    if (!(width >= 1 && height >= 1 && width < Longest && height < Longest)) return &picture;
    if (place.IsUpright() && uv.width == 1 && uv.height == 1) {
        // The corner is the lower left one, so its y is the larger. A place from (10.4, 50.6) to
        // (30.7, 40.8) becomes (10, 51) to (31, 41), and the drawing 21 by 10 pixels.
        glm::vec2 corner = glm::round(place.Corner), end = glm::round(place.Corner + place.Along + place.Up);
        if (end.x <= corner.x || end.y >= corner.y) return &picture;
        place = {corner, {end.x - corner.x, 0}, {0, end.y - corner.y}};
        width = place.Along.x, height = -place.Up.y;
    }
    std::shared_ptr<const Texture> drawn =
        picture.GetDrawing()->At(int(std::lround(width)), int(std::lround(height)));
    Keep(drawn);
    return drawn.get();
}

void Painter::Image(const Order& order, const Plane& plane, Rect area, const Texture& picture, Rect uv,
                    Color tint) {
    Slab place = SlabOf(plane, area);
    const Texture* shown = &picture;
    // DrawnFor may move the place, so it has to run before the place is stored. Without a target
    // no drawing is asked for.
    if (picture.GetDrawing() && _target) shown = DrawnFor(place, picture, uv);
    _parts->Images.push_back({place, shown, uv, tint, _isGrey});
    Add(order, Kind::Images, _parts->Images.size() - 1, _parts->Images.size());
}

void Painter::Keep(std::shared_ptr<const Texture> picture) { _parts->Kept.push_back(std::move(picture)); }

void Painter::Text(const Order& order, const Plane& plane, glm::vec2 at, const TextLayout& text,
                   const TextPaint& paint) {
    size_t first = _parts->Letters.size(), firstSkewed = _parts->SkewedLetters.size();
    bool isOnlyListed = _isListing && !_target;
    // The effect comes before the letters in the same lists, so that it lies beneath them. A mere
    // listing does without it.
    if (paint.Effect != TextPaint::None && !isOnlyListed) AddLetters(plane, at, text, paint, true);
    bool hasEmoji = AddLetters(plane, at, text, paint, false);
    size_t firstPart = _parts->All.size();
    Add(order, Kind::Letters, first, _parts->Letters.size());
    Add(order, Kind::SkewedLetters, firstSkewed, _parts->SkewedLetters.size());
    // Whatever parts the two calls of Add have left behind firstPart get the marks. Emoji follow
    // after this loop, so their parts are not marked as text.
    for (size_t i = firstPart; i < _parts->All.size() && _isListing; i++) {
        _parts->All[i].IsText = true;
        _parts->All[i].IsCut = text.IsCut;
    }
    if (hasEmoji) AddEmoji(order, plane, at, text, paint);
}

// Its own measures say where a sign stands on its line; here its shape is what stands in the middle.
void Painter::Sign(const Order& order, const Plane& plane, glm::vec2 middle, float size,
                   const SignPaint& sign) {
    float scale = glm::length(plane.Up);
    int pixels = std::clamp(int(std::lround(size * scale)), 1, Font::MaxSize);
    Font& font = Font::Signs(pixels);
    const Glyph& shape = font.Of(sign.Code);
    if (size * scale < 3 || shape.Width == 0) return;
    bool isExact = size * scale <= Font::MaxSize && plane.Right.y == 0 && plane.Right.x > 0;
    float unit = size / float(pixels);
    size_t first = _parts->Letters.size(), firstSkewed = _parts->SkewedLetters.size();
    auto add = [&](const Glyph& glyph, Color color) {
        Texture::Pixel pixel = Texture::ToPixel(Shade(color));
        if (isExact) {
            glm::vec2 place = plane.ToPixel(middle) - glm::vec2(glyph.Width, glyph.Height) * 0.5f;
            _parts->Letters.push_back(
                {&glyph, int(std::lround(place.x)), int(std::lround(place.y)), pixel, pixel});
        } else {
            float width = float(glyph.Width) * unit, height = float(glyph.Height) * unit;
            Rect area{middle.x - width / 2, middle.y - height / 2, width, height};
            _parts->SkewedLetters.push_back({&glyph, SlabOf(plane, area), pixel});
        }
    };
    // Counted in pixels of the glyph, and at least 1, so that a thin outline doesn't vanish. Size
    // 32 at 64 pixels makes unit 0.5, and a width of 1 gives 2.
    int outline = std::clamp(int(std::lround(sign.OutlineWidth / unit)), 1, 16);
    if (sign.OutlineWidth > 0) add(font.OutlineOf(sign.Code, outline), sign.Outline);
    add(shape, sign.Tint);
    Add(order, Kind::Letters, first, _parts->Letters.size());
    Add(order, Kind::SkewedLetters, firstSkewed, _parts->SkewedLetters.size());
}

void Painter::Picture(const Order& order, const Plane& plane, glm::vec2 middle, float size,
                      const Emoji& emoji, Color tint) {
    float scale = glm::length(plane.Up);
    int pixels = int(std::lround(size * scale));
    if (pixels < 2) return;
    std::shared_ptr<const Texture> picture = emoji.Picture(pixels);
    if (!picture) return;
    // Up to the limit a pixel of the picture covers one of the screen, which is 1 / scale on the
    // plane. Beyond it the picture is stretched.
    float unit = pixels > Emoji::MaxSize ? size / Emoji::MaxSize : 1 / scale;  // of its pixels on the plane
    float width = float(picture->Width()) * unit, height = float(picture->Height()) * unit;
    Image(order, plane, {middle.x - width / 2, middle.y - height / 2, width, height}, *picture, {0, 0, 1, 1},
          tint);
    // Image has stored the bare address, which moving the pointer doesn't change. This must stay
    // last, as picture is empty afterwards.
    Keep(std::move(picture));
}

void Painter::AddEmoji(const Order& order, const Plane& plane, glm::vec2 at, const TextLayout& text,
                       const TextPaint& paint) {
    Font& font = Font::Get(text.FontSize);
    float size = float(text.FontSize), top = at.y;
    for (const TextLayout::Line& line : text.Lines) {
        float left = at.x - line.Width * 0.5f * float(paint.Alignment + 1);
        for (uint32_t i = line.First; i < line.First + line.Count; i++) {
            const TextLayout::Letter& letter = text.Letters[i];
            const Glyph& shape = font.Of(letter.Code);
            if (!shape.IsEmoji) continue;
            glm::vec2 middle{left + letter.X + shape.Advance / 2, top - size * 0.57f};
            Picture(order, plane, middle, size, {.Code = letter.Code}, Color::Grey(1, paint.Tint.a));
        }
        top -= text.LineHeight;
    }
}

bool Painter::AddLetters(const Plane& plane, glm::vec2 at, const TextLayout& text, const TextPaint& paint,
                         bool isEffect) {
    float scaleX = glm::length(plane.Right), scaleY = glm::length(plane.Up);
    bool isUpright = plane.Right.y == 0 && plane.Up.x == 0 && plane.Right.x > 0 && plane.Up.y < 0;
    // Small letters are drawn at the very size that they have in the picture.
    int size = int(std::lround(float(text.FontSize) * scaleY));
    // False also keeps Text from calling AddEmoji, so tiny text loses its emoji too.
    if (size < 3) return false;
    bool isExact = isUpright && std::abs(scaleX - scaleY) < 0.02f * scaleY && size <= Font::MaxSize;
    size = std::min(size, Font::MaxSize);
    Font& regular = Font::Get(size);
    Font& bold = Font::Get(size, true);
    float unit = float(text.FontSize) / float(size);  // a pixel of the letter's shape on the plane
    bool isOutline = isEffect && paint.Effect == TextPaint::Outline;
    int outline = std::clamp(
        int(std::lround(std::max(std::abs(paint.EffectDistance.x), std::abs(paint.EffectDistance.y)) / unit)),
        1, 16);
    // EffectDistance counts y downwards and the plane upwards, hence the sign. An outline isn't
    // moved, but gets other glyphs below.
    if (isEffect && !isOutline) at += glm::vec2(paint.EffectDistance.x, -paint.EffectDistance.y);
    struct Ink {
        Texture::Pixel Upper, Lower;
    };
    auto inkOf = [&](Color color) -> Ink {
        // The letter's alpha weighs in, so faded text has a faded effect: 0.5 and 0.8 give 0.4.
        if (isEffect) color = paint.EffectColor.WithAlpha(paint.EffectColor.a * color.a);
        return {Texture::ToPixel(Shade(isEffect ? color : color * paint.Upper)),
                Texture::ToPixel(Shade(isEffect ? color : color * paint.Lower))};
    };
    const Ink own = inkOf(paint.Tint);

    float top = at.y;
    bool hasEmoji = false;
    for (const TextLayout::Line& line : text.Lines) {
        float left = at.x - line.Width * 0.5f * float(paint.Alignment + 1);
        float baseline = top - Font::Ascent * float(text.FontSize);
        top -= text.LineHeight;
        const glm::vec2 start = plane.ToPixel({left, baseline});
        const int row = int(std::lround(start.y));
        for (uint32_t i = line.First; i < line.First + line.Count; i++) {
            const TextLayout::Letter& letter = text.Letters[i];
            Font& font = letter.IsBold ? bold : regular;
            float pen = start.x + letter.X * plane.Right.x;
            // The pen in quarters of a pixel: 10.3 gives 41, which is pixel 10 (41 >> 2) and a
            // glyph shifted by one quarter (41 & 3). A font without quarters gets a multiple of 4,
            // so no shift. Left of zero it holds too: -1 is pixel -1 and three quarters.
            int quarters = !isExact             ? 0
                           : font.HasQuarters() ? int(std::lround(pen * 4))
                                                : int(std::lround(pen)) * 4;
            const Glyph& shape = isOutline ? font.OutlineOf(letter.Code, outline, quarters & 3)
                                           : font.Of(letter.Code, quarters & 3);
            hasEmoji |= shape.IsEmoji;
            if (shape.Width == 0 || shape.IsEmoji) continue;
            // OwnColor is a mark and no index, so it is tested before Colors is read. Coloured
            // letters take just the alpha of the tint.
            const Ink ink = letter.Color == TextLayout::OwnColor
                                ? own
                                : inkOf(text.Colors[letter.Color] * Color::Grey(1, paint.Tint.a));
            if (isExact) {
                _parts->Letters.push_back(
                    {&shape, (quarters >> 2) + shape.Left, row - shape.Top, ink.Upper, ink.Lower});
            } else {
                Rect area{left + letter.X + float(shape.Left) * unit,
                          baseline + float(shape.Top - shape.Height) * unit, float(shape.Width) * unit,
                          float(shape.Height) * unit};
                _parts->SkewedLetters.push_back({&shape, SlabOf(plane, area), ink.Upper});
            }
        }
    }
    return hasEmoji;
}

}  // namespace engine
