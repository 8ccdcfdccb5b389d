// The main menu at the foot of the screen: a bar with eight buttons that slides up from its handle.
#pragma once
#include "data/enums/SceneType.h"
#include "engine/Component.h"

namespace engine {
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyMainMenuBtn;

class LobbyMainMenu : public Component {
  public:
    void InitMenu(bool isOn);  // as a screen opens: the bar shows for a moment, or not at all
    void SetMenuOn(bool isOn, bool isUseTween);
    void StopDelayMenuOnOff();  // it stays as it is until it is touched

    void LockRefreshMainMenu();
    void RefreshMenuBtnsFocus();  // the button of the current screen
    void ClearFocus();

    // What every button does, also those of the home screen's own menu.
    void ClickMainMenuBtn(SceneType moveSceneType);

    void OnReady() override;

  private:
    void ClickMenuOnOffBtn();
    void ChangeLobbySceneByMenuBtn();
    Routine CoDelayMenuOff();

    SceneType _moveSceneType{};
    bool _isMenuOn = false;
    glm::vec3 _openPlace{0};
    RoutineHandle _coDelayMenuOnOff;

    Child<Widget> NAMED(bottomMenuObj);  // slides
    Click NAMED(menuOnOffButton, &LobbyMainMenu::ClickMenuOnOffBtn, Inside(bottomMenuObj));
    Child<Sprite> NAMED(menuOnOffSprite, Inside(menuOnOffButton));
    Child<Sprite> NAMED(menuBgSprite, Inside(bottomMenuObj));
    Child<Widget> NAMED(menuBtnRow, Inside(bottomMenuObj));

  public:
    Children<LobbyMainMenuBtn> NAMED(mainMenuBtns, 8, Inside(menuBtnRow));
};

}  // namespace vyr
