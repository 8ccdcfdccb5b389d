// What lies around the house, the clouds above it, and the leaves in the corners before it.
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
    void MoveClouds();

    Child<Camera> NAMED(backCamera);  // sees the one before all others, the other after the room
    Child<RoomPicture> NAMED(backSprite, Inside(backCamera));
    Children<RoomPicture> NAMED(clouds, 4, Inside(backCamera));
    Child<Camera> NAMED(frontCamera);
    Child<RoomPicture> NAMED(frontSprite, Inside(frontCamera));
    int32_t _imgId = 0;
    float _cloudWay = 0;  // in widths of the picture
};

}  // namespace vyr
