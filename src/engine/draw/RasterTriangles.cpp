// Triangles in the world: with pictures that get narrower with the distance, or colours that change.
#include <cmath>

#include "engine/draw/Blend.h"
#include "engine/draw/PixelReader.h"
#include "engine/draw/Raster.h"

namespace engine {

namespace {

// A value that changes evenly over a triangle.
struct Slope {
    float Value, AlongX, AlongY;  // at the first corner

    // Solves for the plane through three values. The area is twice the triangle's and signed, and
    // its sign cancels out, so corners may run either way round. With corners (0,0), (4,0), (0,2)
    // and values 0, 8, 0 the area is 8 and AlongX is 8 * 2 / 8 = 2.
    Slope(const Corner& a, const Corner& b, const Corner& c, float area, float va, float vb, float vc)
        : Value(va),
          AlongX(((vb - va) * (c.Place.y - a.Place.y) - (vc - va) * (b.Place.y - a.Place.y)) / area),
          AlongY(((vc - va) * (b.Place.x - a.Place.x) - (vb - va) * (c.Place.x - a.Place.x)) / area) {}
    INLINE float At(float dx, float dy) const { return Value + AlongX * dx + AlongY * dy; }
};

struct Side {
    Side(glm::vec2 from, glm::vec2 to) : From(from), End(to.y), Slope((to.x - from.x) / (to.y - from.y)) {}

    glm::vec2 From;
    float End, Slope;  // no number where it lies level
};

// Where the sides of a triangle cross a row.
struct Span {
    float Left = 1e9f, Right = -1e9f;

    void Cross(const Side& side, float y) {
        // Counting only one end as included lets a corner exactly on the row cross once. A level
        // side has both ends on the same side of y and leaves here, before its unusable Slope is
        // read.
        if ((side.From.y <= y) == (side.End <= y)) return;
        float x = side.From.x + (y - side.From.y) * side.Slope;
        Left = std::min(Left, x), Right = std::max(Right, x);
    }
};

// How a picture lies on a triangle.
class Surface {
  public:
    // Uv doesn't change evenly on the screen, but Uv times Nearness does. So those products get
    // the slopes, and PlaceAt divides by the nearness again.
    Surface(const Texture& picture, const Corner& a, const Corner& b, const Corner& c, float area)
        : _picture(picture),
          _reader(picture),
          _size(picture.Width(), picture.Height()),
          _near(a, b, c, area, a.Nearness, b.Nearness, c.Nearness),
          _u(a, b, c, area, a.Uv.x * a.Nearness, b.Uv.x * b.Nearness, c.Uv.x * c.Nearness),
          _v(a, b, c, area, a.Uv.y * a.Nearness, b.Uv.y * b.Nearness, c.Uv.y * c.Nearness) {
        constexpr float unseen = 0.1f;  // of a pixel
        float bend = std::abs(_near.AlongX) / std::max(std::min({a.Nearness, b.Nearness, c.Nearness}), 1e-6f);
        // The stronger the nearness changes along a row, the shorter the stretch: a bend of 0.0001
        // gives sqrt(0.4 / 0.0001), so 63 pixels, and 0.01 would give 6, which is raised to 16.
        _longest = std::max(Shortest, int(std::sqrt(4 * unseen / std::max(bend, 1e-7f))));
    }

    // The pixels of a part of a row, from a place beside the first corner. Only some places are worked out: what
    // lies between two is even enough.
    void Read(float dx, float dy, int count, Pixel* to) const {
        int longest = _longest;
        glm::vec2 place = PlaceAt(dx, dy);
        for (int done = 0; done < count;) {
            int next = std::min(count - done, longest);
            // The end lies one pixel past the stretch, which is where the next one begins, so it
            // is worked out only once.
            glm::vec2 end = PlaceAt(dx + float(done + next), dy), step = (end - place) / float(next);
            if (!ReadInside(place, step, next, to + done)) {
                // A long stretch that fails is tried again from the same place with 16 pixels, and
                // the rest of the row keeps that length. If it was 16 already, the exchange gives
                // 16 and the slow way follows, so the loop can't hang.
                if (std::exchange(longest, Shortest) > Shortest) continue;
                ReadAnywhere(place, step, next, to + done);
            }
            place = end, done += next;
        }
    }

  private:
    static constexpr int Shortest = 16;

    glm::vec2 PlaceAt(float dx, float dy) const {  // pixels of the picture, which repeats itself
        float distance = 1 / std::max(_near.At(dx, dy), 1e-6f);
        // The minus turns v over: 0.25 in a picture 64 high gives -16, which Inside brings to 48.
        return {_u.At(dx, dy) * distance * _size.x, -_v.At(dx, dy) * distance * _size.y};
    }
    glm::vec2 Inside(glm::vec2 place) const { return place - glm::floor(place / _size) * _size; }

    void ReadAnywhere(glm::vec2 place, glm::vec2 step, int count, Pixel* to) const {
        for (int i = 0; i < count; i++, place += step) {
            glm::vec2 here = Inside(place);
            to[i] = Sample(_picture, here.x, here.y);
        }
    }

