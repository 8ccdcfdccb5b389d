// Triangles in the world: with pictures that get narrower with the distance, or colours that change.
#include <cmath>

#include "engine/draw/Blend.h"
#include "engine/draw/Raster.h"

namespace engine {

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

// How a picture lies on a triangle.
class Surface {
  public:
    Surface(const Texture& picture, const Corner& a, const Corner& b, const Corner& c, float area)
        : _picture(picture),
          _pixels(picture.Pixels()),
          _width(size_t(picture.Width())),
          _near(a, b, c, area, a.Nearness, b.Nearness, c.Nearness),
          _u(a, b, c, area, a.Uv.x * a.Nearness, b.Uv.x * b.Nearness, c.Uv.x * c.Nearness),
          _v(a, b, c, area, a.Uv.y * a.Nearness, b.Uv.y * b.Nearness, c.Uv.y * c.Nearness) {}

    // The pixels of a part of a row, from a place beside the first corner. Only the places of the first and
    // the last one are worked out: what lies between two that are near each other is even enough.
    void Read(float dx, float dy, int count, Pixel* to) const {
        glm::vec2 place = PlaceAt(dx, dy);
        if (std::abs(_near.AlongX) * float(count) < 1e-4f * _near.At(dx, dy)) {
            glm::vec2 end = PlaceAt(dx + float(count), dy);
            if (std::abs(end.y - place.y) < 0.05f &&
                ReadLevel(place, (end.x - place.x) / float(count), count, to))
                return;
        }
        for (int done = 0; done < count;) {
            int next = std::min(count - done, Longest);
            glm::vec2 end = PlaceAt(dx + float(done + next), dy);
            ReadEvenly(place, (end - place) / float(next), next, to + done);
            place = end, done += next;
        }
    }

  private:
    static constexpr int Longest = 16;
    using EightWords = uint16_t __attribute__((vector_size(16)));
    using EightBytes = uint8_t __attribute__((vector_size(8)));

    glm::vec2 PlaceAt(float dx, float dy) const {  // pixels of the picture, which repeats itself
        float distance = 1 / std::max(_near.At(dx, dy), 1e-6f);
        return {_u.At(dx, dy) * distance * float(_picture.Width()),
                -_v.At(dx, dy) * distance * float(_picture.Height())};
    }

    // Walls and floors before a level camera: a row of the target lies between the same two rows of the
    // picture. Those are mixed first, all at once. Returns false where that would not pay, or the picture
    // repeats itself.
    bool ReadLevel(glm::vec2 place, float step, int count, Pixel* to) const {
        constexpr int Widest = 4096;
        int width = _picture.Width(), height = _picture.Height();
        place = Inside(place) - 0.5f;
        float last = place.x + step * float(count - 1);
        int from = int(std::floor(std::min(place.x, last))) - 1,
            until = int(std::floor(std::max(place.x, last))) + 3;
        if (std::abs(step) > 3 || from < -2 || until > width + 2 || until - from > Widest) return false;
        float top = std::floor(place.y);
        const Pixel *upper = _pixels + size_t(std::clamp(int(top), 0, height - 1)) * _width,
                    *lower = _pixels + size_t(std::clamp(int(top) + 1, 0, height - 1)) * _width;
        Pixel mixed[Widest + 4];
        int first = std::max(from, 0), end = std::min(until, width);
        MixDown(upper + first, lower + first, uint16_t((place.y - top) * 256), end - first,
                mixed + first - from);
        for (int i = from; i < first; i++) mixed[i - from] = mixed[first - from];
        for (int i = end; i < until; i++) mixed[i - from] = mixed[end - 1 - from];

        uint32_t x = uint32_t((place.x - float(from)) * 65536), stepX = uint32_t(int32_t(step * 65536));
        uint16_t a = uint16_t(x), b = uint16_t(x + stepX), both = uint16_t(2 * stepX);
        EightWords parts{a, a, a, a, b, b, b, b};  // of a pixel, in 65536
        auto next = [&] {
            EightBytes one, other;
            std::memcpy(&one, mixed + (x >> 16), 8);
            std::memcpy(&other, mixed + ((x + stepX) >> 16), 8);
            x += 2 * stepX;
            Bytes all =
                __builtin_shufflevector(one, other, 0, 1, 2, 3, 8, 9, 10, 11, 4, 5, 6, 7, 12, 13, 14, 15);
            EightBytes result =
                __builtin_convertvector(Mix(LowerHalf(all), UpperHalf(all), parts >> 8), EightBytes);
            parts += both;
            return result;
        };
        for (; count >= 2; count -= 2, to += 2) {
            EightBytes two = next();
            std::memcpy(to, &two, 8);
        }
        if (count == 1) {
            // The one behind it may lie outside.
            stepX = 0;
            EightBytes two = next();
            std::memcpy(to, &two, 4);
        }
        return true;
    }

