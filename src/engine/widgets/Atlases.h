// What the sprites of one atlas share: its material. Without art here, a sprite only tells by its name which
// picture its atlas has.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/world/Material.h"

namespace engine {

class Sprite;

class Atlases : public Service {
  public:
    Material& MaterialOf(std::string_view atlas);  // stays where it is

    // Told of each sprite when it wakes.
    std::function<void(const Sprite&)> SpriteWoke;

  private:
    std::map<std::string, Material, std::less<>> _materials;
};

}  // namespace engine
