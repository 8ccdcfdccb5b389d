/*
 * Hands out pictures of boxes, drawing one only if none with the same key is kept. A drawing asks
 * for the colour at the middle of each pixel, derived from its distance to the rounded outline,
 * and puts fill, edge, lip and shadow over each other. Plain wide boxes are drawn with a single
 * middle column. Finished pictures live in two generations, of which the older is dropped when the
 * newer has grown too large.
 */
#include "engine/draw/BoxLook.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace engine {

namespace {

// The limit is tested before a picture is added, so the recent ones can exceed it by the last of
// them.
constexpr size_t KeptPixels = 2 << 20;  // and as many that were there before

// Colours here are multiplied by their opacity.
Color Flat(Color color) { return {color.r * color.a, color.g * color.a, color.b * color.a, color.a}; }
// The top comes first here, and both have to be multiplied by their opacity.
Color Over(Color top, Color below) { return top + below * (1 - top.a); }

// Softens the outline over one pixel: a distance of -0.5 is fully covered, 0 is half covered and
// 0.5 is free.
float Covered(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }

// Lengths are units, not pixels. The layer that reaches farthest has to be the last, because
// Margin and Below measure that one alone.
struct ShadowLayer {
    float Down, Wider, Alpha;
};
constexpr ShadowLayer PanelShadow[] = {{3, 0, 0.3f}, {6, 1.5f, 0.16f}, {9, 3, 0.08f}};
constexpr ShadowLayer ButtonShadow[] = {{4.5f, 0, 0.24f}};  // from the lower edge of the lip
constexpr Color ShadowColor{6 / 255.0f, 14 / 255.0f, 34 / 255.0f};

// Draws a box pixel by pixel. Lengths are pixels; the box has its upper left corner at the origin.
class BoxDrawer {
  public:
    BoxDrawer(const BoxLook& look, float scale, int width, int height)
        : _look(look), _scale(scale), _width(float(width)), _height(float(height)) {
        // A length above 0 keeps at least one whole pixel, so thin edges do not vanish at small
        // scales.
        auto whole = [&](float length) {
            return length > 0 ? std::max(1.0f, std::round(length * scale)) : 0;
        };
        _edge = whole(look.EdgeWidth), _lip = whole(look.Lip);
        _radius = std::min({look.Radius * scale, _width / 2, _height / 2});
        if (look.Shadow > 0) {
            _shadows = look.Lip > 0 ? std::span<const ShadowLayer>(ButtonShadow) : PanelShadow;
        }
    }

    int Margin() const { return _shadows.empty() ? 0 : int(std::ceil(_shadows.back().Wider * _scale)); }
    int Below() const {
        if (_shadows.empty()) return int(_lip);
        return int(std::ceil(_lip + (_shadows.back().Down + _shadows.back().Wider) * _scale));
    }
    // One more column than the corner or edge needs, so that the soft outline is over before the
    // repeated middle begins.
    int Side() const { return int(std::ceil(std::max(_radius, _edge))) + 1; }

    // Goes from front to back and puts each layer under what is there already, so it can stop once
    // the colour is solid. The lip and the shadows are the same shape, moved down.
    Color At(float x, float y) const {
        Color color = Inside(x, y);
        if (color.a < 1 && _lip > 0)
            color = Over(color, Flat(_look.LipColor) * Covered(Distance(x, y - _lip)));
        for (const ShadowLayer& layer : _shadows) {
            if (color.a >= 1) break;
            float distance = Distance(x, y - _lip - layer.Down * _scale) - layer.Wider * _scale;
            color = Over(color, Flat(ShadowColor.WithAlpha(layer.Alpha * _look.Shadow)) * Covered(distance));
        }
        return color;
    }

