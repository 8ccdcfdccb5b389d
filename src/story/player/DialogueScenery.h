// What moves in a place of a story: clouds, rain, petals, light. Pictures beside that of the place, named
// after it, are its layers: bg_street_petals falls over bg_street.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {
class Texture;
struct Brush;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueScenery {
  public:
    explicit DialogueScenery(const std::string& place);
    bool IsEmpty() const { return _layers.empty(); }
    // They show all of the place; otherwise they lie over its picture.
    bool IsWhole() const;
    void Draw(const Brush& brush, Rect area, Color tint) const;

  private:
    struct Kind;
    struct Layer {
        const Kind* What;
        std::shared_ptr<const Texture> Picture;
    };
    static const Kind kinds[];
    std::vector<Layer> _layers;  // from the farthest to the nearest
};

}  // namespace vyr
