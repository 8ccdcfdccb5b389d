/*
 * Keeps pictures in the sizes in which the room shows them. Prepare has a drawing rendered on
 * another thread at the scale of the closest view, Largest hands out that result, and Find shrinks
 * it to the exact size. Finished copies are shared as long as somebody holds them, and OnTouches
 * renews the allowance for making more.
 */
#include "lobby/myroom/RoomPictureSizes.h"

#include <algorithm>
#include <vector>

#include "data/tables/ClientConstantInfo.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "lobby/myroom/RoomPicture.h"

namespace vyr {

using TexturePtr = RoomPictureSizes::TexturePtr;

namespace {

// Each pixel of the smaller picture is the mean of what it covers.
class Shrinker {
  public:
    Shrinker(const Texture& from, Texture& to) : _from(from), _to(to) {}

    void Run() {
        std::vector<float> sums(size_t(_to.Width()) * 4);
        // Shrinking 5 rows to 2 gives 2.5 rows for each: the first takes rows 0 and 1 whole and
        // half of row 2, with weights 0.4, 0.4 and 0.2.
        float rows = float(_from.Height()) / float(_to.Height());
        for (int y = 0; y < _to.Height(); y++) {
            std::ranges::fill(sums, 0.0f);
            float top = float(y) * rows, bottom = top + rows;
            for (int row = int(top); float(row) < bottom && row < _from.Height(); row++)
                AddRow(_from.Row(row), (std::min(bottom, float(row + 1)) - std::max(top, float(row))) / rows,
                       sums);
            Texture::Pixel* to = _to.Row(y);
            for (int x = 0; x < _to.Width(); x++) to[x] = Pack(&sums[size_t(x) * 4]);
        }
    }

  private:
    using Four = float __attribute__((vector_size(16)));
    using FourBytes = uint8_t __attribute__((vector_size(4)));

    void AddRow(const Texture::Pixel* row, float weight, std::vector<float>& sums) const {
        float columns = float(_from.Width()) / float(_to.Width());
        for (int x = 0; x < _to.Width(); x++) {
            float left = float(x) * columns, right = left + columns;
            Four sum{};
            for (int at = int(left); float(at) < right && at < _from.Width(); at++) {
                FourBytes bytes;
                std::memcpy(&bytes, row + at, 4);
                sum += __builtin_convertvector(bytes, Four) *
                       (std::min(right, float(at + 1)) - std::max(left, float(at)));
            }
            // Dividing by the columns covered makes the sum a mean, and the weight is this row's
            // share in the result.
            sum *= weight / columns;
            for (int i = 0; i < 4; i++) sums[size_t(x * 4 + i)] += sum[i];
        }
    }
    static Texture::Pixel Pack(const float* sums) {
        Texture::Pixel pixel = 0;
        // Rounds to the nearest value; the limit keeps a channel from spilling into the next one.
        for (int i = 0; i < 4; i++) pixel |= Texture::Pixel(std::min(int(sums[i] + 0.5f), 255)) << (8 * i);
        return pixel;
    }

    const Texture& _from;
    Texture& _to;
};

void Mirror(Texture& picture) {
    for (int y = 0; y < picture.Height(); y++) std::reverse(picture.Row(y), picture.Row(y) + picture.Width());
}

// Pixels of the screen for one of the picture in the closest view
float ClosestScale() {
    float size = std::max(ClientConstantInfo::MyRoom.CameraMinSize, 0.5f);
    // A height of 1080 and a camera size of 2 give 2.7; a size of 0.5 would give 10.8 and is held
    // at 4.
    return std::clamp(float(Screen::Height()) / (2 * size * RoomPicture::PixelsPerUnit), 0.25f, 4.0f);
}

}  // namespace

void RoomPictureSizes::Prepare(const TexturePtr& picture) {
    if (!picture || !picture->GetDrawing() || _largest.contains(picture)) return;
    float scale = ClosestScale();
    int width = std::max(int(float(picture->Width()) * scale + 0.5f), 1),
        height = std::max(int(float(picture->Height()) * scale + 0.5f), 1);
    // The task holds the drawing itself, so it does not depend on the picture staying alive.
    auto draw = [drawing = picture->GetDrawing(), width, height]() -> TexturePtr {
        auto drawn = std::make_shared<Texture>(width, height);
        drawing->Draw(drawn->Pixels(), width, height);
        return drawn;
    };
    _largest.emplace(picture, std::async(std::launch::async, draw).share());
}

TexturePtr RoomPictureSizes::Largest(const TexturePtr& picture) {
    Prepare(picture);
    auto found = _largest.find(picture);
    // Waits here if the thread has not finished. A picture without a drawing has no entry and is
    // returned as it is.
    return found != _largest.end() ? found->second.get() : picture;
}

TexturePtr RoomPictureSizes::Find(const TexturePtr& picture, glm::ivec2 size, bool isFlipped) {
    constexpr int MostPixels = 500'000;
    // Only a weak reference is kept, so a copy lives as long as those who show it.
    std::weak_ptr<const Texture>& known = _copies[{picture.get(), size.x, size.y, isFlipped}];
    if (TexturePtr copy = known.lock()) return copy;
    // The limit is tested before the work is added: with 300,000 pixels each, two copies are made
    // and the third is refused until OnTouches.
    if (_made > MostPixels) return nullptr;
    TexturePtr largest = Largest(picture);
    _made += largest->Width() * largest->Height();
    auto copy = std::make_shared<Texture>(size.x, size.y);
    Shrinker(*largest, *copy).Run();
    if (isFlipped) Mirror(*copy);
    known = copy;
    return copy;
}

void RoomPictureSizes::OnTouches() {
    constexpr size_t MostForgotten = 1000;
    _made = 0;
    // Expired entries are cleared out only once 1000 have gathered; copies still in use stay.
    if (_copies.size() < MostForgotten) return;
    std::erase_if(_copies, [](const auto& entry) { return entry.second.expired(); });
}

}  // namespace vyr
