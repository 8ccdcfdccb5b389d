// Reads what lies between the pixels of a picture, for the files of the raster alone.
#pragma once
#ifdef __x86_64__
#include <immintrin.h>
#endif

#include "engine/draw/Blend.h"

namespace engine {
namespace {

// Straight through a picture, in even steps. Lengths are parts of a pixel in 65536.
struct PixelWay {
    int X, Y, StepX, StepY;

    void Pass(int count) { X += count * StepX, Y += count * StepY; }
};

// Each pixel is a mix of the four that are nearest to its place.
class PixelReader {
  public:
    explicit PixelReader(const Texture& picture)
        : _pixels(picture.Pixels()),
          _width(picture.Width()),
          _lastX((picture.Width() - 1) * 65536 - 1),
          _lastY((picture.Height() - 1) * 65536 - 1) {}

    // The picture has at least two rows and columns. Beyond its edges it goes on as there.
    void Read(PixelWay way, int count, Pixel* to) const {
#ifdef __x86_64__
        // Eight of them then lie among sixteen pixels, in one row or in two.
        constexpr int mostX = 2 * 65536, mostY = 65536 / 7;
        if (std::abs(way.StepX) <= mostX && std::abs(way.StepY) <= mostY && __builtin_cpu_supports("avx2"))
            return ReadEights(way, count, to);
#endif
        for (; count > 0; count -= 4, to += 4, way.Pass(4)) {
            constexpr FourInts each{0, 1, 2, 3};
            FourInts x = Between(way.X + each * way.StepX, _lastX),
                     y = Between(way.Y + each * way.StepY, _lastY), at = (y >> 16) * _width + (x >> 16);
            auto [upper, upperNext] = ReadNeighbours(_pixels, at);
            auto [lower, lowerNext] = ReadNeighbours(_pixels + _width, at);
            Words right = Parts(x), down = Parts(y);
            Bytes four = __builtin_convertvector(
                Mix(Mix(upper, lower, down), Mix(upperNext, lowerNext, down), right), Bytes);
            std::memcpy(to, &four, size_t(std::min(count, 4)) * sizeof(Pixel));
        }
    }

  private:
    using Two = int32_t __attribute__((vector_size(8)));

