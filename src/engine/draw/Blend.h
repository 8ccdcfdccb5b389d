// How colours are mixed, for the files of the raster alone: their vectors never leave them.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>

#include "engine/draw/Texture.h"

// Pixels are blended four at a time, as words of 16 bits.
#pragma clang diagnostic ignored "-Wpsabi"
#pragma clang diagnostic ignored "-Wpass-failed"  // with the sanitizers loops are not done in steps
#pragma clang diagnostic ignored "-Wunused-function"
#define INLINE inline __attribute__((always_inline))
namespace engine {
namespace {

using Pixel = Texture::Pixel;

using Bytes = uint8_t __attribute__((vector_size(16)));
using Words = uint16_t __attribute__((vector_size(32)));
using FourBytes = uint8_t __attribute__((vector_size(4)));

using Four = float __attribute__((vector_size(16)));
using FourInts = int32_t __attribute__((vector_size(16)));

template <class T>
INLINE T Greater(T a, T b) {
    // For vectors the comparison gives a mask and the choice is made lane by lane, without a
    // branch.
    return a > b ? a : b;
}
template <class T>
INLINE T Lesser(T a, T b) {
    return a < b ? a : b;
}

#ifdef __x86_64__
// The attribute holds for this function's own body. Work that is not inlined into it would still
// run with the narrow instructions.
template <class Work>
__attribute__((target("avx2"))) void RunWide(const Work& work) {
    work();
}
#endif
// Handles twice as many pixels at a time where the processor can. The work and what it calls has to be INLINE.
template <class Work>
INLINE void Widely(const Work& work) {
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx2")) return RunWide(work);
#endif
    work();
}

// Divides by 255 with rounding and without a division. The largest case just fits 16 bits: 255 *
// 255 + 128 = 65153, plus 254 is 65407, and shifted by 8 that is 255 again.
INLINE Words Times(Words value, Words by) {  // both 0 to 255, as parts of 255
    Words product = value * by + 128;
    return (product + (product >> 8)) >> 8;
}

// Colours are already multiplied by their opacity. As long as no channel of the top exceeds its
// opacity, the sum stays within 255; otherwise the narrowing to bytes would wrap around.
INLINE void PutFour(Pixel* to, Words top) {
    // Byte 3 of each pixel is its opacity; it is repeated for all four channels of that pixel.
    Words opacity = __builtin_shufflevector(top, top, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
    Bytes below;
    std::memcpy(&below, to, 16);
    Words mixed = top + Times(__builtin_convertvector(below, Words), 255 - opacity);
    below = __builtin_convertvector(mixed, Bytes);
    std::memcpy(to, &below, 16);
}

// The same rounding as for Words, on two channels at once. Each product has 16 bits to itself and
// stays below 65536, so nothing carries into its neighbour. The odd channels are left in their
// upper bytes, where they belong in the result.
inline Pixel Times(Pixel pixel, uint32_t by) {
    uint32_t even = (pixel & 0xFF00FF) * by + 0x800080, odd = (pixel >> 8 & 0xFF00FF) * by + 0x800080;
    even = (even + (even >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    odd = (odd + (odd >> 8 & 0xFF00FF)) & 0xFF00FF00;
    return even | odd;
}

// One addition serves all four channels, because a top multiplied by its opacity leaves room for
// what remains of the pixel below.
inline Pixel Over(Pixel below, Pixel top) { return top + Times(below, 255 - (top >> 24)); }

// Here the sums can pass 255, so each channel, opacity included, is cut by itself: 200 and 100
// give 255 and do not spill into the next.
inline Pixel Added(Pixel below, Pixel top) {
    Pixel sum = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        sum |= std::min(255u, (below >> shift & 255) + (top >> shift & 255)) << shift;
    }
    return sum;
}

INLINE Words Spread(Pixel color) {
    Pixel four[4] = {color, color, color, color};
    Bytes bytes;
    std::memcpy(&bytes, four, 16);
    return __builtin_convertvector(bytes, Words);
}

INLINE void MixRow(Pixel* to, Pixel color, int count) {
    Words top = Spread(color);
    for (; count >= 4; count -= 4, to += 4) PutFour(to, top);
    // The last one to three pixels round exactly like the blocks of four, so no seam shows where
    // the way changes.
    for (; count > 0; count--, to++) *to = Over(*to, color);
}

__attribute__((noinline)) void MixLongRow(Pixel* to, Pixel color, int count) {
    // The lambda needs its own attribute to be inlined into RunWide and gain from the wider
    // instructions.
    Widely([=]() __attribute__((always_inline)) { MixRow(to, color, count); });
}

void PutRow(Pixel* to, Pixel color, int count) {
    constexpr int Long = 64;  // shorter ones are done before the wide way has begun
    if (color >> 24 == 255)
        std::fill_n(to, count, color);
    else
        count < Long ? MixRow(to, color, count) : MixLongRow(to, color, count);
}

INLINE void PutFour(Pixel* to, const Pixel* from) {
    uint64_t two[2];
    std::memcpy(two, from, 16);
    // The whole pixels are tested, not just their opacity: one with colour but an opacity of 0
    // still adds light to what is below.
    if ((two[0] | two[1]) == 0) return;  // nothing to be seen
    Bytes bytes;
    std::memcpy(&bytes, from, 16);
    constexpr uint64_t solid = 0xFF000000FF000000;
    if ((two[0] & two[1] & solid) == solid)
        std::memcpy(to, &bytes, 16);
    else
        PutFour(to, __builtin_convertvector(bytes, Words));
}

// Most of a ground is solid: that is copied sixteen pixels at a time.
void PutRow(Pixel* to, const Pixel* from, int count) {
    for (; count >= 16; count -= 16, to += 16, from += 16) {
        // Only the opacity bits are set at the start, so they survive the loop just when all
        // sixteen pixels have 255.
        Pixel all = 0xFF000000;
        for (int i = 0; i < 16; i++) all &= from[i];
        if (all == 0xFF000000) {
            std::memcpy(to, from, 16 * sizeof(Pixel));
            continue;
        }
        for (int i = 0; i < 16; i += 4) PutFour(to + i, from + i);
    }
    for (; count >= 4; count -= 4, to += 4, from += 4) PutFour(to, from);
    for (; count > 0; count--, to++, from++) *to = Over(*to, *from);
}

INLINE Words Wide(const Pixel* four) {
    Bytes bytes;
    std::memcpy(&bytes, four, 16);
    return __builtin_convertvector(bytes, Words);
}

// The part of the second row goes from 0 to 255. The two weights add up to 255, so the sum of both
// products cannot overflow a byte, and a part of 0 gives the first row unchanged.
inline void MixRows(Pixel* to, const Pixel* first, const Pixel* second, uint32_t part, int count) {
    for (; count >= 4; count -= 4, to += 4, first += 4, second += 4) {
        Bytes mixed = __builtin_convertvector(Times(Wide(first), Words{} + uint16_t(255 - part)) +
                                                  Times(Wide(second), Words{} + uint16_t(part)),
                                              Bytes);
        std::memcpy(to, &mixed, 16);
    }
    for (; count > 0; count--, to++, first++, second++)
        *to = Times(*first, 255 - part) + Times(*second, part);
}

// The spread has to be the same colour as the single one, since the blocks of four use the former
// and the rest the latter. Coverage scales colour and opacity alike, which keeps the product fit
// for blending.
INLINE void PutCoverage(Pixel* to, const uint8_t* coverage, Pixel color, Words spread, int count) {
    for (; count >= 4; count -= 4, to += 4, coverage += 4) {
        uint32_t any;
        std::memcpy(&any, coverage, 4);
        if (any == 0) continue;
        FourBytes four;
        std::memcpy(&four, coverage, 4);
        Bytes each = __builtin_shufflevector(four, four, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3);
        PutFour(to, Times(spread, __builtin_convertvector(each, Words)));
    }
    for (; count > 0; count--, to++, coverage++) {
        if (*coverage) *to = Over(*to, Times(color, *coverage));
    }
}

// An even, solid colour where nothing nearer is: most of what large surfaces need.
INLINE void PutSolid(Pixel* row, float* depths, int count, Pixel color, float depth, float step, bool writes) {
    const FourInts top = FourInts{} + int32_t(color);
    auto putFour = [&](int first) __attribute__((always_inline)) {
        Four there, here = depth + step * (Four{0, 1, 2, 3} + float(first));
        FourInts below;
        std::memcpy(&there, depths + first, 16);
        std::memcpy(&below, row + first, 16);
        FourInts isSeen = here <= there, mixed = isSeen ? top : below;
        std::memcpy(row + first, &mixed, 16);
        if (!writes) return;
        there = isSeen ? here : there;
        std::memcpy(depths + first, &there, 16);
    };
    int i = 0;
    for (; i + 4 <= count; i += 4) putFour(i);
    if (count >= 4) {
        // With 6 pixels the blocks are 0 to 3 and 2 to 5. The second pass finds its own depth at 2
        // and 3, counts as seen and writes the same values.
        if (i < count) putFour(count - 4);  // some of them twice, which changes nothing
        return;
    }
    for (; i < count; i++) {
        float here = depth + step * float(i);
        if (here > depths[i]) continue;
        row[i] = color;
        if (writes) depths[i] = here;
    }
}

// The first pixel whose middle lies at or behind a place. Far places are cut, so that they fit.
inline int FirstPixel(float place) {
    // Without the cut, the conversion to int would be undefined for huge places.
    float from = std::clamp(place, -1e6f, 1e6f) - 0.5f;
    int before = int(from);
    // The conversion drops the fraction towards zero, which already rounds negative numbers up. A
    // place of 2.6 gives 2.1 and so pixel 3; 2.5 gives pixel 2, and -0.2 gives pixel 0.
    return float(before) < from ? before + 1 : before;
}

// Between the four nearest pixels; places are pixels from the top left.
inline Pixel Sample(const Texture& picture, float x, float y) {
    // The middle of a pixel lies at a half, so after this shift whole numbers are middles. An x of
    // 3 becomes 2.5 and mixes pixels 2 and 3 about equally.
    x -= 0.5f, y -= 0.5f;
    float left = std::floor(x), top = std::floor(y);
    uint32_t right = uint32_t((x - left) * 255), down = uint32_t((y - top) * 255);
    // Beyond the border both neighbours become the edge pixel, which continues the picture
    // outwards.
    int x0 = std::clamp(int(left), 0, picture.Width() - 1),
        x1 = std::clamp(int(left) + 1, 0, picture.Width() - 1);
    const Pixel* upper = picture.Row(std::clamp(int(top), 0, picture.Height() - 1));
    const Pixel* lower = picture.Row(std::clamp(int(top) + 1, 0, picture.Height() - 1));
    Pixel first = Times(upper[x0], 255 - right) + Times(upper[x1], right);
    if (down == 0) return first;
    return Times(first, 255 - down) + Times(Times(lower[x0], 255 - right) + Times(lower[x1], right), down);
}

// Multiplies pixels by a tint. The tint's colour parts are multiplied by its opacity first, so
// that the result can go straight into Over. White at half opacity gives 128 for all four parts,
// which takes the short way through Times.
struct Tinter {
    explicit Tinter(Color tint, bool isColorless = false) : IsColorless(isColorless) {
        auto part = [](float v) { return uint32_t(std::clamp(v, 0.0f, 1.0f) * 255 + 0.5f); };
        A = part(tint.a), R = part(tint.r * tint.a), G = part(tint.g * tint.a), B = part(tint.b * tint.a);
        IsPlain = A == 255 && R == 255 && G == 255 && B == 255 && !isColorless;
        IsGrey = A == R && A == G && A == B;
    }
    Pixel operator()(Pixel pixel) const {
        if (IsPlain) return pixel;
        if (IsColorless) {
            // The weights add up to 217 of 256, so white comes out as 216. The grey is not above
            // the brightest channel and therefore not above the opacity.
            uint32_t grey = ((pixel >> 16 & 255) * 65 + (pixel >> 8 & 255) * 128 + (pixel & 255) * 24) >> 8;
            pixel = (pixel & 0xFF000000) | grey << 16 | grey << 8 | grey;
        }
        if (IsGrey) return Times(pixel, A);
        auto times = [](uint32_t value, uint32_t by) { return (value * by + 127) / 255; };
        return times(pixel >> 24, A) << 24 | times(pixel >> 16 & 255, R) << 16 |
               times(pixel >> 8 & 255, G) << 8 | times(pixel & 255, B);
    }
    uint32_t A, R, G, B;
    bool IsPlain, IsGrey, IsColorless;
};

inline void TintRow(Pixel* row, int count, const Tinter& tinter) {
    if (tinter.IsPlain) return;
    int i = 0;
    Words by = Spread(tinter.A << 24 | tinter.R << 16 | tinter.G << 8 | tinter.B);
    // A colourless tint has to mix the channels of a pixel with each other, which this loop cannot
    // do; all its pixels go through the one below.
    for (; i + 4 <= count && !tinter.IsColorless; i += 4) {
        Bytes tinted = __builtin_convertvector(Times(Wide(row + i), by), Bytes);
        std::memcpy(row + i, &tinted, 16);
    }
    for (; i < count; i++) row[i] = row[i] != 0 ? tinter(row[i]) : 0;
}

}  // namespace
}  // namespace engine
