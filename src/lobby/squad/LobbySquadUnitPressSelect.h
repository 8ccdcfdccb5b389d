// The icon of a player that follows the finger which carries him.
#pragma once
#include <glm/vec2.hpp>
#include <memory>

#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class LobbySquadManager;
class LobbySquadUnitIcon;
class UnitInstance;

class LobbySquadUnitPressSelect : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void SetUnit(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId);
    void SetIconPos(glm::vec2 finger);  // in pixels of the screen

  private:
    Beside<Panel> NAMED(panel);  // above all of the screen
    Child<LobbySquadUnitIcon> NAMED(icon);
};

}  // namespace vyr
