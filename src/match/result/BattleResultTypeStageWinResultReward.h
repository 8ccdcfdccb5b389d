// What a won stage has brought: one good after the other in a strip. A touch hurries it, the next one leads
// on.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultType;
class CommonUnitAnimator;
class RewardShow;
struct RewardGoodFixed;

class BattleResultTypeStageWinResultReward : public Component {
  public:
    void Show(BattleResultType& manager, std::function<void()> nextAction);

  private:
    void ShowTeam();
    void MakeRewards();
    bool IsRaised(const RewardGoodFixed& reward) const;
    Routine CoPlayShow();
    Routine CoSkipPlayShow();
    void ClickNextBtn();

    Ref<BattleResultType> _manager;
    std::function<void()> _nextAction;
    RoutineHandle _coPlayShow, _coSkipPlayShow;

    Child<Sprite> NAMED(titleSprite);
    Child<RewardShow> NAMED(rewards);
    Child<Label> NAMED(textLabel);
    Children<CommonUnitAnimator> NAMED(figures, 3);  // of the squad, who celebrate
    Click NAMED(nextButton, &BattleResultTypeStageWinResultReward::ClickNextBtn);
};

}  // namespace vyr
