// What a won stage has brought: one good after the other in a strip. A touch hurries it, the next one leads
// on.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultType;
class BattleResultTypeStageWinResultRewardObj;
class CommonUnitAnimator;
struct RewardGoodFixed;

class BattleResultTypeStageWinResultReward : public Component {
  public:
    void Show(BattleResultType& manager, std::function<void()> nextAction);

  private:
    using RewardObj = BattleResultTypeStageWinResultRewardObj;

    Routine CoCelebrate();
    void MakeRewards();
    bool IsRaised(const RewardGoodFixed& reward) const;
    void Reveal(size_t index, float seconds);
    Routine CoPlayShow();
    Routine CoSkipPlayShow();
    void EndShow();
    void ClickNextBtn();

    Ref<BattleResultType> _manager;
    std::function<void()> _nextAction;
    std::vector<Ref<RewardObj>> _rewardObjList;
    size_t _showContinueIdx = 0;  // the first one that is still hidden
    RoutineHandle _coPlayShow, _coSkipPlayShow;

    Child<Sprite> NAMED(titleSprite);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(rewardGrid, Inside(scrollView));
    Child<Label> NAMED(textLabel);
    Children<CommonUnitAnimator> NAMED(figures, 3);  // of the squad, who celebrate
    Click NAMED(nextButton, &BattleResultTypeStageWinResultReward::ClickNextBtn);
};

}  // namespace vyr
