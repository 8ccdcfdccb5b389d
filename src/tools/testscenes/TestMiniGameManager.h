// The target of the serve game on its backdrop: ./play --scene "test serve game"
#pragma once
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class InterfaceCamera;

class TestMiniGameManager : public Component {
  public:
    void OnReady() override;

  private:
    Child<InterfaceCamera> NAMED(camera);
    Child<Sprite> NAMED(bgTexture);
    Child<Sprite> NAMED(netTexture);
    Child<Sprite> NAMED(targetObj);
};

}  // namespace vyr