    static INLINE FourInts Between(FourInts place, int last) {
        return Lesser(Greater(place, FourInts{}), FourInts{} + last);
    }
    // Four pixels, and those to their right.
    static INLINE std::pair<Words, Words> ReadNeighbours(const Pixel* pixels, FourInts at) {
        Two two[4];
        for (int i = 0; i < 4; i++) std::memcpy(&two[i], pixels + uint32_t(at[i]), 8);
        FourInts first = __builtin_shufflevector(two[0], two[1], 0, 1, 2, 3),
                 last = __builtin_shufflevector(two[2], two[3], 0, 1, 2, 3);
        return {Widen(__builtin_shufflevector(first, last, 0, 2, 4, 6)),
                Widen(__builtin_shufflevector(first, last, 1, 3, 5, 7))};
    }
    static INLINE Words Widen(FourInts pixels) { return __builtin_convertvector(Bytes(pixels), Words); }
    static INLINE Words Mix(Words from, Words to, Words part) {  // in 256
        return (from * (256 - part) + to * part) >> 8;
    }
    static INLINE Words Parts(FourInts place) {  // of a pixel, for each of its colours
        Bytes bytes = Bytes(place);
        return __builtin_convertvector(
            __builtin_shufflevector(bytes, bytes, 1, 1, 1, 1, 5, 5, 5, 5, 9, 9, 9, 9, 13, 13, 13, 13), Words);
    }

#ifdef __x86_64__
#define AVX2 __attribute__((target("avx2"), always_inline))
    __attribute__((target("avx2"))) void ReadEights(PixelWay way, int count, Pixel* to) const {
        const PixelReader own = *this;  // whose values can't be changed by what is written
        const __m256i each = _mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7),
                      stepsX = _mm256_mullo_epi32(_mm256_set1_epi32(way.StepX), each),
                      stepsY = _mm256_mullo_epi32(_mm256_set1_epi32(way.StepY), each);
        const int backX = std::min(7 * way.StepX, 0), backY = std::min(7 * way.StepY, 0);
        auto placesFrom = [](int place, __m256i steps, int last) AVX2 {
            __m256i places = _mm256_add_epi32(_mm256_set1_epi32(place), steps);
            return _mm256_min_epi32(_mm256_max_epi32(places, _mm256_setzero_si256()),
                                    _mm256_set1_epi32(last));
        };
        // Two bytes of each place for each colour: of the first and the second pixel in both halves, and of
        // the others
        auto spread = [](__m256i places, __m256i& first, __m256i& last) AVX2 {
            const __m128i two = _mm_setr_epi8(0, 1, 0, 1, 0, 1, 0, 1, 4, 5, 4, 5, 4, 5, 4, 5);
            first = _mm256_shuffle_epi8(places, _mm256_set_m128i(two, two));
            last = _mm256_shuffle_epi8(places,
                                       _mm256_set_m128i(two + 0x0808080808080808, two + 0x0808080808080808));
        };
        // How much of the upper and of the lower pixel counts, in 127
        auto partsDown = [](__m256i places) AVX2 {
            __m256i lower = _mm256_and_si256(_mm256_srli_epi32(places, 9), _mm256_set1_epi32(127)),
                    upper = _mm256_sub_epi32(_mm256_set1_epi32(127), lower);
            return _mm256_or_si256(upper, _mm256_slli_epi32(lower, 8));
        };
        __m256i y = placesFrom(way.Y, stepsY, own._lastY), downFirst, downLast;
        spread(partsDown(y), downFirst, downLast);
        for (; count > 0; count -= 8, to += 8, way.Pass(8)) {
            const int row = std::clamp(way.Y + backY, 0, own._lastY) >> 16,
                      column = std::clamp(way.X + backX, 0, own._lastX) >> 16;
            bool isInTwoRows = false;
            if (way.StepY != 0) {
                y = placesFrom(way.Y, stepsY, own._lastY);
                spread(partsDown(y), downFirst, downLast);
                isInTwoRows = std::clamp(way.Y + 7 * way.StepY - backY, 0, own._lastY) >> 16 != row;
            }
            const __m256i x = placesFrom(way.X, stepsX, own._lastX),
                          isInSecond = _mm256_cmpgt_epi32(y, _mm256_set1_epi32(row << 16 | 65535)),
                          at = _mm256_sub_epi32(_mm256_srli_epi32(x, 16), _mm256_set1_epi32(column));
            auto pick = [=](const Pixel* pixels) AVX2 {
                auto eightFrom = [=](const Pixel* first) AVX2 {
                    return _mm256_permutevar8x32_epi32(
                        _mm256_loadu_si256(reinterpret_cast<const __m256i*>(first)), at);
                };
                __m256i near = eightFrom(pixels);
                if (std::abs(way.StepX) <= 65536) return near;
                return _mm256_blendv_epi8(near, eightFrom(pixels + 8),
                                          _mm256_cmpgt_epi32(at, _mm256_set1_epi32(7)));
            };
            auto mixDown = [=](const Pixel* pixels, __m256i& first, __m256i& last) AVX2 {
                __m256i upper = pick(pixels), lower = pick(pixels + own._width);
                if (isInTwoRows) {
                    upper = _mm256_blendv_epi8(upper, lower, isInSecond);
                    lower = _mm256_blendv_epi8(lower, pick(pixels + 2 * own._width), isInSecond);
                }
                first = _mm256_maddubs_epi16(_mm256_unpacklo_epi8(upper, lower), downFirst);
                last = _mm256_maddubs_epi16(_mm256_unpackhi_epi8(upper, lower), downLast);
            };
            auto mixAcross = [](__m256i left, __m256i right, __m256i part) AVX2 {
                constexpr short from127 = 258;  // in 32768
                __m256i mixed =
                    _mm256_add_epi16(left, _mm256_mulhrs_epi16(_mm256_sub_epi16(right, left), part));
                return _mm256_mulhrs_epi16(mixed, _mm256_set1_epi16(from127));
            };
            const Pixel* corner = own._pixels + (row * own._width + column);
            __m256i leftFirst, leftLast, rightFirst, rightLast, acrossFirst, acrossLast;
            mixDown(corner, leftFirst, leftLast);
            mixDown(corner + 1, rightFirst, rightLast);
            spread(_mm256_srli_epi32(_mm256_slli_epi32(x, 16), 17), acrossFirst, acrossLast);
            __m256i eight = _mm256_packus_epi16(mixAcross(leftFirst, rightFirst, acrossFirst),
                                                mixAcross(leftLast, rightLast, acrossLast));
            if (count >= 8)
                _mm256_storeu_si256(reinterpret_cast<__m256i*>(to), eight);
            else
                std::memcpy(to, &eight, size_t(count) * sizeof(Pixel));
        }
    }
#undef AVX2
#endif

    const Pixel* _pixels;  // it may have to be drawn first: that is asked once
    int _width;
    int _lastX, _lastY;  // with a neighbour behind it
};

}  // namespace
}  // namespace engine
