// A picture that lies flat in the room, its upper edge away from the viewer.
#pragma once
#include <glm/vec2.hpp>
#include <memory>

#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class RoomPicture : public Renderer {
  public:
    static constexpr float PixelsPerUnit = 100;

    glm::vec2 Size{1.0f}, Pivot{0.5f};  // the pivot lies on the object: (0, 0) is the lower left corner
    bool IsFlipped = false;
    bool IsZoomed = true;  // false: it always has the same size
    Color Tint;
    float Depth = 0;   // what has more of it is drawn over the others
    int Queue = 2600;  // between them figures are drawn as a whole

    const std::shared_ptr<const Texture>& Picture() const { return _picture; }
    void SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit = PixelsPerUnit);

    struct Box {
        glm::vec2 Min, Max;  // x and z in the world
    };
    Box Bounds() const;
    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;

  private:
    const Texture& Fit(glm::ivec2 size);

    std::shared_ptr<const Texture> _picture, _fitted;
    glm::ivec2 _fittedSize{0}, _lastSize{0};
    bool _isFittedFlipped = false;
};

}  // namespace vyr
