// Brings the game from its title to a screen by itself, for looking at pictures:
//
//   ./play --headless --go LobbyStore --screenshot store.png
//   ./play --headless --go LobbyHome --popup LobbyHomeSetting --screenshot settings.png
//   ./play --headless --go Battle --seconds 20 --screenshot match.png      a stage of the story
#pragma once
#include <optional>

#include "data/enums/PopupType.h"
#include "data/enums/SceneType.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;

class GoTo : public Service {
  public:
    // By their names; the popup may be empty, and must open without values. ArgumentError for unknown ones.
    void Set(const std::string& scene, const std::string& popup);
    bool HasArrived() const { return _hasArrived; }
    void OnTouches() override;

  private:
    std::optional<SceneType> _scene;
    std::optional<PopupType> _popup;
    bool _isOnWay = false, _hasArrived = false;
};

}  // namespace vyr
