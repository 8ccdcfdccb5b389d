/*
 * Draws a flat picture of the room, sharp at the size it has on the screen. SetPicture has the
 * large version prepared early, and Draw works out the size in pixels and asks Fit for a copy from
 * RoomPictureSizes. Until such a copy exists the large version or an older copy is stretched
 * instead.
 */
#include "lobby/myroom/RoomPicture.h"

#include <algorithm>

#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "lobby/myroom/RoomPictureSizes.h"

COMPONENT(vyr::RoomPicture)

namespace vyr {

void RoomPicture::SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit) {
    if (picture == _picture) return;
    _picture = std::move(picture);
    // A copy of the former picture must not be shown for the new one.
    _fitted = nullptr;
    bool isSeen = IsActive() && IsZoomed && !Engine::GetInstance()->Options().IsHeadless;
    if (isSeen) Engine::Get<RoomPictureSizes>().Prepare(_picture);
    if (_picture) Size = glm::vec2(_picture->Width(), _picture->Height()) / pixelsPerUnit;
}

void RoomPicture::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const RoomPicture& other = static_cast<const RoomPicture&>(original);
    _picture = other._picture, Size = other.Size, Pivot = other.Pivot, IsFlipped = other.IsFlipped,
    IsZoomed = other.IsZoomed;
    Tint = other.Tint, Depth = other.Depth, Queue = other.Queue;
}

RoomPicture::Box RoomPicture::Bounds() const {
    // A turned or mirrored object can exchange the two corners, so they are sorted below.
    glm::vec3 low = GetObject()->ToWorld(glm::vec3(-Pivot * Size, 0)),
              high = GetObject()->ToWorld(glm::vec3((1.0f - Pivot) * Size, 0));
    return {{std::min(low.x, high.x), std::min(low.z, high.z)},
            {std::max(low.x, high.x), std::max(low.z, high.z)}};
}

// The copy of just that size; while the camera zooms, and until it is made, another one.
const Texture& RoomPicture::Fit(glm::ivec2 size) {
    RoomPictureSizes& sizes = Engine::Get<RoomPictureSizes>();
    bool isStill = std::exchange(_lastSize, size) == size;
    if (_isFittedFlipped != IsFlipped) _fitted = nullptr;
    // A new copy is sought only when two draws in a row had the same size, or when there is none
    // at all. Zooming thus does not ask for one at every step.
    if ((isStill || !_fitted) && (!_fitted || _fittedSize != size)) {
        if (auto fitted = sizes.Find(_picture, size, IsFlipped)) {
            _fitted = fitted, _fittedSize = size, _isFittedFlipped = IsFlipped;
        }
    }
    return _fitted ? *_fitted : *sizes.Largest(_picture);
}

void RoomPicture::Draw(Painter& painter, const View& view) {
    if (!_picture || Tint.a <= 0) return;
    engine::Order order{.Queue = Queue, .Distance = -Depth};
    Plane plane = painter.PlaneOf(GetObject()->WorldMatrix());
    Rect area{-Pivot.x * Size.x, -Pivot.y * Size.y, Size.x, Size.y}, uv{0, 0, 1, 1};
    glm::vec2 corner = plane.ToPixel({area.x, area.y}), pixels = Size * glm::vec2(plane.Right.x, -plane.Up.y);
    if (corner.x >= view.Area.Right() || corner.x + pixels.x <= view.Area.x || corner.y <= view.Area.y ||
        corner.y - pixels.y >= view.Area.Top())
        return;
    bool isFitted = IsZoomed && _picture->GetDrawing() && painter.Target() && pixels.x > 0 && pixels.y > 0;
    const Texture& shown =
        isFitted ? Fit(glm::max(glm::ivec2(glm::round(pixels)), glm::ivec2(1))) : *_picture;
    // Fitted copies are already mirrored, so only the others are turned here.
    if (IsFlipped && &shown != _fitted.get()) uv = {1, 0, -1, 1};
    // A copy of an older size keeps the original plane and is stretched to the present size.
    if (isFitted && _fitted && _fittedSize == _lastSize) {  // on whole pixels, where it needs no mixing
        plane = {glm::round(corner), {1, 0}, {0, -1}};
        area = {0, 0, float(_fittedSize.x), float(_fittedSize.y)};
    }
    painter.Keep(isFitted && _fitted ? _fitted : _picture);
    painter.Image(order, plane, area, shown, uv, Tint);
}

}  // namespace vyr
