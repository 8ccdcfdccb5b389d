// A room shows more than a hundred vector files, in all sizes between its widest and its closest view. To
// draw them anew for each would take seconds. So each is drawn once, as large as it can ever be, while the
// room is built; what is shown is made smaller from that, a few in each frame.
#pragma once
#include <future>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <tuple>

#include "engine/Engine.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

class RoomPictureSizes : public Service {
  public:
    using TexturePtr = std::shared_ptr<const Texture>;

    void Prepare(const TexturePtr& picture);        // begins to draw it, beside all else
    TexturePtr Largest(const TexturePtr& picture);  // waits until it is drawn
    // None when enough were made in this frame.
    TexturePtr Find(const TexturePtr& picture, glm::ivec2 size, bool isFlipped);

    void OnTouches() override;

  private:
    std::map<TexturePtr, std::shared_future<TexturePtr>> _largest;
    // Each as long as somebody shows it.
    std::map<std::tuple<const Texture*, int, int, bool>, std::weak_ptr<const Texture>> _copies;
    int _made = 0;  // pixels that were read for it in this frame
};

}  // namespace vyr