    static INLINE EightWords LowerHalf(Bytes all) {
        return __builtin_convertvector(__builtin_shufflevector(all, all, 0, 1, 2, 3, 4, 5, 6, 7), EightWords);
    }
    static INLINE EightWords UpperHalf(Bytes all) {
        return __builtin_convertvector(__builtin_shufflevector(all, all, 8, 9, 10, 11, 12, 13, 14, 15),
                                       EightWords);
    }
    static INLINE EightWords Mix(EightWords from, EightWords to, EightWords part) {  // in 256
        return ((from << 8) + (to - from) * part) >> 8;
    }

    static void MixDown(const Pixel* upper, const Pixel* lower, uint16_t part, int count, Pixel* to) {
        EightWords parts = EightWords{} + part;
        auto mix = [&](int i) {
            Bytes above, below;
            std::memcpy(&above, upper + i, 16);
            std::memcpy(&below, lower + i, 16);
            EightWords first = Mix(LowerHalf(above), LowerHalf(below), parts),
                       second = Mix(UpperHalf(above), UpperHalf(below), parts);
            Bytes mixed = __builtin_convertvector(
                __builtin_shufflevector(first, second, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15),
                Bytes);
            std::memcpy(to + i, &mixed, 16);
        };
        int i = 0;
        for (; i + 4 <= count; i += 4) mix(i);
        for (; i < count; i++)
            to[i] = Times(upper[i], 255u - part * 255u / 256) + Times(lower[i], part * 255u / 256);
    }

    // The picture repeats itself.
    glm::vec2 Inside(glm::vec2 place) const {
        glm::vec2 size(_picture.Width(), _picture.Height());
        bool isInside = place.x >= 0 && place.y >= 0 && place.x < size.x && place.y < size.y;
        return isInside ? place : place - glm::floor(place / size) * size;
    }

    void ReadEvenly(glm::vec2 place, glm::vec2 step, int count, Pixel* to) const {
        if (count == 1) step = {0, 0};  // in a very thin triangle it may be as long as can be
        glm::vec2 size(_picture.Width(), _picture.Height());
        place = Inside(place);
        glm::vec2 first = place - 0.5f, last = first + step * float(count - 1);
        glm::vec2 low = glm::min(first, last), high = glm::max(first, last);
        bool isInside = low.x >= 0 && low.y >= 0 && high.x < size.x - 1.01f && high.y < size.y - 1.01f;
        if (!isInside) {
            for (int i = 0; i < count; i++, place += step) {
                glm::vec2 here = Inside(place);
                to[i] = Sample(_picture, here.x, here.y);
            }
            return;
        }
        // In parts of 65536 of a pixel.
        uint32_t x = uint32_t(first.x * 65536), y = uint32_t(first.y * 65536);
        uint32_t stepX = uint32_t(int32_t(step.x * 65536)), stepY = uint32_t(int32_t(step.y * 65536));
        EightWords partsX = PartsOf(x, stepX), partsY = PartsOf(y, stepY);
        uint16_t bothX = uint16_t(2 * stepX), bothY = uint16_t(2 * stepY);
        for (; count >= 2; count -= 2, to += 2) {
            EightBytes two = MixTwo(At(x, y), At(x + stepX, y + stepY), partsX, partsY);
            std::memcpy(to, &two, 8);
            x += 2 * stepX, y += 2 * stepY;
            partsX += bothX, partsY += bothY;
        }
        if (count == 0) return;
        EightBytes twice = MixTwo(At(x, y), At(x, y), partsX, partsY);
        std::memcpy(to, &twice, 4);
    }

