// A special that can be armed: its picture and name, and how full its points are.
#pragma once
#include <functional>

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

class BattleUnit;
class CommonEffect;
class CommonSkillIcon;

class BattleAssistSkillIcon : public Component {
  public:
    struct Values {
        Ref<BattleUnit> Unit;
        int32_t SkillClassId = 0;
        float Progress = 0;
        bool IsUsable = false, IsUseReady = false;
    };

    void Init(std::function<void(BattleAssistSkillIcon&)> clicked,
              std::function<void(BattleAssistSkillIcon&)> held);  // for a while
    void Set(const Values& values);
    const Values& Shown() const { return _values; }
    Object* Card() const;  // its picture

    void SlideIn();  // nothing when it is there
    void SlideOut();
    void ShowReady();
    void PlayUse();

  private:
    Routine CoHold();
    void Release();
    void ShowGain();

    Beside<Widget> NAMED(_widget);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(gainLabel);  // what it brings
    Child<Picture> NAMED(gainPicture);
    Child<ProgressBar> NAMED(progressBar);
    Child<Sprite> NAMED(readySprite, StartsOff);
    Ref<CommonSkillIcon> _icon;
    Ref<CommonEffect> _onEffect, _useEffect;
    std::function<void(BattleAssistSkillIcon&)> _clicked, _held;
    Values _values;
    bool _isShown = false, _wasHeld = false;
    RoutineHandle _coHold;
};

}  // namespace vyr
