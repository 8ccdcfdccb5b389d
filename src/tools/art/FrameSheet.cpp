/*
 * Packs pictures into one texture and records where each lies, as fractions of the whole. The
 * constructor looks for the smallest arrangement at full size and, while none keeps within the
 * limit, scales all pictures down together and tries again. Order is kept throughout, so sizes,
 * corners and places share the index of the frames.
 */
#include "tools/art/FrameSheet.h"

#include <algorithm>
#include <glm/vec2.hpp>
#include <optional>

#include "core/common/Errors.h"
#include "engine/draw/Texture.h"

namespace vyr {

namespace {

struct Arrangement {
    glm::ivec2 Size{0};
    std::vector<glm::ivec2> Corners;  // from the upper left
};

// In lines that are at most so wide.
Arrangement Arrange(std::span<const glm::ivec2> sizes, int width) {
    Arrangement result;
    glm::ivec2 at(0);
    int lineHeight = 0;
    for (glm::ivec2 size : sizes) {
        // In a width of 100, a picture 50 wide after one 60 wide starts a new line. One wider than
        // the limit still gets placed, and Size grows to hold it.
        if (at.x + size.x > width) {
            at = {0, at.y + lineHeight};
            lineHeight = 0;
        }
        result.Corners.push_back(at);
        at.x += size.x;
        lineHeight = std::max(lineHeight, size.y);
        result.Size = glm::max(result.Size, glm::ivec2(at.x, at.y + lineHeight));
    }
    return result;
}

// The smallest of those with so many in the first line; none when all are too large.
std::optional<Arrangement> FindSmallest(std::span<const glm::ivec2> sizes, int mostPixels) {
    std::optional<Arrangement> best;
    int width = 0;
    for (glm::ivec2 size : sizes) {
        // Pictures 30, 40 and 50 wide lead to trials at 30, 70 and 120.
        width += size.x;
        Arrangement next = Arrange(sizes, width);
        if (next.Size.x > mostPixels || next.Size.y > mostPixels) continue;
        // The areas are compared in 64 bits, as a product of two sides may not fit an int.
        if (!best || int64_t(next.Size.x) * next.Size.y < int64_t(best->Size.x) * best->Size.y)
            best = std::move(next);
    }
    return best;
}

// Each pixel is the average of those that it stands for.
std::vector<Texture::Pixel> Shrink(const Texture& picture, glm::ivec2 size) {
    std::vector<Texture::Pixel> pixels;
    pixels.reserve(size_t(size.x) * size_t(size.y));
    for (int y = 0; y < size.y; y++) {
        // Five rows shrunk to two give rows 0 to 1 and 2 to 4. The max keeps at least one row, so
        // count is never 0.
        int top = y * picture.Height() / size.y, bottom = std::max(top + 1, (y + 1) * picture.Height() / size.y);
        for (int x = 0; x < size.x; x++) {
            int left = x * picture.Width() / size.x, right = std::max(left + 1, (x + 1) * picture.Width() / size.x);
            uint32_t sums[4] = {}, count = uint32_t((bottom - top) * (right - left));
            for (int row = top; row < bottom; row++) {
                for (int column = left; column < right; column++) {
                    for (int i = 0; i < 4; i++) sums[i] += picture.Row(row)[column] >> 8 * i & 255;
                }
            }
            Texture::Pixel pixel = 0;
            // Half the count is added to round to the nearest: a sum of 7 over 4 pixels gives 2,
            // not 1.
            for (int i = 0; i < 4; i++) pixel |= (sums[i] + count / 2) / count << 8 * i;
            pixels.push_back(pixel);
        }
    }
    return pixels;
}

}  // namespace

FrameSheet::FrameSheet(std::span<const std::shared_ptr<Texture>> frames, int mostPixels) {
    // Without pictures no arrangement would ever be found, and the loop below would not end.
    if (frames.empty()) throw ArgumentError("there are no pictures to pack");
    constexpr float step = 0.98f;
    std::vector<glm::ivec2> sizes;
    std::optional<Arrangement> arrangement;
    for (float scale = 1; !arrangement; scale *= step) {
        sizes.clear();
        for (const auto& frame : frames)
            sizes.push_back(glm::max(glm::ivec2(glm::vec2(frame->Width(), frame->Height()) * scale), glm::ivec2(1)));
        arrangement = FindSmallest(sizes, mostPixels);
    }
    glm::vec2 whole(arrangement->Size);
    Picture = std::make_shared<Texture>(arrangement->Size.x, arrangement->Size.y);
    for (size_t i = 0; i < frames.size(); i++) {
        glm::ivec2 corner = arrangement->Corners[i], size = sizes[i];
        Picture->SetBlock(corner.x, corner.y, size.x, size.y, Shrink(*frames[i], size));
        // Corners count from the top, Places from the bottom: in a sheet 100 high, a picture 20
        // high at 10 gets 0.7.
        glm::vec2 low = glm::vec2(corner.x, arrangement->Size.y - corner.y - size.y) / whole,
                  part = glm::vec2(size) / whole;
        Places.push_back({low.x, low.y, part.x, part.y});
    }
}

}  // namespace vyr
