// Whether the stage plays itself again and again; only those cleared with all stars can.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbySquadManager;

class LobbySquadStageAutoBtn : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void Show();
    void Refresh();

    void OnWake() override;

  private:
    void ClickSelf();

    Ref<LobbySquadManager> _manager;
    bool _isStageClearLock = false;

    Beside<TouchBox> NAMED(_touches);
    Child<Widget> NAMED(bgObj);
    Child<Sprite> NAMED(stateSprite, Inside(bgObj));
    Child<Label> NAMED(stateLabel, Inside(bgObj));
    Child<Sprite> NAMED(lockSprite, StartsOff);
};

}  // namespace vyr
