// The natural sizes of sprites, by name.
//
// assets/sprites.txt has a line for each: "button_close = 72 72". A name may end with *, which stands for
// anything; of several that fit, the longest counts.
#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {

class SpriteCatalogue : public Service {
  public:
    static constexpr glm::vec2 DefaultSize{100, 100};

    SpriteCatalogue() { Read(Engine::AssetPath("sprites.txt")); }
    void Read(const std::string& path);
    // One that is not in the catalogue is logged once and gets the default size.
    glm::vec2 SizeOf(std::string_view name) const;

  private:
    std::map<std::string, glm::vec2, std::less<>> _sizes;
};

}  // namespace engine
