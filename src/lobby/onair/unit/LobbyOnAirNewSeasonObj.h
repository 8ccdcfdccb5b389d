// The show at the first visit in a new season: its number on a band across the screen, and then the player who
// grows with it comes into the light.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
}

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonUnitAnimatorIcon;

class LobbyOnAirNewSeasonObj : public Component {
  public:
    Routine CoPlay(uint32_t season, Ref<CommonUnitAnimatorIcon> unitIcon);
    void Hide();  // whatever has been shown so far

  private:
    void MakeEffects(CommonUnitAnimatorIcon& unitIcon);

    Ref<CommonEffect> _newSeasonEffect, _markEffect, _unitShowEffect;
    Ref<CommonUnitAnimatorIcon> _unitIcon;
    glm::vec3 _unitPlace{0.0f};

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(bandObj);
    Child<Object> NAMED(numberObj);
    Child<Label> NAMED(seasonNumLabel, Inside(numberObj));
};

}  // namespace vyr