  private:
    // To the edge of the shape; inside it is below 0.
    float Distance(float x, float y) const {
        // An open box is measured as a much taller one, which moves its lower edge and corners out
        // of sight; Inside cuts it off at the real height.
        float height = _look.IsOpenBelow ? 2 * _height + _radius : _height;
        // Both are measured from the centre of the corner's circle and are positive together only
        // in a corner. With a width of 100 and a radius of 10, x = 95 halfway down gives 5 - 10 =
        // -5: five pixels inside.
        float dx = std::abs(x - _width / 2) - _width / 2 + _radius,
              dy = std::abs(y - height / 2) - height / 2 + _radius;
        if (dx <= 0 || dy <= 0) return std::max(dx, dy) - _radius;
        return std::sqrt(dx * dx + dy * dy) - _radius;
    }

    Color Inside(float x, float y) const {
        float distance = Distance(x, y), covered = Covered(distance);
        if (covered == 0 || (_look.IsOpenBelow && y > _height)) return {0, 0, 0, 0};
        float part = std::clamp(y / _height, 0.0f, 1.0f);
        // The first band gets exactly the upper colour and the last exactly the lower. With 4
        // bands, 0.6 becomes 2 / 3, and the cut at 0.999 keeps 1 from opening a fifth. A single
        // band would divide by 0.
        if (_look.Bands > 1)
            part = std::floor(std::min(part, 0.999f) * float(_look.Bands)) / float(_look.Bands - 1);
        Color color = Flat(Lerp(_look.Upper, _look.Lower, part));
        if (_edge > 0) {
            // It is 1 within the edge and 0 deeper inside: for an edge of 2, a distance of -1
            // gives 1 and -3 gives 0.
            float ring = 1 - Covered(distance + _edge);
            if (_look.Dash > 0) ring *= DashAt(x, y);
            color = Over(Flat(_look.Edge) * ring, color);
        }
        return color * covered;
    }

    // How much of a dash lies here, along the way around the box.
    float DashAt(float x, float y) const {
        // The way starts where the upper straight side begins and runs clockwise, through four
        // sides and four quarter circles of length arc.
        float r = _radius, across = _width - 2 * r, down = _height - 2 * r, arc = r * 1.5707963f, way;
        if (x >= r && x <= _width - r) {
            way = y < _height / 2 ? x - r : across + 2 * arc + down + _width - r - x;
        } else if (y >= r && y <= _height - r) {
            way = x > _width / 2 ? across + arc + y - r : 2 * across + 3 * arc + down + _height - r - y;
        } else {
            bool isRight = x > _width / 2, isLower = y > _height / 2;
            float dx = isRight ? x - _width + r : r - x, dy = isLower ? y - _height + r : r - y;
            // In each corner the angle has to grow clockwise, or the dashes would jump where an
            // arc meets a side.
            bool turnsDown = isRight == isLower;  // the angle begins at the horizontal
            float angle = turnsDown ? std::atan2(dy, dx) : std::atan2(dx, dy);
            float start = isRight ? (isLower ? across + arc + down : across)
                                  : (isLower ? 2 * across + 2 * arc + down : 2 * across + 3 * arc + 2 * down);
            way = start + angle * r;
        }
        float whole = 2 * (across + down) + 4 * arc;
        // A dash and its gap are 1.7 dashes long, adjusted so that a whole number of them fits
        // around. A way of 200 with dashes of 10 gives 11.8, so 12 periods of 16.7, and none is
        // cut where the way closes.
        float period = whole / std::max(1.0f, std::round(whole / (_look.Dash * _scale * 1.7f)));
        float dash = period / 1.7f, place = std::fmod(way, period);
        return std::clamp(std::min(place, dash - place) + 0.5f, 0.0f, 1.0f);
    }

