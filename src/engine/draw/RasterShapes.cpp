// Shapes with smooth edges: boxes with round corners, rings, polygons, and what is cut out by them.
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/draw/Blend.h"
#include "engine/draw/BoxLook.h"
#include "engine/draw/Raster.h"

namespace engine {

static float Smooth(float inside) { return std::clamp(inside + 0.5f, 0.0f, 1.0f); }
static uint32_t ByteOf(float part) { return uint32_t(part * 255 + 0.5f); }

// --- boxes

void Raster::Draw(const Slab& slab, const BoxLook& look, float pixelsPerUnit, Color tint, PixelBox clip) {
    if (!slab.IsUpright()) {
        // Its picture turned: the left side, the middle column over the width, the right side.
        float across = glm::length(slab.Along), down = glm::length(slab.Up);
        int width = int(std::lround(across)), height = int(std::lround(down));
        // What stands beside the eye reaches further than any picture.
        constexpr int longest = 16000;
        if (width < 1 || height < 1 || width > longest || height > longest) return;
        const BoxPicture& box = BoxPicture::Get(look, pixelsPerUnit, width, height);
        glm::vec2 right = slab.Along / across, up = slab.Up / down;
        float columns = float(box.Pixels.Width()), rows = float(box.Pixels.Height());
        glm::vec2 corner = slab.Corner - right * float(box.Left) - up * (rows - float(height));
        auto part = [&](float from, float to, float firstColumn, float lastColumn) {
            Rect uv{firstColumn / columns, 0, (lastColumn - firstColumn) / columns, 1};
            Draw({corner + right * from, right * (to - from), up * rows}, box.Pixels, uv, tint, clip);
        };
        float whole = across + 2 * float(box.Left), side = float(box.Side);
        if (box.Side == 0) return part(0, whole, 0, columns);
        part(0, side, 0, side);
        part(side, whole - side, side + 0.5f, side + 0.5f);
        return part(whole - side, whole, columns - side, columns);
    }
    PixelBox area = slab.Bounds();
    int width = area.Right - area.Left, height = area.Bottom - area.Top;
    Tinter tinter(tint);
    if (width < 1 || height < 1 || tinter.A == 0) return;
    const BoxPicture& box = BoxPicture::Get(look, pixelsPerUnit, width, height);
    int columns = box.Pixels.Width(), left = area.Left - box.Left, right = area.Right + box.Left;
    clip = Intersect(clip, {left, area.Top, right, area.Top + box.Pixels.Height()});
    if (clip.IsEmpty()) return;
    // From here to there the middle column is repeated.
    int middleFrom = box.Side > 0 ? left + box.Side : right,
        middleTo = box.Side > 0 ? right - box.Side : right;
    _row.resize(size_t(columns));
    for (int y = clip.Top; y < clip.Bottom; y++) {
        const Pixel* from = box.Pixels.Row(y - area.Top);
        Pixel* to = _target.Row(y);
        if (!tinter.IsPlain) {
            std::copy_n(from, columns, _row.data());
            TintRow(_row.data(), columns, tinter);
            from = _row.data();
        }
        int start = clip.Left, end = std::min(middleFrom, clip.Right);
        if (start < end) PutRow(to + start, from + start - left, end - start);
        start = std::max(middleFrom, clip.Left), end = std::min(middleTo, clip.Right);
        if (start < end && from[box.Side] != 0) PutRow(to + start, from[box.Side], end - start);
        start = std::max(middleTo, clip.Left), end = clip.Right;
        if (start < end) PutRow(to + start, from + columns - (right - start), end - start);
    }
}

// --- turns

Sweep::Sweep(float part, bool isReversed) : Side(isReversed ? -1 : 1) {
    float angle = part * 6.2831853f;
    Normal = {std::cos(angle), std::sin(angle)};  // away from the end of the turn
    Size = part <= 0 ? Empty : part >= 1 ? Full : part <= 0.5f ? UpToHalf : OverHalf;
}

float Sweep::Covered(glm::vec2 fromMiddle) const {
    if (Size == Empty || Size == Full) return Size == Full;
    fromMiddle.x *= Side;
    float afterStart = fromMiddle.x, beforeEnd = -glm::dot(fromMiddle, Normal);
    return Smooth(Size == UpToHalf ? std::min(afterStart, beforeEnd) : std::max(afterStart, beforeEnd));
}

void Raster::Draw(const Arc& arc, Pixel color, PixelBox clip) {
    float outer = arc.Radius + arc.Width / 2, inner = std::max(0.0f, arc.Radius - arc.Width / 2);
    Slab around{
        {arc.Middle.x - outer - 1, arc.Middle.y + outer + 1}, {2 * outer + 2, 0}, {0, -2 * outer - 2}};
    clip = Intersect(clip, around.Bounds());
    for (int y = clip.Top; y < clip.Bottom; y++) {
        Pixel* row = _target.Row(y);
        for (int x = clip.Left; x < clip.Right; x++) {
            glm::vec2 way = glm::vec2(float(x) + 0.5f, float(y) + 0.5f) - arc.Middle;
            float square = glm::dot(way, way);
            if (square > (outer + 1) * (outer + 1) || (inner > 1 && square < (inner - 1) * (inner - 1)))
                continue;
            float distance = std::sqrt(square);
            float covered = Smooth(std::min(outer - distance, distance - inner)) * arc.Part.Covered(way);
            if (covered > 0) row[x] = Over(row[x], Times(color, ByteOf(covered)));
        }
    }
}

// --- shapes with straight edges

namespace {

struct Edge {
    glm::vec2 Upper, Lower;
    float Slope, Direction;
};

// The pixels of a row in which the covered part changes.
struct Stretch {
    int From, To;
};

// An even colour that is laid over a row, where nothing nearer is.
struct Ink {
    Pixel Color;
    Pixel* Row;
    float* Depths = nullptr;      // none: nothing hides it, and it hides nothing
    float Depth = 0, AlongX = 0;  // of the row's first pixel, and how it changes
    bool TestsDepth = false;
    float LeastToHide = 2;  // what is covered less hides nothing

