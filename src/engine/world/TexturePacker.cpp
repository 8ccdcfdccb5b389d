/*
 * Packs pictures into one sheet by trying: LayOut places rectangles for a given size and scale,
 * and PackTextures enlarges the sheet, then shrinks the pictures, until a layout fits. Only then
 * are pixels copied. Layouts keep the order of the input, so place i belongs to picture i
 * throughout.
 */
#include "engine/world/TexturePacker.h"

#include <numeric>

#include "core/common/Errors.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

struct Place {
    int X, Y, Width, Height;
};

// Shelves from the top down, the highest pictures first. None when they don't fit.
std::vector<Place> LayOut(std::span<const std::shared_ptr<const Texture>> pictures, float scale, int padding,
                          int width, int height) {
    std::vector<Place> places;
    for (const auto& picture : pictures) {
        // At least one pixel each way, however small the scale gets.
        places.push_back(
            {0, 0, std::max(int(picture->Width() * scale), 1), std::max(int(picture->Height() * scale), 1)});
    }
    std::vector<size_t> order(places.size());
    std::iota(order.begin(), order.end(), 0);
    // Sorts indices and not places, which keeps the results in input order. Equal heights stay in
    // the order given.
    std::stable_sort(order.begin(), order.end(),
                     [&](size_t a, size_t b) { return places[a].Height > places[b].Height; });
    int x = 0, y = 0, shelf = 0;
    for (size_t i : order) {
        Place& place = places[i];
        // A new shelf starts only when this one holds something; a picture wider than the sheet
        // fails in the next line instead.
        if (x > 0 && x + place.Width > width) x = 0, y += shelf + padding, shelf = 0;
        // The empty list tells the caller that it didn't fit.
        if (x + place.Width > width || y + place.Height > height) return {};
        place.X = x, place.Y = y;
        x += place.Width + padding;
        shelf = std::max(shelf, place.Height);
    }
    return places;
}

void Copy(const Texture& from, Texture& to, const Place& place) {
    for (int y = 0; y < place.Height; ++y) {
        // Takes the nearest pixel without blending: 4 rows shrunk to 2 use rows 0 and 2.
        const Texture::Pixel* row = from.Row(y * from.Height() / place.Height);
        for (int x = 0; x < place.Width; ++x)
            to.Row(place.Y + y)[place.X + x] = row[x * from.Width() / place.Width];
    }
}

}  // namespace

PackedTextures PackTextures(std::span<const std::shared_ptr<const Texture>> pictures, int padding,
                            int largest) {
    // Checked first, as LayOut reads the size of each picture.
    for (const auto& picture : pictures) {
        if (!picture) ThrowNull("a picture to pack");
    }
    int width = 1, height = 1;
    float scale = 1;
    std::vector<Place> places = LayOut(pictures, scale, padding, width, height);
    // Comparing counts lets an empty input end at once with a 1 by 1 sheet.
    while (places.size() != pictures.size()) {
        // Doubles the smaller side, so sheets go 1x1, 2x1, 2x2, 4x2. The pictures shrink only when
        // both sides are at the limit.
        if (width < largest || height < largest)
            (width <= height && width < largest ? width : height) *= 2;
        else
            scale *= 0.9f;
        if (scale < 1e-5f)
            throw ArgumentError("too many pictures for a sheet of " + std::to_string(largest) + " pixels");
        // Doubling can pass a limit that is no power of two: with 100, 64 becomes 128 and then
        // 100.
        width = std::min(width, largest), height = std::min(height, largest);
        places = LayOut(pictures, scale, padding, width, height);
    }
    PackedTextures packed{std::make_shared<Texture>(width, height), {}};
    for (size_t i = 0; i < places.size(); ++i) {
        const Place& p = places[i];
        Copy(*pictures[i], *packed.Sheet, p);
        // Pixel rows count from the top but these places from the bottom. In a sheet 4 high, a
        // picture of height 1 at Y 0 gets 0.75.
        packed.Places.push_back({float(p.X) / width, 1 - float(p.Y + p.Height) / height,
                                 float(p.Width) / width, float(p.Height) / height});
    }
    return packed;
}

}  // namespace engine
