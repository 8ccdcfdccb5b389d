/*
 * Adds a soft glow to a picture in place, working on blocks of 16 by 16 pixels instead of on
 * single ones. Each call sizes the grid, collects into _light what is brighter than the threshold,
 * blurs it by way of _spread and adds it back as grey. The three steps share these members and
 * must run in that order; no light is carried over to the next picture.
 */
#include "match/court/camera/BattleBloom.h"

#include <algorithm>

namespace vyr {

using Pixel = engine::Texture::Pixel;

namespace {

constexpr int block = 16, radius = 2;

// The weights add up to 256, so after the shift white gives 255.
int Luminance(Pixel pixel) {
    return static_cast<int>((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
}

// Each channel, up to white.
void Brighten(Pixel* pixels, const Pixel* lights, int count) {
    auto* to = reinterpret_cast<uint8_t*>(pixels);
    const auto* from = reinterpret_cast<const uint8_t*>(lights);
    for (int i = 0; i < 4 * count; i++) {
        // The byte wraps on overflow, and a sum below one of its parts shows it: 200 + 100 gives
        // 44, so 255 is stored. The fourth byte of a light is 0 and leaves that of the picture
        // alone.
        auto sum = static_cast<uint8_t>(to[i] + from[i]);
        to[i] = sum < from[i] ? 255 : sum;
    }
}

}  // namespace

void BattleBloom::operator()(engine::Texture& picture) {
    _columns = (picture.Width() + block - 1) / block;
    _rows = (picture.Height() + block - 1) / block;
    Gather(picture);
    Spread();
    AddTo(picture);
}

void BattleBloom::Gather(const engine::Texture& picture) {
    constexpr int step = 4;
    int threshold = static_cast<int>(_threshold * 255);
    _light.assign(static_cast<size_t>(_columns * _rows), 0);
    for (int y = step / 2; y < picture.Height(); y += step) {
        const Pixel* row = picture.Row(y);
        float* light = &_light[static_cast<size_t>(y / block * _columns)];
        for (int x = step / 2; x < picture.Width(); x += step)
            light[x / block] += static_cast<float>(std::max(Luminance(row[x]) - threshold, 0));
    }
    // Sixteen samples a block: if all are 40 over the threshold, the sum of 640 becomes 40 times
    // the intensity. A block cut by the edge is divided by 16 too.
    constexpr float samples = (block / step) * (block / step);
    for (float& light : _light) light *= _intensity / samples;
}

// Over the blocks around, across and then down.
void BattleBloom::Spread() {
    auto pass = [&](const std::vector<float>& from, std::vector<float>& to, int length, int stride, int lines,
                    int lineStride) {
        to.resize(from.size());
        for (int line = 0; line < lines; line++) {
            for (int at = 0; at < length; at++) {
                float sum = 0;
                for (int near = std::max(at - radius, 0); near <= std::min(at + radius, length - 1); near++)
                    sum += from[static_cast<size_t>(line * lineStride + near * stride)];
                // The divisor stays 5 at the edges, as if it were dark outside. A lone block of 50
                // becomes 10 in five blocks across, then 2 in 25.
                to[static_cast<size_t>(line * lineStride + at * stride)] = sum / (2 * radius + 1);
            }
        }
    };
    pass(_light, _spread, _columns, 1, _rows, _columns);
    pass(_spread, _light, _rows, _columns, _columns, 1);
}

// Smoothly from the middle of a block to that of the next one.
void BattleBloom::AddTo(engine::Texture& picture) const {
    auto lightAt = [&](int column, int row) {
        column = std::clamp(column, 0, _columns - 1), row = std::clamp(row, 0, _rows - 1);
        return _light[static_cast<size_t>(row * _columns + column)];
    };
    // From -1, since the half block before the first middle needs light too; lightAt repeats the
    // edge there.
    for (int row = -1; row < _rows; row++) {
        for (int column = -1; column < _columns; column++) {
            float corners[] = {lightAt(column, row), lightAt(column + 1, row), lightAt(column, row + 1),
                               lightAt(column + 1, row + 1)};
            // Light below 1 would be cut to 0 anyway.
            if (std::ranges::max(corners) < 1) continue;
            int left = column * block + block / 2, top = row * block + block / 2;
            for (int y = std::max(top, 0); y < std::min(top + block, picture.Height()); y++) {
                float down = static_cast<float>(y - top) / block;
                float begin = corners[0] + (corners[2] - corners[0]) * down,
                      end = corners[1] + (corners[3] - corners[1]) * down;
                Pixel lights[block];
                for (int i = 0; i < block; i++) {
                    float light = begin + (end - begin) * static_cast<float>(i) / block;
                    auto grey = static_cast<Pixel>(std::min(static_cast<int>(light), 255));
                    lights[i] = grey | grey << 8 | grey << 16;
                }
                // At column -1 left is -8, so the first 8 lights are skipped.
                int from = std::max(left, 0), to = std::min(left + block, picture.Width());
                Brighten(picture.Row(y) + from, lights + (from - left), to - from);
            }
        }
    }
}

}  // namespace vyr
