// For developers, in builds for the test server: plays the stage at once, without its price and result.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbySquadManager;

class LobbySquadCheat : public Component {
  public:
    void Init(LobbySquadManager* manager);

  private:
    void ClickBattleBtn();

    Ref<LobbySquadManager> _manager;

    Click NAMED(battleButton, &LobbySquadCheat::ClickBattleBtn);
};

}  // namespace vyr
