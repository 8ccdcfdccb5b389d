/*
 * Lays plain colours, pictures and letters over the target texture, inside parallelograms or at
 * whole pixels. Each call cuts the clip to the bounds of its shape. Upright slabs and unturned
 * letters then go row by row through the row functions, while turned ones are solved pixel by
 * pixel in Skewed or handed on as two triangles. The clip is not cut to the target here, so
 * callers must pass one that lies within it. _row is scratch space that the next call may
 * overwrite.
 */
#include "engine/draw/Raster.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Blend.h"
#include "engine/draw/Font.h"

namespace engine {

// Boxes that do not meet give an inverted box, not a zero one: columns 0 to 4 and 6 to 9 give Left
// 6, Right 4. So ask IsEmpty before using a width as a count.
PixelBox Intersect(PixelBox a, PixelBox b) {
    return {std::max(a.Left, b.Left), std::max(a.Top, b.Top), std::min(a.Right, b.Right),
            std::min(a.Bottom, b.Bottom)};
}

PixelBox Slab::Bounds() const {
    // Only ways that lead left or up move this corner. With Corner (10, 20), Along (8, 0) and Up
    // (0, -5) the box spans 10 to 18 and 15 to 20 before rounding.
    float left = Corner.x + std::min(0.0f, Along.x) + std::min(0.0f, Up.x);
    float top = Corner.y + std::min(0.0f, Along.y) + std::min(0.0f, Up.y);
    float right = left + std::abs(Along.x) + std::abs(Up.x),
          bottom = top + std::abs(Along.y) + std::abs(Up.y);
    return {FirstPixel(left), FirstPixel(top), FirstPixel(right), FirstPixel(bottom)};
}

namespace {

// A place between two neighbours of a row or column.
struct PixelMix {
    PixelMix() = default;
    PixelMix(float place, int size) {
        // Pixel centres lie at halves: place 2.75 gives before = 2 and Part = 63, a quarter of the
        // way from pixel 2 to pixel 3.
        float before = std::floor(place - 0.5f);
        Part = uint32_t((place - 0.5f - before) * 255);
        // At the border both neighbours become the same pixel, so the outermost one is repeated
        // and no index leaves the row.
        First = std::clamp(int(before), 0, size - 1), Second = std::clamp(int(before) + 1, 0, size - 1);
    }
    Pixel Mix(const Pixel* row) const { return Times(row[First], 255 - Part) + Times(row[Second], Part); }

