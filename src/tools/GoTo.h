// Brings the game from its title to a screen by itself, for looking at pictures:
//
//   ./play --headless --go LobbyStore --screenshot store.png
#pragma once
#include <optional>

#include "data/enums/SceneType.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;

class GoTo : public Service {
  public:
    void Set(SceneType scene) { _scene = scene; }
    bool HasArrived() const { return _hasArrived; }
    void OnTouches() override;

  private:
    std::optional<SceneType> _scene;
    bool _isOnWay = false, _hasArrived = false;
};

}  // namespace vyr
