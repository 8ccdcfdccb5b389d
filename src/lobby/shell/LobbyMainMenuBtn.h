// One button of the main menu: the screen that it leads to, whether it is open, and whether it shows.
#pragma once
#include <functional>

#include "data/enums/AlarmType.h"
#include "data/enums/SceneType.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbyMainMenuBtn : public Component {
  public:
    void Init(vyr::SceneType sceneType, std::function<void(vyr::SceneType)> clickAction);
    void LockRefresh();
    void FocusOn(bool isOn);

    vyr::SceneType SceneType{};

    // The team level from which on the player can use it; 0: always. None while it is switched off for all.
    static std::optional<int32_t> NeededLevel(vyr::SceneType sceneType);
    static bool IsLocked(vyr::SceneType sceneType);
    // Whether the server has opened it for all; otherwise its button is left out.
    static bool IsContentOpen(vyr::SceneType sceneType);
    static AlarmType AlarmOf(vyr::SceneType sceneType);  // the mark for what waits there; None: there is none

  private:
    void ClickSelf();

    std::function<void(vyr::SceneType)> _clickAction;
    Ref<CommonEffect> _focusOnEffect;

    Click NAMED(touchButton, &LobbyMainMenuBtn::ClickSelf);
    Child<Sprite> NAMED(focusSprite, Inside(touchButton));
    Child<Sprite> NAMED(iconSprite, Inside(touchButton));
    Child<Sprite> NAMED(lockSprite, Inside(touchButton));
    Child<Label> NAMED(nameLabel, Inside(touchButton));
};

}  // namespace vyr
