// The floor of a room with so many tiles along each side: ./play --scene "test floor"
#pragma once
#include "engine/Component.h"

namespace engine {
class MeshRenderer;
}

namespace vyr {
using namespace engine;

class CountChooser;
class InterfaceCamera;

class TestDrenkManager : public Component {
  public:
    void OnReady() override;
    void OnStep() override;

  private:
    void ChangeTileCnt();

    int _currentTileCnt = 0;

    Child<InterfaceCamera> NAMED(camera);
    Child<MeshRenderer> NAMED(meshRenderer);
    Child<CountChooser> NAMED(tileCnt);
};

}  // namespace vyr