    int First = 0, Second = 0;
    uint32_t Part = 0;
};

// One for each column.
void MixColumns(Pixel* to, const Pixel* row, const PixelMix* columns, int count) {
    for (; count >= 4; count -= 4, to += 4, columns += 4) {
        Pixel first[4], second[4], parts[4];
        for (int i = 0; i < 4; i++) {
            first[i] = row[columns[i].First], second[i] = row[columns[i].Second];
            // Copies the weight into all four bytes, 0x3F to 0x3F3F3F3F, so that each channel is
            // mixed alike.
            parts[i] = columns[i].Part * 0x01010101;
        }
        Words part = Wide(parts);
        Bytes mixed =
            __builtin_convertvector(Times(Wide(first), 255 - part) + Times(Wide(second), part), Bytes);
        std::memcpy(to, &mixed, 16);
    }
    for (; count > 0; count--, to++, columns++) *to = columns->Mix(row);
}

}  // namespace

void Raster::ClearDepth() {
    // 1 is the farthest depth. Shape works on depths by fours and may touch entries behind the
    // last pixel, hence the spare ones. Until this has run, _depth is empty and Shape ignores
    // depth.
    _depth.assign(size_t(_target.Width()) * _target.Height() + Texture::Spare, 1.0f);
}

// Any parallelogram: asks the source for the pixel at (along, up), each from 0 to 1.
template <class Source>
void Raster::Skewed(const Slab& slab, PixelBox clip, Source source) {
    // Signed, but the sign cancels in the divisions below, so mirrored slabs work too. Near zero
    // the slab has collapsed to a line and cannot be solved.
    float area = slab.Along.x * slab.Up.y - slab.Along.y * slab.Up.x;
    if (std::abs(area) < 1e-6f) return;
    clip = Intersect(clip, slab.Bounds());
    for (int y = clip.Top; y < clip.Bottom; y++) {
        Pixel* row = _target.Row(y);
        for (int x = clip.Left; x < clip.Right; x++) {
            float dx = float(x) + 0.5f - slab.Corner.x, dy = float(y) + 0.5f - slab.Corner.y;
            // Solves (dx, dy) = Along * along + Up * up. With Along (0, 4), Up (4, 0) and the
            // offset (1, 2), area is -16, along 0.5 and up 0.25.
            float along = (dx * slab.Up.y - dy * slab.Up.x) / area;
            float up = (slab.Along.x * dy - slab.Along.y * dx) / area;
            // The far edges are left out, so that a pixel on an edge shared by two slabs is not
            // blended twice.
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
    // Only an even colour may end here: a gradient that starts at 0 can still show further up.
    if (clip.IsEmpty() || (isEven && color == 0)) return;
    for (int y = clip.Top; y < clip.Bottom; y++) {
        if (!isEven) color = Texture::ToPixel(Lerp(upper, lower, (float(y) + 0.5f - top) / height));
        PutRow(_target.Row(y) + clip.Left, color, clip.Right - clip.Left);
    }
}

void Raster::Draw(const Slab& slab, const Texture& picture, Rect uv, Color tint, PixelBox clip, bool isGrey) {
    Tinter tinter(tint, isGrey);
    float width = float(picture.Width()), height = float(picture.Height());
    // TriangleFill has no way to ask for grey, so grey pictures take the slower path below.
    if (!slab.IsUpright() && !isGrey) {
        auto corner = [&](float along, float up) -> Corner {
            return {.Place = slab.Corner + slab.Along * along + slab.Up * up,
                    .Uv = {uv.x + uv.width * along, uv.y + uv.height * up},
                    .Tint = tint};
        };
        Triangle(corner(0, 0), corner(1, 0), corner(1, 1), {.Picture = &picture}, clip);
        return Triangle(corner(0, 0), corner(1, 1), corner(0, 1), {.Picture = &picture}, clip);
    }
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
    // Added to a target pixel, these give the picture's pixel: startX 32 and box.Left 10 make 22.
    int shiftX = int(std::lround(startX)) - box.Left, shiftY = int(std::lround(startY)) - box.Top;
    // Copying has no clamp, so a part that reaches beyond the picture must go through the mixing
    // below.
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
            // TintRow changes pixels in place, and the picture must stay as it is.
            std::copy_n(picture.Row(y + shiftY) + clip.Left + shiftX, count, _row.data());
            TintRow(_row.data(), count, tinter);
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
    // Which picture row each buffer holds, -1 for none. Neighbouring rows differ in their lowest
    // bit and so never share a buffer: going from rows 4 and 5 to 5 and 6 keeps 5 and replaces
    // only 4.
    int rows[2] = {-1, -1};
    auto stretch = [&](int row) -> const Pixel* {
        std::vector<Pixel>& to = stretched[row & 1];
        if (std::exchange(rows[row & 1], row) == row) return to.data();
        MixColumns(to.data(), picture.Row(row), columns.data(), count);
        return to.data();
    };
    float top = slab.Corner.y + slab.Up.y;
    for (int y = clip.Top; y < clip.Bottom; y++) {
        PixelMix place(startY + (float(y) + 0.5f - top) * stepY, picture.Height());
        const Pixel *upper = stretch(place.First),
                    *lower = place.Second == place.First ? upper : stretch(place.Second);
        MixRows(_row.data(), upper, lower, place.Part, count);
        TintRow(_row.data(), count, tinter);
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
            // The clip keeps row at or below y, so this cannot go negative. With Height 10, row 5
            // gives 127 and the last one 229.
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
        // Nothing lies outside the letter, so its border fades out instead of being repeated.
        if (x < 0 || y < 0 || x >= glyph.Width || y >= glyph.Height) return 0;
        return glyph.Coverage[size_t(y) * glyph.Width + x];
    };
    Skewed(slab, clip, [&](float along, float up) {
        // Shifted by half a pixel to count from centres: along 0.5 at Width 8 gives 3.5, an equal
        // mix of columns 3 and 4.
        float x = along * glyph.Width - 0.5f, y = (1 - up) * glyph.Height - 0.5f;
        int left = int(std::floor(x)), top = int(std::floor(y));
        float right = x - float(left), down = y - float(top);
        float upper = float(coverage(left, top)) * (1 - right) + float(coverage(left + 1, top)) * right;
        float lower =
            float(coverage(left, top + 1)) * (1 - right) + float(coverage(left + 1, top + 1)) * right;
        return Times(color, uint32_t(upper * (1 - down) + lower * down));
    });
}

}  // namespace engine
