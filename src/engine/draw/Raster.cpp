#include "engine/draw/Raster.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Blend.h"
#include "engine/draw/Font.h"

namespace engine {

PixelBox Intersect(PixelBox a, PixelBox b) {
    return {std::max(a.Left, b.Left), std::max(a.Top, b.Top), std::min(a.Right, b.Right),
            std::min(a.Bottom, b.Bottom)};
}

// The first pixel whose middle lies at or behind a place. Far places are cut, so that they fit.
static int FirstPixel(float place) { return int(std::ceil(std::clamp(place, -1e6f, 1e6f) - 0.5f)); }

PixelBox Slab::Bounds() const {
    float left = Corner.x + std::min(0.0f, Along.x) + std::min(0.0f, Up.x);
    float top = Corner.y + std::min(0.0f, Along.y) + std::min(0.0f, Up.y);
    float right = left + std::abs(Along.x) + std::abs(Up.x),
          bottom = top + std::abs(Along.y) + std::abs(Up.y);
    return {FirstPixel(left), FirstPixel(top), FirstPixel(right), FirstPixel(bottom)};
}

namespace {

// PixelMix the four nearest pixels; places are pixels from the top left.
Pixel Sample(const Texture& picture, float x, float y) {
    x -= 0.5f, y -= 0.5f;
    float left = std::floor(x), top = std::floor(y);
    uint32_t right = uint32_t((x - left) * 255), down = uint32_t((y - top) * 255);
    int x0 = std::clamp(int(left), 0, picture.Width() - 1),
        x1 = std::clamp(int(left) + 1, 0, picture.Width() - 1);
    const Pixel* upper = picture.Row(std::clamp(int(top), 0, picture.Height() - 1));
    const Pixel* lower = picture.Row(std::clamp(int(top) + 1, 0, picture.Height() - 1));
    Pixel first = Times(upper[x0], 255 - right) + Times(upper[x1], right);
    if (down == 0) return first;
    return Times(first, 255 - down) + Times(Times(lower[x0], 255 - right) + Times(lower[x1], right), down);
}

// A place between two neighbours of a row or column.
struct PixelMix {
    PixelMix() = default;
    PixelMix(float place, int size) {
        float before = std::floor(place - 0.5f);
        Part = uint32_t((place - 0.5f - before) * 255);
        First = std::clamp(int(before), 0, size - 1), Second = std::clamp(int(before) + 1, 0, size - 1);
    }
    Pixel Mix(const Pixel* row) const { return Times(row[First], 255 - Part) + Times(row[Second], Part); }

