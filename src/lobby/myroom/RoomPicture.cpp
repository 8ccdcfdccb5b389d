#include "lobby/myroom/RoomPicture.h"

#include <algorithm>

#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"

COMPONENT(vyr::RoomPicture)

namespace vyr {

void RoomPicture::SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit) {
    if (picture == _picture) return;
    _picture = std::move(picture);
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

void RoomPicture::Draw(Painter& painter, const View&) {
    if (!_picture || Tint.a <= 0) return;
    Rect uv = IsFlipped ? Rect{1, 0, -1, 1} : Rect{0, 0, 1, 1};
    painter.Keep(_picture);
    painter.Image({.Queue = Queue, .Distance = -Depth}, painter.PlaneOf(GetObject()->WorldMatrix()),
                  {-Pivot.x * Size.x, -Pivot.y * Size.y, Size.x, Size.y}, *_picture, uv, Tint);
}

}  // namespace vyr
