// Shapes with smooth edges: boxes with round corners, rings, polygons, and what is cut out by them.
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/draw/Blend.h"
#include "engine/draw/BoxLook.h"
#include "engine/draw/Raster.h"

namespace engine {

static float Smooth(float inside) { return std::clamp(inside + 0.5f, 0.0f, 1.0f); }
static uint32_t ToByte(float part) { return uint32_t(part * 255 + 0.5f); }

// --- boxes

void Raster::Draw(const Slab& slab, const BoxLook& look, float pixelsPerUnit, Color tint, PixelBox clip) {
    if (!slab.IsUpright()) {
        // Its picture turned: the left side, the middle column over the width, the right side.
        float across = glm::length(slab.Along), down = glm::length(slab.Up);
        int width = int(std::lround(across)), height = int(std::lround(down));
        if (width < 1 || height < 1) return;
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
            for (int i = 0; i < columns; i++) _row[size_t(i)] = tinter(from[i]);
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
            if (covered > 0) row[x] = Over(row[x], Times(color, ToByte(covered)));
        }
    }
}

// --- polygons

// For each pixel the area that an edge covers to its right is noted as a difference; the sum along a row then
// is what the whole shape covers.
static void AddEdge(std::vector<float>& rows, int width, int height, glm::vec2 a, glm::vec2 b) {
    if (a.y == b.y) return;
    float direction = 1;
    if (a.y > b.y) std::swap(a, b), direction = -1;
    float slope = (b.x - a.x) / (b.y - a.y);
    float x = a.y < 0 ? a.x - a.y * slope : a.x;
    for (int y = std::max(0, int(a.y)); y < std::min(height, int(std::ceil(b.y))); y++) {
        float* row = rows.data() + size_t(y) * size_t(width + 2);
        float dy = std::min(float(y + 1), b.y) - std::max(float(y), a.y);
        if (dy <= 0) continue;
        float next = x + slope * dy, d = dy * direction;
        float x0 = std::clamp(std::min(x, next), 0.0f, float(width)),
              x1 = std::clamp(std::max(x, next), 0.0f, float(width));
        x = next;
        int first = int(x0), last = int(std::ceil(x1));
        if (last <= first + 1) {
            float middle = (x0 + x1) / 2 - float(first);
            row[first] += d * (1 - middle);
            row[first + 1] += d * middle;
            continue;
        }
        float step = 1 / (x1 - x0), rest = 1 - (x0 - float(first));
        float before = 0.5f * step * rest * rest;
        row[first] += d * before;
        if (last == first + 2) {
            float end = x1 - float(last) + 1;
            row[first + 1] += d * (1 - before - 0.5f * step * end * end);
            row[first + 2] += d * 0.5f * step * end * end;
            continue;
        }
        float second = step * (1.5f - (x0 - float(first)));
        row[first + 1] += d * (second - before);
        for (int i = first + 2; i < last - 1; i++) row[i] += d * step;
        float covered = second + float(last - first - 3) * step, end = x1 - float(last) + 1;
        row[last - 1] += d * (1 - covered - 0.5f * step * end * end);
        row[last] += d * 0.5f * step * end * end;
    }
}

void Raster::Polygon(std::span<const glm::vec2> corners, Pixel upper, Pixel lower, PixelBox clip) {
    if (corners.size() < 3) return;
    glm::vec2 low = corners[0], high = corners[0];
    for (glm::vec2 corner : corners) low = glm::min(low, corner), high = glm::max(high, corner);
    if (!(high.x - low.x < 1e6f && high.y - low.y < 1e6f)) return;
    clip = Intersect(clip, {int(std::floor(std::max(low.x, -1e6f))), int(std::floor(std::max(low.y, -1e6f))),
                            int(std::ceil(std::min(high.x, 1e6f))), int(std::ceil(std::min(high.y, 1e6f)))});
    if (clip.IsEmpty()) return;
    int width = clip.Right - clip.Left, height = clip.Bottom - clip.Top;
    _edges.assign(size_t(width + 2) * height, 0);
    glm::vec2 origin(clip.Left, clip.Top);
    for (size_t i = 0; i < corners.size(); i++) {
        AddEdge(_edges, width, height, corners[i] - origin, corners[(i + 1) % corners.size()] - origin);
    }
    for (int y = 0; y < height; y++) {
        const float* row = _edges.data() + size_t(y) * size_t(width + 2);
        Pixel* to = _target.Row(clip.Top + y) + clip.Left;
        Pixel color = upper;
        if (upper != lower) {
            float middle = float(clip.Top + y) + 0.5f;
            uint32_t down = ToByte(std::clamp((middle - low.y) / (high.y - low.y), 0.0f, 1.0f));
            color = Times(upper, 255 - down) + Times(lower, down);
        }
        float sum = 0;
        for (int x = 0; x < width;) {
            sum += row[x];
            int end = x + 1;
            while (end < width && std::abs(row[end]) < 1e-6f) end++;  // evenly covered
            uint32_t covered = ToByte(std::min(std::abs(sum), 1.0f));
            if (covered > 0) PutRow(to + x, Times(color, covered), end - x);
            x = end;
        }
    }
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
            uint32_t part = ToByte(covered);
            if (part < 255) row[x] = Times(row[x], part) + Times(below[x - clip.Left], 255 - part);
        }
    }
}

}  // namespace engine
