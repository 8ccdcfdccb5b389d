// The coach on the result: the usual icon, with the experience below.
#pragma once
#include "engine/Component.h"
#include "match/result/ExpGain.h"
#include "match/result/ResultLineup.h"

namespace engine {
class Label;
class ProgressBar;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonCoachIcon;

class BattleResultTypeCoachIcon : public Component {
  public:
    std::shared_ptr<const CoachInstance> Coach;  // none for an empty place

    void Set(std::shared_ptr<const CoachInstance> coach, int32_t gainedExp, BattleType type);
    void ShowExp(bool isShown);
    void CountExp() { _exp.CountUp(); }
    void HideGain() { _exp.HideGain(); }

    Beside<Widget> NAMED(widget);
    void OnWake() override;

  private:
    ExpGain _exp;

    Child<CommonCoachIcon> NAMED(coachIcon);
    Child<Object> NAMED(levelObj);
    Child<Label> NAMED(levelLabel, Inside(levelObj));
    Child<ProgressBar> NAMED(expProgressBar, Inside(levelObj));
    Child<Label> NAMED(plusExpLabel, Inside(levelObj));
};

}  // namespace vyr