    // Where the picture doesn't begin anew; returns whether it is so.
    bool ReadInside(glm::vec2 place, glm::vec2 step, int count, Pixel* to) const {
        if (count == 1) step = {0, 0};  // in a very thin triangle it may be as long as can be
        glm::vec2 way = step * float(count - 1);
        // Moves the stretch by whole pictures until its middle lies in the picture. At a width of
        // 64, places 130 to 138 become 2 to 10, while 126 to 134 become -2 to 6 and are refused
        // below.
        place = Inside(place + way * 0.5f) - way * 0.5f;
        if (!IsInside(place) || !IsInside(place + way) || std::min(_size.x, _size.y) < 2) return false;
        // Fixed point with 16 bits for the fraction: 1.5 becomes 98304. An int holds places below
        // 32768 this way.
        auto inParts = [](float pixels) { return int(pixels * 65536); };
        _reader.Read({inParts(place.x - 0.5f), inParts(place.y - 0.5f), inParts(step.x), inParts(step.y)}, count, to);
        return true;
    }
    bool IsInside(glm::vec2 place) const {  // or at its edge
        constexpr float edge = 0.5f;
        return place.x >= -edge && place.y >= -edge && place.x < _size.x + edge && place.y < _size.y + edge;
    }

    // Only referred to, so the picture must outlive the surface.
    const Texture& _picture;
    PixelReader _reader;
    glm::vec2 _size;
    Slope _near, _u, _v;
    int _longest;  // stretch that is read at once
};

void PutEach(Pixel* row, float* depths, const Pixel* colors, int count, const TriangleFill& fill, float here,
             float step) {
    for (int i = 0; i < count; i++, here += step) {
        Pixel color = colors[i];
        // With WritesDepth even an empty pixel goes on, since it still has to leave its depth.
        if (color == 0 && !fill.WritesDepth) continue;  // most of a picture that stands free
        if (depths) {
            // Greater is farther; equal depths pass, here as in PutBefore.
            if (fill.TestsDepth && here > depths[i]) continue;
            if (fill.WritesDepth) depths[i] = here;
        }
        row[i] = fill.Glows ? Added(row[i], color) : color >> 24 == 255 ? color : Over(row[i], color);
    }
}

// Where nothing nearer is.
void PutBefore(Pixel* row, const float* depths, Pixel* colors, int count, float depth, float step) {
    // Hidden pixels become 0 in the caller's colours, so that the row can be put as a whole.
    // Depths are only read.
    for (int i = 0; i < count; i++) colors[i] = depth + step * float(i) <= depths[i] ? colors[i] : 0;
    PutRow(row, colors, count);
}

}  // namespace

void Raster::Triangle(const Corner& a, const Corner& b, const Corner& c, const TriangleFill& fill,
                      PixelBox clip) {
    float area =
        (b.Place.x - a.Place.x) * (c.Place.y - a.Place.y) - (c.Place.x - a.Place.x) * (b.Place.y - a.Place.y);
    // Written as a negation so that an area that is no number is turned away too, before the
    // slopes divide by it.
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

    const Side sides[] = {{a.Place, b.Place}, {b.Place, c.Place}, {c.Place, a.Place}};
    auto [low, high] = std::minmax({a.Place.y, b.Place.y, c.Place.y});
    int bottom = std::min(clip.Bottom, FirstPixel(high));
    for (int y = std::max(clip.Top, FirstPixel(low)); y < bottom; y++) {
        float middle = float(y) + 0.5f, dy = middle - a.Place.y;
        Span span;
        for (const Side& side : sides) span.Cross(side, middle);
        // Both ends go through FirstPixel and the right one is left out: 10 and 14 draw pixels 10
        // to 13. A row without crossings keeps Left far beyond Right and is skipped.
        int left = std::max(clip.Left, FirstPixel(span.Left)),
            count = std::min(clip.Right, FirstPixel(span.Right)) - left;
        if (count <= 0) continue;
        // Slopes count from the first corner, and pixels are taken at their middle, hence the
        // half.
        float start = float(left) + 0.5f - a.Place.x;
        if (surface) {
            _row.resize(size_t(count));
            surface->Read(start, dy, count, _row.data());
        } else {
            _row.assign(size_t(count), 0xFFFFFFFF);
        }
        if (isEven) {
            TintRow(_row.data(), count, tinter);
        } else {
            for (int i = 0; i < count; i++) {
                float dx = start + float(i);
                Tinter here({red.At(dx, dy), green.At(dx, dy), blue.At(dx, dy), alpha.At(dx, dy)});
                _row[size_t(i)] = here(_row[size_t(i)]);
            }
        }
        Pixel* row = _target.Row(y) + left;
        float* depths = usesDepth ? _depth.data() + size_t(y) * _target.Width() + left : nullptr;
        // Glowing or writing depths needs a decision for each pixel. A mere test can blank the
        // hidden ones first, and without depths the row is put as it is.
        if (fill.Glows || fill.WritesDepth)
            PutEach(row, depths, _row.data(), count, fill, depth.At(start, dy), depth.AlongX);
        else if (depths)
            PutBefore(row, depths, _row.data(), count, depth.At(start, dy), depth.AlongX);
        else
            PutRow(row, _row.data(), count);
    }
}

}  // namespace engine
