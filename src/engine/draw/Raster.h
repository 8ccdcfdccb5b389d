// Fills shapes into a texture, pixel by pixel. The painter decides what, where and in which order.
//
// The program draws by itself because its screens are mostly letters: SDL's software renderer needs twice the
// time of a frame for them. So a picture is the same to the bit with a window and without.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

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
};

class Raster {
  public:
    explicit Raster(Texture& target) : _target(target) {}

    void ClearDepth();
    void Fill(const Slab& slab, Color lower, Color upper, PixelBox clip);
    void Draw(const Slab& slab, const Texture& picture, Rect uv, Color tint, PixelBox clip);
    // At the upper left corner of the shape; in whole pixels, as small letters are only sharp there.
    void Draw(const Glyph& glyph, int x, int y, Texture::Pixel upper, Texture::Pixel lower, PixelBox clip);
    void Draw(const Slab& slab, const Glyph& glyph, Texture::Pixel color, PixelBox clip);
    void Triangle(const Corner& a, const Corner& b, const Corner& c, const TriangleFill& fill, PixelBox clip);

  private:
    template <class Source>
    void Skewed(const Slab& slab, PixelBox clip, Source source);

    Texture& _target;
    std::vector<float> _depth;
    std::vector<Texture::Pixel> _row;
};

}  // namespace engine
