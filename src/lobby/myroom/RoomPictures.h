// The pictures of the rooms by the ids of their tables. Those that are missing are none.
#pragma once
#include <memory>
#include <string>

#include "engine/Engine.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

namespace RoomPictures {

using TexturePtr = std::shared_ptr<const Texture>;

std::string PathOf(const std::string& name, bool isOnWall);  // of a piece of furniture
TexturePtr GetObjectSprite(const std::string& name);         // "301_flip"
TexturePtr GetWallSprite(const std::string& name);           // walls, and what hangs on them
TexturePtr GetFloorTexture(int32_t floorImgId);              // a whole floor
TexturePtr GetSign(bool isForRent);                          // of a closed room
TexturePtr GetExtra(const std::string& name);
TexturePtr GetBackground(int32_t imgId, bool isFront);
TexturePtr GetCloud(int32_t imgId);  // over that background

}  // namespace RoomPictures
}  // namespace vyr
