// The picture of a mode store: two of the player's own team.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class CommonUnitAnimator;

class LobbyStoreSpecialModeObjNormal : public Component {
  public:
    void Show();
    void Hide() { Off(); }

  private:
    static constexpr int Figures = 2;
    Children<CommonUnitAnimator> NAMED(unitAnimators, Figures);
};

}  // namespace vyr