    INLINE void PutWhole(int from, int to) const {
        if (!Depths) return PutRow(Row + from, Color, to - from);
        if (Color >> 24 == 255 && TestsDepth)
            return PutSolid(Row + from, Depths + from, to - from, Color, Depth + AlongX * float(from), AlongX,
                            LeastToHide <= 1);
        Put(
            from, to, [](int) __attribute__((always_inline)) { return Four{} + 1; });
    }
    // As far as it covers each of them, which partsAt(x) tells for four pixels. They are written by fours:
    // those behind the last one keep their value.
    template <class PartsAt>
    INLINE void Put(int from, int to, PartsAt partsAt) const {
        const Words spread = Spread(Color);
        for (int x = from; x < to; x += 4) {
            FourInts here = FourInts{0, 1, 2, 3} + x;
            Four part = here < to ? partsAt(x) : Four{};
            if (Depths) {
                Four there, depth = Depth + AlongX * __builtin_convertvector(here, Four);
                std::memcpy(&there, Depths + x, 16);
                if (TestsDepth) part = depth <= there ? part : Four{};
                there = part >= LeastToHide ? depth : there;
                std::memcpy(Depths + x, &there, 16);
            }
            Bytes bytes = Bytes(__builtin_convertvector(part * 255 + 0.5f, FourInts));
            Bytes parts =
                __builtin_shufflevector(bytes, bytes, 0, 0, 0, 0, 4, 4, 4, 4, 8, 8, 8, 8, 12, 12, 12, 12);
            PutFour(Row + x, Times(spread, __builtin_convertvector(parts, Words)));
        }
    }
};

}  // namespace

// The area that an edge covers to its right is noted as differences: their sum along the row is what the
// shape covers of each pixel.
static INLINE Stretch AddToRow(float* row, int width, const Edge& edge, float top, float bottom) {
    float height = bottom - top, d = height * edge.Direction;
    float start = edge.Upper.x + (top - edge.Upper.y) * edge.Slope, end = start + height * edge.Slope;
    float x0 = std::clamp(std::min(start, end), 0.0f, float(width)),
          x1 = std::clamp(std::max(start, end), 0.0f, float(width));
    int first = int(x0), last = int(x1);
    if (float(last) < x1) last++;
    if (last <= first + 1) {
        float middle = (x0 + x1) / 2 - float(first);
        row[first] += d * (1 - middle);
        row[first + 1] += d * middle;
        return {first, first + 2};
    }
    // So much of each pixel lies to the right of the edge; what changes from one to the next is noted.
    float step = 1 / (x1 - x0), before = 0;
    for (int x = first; x < last; x++) {
        float from = std::max(x0, float(x)), to = std::min(x1, float(x + 1));
        float passed = (from - x0) * step, here = (to - from) * step;
        float covered = passed + here * (float(x + 1) - (from + to) / 2);
        row[x] += d * (covered - before);
        before = covered;
    }
    row[last] += d * (1 - before);
    return {first, last + 1};
}

// With the ink of each row.
template <class InkOf>
INLINE void Raster::Cover(std::span<const glm::vec2> corners, float gain, PixelBox clip, InkOf inkOf) {
    constexpr size_t MostEdges = 96;
    Edge edges[MostEdges];
    Stretch touched[MostEdges];
    size_t count = 0;
    float top = 1e9f, bottom = -1e9f;
    glm::vec2 origin(clip.Left, 0);
    for (size_t i = 0; i < corners.size() && count < MostEdges; i++) {
        glm::vec2 a = corners[i] - origin, b = corners[i + 1 < corners.size() ? i + 1 : 0] - origin;
        top = std::min(top, a.y), bottom = std::max(bottom, a.y);
        if (a.y == b.y) continue;
        float slope = (b.x - a.x) / (b.y - a.y);
        Edge edge = a.y < b.y ? Edge{a, b, slope, 1} : Edge{b, a, slope, -1};
        size_t place = count++;
        for (; place > 0 && edges[place - 1].Upper.y > edge.Upper.y; place--) edges[place] = edges[place - 1];
        edges[place] = edge;
    }
    if (!(bottom > top) || clip.IsEmpty()) return;
    int width = clip.Right - clip.Left;
    if (_changes.size() < size_t(width) + 6) _changes.assign(size_t(width) + 6, 0), _parts = _changes;
    float *row = _changes.data(), *parts = _parts.data();
    int firstRow = std::max(clip.Top, int(std::floor(std::max(top, -1e6f)))),
        lastRow = std::min(clip.Bottom, int(std::ceil(std::min(bottom, 1e6f))));
    size_t passed = 0;  // edges that end above the row
    for (int y = firstRow; y < lastRow; y++) {
        size_t stretches = 0;
        while (passed < count && edges[passed].Lower.y <= float(y)) passed++;
        for (size_t i = passed; i < count && edges[i].Upper.y < float(y + 1); i++) {
            float from = std::max(float(y), edges[i].Upper.y), to = std::min(float(y + 1), edges[i].Lower.y);
            if (from >= to) continue;
            Stretch next = AddToRow(row, width, edges[i], from, to);
            size_t place = stretches++;
            for (; place > 0 && touched[place - 1].From > next.From; place--)
                touched[place] = touched[place - 1];
            touched[place] = next;
        }
        const Ink ink = inkOf(y);
        float sum = 0;
        auto part = [&]() __attribute__((always_inline)) { return std::min(std::abs(sum) * gain, 1.0f); };
        auto partsAt = [&](int first) __attribute__((always_inline)) {
            Four four;
            std::memcpy(&four, parts + (first - clip.Left), 16);
            return four;
        };
        int x = 0;
        for (size_t i = 0; i < stretches; i++) {
            if (touched[i].From > x && part() > 0.002f) {
                int from = clip.Left + x, to = clip.Left + std::min(touched[i].From, width);
                Four even = Four{} + part();
                if (part() == 1)
                    ink.PutWhole(from, to);
                else
                    ink.Put(
                        from, to, [&](int) __attribute__((always_inline)) { return even; });
            }
            int from = x = std::max(x, touched[i].From), to = touched[i].To;
            while (i + 1 < stretches && touched[i + 1].From <= to) to = std::max(to, touched[++i].To);
            for (; x < to; x++) sum += std::exchange(row[x], 0.0f), parts[x] = part();
            ink.Put(clip.Left + from, clip.Left + std::min(to, width), partsAt);
        }
    }
}

namespace {

// The sides of a shape without dents, all on one hand of it: which of them lies furthest inwards, in four
// rows at a time. For the right hand all is mirrored.
class Sides {
  public:
    static constexpr size_t Most = 48;
    struct Crossings {
        Four Place = Four{} - 1e9f,
             Half = Four{} + 1;      // where the side crosses the row, half of the pixels that it cuts
        Four Outer = Four{} - 1e9f;  // the shape covers nothing before it
    };