    const BoxLook& _look;
    float _scale, _width, _height, _edge, _lip, _radius;
    std::span<const ShadowLayer> _shadows;
};

BoxPicture Draw(const BoxLook& look, float scale, int width, int height) {
    BoxDrawer drawer(look, scale, width, height);
    int margin = drawer.Margin(), side = drawer.Side();
    // Dashes differ from column to column, so such a box is drawn at full width.
    bool isStretched = look.Dash == 0 && width > 2 * side + 1;
    int columns = isStretched ? 2 * side + 1 : width;
    BoxPicture picture{.Left = margin,
                       .Below = drawer.Below(),
                       .Side = isStretched ? margin + side : 0,
                       .Pixels = Texture(columns + 2 * margin, height + drawer.Below())};
    for (int row = 0; row < picture.Pixels.Height(); row++) {
        Texture::Pixel* to = picture.Pixels.Row(row);
        for (int i = 0; i < picture.Pixels.Width(); i++) {
            int x = i - margin;
            // Columns right of the middle one are taken from the right end of the box. With a side
            // of 9 and a width of 100 there are 19 columns, and column 10 shows x = 91.
            if (isStretched && x > side) x += width - columns;
            Color color = drawer.At(float(x) + 0.5f, float(row) + 0.5f);
            auto byte = [](float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
            to[i] = byte(color.a) << 24 | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
        }
    }
    return picture;
}

// Compared and hashed as raw bytes, so a gap between the members would make equal keys differ.
struct BoxKey {
    BoxLook Look;
    float Scale;
    int Width, Height;

    using Words = std::array<uint64_t, sizeof(BoxLook) / 8 + 2>;
    Words AsWords() const {
        // Zeroed first, because the key may end in the middle of the last word.
        Words words{};
        std::memcpy(words.data(), this, sizeof(BoxKey));
        return words;
    }
    friend bool operator==(const BoxKey& a, const BoxKey& b) {
        return std::memcmp(&a, &b, sizeof(BoxKey)) == 0;
    }
};
static_assert(sizeof(BoxKey) == sizeof(BoxLook) + 12 && sizeof(BoxLook) % 4 == 0, "keys have no gaps");

struct KeyHash {
    size_t operator()(const BoxKey& key) const {
        uint64_t hash = 0;
        for (uint64_t word : key.AsWords()) hash = (hash ^ word) * 0x9E3779B97F4A7C15u, hash ^= hash >> 32;
        return hash;
    }
};

// Those that are still used when there are too many stay, so that nobody has to wait for them again.
struct KeptPictures {
    using Pictures = std::unordered_map<BoxKey, BoxPicture, KeyHash>;
    Pictures Recent, Before;
    size_t PixelCount = 0;  // of the recent ones

    const BoxPicture& Add(Pictures::node_type picture) {
        // What was in use before the last change and not asked for since is dropped here, and
        // references to it end. Moving a picture between the maps leaves its references intact.
        if (PixelCount > KeptPixels) Before = std::exchange(Recent, {}), PixelCount = 0;
        const Texture& pixels = picture.mapped().Pixels;
        PixelCount += size_t(pixels.Width()) * pixels.Height();
        return Recent.insert(std::move(picture)).position->second;
    }
};

}  // namespace

const BoxPicture& BoxPicture::Get(const BoxLook& look, float pixelsPerUnit, int width, int height) {
    // What a box looks like never changes, so the pictures outlive programs that are built and dropped.
    static KeptPictures kept;
    // Wide boxes of one height share a picture.
    int side = int(std::ceil(std::max(look.Radius, look.EdgeWidth) * pixelsPerUnit)) + 2;
    // Widths beyond this limit give the same picture. With a radius of 10 at scale 1, side is 12,
    // so boxes 200 and 300 wide both use the key width 26, still wide enough for Draw to stretch.
    BoxKey key{look, pixelsPerUnit, look.Dash == 0 ? std::min(width, 2 * side + 2) : width, height};
    auto found = kept.Recent.find(key);
    if (found != kept.Recent.end()) return found->second;
    // The picture is taken out before Add runs, so it survives if Add drops the older generation.
    if (auto before = kept.Before.extract(key)) return kept.Add(std::move(before));
    KeptPictures::Pictures made;
    made.emplace(key, Draw(look, pixelsPerUnit, key.Width, height));
    return kept.Add(made.extract(made.begin()));
}

}  // namespace engine
