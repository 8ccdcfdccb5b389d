// Atlases with words in their pictures exist once for each language. The first sprite of such an atlas that
// wakes gives it the picture of the player's language; the others find it there.
#pragma once
#include <functional>
#include <memory>
#include <string>

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace vyr {

class LocalizeAtlasManager {
  public:
    // The texture of an atlas in the language of this run; none when its file is missing.
    using GetLocalizeAtlasTexture =
        std::function<std::shared_ptr<const engine::Texture>(const std::string& atlasName)>;

    // Reads which atlases there are. Sprites that woke before keep what they have.
    static void Init(GetLocalizeAtlasTexture getTexture);
    static void SetAtlas(const engine::Sprite& sprite);
};

}  // namespace vyr
