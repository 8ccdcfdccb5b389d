// Plays the same stage again and again: the switch for it, how often it was played, and what is left to go
// on.
#pragma once
#include "data/enums/PopupType.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;

class BattleStageAutoRepeat : public Component {
  public:
    void Init(BattleManager& manager);
    void Show();
    void Hide() { Off(); }
    bool IsRepeating() const;  // this match belongs to a run

  private:
    void Refresh();
    std::string LeftText() const;  // stamina, or tries of the day
    bool HasAllStars() const;
    void ClickRepeatBtn();
    void ClickSleepModeBtn();
    Routine CoShowPopup(PopupType popup);  // the match stands still meanwhile

    Ref<BattleManager> _manager;
    Click NAMED(repeatBtn, &BattleStageAutoRepeat::ClickRepeatBtn);
    Child<Label> NAMED(repeatBtnLabel, Inside(repeatBtn));
    Child<Label> NAMED(staminaLabel, Inside(repeatBtn));
    Child<Widget> NAMED(onWidget);  // while it repeats
    Child<Label> NAMED(repeatCountLabel, Inside(onWidget));
    Click NAMED(sleepModeBtn, &BattleStageAutoRepeat::ClickSleepModeBtn, Inside(onWidget));
};

}  // namespace vyr