    void Add(float place, float slope, float half) {
        _sides[_count++] = {Four{} + place, Four{} + slope, Four{} + half};
    }
    INLINE Crossings At(Four y) const {
        Crossings most;
        for (size_t i = 0; i < _count; i++) {
            const Side& side = _sides[i];
            Four here = side.Place + side.Slope * y;
            most.Outer = Greater(here - side.Half, most.Outer);
            most.Half = here > most.Place ? side.Half : most.Half;
            most.Place = Greater(here, most.Place);
        }
        return most;
    }

  private:
    struct Side {
        Four Place, Slope, Half;
    };
    Side _sides[Most];
    size_t _count = 0;
};

// What such a shape covers of a row: all from one pixel to another, and parts of those before and behind.
struct CoveredRow {
    int First, From, To, Last;
    float Start, End, PerRise, PerFall, Height;

    INLINE void Fill(const Ink& ink) const {
        auto partsAt = [this](int x) __attribute__((always_inline)) {
            FourInts here = FourInts{0, 1, 2, 3} + x;
            Four middle = __builtin_convertvector(here, Four) + 0.5f;
            Four begun = Lesser((middle - Start) * PerRise + 0.5f, Four{} + 1),
                 unended = Lesser((End - middle) * PerFall + 0.5f, Four{} + 1);
            Four edge = Greater(Lesser((begun + unended - 1) * Height, Four{} + 1), Four{});
            return (here >= From & here < To) ? Four{} + std::min(Height, 1.0f) : edge;
        };
        constexpr int shortest = 4;
        if (To - From < shortest || Height < 1) return ink.Put(First, Last, partsAt);
        // The edge ends with a whole step
        int from = std::min(First + (From - First + 3) / 4 * 4, To);
        ink.Put(First, from, partsAt);
        ink.PutWhole(from, To);
        ink.Put(To, Last, partsAt);
    }
};

// The same for a shape without dents, which nearly all are, and several times as fast. Its edges are as wide
// as one pixel; those of wide shapes reach half a pixel further. Returns whether it was such a shape.
template <class InkOf>
INLINE bool CoverConvex(std::span<const glm::vec2> corners, bool isWide, PixelBox clip, InkOf inkOf) {
    Sides left, right;
    size_t count = corners.size();
    if (count < 3 || count > Sides::Most || clip.IsEmpty()) return false;
    glm::vec2 before = corners[0] - corners[count - 1];
    float turned = 0, top = corners[0].y, bottom = top, leftmost = corners[0].x, rightmost = leftmost,
          way = 0;
    int returns = 0;  // who goes once around goes up and down once
    for (size_t i = 0; i < count; i++) {
        glm::vec2 along = corners[i + 1 < count ? i + 1 : 0] - corners[i];
        float turn = before.x * along.y - before.y * along.x;
        if (turn * turned < 0 && std::abs(turn) > 1e-3f) return false;
        if (std::abs(turn) > std::abs(turned)) turned = turn;
        if (along.y * way < 0) returns++;
        if (along.y != 0) way = along.y;
        before = along;
        top = std::min(top, corners[i].y), bottom = std::max(bottom, corners[i].y);
        leftmost = std::min(leftmost, corners[i].x), rightmost = std::max(rightmost, corners[i].x);
    }
    if (returns > 2) return false;
    constexpr float reach = 16;  // of the smooth edge of a slanting side
    bool isBeside = rightmost < float(clip.Left) - reach || leftmost > float(clip.Right) + reach;
    if (turned == 0 || isBeside) return true;
    // Level edges only end the shape, above and below.
    for (size_t i = 0; i < count; i++) {
        glm::vec2 from = corners[i], along = corners[i + 1 < count ? i + 1 : 0] - from;
        if (std::abs(along.y) < 1e-3f * std::abs(along.x) || along.y == 0) continue;
        float slope = along.x / along.y;
        float place = from.x - from.y * slope, half = 0.5f * std::sqrt(1 + slope * slope);
        if ((along.y < 0) == (turned > 0))
            left.Add(place, slope, half);
        else
            right.Add(-place, -slope, half);
    }
    int firstRow = std::max(clip.Top, int(std::max(top, 0.0f))),
        lastRow = std::min(clip.Bottom, int(std::min(bottom, 1e6f)) + 1);
    float gain = isWide ? 2 : 1;
    auto pixelsAt = [&](Four place) __attribute__((always_inline)) {
        place = Lesser(Greater(place, Four{} + float(clip.Left)), Four{} + float(clip.Right));
        return __builtin_convertvector(place + 0.5f, FourInts);
    };
    for (int four = firstRow; four < lastRow; four += 4) {
        Four middle = Four{0.5f, 1.5f, 2.5f, 3.5f} + float(four);
        // An edge that crosses the middle of the row further in than others tells how much of a pixel is
        // covered; each of them ends the shape.
        Sides::Crossings begin = left.At(middle), finish = right.At(middle);
        Four end = -finish.Place;
        FourInts first = pixelsAt(begin.Outer), last = Greater(first, pixelsAt(-finish.Outer)),
                 from = pixelsAt(isWide ? begin.Place : begin.Place + begin.Half),
                 to = pixelsAt(isWide ? end : end - finish.Half);
        from = Lesser(Greater(from, first), last), to = Lesser(Greater(to, from), last);
        Four height = (Lesser(middle + 0.5f, Four{} + bottom) - Greater(middle - 0.5f, Four{} + top)) * gain,
             perRise = 0.5f / begin.Half, perFall = 0.5f / finish.Half;
        for (int i = 0; i < std::min(4, lastRow - four); i++) {
            if (first[i] >= last[i]) continue;
            CoveredRow row{first[i], from[i],    to[i],      last[i],  begin.Place[i],
                           end[i],   perRise[i], perFall[i], height[i]};
            row.Fill(inkOf(four + i));
        }
    }
    return true;
}

}  // namespace

void Raster::Polygon(std::span<const glm::vec2> corners, Pixel upper, Pixel lower, PixelBox clip) {
    float top = 1e9f, bottom = -1e9f;
    for (glm::vec2 corner : corners) top = std::min(top, corner.y), bottom = std::max(bottom, corner.y);
    Cover(corners, 1, clip, [&](int y) {
        Pixel color = upper;
        if (upper != lower) {
            uint32_t down = ByteOf(std::clamp((float(y) + 0.5f - top) / (bottom - top), 0.0f, 1.0f));
            color = Times(upper, 255 - down) + Times(lower, down);
        }
        return Ink{color, _target.Row(y)};
    });
}

void Raster::Shape(std::span<const glm::vec3> corners, Pixel color, const TriangleFill& fill, PixelBox clip) {
    _corners.assign(corners.begin(), corners.end());
    bool isWide = color >> 24 == 255 && !fill.IsExact,
         usesDepth = (fill.TestsDepth || fill.WritesDepth) && !_depth.empty();
    // The plane in which it lies, from the largest triangle at its first corner.
    glm::vec3 a = corners[0], normal(0, 0, usesDepth ? 0 : 1);
    for (size_t i = 2; usesDepth && i < corners.size(); i++) {
        glm::vec3 next = glm::cross(corners[i - 1] - a, corners[i] - a);
        if (std::abs(next.z) > std::abs(normal.z)) normal = next;
    }
    if (std::abs(normal.z) < 1e-6f) return;
    float alongX = -normal.x / normal.z, alongY = -normal.y / normal.z;
    Widely([&]() __attribute__((always_inline)) {
        auto inkOf = [&](int y) __attribute__((always_inline)) {
            Ink ink{color, _target.Row(y)};
            if (!usesDepth) return ink;
            ink.Depths = _depth.data() + size_t(y) * size_t(_target.Width());
            ink.Depth = a.z + (float(y) + 0.5f - a.y) * alongY + (0.5f - a.x) * alongX, ink.AlongX = alongX;
            ink.TestsDepth = fill.TestsDepth;
            if (fill.WritesDepth) ink.LeastToHide = isWide ? 1.0f : 0.5f;
            return ink;
        };
        if (!CoverConvex(_corners, isWide, clip, inkOf)) Cover(_corners, isWide ? 2 : 1, clip, inkOf);
    });
}

// --- masks

float Mask::Covered(int x, int y) const {
    glm::vec2 half(Area.width / 2, Area.height / 2),
        way = glm::vec2(float(x) + 0.5f - Area.x, float(y) + 0.5f - Area.y) - half;
    float radius = std::min({Radius, half.x, half.y});
    glm::vec2 beyond = glm::abs(way) - half + radius;
    float distance =
        glm::length(glm::max(beyond, 0.0f)) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
    return Smooth(-distance) * (Part ? Part->Covered(way) : 1);
}

PixelBox Mask::Untouched(int y) const {
    float middle = float(y) + 0.5f, radius = std::min({Radius, Area.width / 2, Area.height / 2});
    if (Part || middle - Area.y < 0.5f || Area.Top() - middle < 0.5f) return {};
    // How far the corner reaches into this row.
    float into = radius - std::min(middle - Area.y, Area.Top() - middle);
    float inset = into > 0 ? radius - std::sqrt(std::max(0.0f, radius * radius - into * into)) : 0;
    return {int(std::ceil(Area.x + inset + 1)), y, int(std::floor(Area.Right() - inset - 1)), y + 1};
}

void Raster::BeginMask(PixelBox clip) {
    _below.clear();
    clip = Intersect(clip, {0, 0, _target.Width(), _target.Height()});
    for (int y = clip.Top; y < clip.Bottom && clip.Left < clip.Right; y++)
        _below.insert(_below.end(), _target.Row(y) + clip.Left, _target.Row(y) + clip.Right);
}

void Raster::EndMask(std::span<const Mask> masks, PixelBox clip) {
    clip = Intersect(clip, {0, 0, _target.Width(), _target.Height()});
    if (clip.IsEmpty()) return;
    const Pixel* below = _below.data();
    for (int y = clip.Top; y < clip.Bottom; y++, below += clip.Right - clip.Left) {
        PixelBox untouched{clip.Left, y, clip.Right, y + 1};
        for (const Mask& mask : masks) untouched = Intersect(untouched, mask.Untouched(y));
        Pixel* row = _target.Row(y);
        for (int x = clip.Left; x < clip.Right; x++) {
            if (x == untouched.Left && !untouched.IsEmpty()) {
                x = untouched.Right - 1;
                continue;
            }
            float covered = 1;
            for (const Mask& mask : masks) covered *= mask.Covered(x, y);
            uint32_t part = ByteOf(covered);
            if (part < 255) row[x] = Times(row[x], part) + Times(below[x - clip.Left], 255 - part);
        }
    }
}

}  // namespace engine
