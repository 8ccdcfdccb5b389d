#include "ui/pieces/FillPicture.h"

#include <algorithm>

#include "engine/draw/Texture.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"

namespace vyr {

void FillPicture(engine::Picture& picture, const std::string& path, float middle) {
    auto texture = ResourceManager::GetExternalTexture(path);
    picture.SetTexture(texture);
    if (!texture) return;
    constexpr float Frame = 0.01f;
    glm::vec2 room = picture.Size() / glm::vec2(texture->Width(), texture->Height());
    glm::vec2 part = (1 - 2 * Frame) * room / std::max(room.x, room.y);
    float left = std::clamp(middle - part.x / 2, Frame, std::max(Frame, 1 - Frame - part.x));
    picture.SetUvRect({left, (1 - part.y) / 2, part.x, part.y});
}

}  // namespace vyr
