// What lies around the house, and the leaves in the corners before it.
#pragma once
#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class RoomPicture;

class RoomBackground : public Component {
  public:
    void Init();
    void Show(int32_t imgId);

    void OnLateStep() override;  // the screen may have another shape

  private:
    void Fit(RoomPicture& picture, const Camera& camera);

    Child<Camera> NAMED(backCamera);  // sees the one before all others, the other after the room
    Child<RoomPicture> NAMED(backSprite, Inside(backCamera));
    Child<Camera> NAMED(frontCamera);
    Child<RoomPicture> NAMED(frontSprite, Inside(frontCamera));
    int32_t _imgId = 0;
};

}  // namespace vyr
