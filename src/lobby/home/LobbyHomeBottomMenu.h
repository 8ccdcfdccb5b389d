// The home screen's own menu at its foot: the same buttons as in the main menu, always open.
#pragma once
#include "engine/Component.h"

namespace engine {
class Widget;
}

namespace vyr {
using namespace engine;

class LobbyHomeBottomMenuBtn;

class LobbyHomeBottomMenu : public Component {
  public:
    void Init();
    void IsShowUnlockEffectCheck();  // shows what has opened since the player was here last
    bool IsShowUnlockEffect() const;

  private:
    Child<Widget> NAMED(btnGrid);
    Children<LobbyHomeBottomMenuBtn> NAMED(btns, 8, Inside(btnGrid));
};

}  // namespace vyr