    const Pixel* At(uint32_t x, uint32_t y) const { return _pixels + size_t(y >> 16) * _width + (x >> 16); }
    // Of two pixels that follow each other.
    static INLINE EightWords PartsOf(uint32_t place, uint32_t step) {
        uint16_t a = uint16_t(place), b = uint16_t(place + step);
        return {a, a, a, a, b, b, b, b};
    }

    // Two pixels, each between four neighbours; those of a row are read at once.
    INLINE EightBytes MixTwo(const Pixel* one, const Pixel* other, EightWords partsX,
                             EightWords partsY) const {
        auto read = [](const Pixel* first, const Pixel* second) __attribute__((always_inline)) {
            EightBytes a, b;
            std::memcpy(&a, first, 8);
            std::memcpy(&b, second, 8);
            return Bytes(__builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11, 4, 5, 6, 7, 12, 13, 14, 15));
        };
        Bytes upper = read(one, other), lower = read(one + _width, other + _width);
        EightWords left = Mix(LowerHalf(upper), LowerHalf(lower), partsY >> 8),
                   right = Mix(UpperHalf(upper), UpperHalf(lower), partsY >> 8);
        return __builtin_convertvector(Mix(left, right, partsX >> 8), EightBytes);
    }

    const Texture& _picture;
    const Pixel* _pixels;  // it may have to be drawn first: that is asked once
    size_t _width;
    Slope _near, _u, _v;
};

}  // namespace

void Raster::Triangle(const Corner& a, const Corner& b, const Corner& c, const TriangleFill& fill,
                      PixelBox clip) {
    float area =
        (b.Place.x - a.Place.x) * (c.Place.y - a.Place.y) - (c.Place.x - a.Place.x) * (b.Place.y - a.Place.y);
    if (!(std::abs(area) > 1e-6f)) return;
    Slope depth(a, b, c, area, a.Depth, b.Depth, c.Depth);
    Slope red(a, b, c, area, a.Tint.r, b.Tint.r, c.Tint.r),
        green(a, b, c, area, a.Tint.g, b.Tint.g, c.Tint.g);
    Slope blue(a, b, c, area, a.Tint.b, b.Tint.b, c.Tint.b),
        alpha(a, b, c, area, a.Tint.a, b.Tint.a, c.Tint.a);
    std::optional<Surface> surface;
    if (fill.Picture) surface.emplace(*fill.Picture, a, b, c, area);
    bool isEven = a.Tint == b.Tint && a.Tint == c.Tint;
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
        int left = std::max(clip.Left, FirstPixel(span.Left)),
            count = std::min(clip.Right, FirstPixel(span.Right)) - left;
        if (count <= 0) continue;
        float start = float(left) + 0.5f - a.Place.x;
        if (surface) {
            _row.resize(size_t(count));
            surface->Read(start, dy, count, _row.data());
        } else {
            _row.assign(size_t(count), 0xFFFFFFFF);
        }
        for (int i = 0; i < count && !(isEven && tinter.IsPlain); i++) {
            float dx = start + float(i);
            if (!isEven)
                tinter = Tinter({red.At(dx, dy), green.At(dx, dy), blue.At(dx, dy), alpha.At(dx, dy)});
            _row[size_t(i)] = tinter(_row[size_t(i)]);
        }
        Pixel* row = _target.Row(y) + left;
        if (!usesDepth && !fill.Glows) {
            PutRow(row, _row.data(), count);
            continue;
        }
        float* depths = usesDepth ? _depth.data() + size_t(y) * _target.Width() + left : nullptr;
        float here = depth.At(start, dy);
        for (int i = 0; i < count; i++, here += depth.AlongX) {
            Pixel color = _row[size_t(i)];
            if (color == 0 && !fill.WritesDepth) continue;  // most of a picture that stands free
            if (depths) {
                if (fill.TestsDepth && here > depths[i]) continue;
                if (fill.WritesDepth) depths[i] = here;
            }
            row[i] = fill.Glows ? Added(row[i], color) : color >> 24 == 255 ? color : Over(row[i], color);
        }
    }
}

}  // namespace engine