    int First = 0, Second = 0;
    uint32_t Part = 0;
};

}  // namespace

void Raster::ClearDepth() { _depth.assign(size_t(_target.Width()) * _target.Height(), 1.0f); }

// Any parallelogram: asks the source for the pixel at (along, up), each from 0 to 1.
template <class Source>
void Raster::Skewed(const Slab& slab, PixelBox clip, Source source) {
    float area = slab.Along.x * slab.Up.y - slab.Along.y * slab.Up.x;
    if (std::abs(area) < 1e-6f) return;
    clip = Intersect(clip, slab.Bounds());
    for (int y = clip.Top; y < clip.Bottom; y++) {
        Pixel* row = _target.Row(y);
        for (int x = clip.Left; x < clip.Right; x++) {
            float dx = float(x) + 0.5f - slab.Corner.x, dy = float(y) + 0.5f - slab.Corner.y;
            float along = (dx * slab.Up.y - dy * slab.Up.x) / area;
            float up = (slab.Along.x * dy - slab.Along.y * dx) / area;
            if (along < 0 || along >= 1 || up < 0 || up >= 1) continue;
            row[x] = Over(row[x], source(along, up));
        }
    }
}

void Raster::Fill(const Slab& slab, Color lower, Color upper, PixelBox clip) {
    if (!slab.IsUpright()) {
        return Skewed(slab, clip, [&](float, float up) { return Texture::ToPixel(Lerp(lower, upper, up)); });
    }
    PixelBox box = slab.Bounds();
    float top = slab.Corner.y + slab.Up.y, height = -slab.Up.y;
    bool isEven = lower == upper;
    Pixel color = Texture::ToPixel(lower);
    clip = Intersect(clip, box);
    if (clip.IsEmpty() || (isEven && color == 0)) return;
    for (int y = clip.Top; y < clip.Bottom; y++) {
        if (!isEven) color = Texture::ToPixel(Lerp(upper, lower, (float(y) + 0.5f - top) / height));
        PutRow(_target.Row(y) + clip.Left, color, clip.Right - clip.Left);
    }
}

void Raster::Draw(const Slab& slab, const Texture& picture, Rect uv, Color tint, PixelBox clip, bool isGrey) {
    Tinter tinter(tint, isGrey);
    float width = float(picture.Width()), height = float(picture.Height());
    if (!slab.IsUpright()) {
        return Skewed(slab, clip, [&](float along, float up) {
            return tinter(
                Sample(picture, (uv.x + uv.width * along) * width, (1 - uv.y - uv.height * up) * height));
        });
    }
    PixelBox box = slab.Bounds();
    clip = Intersect(clip, box);
    if (clip.IsEmpty() || tinter.A == 0) return;
    int count = clip.Right - clip.Left;
    // Picture pixels for a pixel of the target, and the place of the box' upper left corner.
    float stepX = uv.width * width / slab.Along.x, stepY = uv.height * height / -slab.Up.y;
    float startX = uv.x * width, startY = (1 - uv.y - uv.height) * height;
    bool isSameSize = std::abs(stepX - 1) < 1e-4f && std::abs(stepY - 1) < 1e-4f;
    int shiftX = int(std::lround(startX)) - box.Left, shiftY = int(std::lround(startY)) - box.Top;
    isSameSize = isSameSize && clip.Left + shiftX >= 0 && clip.Right + shiftX <= picture.Width() &&
                 clip.Top + shiftY >= 0 && clip.Bottom + shiftY <= picture.Height();
    if (isSameSize && tinter.IsPlain) {
        for (int y = clip.Top; y < clip.Bottom; y++) {
            PutRow(_target.Row(y) + clip.Left, picture.Row(y + shiftY) + clip.Left + shiftX, count);
        }
        return;
    }
    _row.resize(count);
    if (isSameSize) {
        for (int y = clip.Top; y < clip.Bottom; y++) {
            const Pixel* from = picture.Row(y + shiftY) + clip.Left + shiftX;
            for (int i = 0; i < count; i++) _row[i] = tinter(from[i]);
            PutRow(_target.Row(y) + clip.Left, _row.data(), count);
        }
        return;
    }
    // Rows of the picture are stretched once, and mixed by twos.
    std::vector<PixelMix> columns(count);
    for (int i = 0; i < count; i++)
        columns[i] =
            PixelMix(startX + (float(clip.Left + i) + 0.5f - slab.Corner.x) * stepX, picture.Width());
    std::vector<Pixel> stretched[2] = {std::vector<Pixel>(count), std::vector<Pixel>(count)};
    int rows[2] = {-1, -1};
    auto stretch = [&](int row) -> const Pixel* {
        std::vector<Pixel>& to = stretched[row & 1];
        if (std::exchange(rows[row & 1], row) == row) return to.data();
        const Pixel* from = picture.Row(row);
        for (int i = 0; i < count; i++) to[i] = columns[i].Mix(from);
        return to.data();
    };
    float top = slab.Corner.y + slab.Up.y;
    for (int y = clip.Top; y < clip.Bottom; y++) {
        PixelMix place(startY + (float(y) + 0.5f - top) * stepY, picture.Height());
        const Pixel *upper = stretch(place.First),
                    *lower = place.Second == place.First ? upper : stretch(place.Second);
        MixRows(_row.data(), upper, lower, place.Part, count);
        if (!tinter.IsPlain) {
            for (int i = 0; i < count; i++) _row[i] = tinter(_row[i]);
        }
        PutRow(_target.Row(y) + clip.Left, _row.data(), count);
    }
}

void Raster::Draw(const Glyph& glyph, int x, int y, Pixel upper, Pixel lower, PixelBox clip) {
    clip = Intersect(clip, {x, y, x + glyph.Width, y + glyph.Height});
    if (clip.IsEmpty()) return;
    Pixel color = upper;
    Words spread = Spread(color);
    for (int row = clip.Top; row < clip.Bottom; row++) {
        if (upper != lower) {
            uint32_t down = uint32_t(row - y) * 255 / glyph.Height;
            color = Times(upper, 255 - down) + Times(lower, down);
            spread = Spread(color);
        }
        const uint8_t* coverage = glyph.Coverage + size_t(row - y) * glyph.Width + (clip.Left - x);
        PutCoverage(_target.Row(row) + clip.Left, coverage, color, spread, clip.Right - clip.Left);
    }
}

void Raster::Draw(const Slab& slab, const Glyph& glyph, Pixel color, PixelBox clip) {
    if (glyph.Width == 0) return;
    auto coverage = [&](int x, int y) -> uint32_t {
        if (x < 0 || y < 0 || x >= glyph.Width || y >= glyph.Height) return 0;
        return glyph.Coverage[size_t(y) * glyph.Width + x];
    };
    Skewed(slab, clip, [&](float along, float up) {
        float x = along * glyph.Width - 0.5f, y = (1 - up) * glyph.Height - 0.5f;
        int left = int(std::floor(x)), top = int(std::floor(y));
        float right = x - float(left), down = y - float(top);
        float upper = float(coverage(left, top)) * (1 - right) + float(coverage(left + 1, top)) * right;
        float lower =
            float(coverage(left, top + 1)) * (1 - right) + float(coverage(left + 1, top + 1)) * right;
        return Times(color, uint32_t(upper * (1 - down) + lower * down));
    });
}

namespace {

// A value that changes evenly over a triangle.
struct Slope {
    float Value, AlongX, AlongY;  // at the first corner

