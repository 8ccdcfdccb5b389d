// Fills shapes into a texture, pixel by pixel. The painter decides what, where and in which order.
//
// The program draws by itself because its screens are mostly letters: SDL's software renderer needs twice the
// time of a frame for them. So a picture is the same to the bit with a window and without. Triangles stand in
// RasterTriangles.cpp, shapes with smooth edges in RasterShapes.cpp.
#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

struct BoxLook;
struct Glyph;

// Pixels from the top left; the right and lower edges lie outside.
struct PixelBox {
    int Left = 0, Top = 0, Right = 0, Bottom = 0;

    bool IsEmpty() const { return Left >= Right || Top >= Bottom; }
    friend bool operator==(PixelBox, PixelBox) = default;
};
PixelBox Intersect(PixelBox a, PixelBox b);

// A parallelogram in a picture: its lower left corner and the ways along its lower and its left edge.
struct Slab {
    glm::vec2 Corner, Along, Up;

    bool IsUpright() const { return Along.y == 0 && Up.x == 0 && Along.x > 0 && Up.y < 0; }
    PixelBox Bounds() const;
};

// A part of a full turn, clockwise from the top, or the other way round.
struct Sweep {
    Sweep(float part, bool isReversed);
    float Covered(glm::vec2 fromMiddle) const;  // 0 to 1, smooth at both ends

    glm::vec2 Normal;
    float Side;
    enum { Empty, UpToHalf, OverHalf, Full } Size;
};

// A part of a circle's line.
struct Arc {
    glm::vec2 Middle;
    float Radius, Width;  // to the middle of the line; pixels
    Sweep Part;
};

// What of a picture is to be seen: a box with round corners, or a part of a turn around its middle.
struct Mask {
    Rect Area;  // pixels
    float Radius = 0;
    std::optional<Sweep> Part;

    float Covered(int x, int y) const;
    PixelBox Untouched(int y) const;  // the pixels of a row that surely are to be seen
};

struct Corner {
    glm::vec2 Place;     // pixels
    float Depth = 0;     // 0 near, 1 far
    float Nearness = 1;  // 1 / distance: textures get narrower with it
    glm::vec2 Uv{0.0f};
    Color Tint;
};

struct TriangleFill {
    const Texture* Picture = nullptr;
    bool Glows = false, TestsDepth = false, WritesDepth = false;
    bool IsExact = false;  // solid shapes end where they should, too: see Shape
};

class Raster {
  public:
    explicit Raster(Texture& target) : _target(target) {}

    void ClearDepth();
    void Fill(const Slab& slab, Color lower, Color upper, PixelBox clip);
    void Draw(const Slab& slab, const Texture& picture, Rect uv, Color tint, PixelBox clip,
              bool isGrey = false);
    // At the upper left corner of the shape; in whole pixels, as small letters are only sharp there.
    void Draw(const Glyph& glyph, int x, int y, Texture::Pixel upper, Texture::Pixel lower, PixelBox clip);
    void Draw(const Slab& slab, const Glyph& glyph, Texture::Pixel color, PixelBox clip);
    // On a plane with so many pixels a unit.
    void Draw(const Slab& slab, const BoxLook& look, float pixelsPerUnit, Color tint, PixelBox clip);
    void Draw(const Arc& arc, Texture::Pixel color, PixelBox clip);
    // An even colour with smooth edges, in the plane of its first corners. Solid ones reach half a pixel
    // further, so that nothing shines through between two that meet.
    void Shape(std::span<const glm::vec3> corners, Texture::Pixel color, const TriangleFill& fill,
               PixelBox clip);
    // Any shape whose edge does not cross itself.
    void Polygon(std::span<const glm::vec2> corners, Texture::Pixel upper, Texture::Pixel lower,
                 PixelBox clip);
    // What is drawn between these two calls shows only where the mask lets it.
    void BeginMask(PixelBox clip);
    void EndMask(std::span<const Mask> masks, PixelBox clip);
    void Triangle(const Corner& a, const Corner& b, const Corner& c, const TriangleFill& fill, PixelBox clip);

  private:
    template <class InkOf>
    void Cover(std::span<const glm::vec2> corners, float gain, PixelBox clip, InkOf inkOf);
    template <class Source>
    void Skewed(const Slab& slab, PixelBox clip, Source source);

    Texture& _target;
    std::vector<float> _depth;
    std::vector<Texture::Pixel> _row, _below;  // _below: what lay there before the masked parts
    std::vector<float> _changes, _parts;       // of what is covered along a row; all 0 between two rows, and the sums
    std::vector<glm::vec2> _corners;
};

}  // namespace engine
