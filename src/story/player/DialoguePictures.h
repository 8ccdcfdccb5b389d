// The pictures of stories by the names that scripts use. Who has no picture of his own is drawn by the game.
//
//     bg_gym        a place
//     unit_101      somebody; unit_101_5 the same with the face 5, to be laid over it
#pragma once
#include <glm/vec2.hpp>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

namespace DialoguePictures {

std::shared_ptr<const Texture> Get(const std::string& fileName);  // none: there is no such picture
glm::vec2 FacePlace(const std::string& fileName);  // of a face on that picture, from the middle, y upwards
void Clear();                                      // forgets what was loaded

}  // namespace DialoguePictures
}  // namespace vyr