    Slope(const Corner& a, const Corner& b, const Corner& c, float area, float va, float vb, float vc)
        : Value(va),
          AlongX(((vb - va) * (c.Place.y - a.Place.y) - (vc - va) * (b.Place.y - a.Place.y)) / area),
          AlongY(((vc - va) * (b.Place.x - a.Place.x) - (vb - va) * (c.Place.x - a.Place.x)) / area) {}
    float At(float dx, float dy) const { return Value + AlongX * dx + AlongY * dy; }
};

// Where the edges of a triangle cross a row.
struct Span {
    float Left = 1e9f, Right = -1e9f;

    void Cross(glm::vec2 a, glm::vec2 b, float y) {
        if ((a.y <= y) == (b.y <= y)) return;
        float x = a.x + (y - a.y) / (b.y - a.y) * (b.x - a.x);
        Left = std::min(Left, x), Right = std::max(Right, x);
    }
};

}  // namespace

void Raster::Triangle(const Corner& a, const Corner& b, const Corner& c, const TriangleFill& fill,
                      PixelBox clip) {
    float area =
        (b.Place.x - a.Place.x) * (c.Place.y - a.Place.y) - (c.Place.x - a.Place.x) * (b.Place.y - a.Place.y);
    if (!(std::abs(area) > 1e-6f)) return;
    Slope depth(a, b, c, area, a.Depth, b.Depth, c.Depth);
    Slope near(a, b, c, area, a.Nearness, b.Nearness, c.Nearness);
    Slope u(a, b, c, area, a.Uv.x * a.Nearness, b.Uv.x * b.Nearness, c.Uv.x * c.Nearness);
    Slope v(a, b, c, area, a.Uv.y * a.Nearness, b.Uv.y * b.Nearness, c.Uv.y * c.Nearness);
    Slope red(a, b, c, area, a.Tint.r, b.Tint.r, c.Tint.r),
        green(a, b, c, area, a.Tint.g, b.Tint.g, c.Tint.g);
    Slope blue(a, b, c, area, a.Tint.b, b.Tint.b, c.Tint.b),
        alpha(a, b, c, area, a.Tint.a, b.Tint.a, c.Tint.a);
    bool isEven = a.Tint == b.Tint && a.Tint == c.Tint;
    Pixel color = Texture::ToPixel(a.Tint);
    Tinter tinter(a.Tint);
    bool usesDepth = (fill.TestsDepth || fill.WritesDepth) && !_depth.empty();

    auto [low, high] = std::minmax({a.Place.y, b.Place.y, c.Place.y});
    int bottom = std::min(clip.Bottom, FirstPixel(high));
    for (int y = std::max(clip.Top, FirstPixel(low)); y < bottom; y++) {
        float middle = float(y) + 0.5f, dy = middle - a.Place.y;
        Span span;
        span.Cross(a.Place, b.Place, middle);
        span.Cross(b.Place, c.Place, middle);
        span.Cross(c.Place, a.Place, middle);
        Pixel* row = _target.Row(y);
        float* depths = usesDepth ? _depth.data() + size_t(y) * _target.Width() : nullptr;
        int right = std::min(clip.Right, FirstPixel(span.Right));
        for (int x = std::max(clip.Left, FirstPixel(span.Left)); x < right; x++) {
            float dx = float(x) + 0.5f - a.Place.x;
            if (depths) {
                float d = depth.At(dx, dy);
                if (fill.TestsDepth && d > depths[x]) continue;
                if (fill.WritesDepth) depths[x] = d;
            }
            if (!isEven) {
                Color tint{red.At(dx, dy), green.At(dx, dy), blue.At(dx, dy), alpha.At(dx, dy)};
                if (fill.Picture) {
                    tinter = Tinter(tint);
                } else {
                    color = Texture::ToPixel(tint);
                }
            }
            if (fill.Picture) {
                float distance = 1 / near.At(dx, dy);
                float across = u.At(dx, dy) * distance, up = v.At(dx, dy) * distance;
                across -= std::floor(across), up -= std::floor(up);
                color = tinter(Sample(*fill.Picture, across * float(fill.Picture->Width()),
                                      (1 - up) * float(fill.Picture->Height())));
            }
            row[x] = fill.Glows ? Added(row[x], color) : Over(row[x], color);
        }
    }
}

}  // namespace engine
