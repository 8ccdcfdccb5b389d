// Portrait, health and buffs of the unit whose card is awaited.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;
class BattleUnit;
class CommonUnitIcon;

class BattleFocusUnitContainer : public Component {
  public:
    void Init(BattleManager& manager);
    void Set(BattleUnit& unit);
    void Show();  // not in automatic play
    void Hide();
    void StartHide();  // fades
    void RefreshHealth();

    void OnStep() override;

  private:
    void RefreshBuffIcons();
    void PlaceBuffs(int count);
    Routine CoHide();

    Beside<Widget> NAMED(_widget);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(conditionSprite);
    Child<ProgressBar> NAMED(healthBar);
    Child<Label> NAMED(healthLabel);
    Children<Picture> NAMED(buffPictures, 8);  // four in a row
    Ref<BattleManager> _manager;
    Ref<BattleUnit> _unit;
    Ref<CommonUnitIcon> _icon;
    int32_t _buffVersion = -1;  // the one that is shown
    RoutineHandle _coHide;
};

}  // namespace vyr
