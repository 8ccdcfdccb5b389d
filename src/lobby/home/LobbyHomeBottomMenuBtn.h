// One button of the home screen's menu. What has opened stays locked until that was shown.
#pragma once
#include "data/enums/SceneType.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyHomeBottomMenuBtn : public Component {
  public:
    void Init(vyr::SceneType sceneType);
    void IsShowUnlockEffectCheck();

    vyr::SceneType SceneType{};
    bool IsPlayUnlockEffect() const { return _coUnlock.IsRunning(); }

  private:
    void ShowLock(bool isLocked);
    void ClickSelf();

    RoutineHandle _coUnlock;
    Click NAMED(touchButton, &LobbyHomeBottomMenuBtn::ClickSelf);
    Child<Sprite> NAMED(focusSprite, Inside(touchButton));
    Child<Sprite> NAMED(iconSprite, Inside(touchButton));
    Child<Label> NAMED(nameLabel, Inside(touchButton));
    Child<Widget> NAMED(lockObj, Inside(touchButton));
    Child<Label> NAMED(openConditionLabel, Inside(lockObj));
};

}  // namespace vyr
