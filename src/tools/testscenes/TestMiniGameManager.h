// The hall of the serve game from behind its target: ./play --scene "test serve game"
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class ServeStage;

class TestMiniGameManager : public Component {
  public:
    void OnReady() override;

  private:
    Child<ServeStage> NAMED(stage);
};

}  // namespace vyr
