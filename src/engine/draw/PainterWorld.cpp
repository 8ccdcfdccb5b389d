// The painter's shapes in the world: cut off before the camera, and projected.
#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/vec4.hpp>

#include "engine/draw/PainterParts.h"

namespace engine {

namespace {

// Takes shapes in the world to the lists of _parts: corners go through _view.ToClip, are cut at
// the near edge, and are then divided by w into pixels. The cut must come first, as w may be zero
// or negative before it. Triangles joins neighbours of one colour into shapes and stores the
// others singly; Quad builds on it, while Shapes and Line cut and project their own corners before
// AddShape.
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
        // The signs differ, so the divisor isn't zero: 3 and -1 give t = 0.75. Behind is the
        // lesser of two values that each run straight, so at this point it can't be below 0, save
        // for rounding.
        if ((here >= 0) != (there >= 0)) kept[count++] = Between(corner, next, here / (here - there));
    }
    return count;
}

void Painter::Triangles(const Order& order, const Paint& paint, std::span<const Vertex> vertices,
                        std::span<const uint32_t> indices) {
    // Those of a kind that follow each other are one part.
    size_t first = _parts->Triangles.size(), firstShape = _parts->Shapes.size();
    auto endShapes = [&] {
        // The exchange hands over the old start and sets the new one, so no run is added twice.
        // Add is called for empty runs as well.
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
        // A shape has a single colour, so a picture, a glow or differing corners need separate
        // triangles.
        bool isEven = !paint.Picture && !paint.Glows && corners[0].Tint == corners[1].Tint &&
                      corners[0].Tint == corners[2].Tint;
        // Triangles that go on around one corner in the same plane are one shape, with one edge.
        size_t last = i;
        for (i += 3; isEven && i + 2 < count && cornerCount < MostCorners; i += 3) {
            // The start is the corner that the whole run goes around. With indices 0 1 2 0 2 3 the
            // second triangle shares 0 and goes on from 2, so just 3 is added.
            const Vertex &start = vertices[indexAt(last)], &next = vertices[indexAt(i + 2)];
            if (indexAt(i) != indexAt(last) || indexAt(i + 1) != indexAt(i - 1) || next.Tint != start.Tint)
                break;
            glm::vec3 a = vertices[indexAt(last + 1)].Place - start.Place,
                      b = vertices[indexAt(last + 2)].Place - start.Place, c = next.Place - start.Place;
            glm::vec3 normal = glm::cross(a, b);
            // This compares the sine of the angle between c and the plane with 0.001. Multiplied
            // out, it divides by nothing, and a first triangle without area lets the run go on.
            if (std::abs(glm::dot(normal, c)) > 1e-3f * glm::length(normal) * glm::length(c)) break;
            add(indexAt(i + 2));
        }
        size_t keptCount = CutAtNearEdge({corners, cornerCount}, kept);
        if (keptCount < 3) continue;
        if (isEven) {
            // Waiting triangles become a part before a shape is added, and waiting shapes before a
            // triangle, so parts keep the order of the input.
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

void Painter::Shapes(const Order& order, const Paint& paint, std::span<const Vertex> corners,
                     std::span<const uint32_t> ends, bool isQuick) {
    size_t firstShape = _parts->Shapes.size();
    TriangleFill fill{nullptr, paint.Glows, paint.TestsDepth, paint.HidesOthers, !isQuick};
    std::vector<ClipCorner> shape, kept;
    std::vector<Corner> projected;
    // The index runs on from shape to shape: ends of 4 and 7 mean corners 0 to 3 and 4 to 6.
    for (uint32_t i = 0; uint32_t end : ends) {
        shape.clear();
        for (; i < end; i++)
            shape.push_back({_view.ToClip * glm::vec4(corners[i].Place, 1.0f), {}, corners[i].Tint});
        if (shape.size() < 3) continue;
        // A dent may be cut too, which leaves up to as many corners more.
        kept.resize(shape.size() * 2);
        kept.resize(CutAtNearEdge(shape, kept));
        if (kept.size() < 3) continue;
        // AddShape takes its colour from the first corner, which after the cut may be a new one
        // with a mixed tint. So the first corner given decides.
        kept[0].Tint = Shade(shape[0].Tint * paint.Tint);
        projected.clear();
        for (const ClipCorner& corner : kept) projected.push_back(Project(corner, _view.Area));
        _parts->AddShape(projected, fill);
    }
    Add(order, Kind::Shapes, firstShape, _parts->Shapes.size());
}

void Painter::Quad(const Order& order, const Paint& paint, const Vertex (&corners)[4]) {
    // Both triangles begin at corner 0, so a flat quad of one colour, without picture or glow,
    // becomes one shape. Its corners have to go round.
    static constexpr uint32_t indices[] = {0, 1, 2, 0, 2, 3};
    Triangles(order, paint, corners, indices);
}

void Painter::Line(const Order& order, const Paint& paint, glm::vec3 from, glm::vec3 to, float pixels) {
    ClipCorner ends[2] = {{_view.ToClip * glm::vec4(from, 1.0f), {}, Shade(paint.Tint)},
                          {_view.ToClip * glm::vec4(to, 1.0f), {}, Shade(paint.Tint)}};
    float start = Behind(ends[0]), end = Behind(ends[1]);
    if (start < 0 && end < 0) return;
    // One end at most is cut, so both lines can use the distances as first measured: -1 and 3 put
    // the new start at 0.25.
    if (start < 0) ends[0] = Between(ends[0], ends[1], start / (start - end));
    if (end < 0) ends[1] = Between(ends[0], ends[1], start / (start - end));
    Corner a = Project(ends[0], _view.Area), b = Project(ends[1], _view.Area);
    glm::vec2 way = b.Place - a.Place;
    float length = glm::length(way);
    // The width is added after projection, so a distant line isn't thinner. A way of (10, 0) with
    // 4 pixels gives (0, 2); a line without length gets a fixed side instead of a division by
    // zero.
    glm::vec2 side =
        length > 0 ? glm::vec2(-way.y, way.x) * (pixels * 0.5f / length) : glm::vec2(0, pixels * 0.5f);
    Corner corners[4] = {a, b, b, a};
    corners[0].Place += side, corners[1].Place += side, corners[2].Place -= side, corners[3].Place -= side;
    size_t first = _parts->Shapes.size();
    _parts->AddShape(corners, {nullptr, false, paint.TestsDepth, paint.HidesOthers});
    Add(order, Kind::Shapes, first, _parts->Shapes.size());
}

void Painter::Parts::AddShape(std::span<const Corner> corners, const TriangleFill& fill) {
    // The start is noted before the corners are appended. At least one corner is needed, as the
    // first gives the colour.
    Shapes.push_back(
        {uint32_t(ShapeCorners.size()), uint32_t(corners.size()), Texture::ToPixel(corners[0].Tint), fill});
    for (const Corner& corner : corners) ShapeCorners.emplace_back(corner.Place, corner.Depth);
}

}  // namespace engine
