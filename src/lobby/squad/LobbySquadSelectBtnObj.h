// The buttons beside the chosen player: his own screen, and out of the squad.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class LobbySquadManager;
class LobbySquadUnitSelect;

class LobbySquadSelectBtnObj : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void Show(const LobbySquadUnitSelect& selected);
    void Hide() { Off(); }

  private:
    void ClickDetailBtn();
    void ClickRemoveBtn();

    Ref<LobbySquadManager> _manager;

    Beside<Panel> NAMED(_panel);  // over the lists
    Click NAMED(detailButton, &LobbySquadSelectBtnObj::ClickDetailBtn);
    Click NAMED(removeButton, &LobbySquadSelectBtnObj::ClickRemoveBtn);
};

}  // namespace vyr
