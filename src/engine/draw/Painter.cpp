#include "engine/draw/Painter.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/vec4.hpp>

#include "engine/draw/BoxLook.h"
#include "engine/draw/Emoji.h"
#include "engine/draw/Font.h"
#include "engine/draw/Raster.h"
#include "engine/draw/TextLayout.h"

namespace engine {

enum class Painter::Kind : uint8_t {
    Triangles,
    Shapes,
    Boxes,
    RoundBoxes,
    Arcs,
    Polygons,
    Images,
    Letters,
    SkewedLetters
};

// What a view is made of: the parts in the order in which they came, and for each kind what they consist of.
struct Painter::Parts {
    struct Clip {
        PixelBox Box;
        uint32_t FirstMask = 0, MaskCount = 0;
    };
    struct Part {
        uint64_t Key;  // queue, panel, depth
        float Distance;
        uint32_t First, Count;
        uint32_t Subject, Clip;
        Kind What;
    };
    struct BoxPart {
        Slab Place;
        Color Lower, Upper;
    };
    struct RoundBoxPart {
        Slab Place;
        BoxLook Look;
        float PixelsPerUnit;
        Color Tint;
    };
    struct ArcPart {
        Arc Place;
        Texture::Pixel Color;
    };
    struct PolygonPart {
        uint32_t First, Count;
        Texture::Pixel Upper, Lower;
    };
    struct ImagePart {
        Slab Place;
        const Texture* Picture;
        Rect Uv;
        Color Tint;
        bool IsGrey;
    };
    struct LetterPart {
        const Glyph* Shape;
        int X, Y;
        Texture::Pixel Upper, Lower;
    };
    struct SkewedLetterPart {
        const Glyph* Shape;
        Slab Place;
        Texture::Pixel Color;
    };
    struct ShapePart {
        uint32_t First, Count;  // corners
        Texture::Pixel Color;
        TriangleFill Fill;
    };
    struct TrianglePart {
        Corner Corners[3];
        TriangleFill Fill;
    };

    std::vector<Part> All;
    std::vector<BoxPart> Boxes;
    std::vector<RoundBoxPart> RoundBoxes;
    std::vector<ArcPart> Arcs;
    std::vector<PolygonPart> Polygons;
    std::vector<glm::vec2> Corners;  // of polygons
    std::vector<ImagePart> Images;
    std::vector<LetterPart> Letters;
    std::vector<SkewedLetterPart> SkewedLetters;
    std::vector<TrianglePart> Triangles;
    std::vector<ShapePart> Shapes;
    std::vector<glm::vec3> ShapeCorners;  // pixels and depth
    std::vector<Clip> Clips;
    std::vector<Mask> Masks;
    std::vector<std::shared_ptr<const Texture>> Kept;
    std::vector<std::pair<std::string, std::string>> Subjects;  // name and text, while parts are listed

