// The pictures of stories by the names that scripts use. Who has no picture of his own is drawn by the game.
//
//     bg_gym        a place
//     unit_101      somebody; unit_101_5 the same with the face 5, to be laid over it
#pragma once
#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "core/common/Collections.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

namespace DialoguePictures {

struct Shown {
    std::shared_ptr<const Texture> Picture;  // none without a name
    std::shared_ptr<const Texture> Face;     // to be laid over it; none when there is no such face
    glm::vec2 FacePlace{0};                  // from the middle of the picture, y upwards
};
Shown Get(const std::string& fileName, int32_t faceId = 0);
Dict<std::string, glm::vec2> ReadFacePlaces();  // by the picture's name
void Clear();                                   // forgets what was loaded

}  // namespace DialoguePictures
}  // namespace vyr
