// One large texture that takes in small ones as they are asked for, each in a slot of the same size.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "core/common/Collections.h"
#include "engine/draw/Texture.h"

namespace vyr {
using namespace engine;

class QzCombineTexture {
  public:
    using LoadTexture = std::function<std::shared_ptr<const Texture>(const std::string& name)>;

    QzCombineTexture(int childWidth, int childHeight, int width, int height, LoadTexture loadTexture);

    // Where that texture lies, as a part of the whole from its lower left corner. An Error when all slots are
    // taken.
    Rect GetTextureUvRect(const std::string& name);
    const std::shared_ptr<Texture>& Atlas() const { return _atlas; }

  private:
    std::shared_ptr<Texture> _atlas;
    int _childWidth, _childHeight;
    LoadTexture _loadTexture;
    Dict<std::string, int> _textureRectIndex;  // the slot of each name; slots are filled in their order
};

}  // namespace vyr