    void Clear() {
        All.clear(), Boxes.clear(), RoundBoxes.clear(), Arcs.clear(), Polygons.clear(), Corners.clear();
        Images.clear(), Letters.clear(), SkewedLetters.clear(), Triangles.clear();
        Shapes.clear(), ShapeCorners.clear();
        Clips.clear(), Masks.clear(), Subjects.clear(), Kept.clear();
    }
    void AddShape(std::span<const Corner> corners, const TriangleFill& fill);
    PixelBox BoundsOf(const Part& part) const;
};

constexpr int QueueHalf = 1 << 15, DepthHalf = 1 << 23;

void Painter::Parts::AddShape(std::span<const Corner> corners, const TriangleFill& fill) {
    Shapes.push_back(
        {uint32_t(ShapeCorners.size()), uint32_t(corners.size()), Texture::ToPixel(corners[0].Tint), fill});
    for (const Corner& corner : corners) ShapeCorners.emplace_back(corner.Place, corner.Depth);
}

static uint64_t KeyOf(const Order& order) {
    auto part = [](int value, int half) { return uint64_t(std::clamp(value, -half, half - 1) + half); };
    return part(order.Queue, QueueHalf) << 48 | part(order.Panel, DepthHalf) << 24 |
           part(order.Depth, DepthHalf);
}

static Order OrderOf(uint64_t key) {
    return {int(key >> 48) - QueueHalf, int(key >> 24 & 0xFFFFFF) - DepthHalf,
            int(key & 0xFFFFFF) - DepthHalf};
}

static PixelBox Unite(PixelBox a, PixelBox b) {
    return {std::min(a.Left, b.Left), std::min(a.Top, b.Top), std::max(a.Right, b.Right),
            std::max(a.Bottom, b.Bottom)};
}

static PixelBox BoxOf(Rect area) {
    return {int(std::lround(area.x)), int(std::lround(area.y)), int(std::lround(area.Right())),
            int(std::lround(area.Top()))};
}

Painter::Painter(std::shared_ptr<Texture> target) : _parts(std::make_unique<Parts>()) {
    SetTarget(std::move(target));
}
Painter::~Painter() = default;

void Painter::SetTarget(std::shared_ptr<Texture> target) {
    _target = std::move(target);
    _raster = _target ? std::make_unique<Raster>(*_target) : nullptr;
}

void Painter::Begin(const View& view) {
    _view = view;
    _parts->Clear();
    ClearClip();
    if (view.Background && _target) {
        PixelBox area = Intersect(_parts->Clips[0].Box, {0, 0, _target->Width(), _target->Height()});
        for (int y = area.Top; y < area.Bottom; y++) {
            std::fill(_target->Row(y) + area.Left, _target->Row(y) + area.Right,
                      Texture::ToPixel(*view.Background));
        }
    }
}

void Painter::SetClip(Rect pixels) {
    PixelBox clip = Intersect(BoxOf(pixels), _parts->Clips[0].Box);
    if (clip != _parts->Clips.back().Box || _parts->Clips.back().MaskCount > 0)
        _parts->Clips.push_back({clip});
    _clip = uint32_t(_parts->Clips.size() - 1);
}

void Painter::ClearClip() {
    _clip = 0;
    if (!_parts->Clips.empty()) return;
    PixelBox area = BoxOf(_view.Area);
    if (_target) area = Intersect(area, {0, 0, _target->Width(), _target->Height()});
    _parts->Clips.push_back({area});
}

// Within the clip that holds now.
void Painter::AddClip(Rect pixels, const Mask* mask) {
    Parts::Clip clip = _parts->Clips[_clip];
    clip.Box = Intersect(clip.Box, BoxOf(pixels));
    if (mask) {
        std::vector<Mask>& masks = _parts->Masks;
        std::vector<Mask> outer(masks.begin() + clip.FirstMask,
                                masks.begin() + clip.FirstMask + clip.MaskCount);
        clip.FirstMask = uint32_t(masks.size());
        masks.insert(masks.end(), outer.begin(), outer.end());
        masks.push_back(*mask);
        clip.MaskCount++;
    }
    _parts->Clips.push_back(clip);
    _clip = uint32_t(_parts->Clips.size() - 1);
}

static Rect PixelsOf(const Plane& plane, Rect area) {
    glm::vec2 a = plane.ToPixel({area.x, area.y}), b = plane.ToPixel({area.Right(), area.Top()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

Painter::Cut::Cut(Painter& painter, const Plane& plane, Rect area, float radius)
    : _painter(painter), _before(painter._clip) {
    Rect pixels = PixelsOf(plane, area);
    Mask mask{.Area = pixels, .Radius = radius * glm::length(plane.Up)};
    painter.AddClip(pixels, radius > 0 ? &mask : nullptr);
}

Painter::Cut::Cut(Painter& painter, const Plane& plane, Rect area, float turned, bool isReversed)
    : _painter(painter), _before(painter._clip) {
    Rect pixels = PixelsOf(plane, area);
    Mask mask{.Area = pixels, .Part = Sweep(turned, isReversed)};
    painter.AddClip(pixels, &mask);
}

void Painter::Describe(std::string subject, std::string text) {
    _parts->Subjects.emplace_back(std::move(subject), std::move(text));
}

void Painter::Add(const Order& order, Kind kind, size_t first, size_t count) {
    if (count == first) return;
    uint32_t subject = _parts->Subjects.empty() ? 0 : uint32_t(_parts->Subjects.size() - 1);
    _parts->All.push_back(
        {KeyOf(order), order.Distance, uint32_t(first), uint32_t(count - first), subject, _clip, kind});
}

// The world

namespace {

struct ClipCorner {
    glm::vec4 Place;
    glm::vec2 Uv;
    Color Tint;
};

ClipCorner Between(const ClipCorner& a, const ClipCorner& b, float t) {
    return {a.Place + (b.Place - a.Place) * t, a.Uv + (b.Uv - a.Uv) * t, Lerp(a.Tint, b.Tint, t)};
}

// How far a place lies behind the near edge of what the camera sees.
float Behind(const ClipCorner& corner) { return std::min(corner.Place.z, corner.Place.w - 1e-5f); }

Corner Project(const ClipCorner& corner, Rect area) {
    float nearness = 1 / corner.Place.w;
    return {{area.x + (corner.Place.x * nearness + 1) * 0.5f * area.width,
             area.y + (1 - corner.Place.y * nearness) * 0.5f * area.height},
            corner.Place.z * nearness,
            nearness,
            corner.Uv,
            corner.Tint};
}

}  // namespace

// What reaches in front of the near edge is cut off there, which leaves one corner more at most.
static size_t CutAtNearEdge(std::span<const ClipCorner> corners, std::span<ClipCorner> kept) {
    size_t count = 0;
    for (size_t i = 0; i < corners.size(); i++) {
        const ClipCorner &corner = corners[i], &next = corners[(i + 1) % corners.size()];
        float here = Behind(corner), there = Behind(next);
        if (here >= 0) kept[count++] = corner;
        if ((here >= 0) != (there >= 0)) kept[count++] = Between(corner, next, here / (here - there));
    }
    return count;
}

void Painter::Triangles(const Order& order, const Paint& paint, std::span<const Vertex> vertices,
                        std::span<const uint32_t> indices) {
    // Those of a kind that follow each other are one part.
    size_t first = _parts->Triangles.size(), firstShape = _parts->Shapes.size();
    auto endShapes = [&] {
        Add(order, Kind::Shapes, std::exchange(firstShape, _parts->Shapes.size()), _parts->Shapes.size());
    };
    auto endTriangles = [&] {
        Add(order, Kind::Triangles, std::exchange(first, _parts->Triangles.size()), _parts->Triangles.size());
    };
    TriangleFill fill{paint.Picture, paint.Glows, paint.TestsDepth, paint.HidesOthers};
    size_t count = indices.empty() ? vertices.size() : indices.size();
    auto indexAt = [&](size_t i) { return indices.empty() ? i : size_t(indices[i]); };
    constexpr size_t MostCorners = 24;
    for (size_t i = 0; i + 2 < count;) {
        ClipCorner corners[MostCorners], kept[MostCorners + 1];
        size_t cornerCount = 0;
        auto add = [&](size_t index) {
            const Vertex& vertex = vertices[index];
            corners[cornerCount++] = {_view.ToClip * glm::vec4(vertex.Place, 1.0f),
                                      vertex.Uv * paint.UvScale + paint.UvOffset,
                                      Shade(vertex.Tint * paint.Tint)};
        };
        for (size_t k = 0; k < 3; k++) add(indexAt(i + k));
        bool isEven = !paint.Picture && !paint.Glows && corners[0].Tint == corners[1].Tint &&
                      corners[0].Tint == corners[2].Tint;
        // Triangles that go on around one corner in the same plane are one shape, with one edge.
        size_t last = i;
        for (i += 3; isEven && i + 2 < count && cornerCount < MostCorners; i += 3) {
            const Vertex &start = vertices[indexAt(last)], &next = vertices[indexAt(i + 2)];
            if (indexAt(i) != indexAt(last) || indexAt(i + 1) != indexAt(i - 1) || next.Tint != start.Tint)
                break;
            glm::vec3 a = vertices[indexAt(last + 1)].Place - start.Place,
                      b = vertices[indexAt(last + 2)].Place - start.Place, c = next.Place - start.Place;
            glm::vec3 normal = glm::cross(a, b);
            if (std::abs(glm::dot(normal, c)) > 1e-3f * glm::length(normal) * glm::length(c)) break;
            add(indexAt(i + 2));
        }
        size_t keptCount = CutAtNearEdge({corners, cornerCount}, kept);
        if (keptCount < 3) continue;
        if (isEven) {
            endTriangles();
            Corner projected[MostCorners + 1];
            for (size_t k = 0; k < keptCount; k++) projected[k] = Project(kept[k], _view.Area);
            _parts->AddShape({projected, keptCount}, fill);
            continue;
        }
        endShapes();
        for (size_t k = 2; k < keptCount; k++) {
            _parts->Triangles.push_back({{Project(kept[0], _view.Area), Project(kept[k - 1], _view.Area),
                                          Project(kept[k], _view.Area)},
                                         fill});
        }
    }
    endTriangles();
    endShapes();
}

void Painter::Quad(const Order& order, const Paint& paint, const Vertex (&corners)[4]) {
    static constexpr uint32_t indices[] = {0, 1, 2, 0, 2, 3};
    Triangles(order, paint, corners, indices);
}

void Painter::Line(const Order& order, const Paint& paint, glm::vec3 from, glm::vec3 to, float pixels) {
    ClipCorner ends[2] = {{_view.ToClip * glm::vec4(from, 1.0f), {}, Shade(paint.Tint)},
                          {_view.ToClip * glm::vec4(to, 1.0f), {}, Shade(paint.Tint)}};
    float start = Behind(ends[0]), end = Behind(ends[1]);
    if (start < 0 && end < 0) return;
    if (start < 0) ends[0] = Between(ends[0], ends[1], start / (start - end));
    if (end < 0) ends[1] = Between(ends[0], ends[1], start / (start - end));
    Corner a = Project(ends[0], _view.Area), b = Project(ends[1], _view.Area);
    glm::vec2 way = b.Place - a.Place;
    float length = glm::length(way);
    glm::vec2 side =
        length > 0 ? glm::vec2(-way.y, way.x) * (pixels * 0.5f / length) : glm::vec2(0, pixels * 0.5f);
    Corner corners[4] = {a, b, b, a};
    corners[0].Place += side, corners[1].Place += side, corners[2].Place -= side, corners[3].Place -= side;
    size_t first = _parts->Shapes.size();
    _parts->AddShape(corners, {nullptr, false, paint.TestsDepth, paint.HidesOthers});
    Add(order, Kind::Shapes, first, _parts->Shapes.size());
}

// On a plane

Plane Painter::PlaneOf(const glm::mat4& objectToWorld) const {
    glm::mat4 toClip = _view.ToClip * objectToWorld;
    if (toClip[3].w < 1e-4f) return {{0, 0}, {0, 0}, {0, 0}};
    auto pixel = [&](glm::vec4 place) {
        float w = std::max(place.w, 1e-5f);
        return glm::vec2(_view.Area.x + (place.x / w + 1) * 0.5f * _view.Area.width,
                         _view.Area.y + (1 - place.y / w) * 0.5f * _view.Area.height);
    };
    Plane plane;
    plane.Origin = pixel(toClip[3]);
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
    float scale = glm::length(plane.Up);
    Arc arc{plane.ToPixel(middle), (radius - width / 2) * scale, width * scale, Sweep(part, false)};
    _parts->Arcs.push_back({arc, Texture::ToPixel(Shade(color))});
    Add(order, Kind::Arcs, _parts->Arcs.size() - 1, _parts->Arcs.size());
}

void Painter::Image(const Order& order, const Plane& plane, Rect area, const Texture& picture, Rect uv,
                    Color tint) {
    _parts->Images.push_back({SlabOf(plane, area), &picture, uv, tint, _isGrey});
    Add(order, Kind::Images, _parts->Images.size() - 1, _parts->Images.size());
}

void Painter::TextIn(const Order& order, const Plane& plane, Rect area, std::string_view text, int fontSize,
                     Color tint, int alignment) {
    if (area.width < 4 || area.height < 4) return;
    TextLayout layout = LayOutText(
        text, {.FontSize = fontSize, .UseMarkup = false, .Width = area.width, .Height = area.height});
    glm::vec2 at{area.x + area.width * 0.5f * float(alignment + 1),
                 area.y + (area.height + layout.Height) / 2};
    Text(order, plane, at, layout, {.Tint = tint, .Alignment = alignment});
}

void Painter::Keep(std::shared_ptr<const Texture> picture) { _parts->Kept.push_back(std::move(picture)); }

void Painter::Text(const Order& order, const Plane& plane, glm::vec2 at, const TextLayout& text,
                   const TextPaint& paint) {
    size_t first = _parts->Letters.size(), firstSkewed = _parts->SkewedLetters.size();
    if (paint.Effect != TextPaint::None) AddLetters(plane, at, text, paint, true);
    bool hasEmoji = AddLetters(plane, at, text, paint, false);
    Add(order, Kind::Letters, first, _parts->Letters.size());
    Add(order, Kind::SkewedLetters, firstSkewed, _parts->SkewedLetters.size());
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
    float unit = pixels > Emoji::MaxSize ? size / Emoji::MaxSize : 1 / scale;  // of its pixels on the plane
    float width = float(picture->Width()) * unit, height = float(picture->Height()) * unit;
    Image(order, plane, {middle.x - width / 2, middle.y - height / 2, width, height}, *picture, {0, 0, 1, 1},
          tint);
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
    if (isEffect && !isOutline) at += glm::vec2(paint.EffectDistance.x, -paint.EffectDistance.y);

    float top = at.y;
    bool hasEmoji = false;
    for (const TextLayout::Line& line : text.Lines) {
        float left = at.x - line.Width * 0.5f * float(paint.Alignment + 1);
        float baseline = top - Font::Ascent * float(text.FontSize);
        top -= text.LineHeight;
        for (uint32_t i = line.First; i < line.First + line.Count; i++) {
            const TextLayout::Letter& letter = text.Letters[i];
            Font& font = letter.IsBold ? bold : regular;
            const Glyph& shape = isOutline ? font.OutlineOf(letter.Code, outline) : font.Of(letter.Code);
            hasEmoji |= shape.IsEmoji;
            if (shape.Width == 0 || shape.IsEmoji) continue;
            Color color = paint.Tint;
            if (letter.Color != TextLayout::OwnColor)
                color = text.Colors[letter.Color] * Color::Grey(1, paint.Tint.a);
            if (isEffect) color = paint.EffectColor.WithAlpha(paint.EffectColor.a * color.a);
            Texture::Pixel upper = Texture::ToPixel(Shade(isEffect ? color : color * paint.Upper));
            Texture::Pixel lower = Texture::ToPixel(Shade(isEffect ? color : color * paint.Lower));
            if (isExact) {
                glm::vec2 pen = plane.ToPixel({left + letter.X, baseline});
                _parts->Letters.push_back({&shape, int(std::lround(pen.x)) + shape.Left,
                                           int(std::lround(pen.y)) - shape.Top, upper, lower});
            } else {
                Rect area{left + letter.X + float(shape.Left) * unit,
                          baseline + float(shape.Top - shape.Height) * unit, float(shape.Width) * unit,
                          float(shape.Height) * unit};
                _parts->SkewedLetters.push_back({&shape, SlabOf(plane, area), upper});
            }
        }
    }
    return hasEmoji;
}

// The picture

// Parts of one order are drawn as they came.
void Painter::End() {
    auto isBefore = [](const Parts::Part& a, const Parts::Part& b) {
        return a.Key != b.Key ? a.Key < b.Key : a.Distance > b.Distance;
    };
    std::vector<Parts::Part>& all = _parts->All;
    if (!std::is_sorted(all.begin(), all.end(), isBefore)) std::stable_sort(all.begin(), all.end(), isBefore);
    if (_isListing) ListParts();
    if (_target) DrawParts();
    _parts->Clear();
}

void Painter::DrawParts() {
    bool usesDepth = false;
    for (const Parts::TrianglePart& triangle : _parts->Triangles)
        usesDepth |= triangle.Fill.TestsDepth || triangle.Fill.WritesDepth;
    for (const Parts::ShapePart& shape : _parts->Shapes)
        usesDepth |= shape.Fill.TestsDepth || shape.Fill.WritesDepth;
    if (usesDepth) _raster->ClearDepth();
    uint32_t masked = 0;  // the clip whose mask is at work
    auto change = [&](uint32_t next) {
        const Parts::Clip &before = _parts->Clips[masked], &now = _parts->Clips[next];
        if (masked == next) return;
        if (before.MaskCount > 0)
            _raster->EndMask({_parts->Masks.data() + before.FirstMask, before.MaskCount}, before.Box);
        if (now.MaskCount > 0) _raster->BeginMask(now.Box);
        masked = next;
    };
    for (const Parts::Part& part : _parts->All) {
        PixelBox clip = _parts->Clips[part.Clip].Box;
        if (clip.IsEmpty()) continue;
        change(part.Clip);
        for (uint32_t i = part.First; i < part.First + part.Count; i++) {
            switch (part.What) {
                case Kind::Triangles: {
                    const Parts::TrianglePart& triangle = _parts->Triangles[i];
                    _raster->Triangle(triangle.Corners[0], triangle.Corners[1], triangle.Corners[2],
                                      triangle.Fill, clip);
                    break;
                }
                case Kind::Shapes: {
                    const Parts::ShapePart& shape = _parts->Shapes[i];
                    _raster->Shape({_parts->ShapeCorners.data() + shape.First, shape.Count}, shape.Color,
                                   shape.Fill, clip);
                    break;
                }
                case Kind::Boxes: {
                    const Parts::BoxPart& box = _parts->Boxes[i];
                    _raster->Fill(box.Place, box.Lower, box.Upper, clip);
                    break;
                }
                case Kind::RoundBoxes: {
                    const Parts::RoundBoxPart& box = _parts->RoundBoxes[i];
                    _raster->Draw(box.Place, box.Look, box.PixelsPerUnit, box.Tint, clip);
                    break;
                }
                case Kind::Arcs: _raster->Draw(_parts->Arcs[i].Place, _parts->Arcs[i].Color, clip); break;
                case Kind::Polygons: {
                    const Parts::PolygonPart& shape = _parts->Polygons[i];
                    _raster->Polygon({_parts->Corners.data() + shape.First, shape.Count}, shape.Upper,
                                     shape.Lower, clip);
                    break;
                }
                case Kind::Images: {
                    const Parts::ImagePart& image = _parts->Images[i];
                    _raster->Draw(image.Place, *image.Picture, image.Uv, image.Tint, clip, image.IsGrey);
                    break;
                }
                case Kind::Letters: {
                    const Parts::LetterPart& letter = _parts->Letters[i];
                    _raster->Draw(*letter.Shape, letter.X, letter.Y, letter.Upper, letter.Lower, clip);
                    break;
                }
                case Kind::SkewedLetters: {
                    const Parts::SkewedLetterPart& letter = _parts->SkewedLetters[i];
                    _raster->Draw(letter.Place, *letter.Shape, letter.Color, clip);
                    break;
                }
            }
        }
    }
    change(0);
}

template <class Corners>
static PixelBox BoundsOfCorners(const Corners& corners, uint32_t first, uint32_t count) {
    glm::vec2 low = corners[first], high = low;
    for (uint32_t i = first; i < first + count; i++) {
        low = glm::min(low, glm::vec2(corners[i])), high = glm::max(high, glm::vec2(corners[i]));
    }
    return Slab{{low.x, high.y}, {high.x - low.x, 0}, {0, low.y - high.y}}.Bounds();
}

PixelBox Painter::Parts::BoundsOf(const Part& part) const {
    PixelBox bounds{1 << 20, 1 << 20, -(1 << 20), -(1 << 20)};
    for (uint32_t i = part.First; i < part.First + part.Count; i++) {
        PixelBox box;
        switch (part.What) {
            case Kind::Triangles: {
                auto [left, right] =
                    std::minmax({Triangles[i].Corners[0].Place.x, Triangles[i].Corners[1].Place.x,
                                 Triangles[i].Corners[2].Place.x});
                auto [top, bottom] =
                    std::minmax({Triangles[i].Corners[0].Place.y, Triangles[i].Corners[1].Place.y,
                                 Triangles[i].Corners[2].Place.y});
                box = Slab{{left, bottom}, {right - left, 0}, {0, top - bottom}}.Bounds();
                break;
            }
            case Kind::Boxes: box = Boxes[i].Place.Bounds(); break;
            case Kind::RoundBoxes: box = RoundBoxes[i].Place.Bounds(); break;
            case Kind::Arcs: {
                const Arc& arc = Arcs[i].Place;
                float reach = arc.Radius + arc.Width / 2;
                box = Slab{arc.Middle + glm::vec2(-reach, reach), {2 * reach, 0}, {0, -2 * reach}}.Bounds();
                break;
            }
            case Kind::Polygons: box = BoundsOfCorners(Corners, Polygons[i].First, Polygons[i].Count); break;
            case Kind::Shapes: box = BoundsOfCorners(ShapeCorners, Shapes[i].First, Shapes[i].Count); break;
            case Kind::Images: box = Images[i].Place.Bounds(); break;
            case Kind::Letters: {
                const LetterPart& letter = Letters[i];
                box = {letter.X, letter.Y, letter.X + letter.Shape->Width, letter.Y + letter.Shape->Height};
                break;
            }
            case Kind::SkewedLetters: box = SkewedLetters[i].Place.Bounds(); break;
        }
        bounds = Unite(bounds, box);
    }
    return Intersect(bounds, Clips[part.Clip].Box);
}

void Painter::ListParts() {
    uint32_t last = ~0u;
    for (const Parts::Part& part : _parts->All) {
        PixelBox box = _parts->BoundsOf(part);
        if (box.IsEmpty() || _parts->Subjects.empty()) continue;
        if (part.Subject != last) {
            const auto& [subject, text] = _parts->Subjects[part.Subject];
            _drawn.push_back({subject, text, {}, OrderOf(part.Key)});
        } else {
            const Rect& area = _drawn.back().Area;
            box = Unite(box, BoxOf(area));
        }
        last = part.Subject;
        _drawn.back().Area = {float(box.Left), float(box.Top), float(box.Right - box.Left),
                              float(box.Bottom - box.Top)};
    }
}

}  // namespace engine
