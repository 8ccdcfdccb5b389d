#include "lobby/myroom/RoomPicture.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "engine/Engine.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"

COMPONENT(vyr::RoomPicture)

namespace vyr {

namespace {

// Each pixel of the smaller picture is the mean of what it covers.
class Shrinker {
  public:
    Shrinker(const Texture& from, Texture& to) : _from(from), _to(to) {}

    void Run() {
        std::vector<float> sums(size_t(_to.Width()) * 4);
        float rows = float(_from.Height()) / float(_to.Height());
        for (int y = 0; y < _to.Height(); y++) {
            std::ranges::fill(sums, 0.0f);
            float top = float(y) * rows, bottom = top + rows;
            for (int row = int(top); float(row) < bottom && row < _from.Height(); row++) {
                float part = std::min(bottom, float(row + 1)) - std::max(top, float(row));
                AddRow(_from.Row(row), part / rows, sums);
            }
            for (int x = 0; x < _to.Width(); x++) _to.Row(y)[x] = Pack(&sums[size_t(x) * 4]);
        }
    }

  private:
    void AddRow(const Texture::Pixel* row, float weight, std::vector<float>& sums) const {
        float columns = float(_from.Width()) / float(_to.Width());
        for (int x = 0; x < _to.Width(); x++) {
            float left = float(x) * columns, right = left + columns;
            for (int at = int(left); float(at) < right && at < _from.Width(); at++) {
                float part = (std::min(right, float(at + 1)) - std::max(left, float(at))) / columns * weight;
                for (int i = 0; i < 4; i++)
                    sums[size_t(x) * 4 + size_t(i)] += float(row[at] >> (8 * i) & 255) * part;
            }
        }
    }
    static Texture::Pixel Pack(const float* sums) {
        Texture::Pixel pixel = 0;
        for (int i = 0; i < 4; i++)
            pixel |= Texture::Pixel(std::clamp(int(sums[i] + 0.5f), 0, 255)) << (8 * i);
        return pixel;
    }

    const Texture& _from;
    Texture& _to;
};

void Mirror(Texture& picture) {
    for (int y = 0; y < picture.Height(); y++) std::reverse(picture.Row(y), picture.Row(y) + picture.Width());
}

// The copies, each as long as somebody shows it.
class FittedPictures : public Service {
  public:
    using TexturePtr = std::shared_ptr<const Texture>;

    // None when enough were made in this frame.
    TexturePtr Find(const TexturePtr& picture, glm::ivec2 size, bool isFlipped) {
        std::weak_ptr<const Texture>& known = _copies[{picture.get(), size.x, size.y, isFlipped}];
        if (TexturePtr copy = known.lock()) return copy;
        if (_made > MostPixels) return nullptr;
        _made += picture->Width() * picture->Height();
        auto copy = std::make_shared<Texture>(size.x, size.y);
        Shrinker(*picture, *copy).Run();
        if (isFlipped) Mirror(*copy);
        known = copy;
        return copy;
    }

    void OnTouches() override {
        _made = 0;
        if (_copies.size() < MostForgotten) return;
        std::erase_if(_copies, [](const auto& entry) { return entry.second.expired(); });
    }

  private:
    static constexpr int MostPixels = 500'000;  // read in a frame
    static constexpr size_t MostForgotten = 1000;
    std::map<std::tuple<const Texture*, int, int, bool>, std::weak_ptr<const Texture>> _copies;
    int _made = 0;
};

}  // namespace

void RoomPicture::SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit) {
    if (picture == _picture) return;
    _picture = std::move(picture);
    _fitted = nullptr;
    if (_picture) Size = glm::vec2(_picture->Width(), _picture->Height()) / pixelsPerUnit;
}

void RoomPicture::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const RoomPicture& other = static_cast<const RoomPicture&>(original);
    _picture = other._picture, Size = other.Size, Pivot = other.Pivot, IsFlipped = other.IsFlipped;
    Tint = other.Tint, Depth = other.Depth, Queue = other.Queue;
}

RoomPicture::Box RoomPicture::Bounds() const {
    glm::vec3 low = GetObject()->ToWorld(glm::vec3(-Pivot * Size, 0)),
              high = GetObject()->ToWorld(glm::vec3((1.0f - Pivot) * Size, 0));
    return {{std::min(low.x, high.x), std::min(low.z, high.z)},
            {std::max(low.x, high.x), std::max(low.z, high.z)}};
}

void RoomPicture::Draw(Painter& painter, const View& view) {
    if (!_picture || Tint.a <= 0) return;
    Plane plane = painter.PlaneOf(GetObject()->WorldMatrix());
    glm::vec2 scale(std::abs(plane.Right.x), std::abs(plane.Up.y));
    if (!(scale.x > 0 && scale.y > 0)) return;
    glm::vec2 corner = plane.ToPixel(-Pivot * Size), pixels = Size * scale;
    Rect area = view.Area;
    if (corner.x >= area.Right() || corner.x + pixels.x <= area.x || corner.y <= area.y ||
        corner.y - pixels.y >= area.Top())
        return;

    glm::ivec2 size = glm::max(glm::ivec2(glm::round(pixels)), glm::ivec2(1));
    bool isStill = std::exchange(_lastSize, size) == size;
    if (!_fitted || _fittedSize != size || _isFittedFlipped != IsFlipped) {
        auto fitted = isStill || !_fitted || _isFittedFlipped != IsFlipped
                          ? Engine::Get<FittedPictures>().Find(_picture, size, IsFlipped)
                          : nullptr;
        if (fitted) _fitted = fitted, _fittedSize = size, _isFittedFlipped = IsFlipped;
    }
    engine::Order order{.Queue = Queue, .Distance = -Depth};
    if (!_fitted) {
        Rect uv = IsFlipped ? Rect{1, 0, -1, 1} : Rect{0, 0, 1, 1};
        return painter.Image(order, plane, {-Pivot.x * Size.x, -Pivot.y * Size.y, Size.x, Size.y}, *_picture,
                             uv, Tint);
    }
    painter.Keep(_fitted);
    // On whole pixels, where it needs no mixing.
    if (_fittedSize == size) corner = glm::round(corner), pixels = glm::vec2(size);
    Plane flat{corner, {1, 0}, {0, -1}};
    painter.Image(order, flat, {0, 0, pixels.x, pixels.y}, *_fitted, {0, 0, 1, 1}, Tint);
}

}  // namespace vyr
