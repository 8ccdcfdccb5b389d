// The goods that were won come into a strip, one after the other.
//
//   rewards->Set(goods);
//   StartRoutine(_show, rewards->CoPlay());      // a touch stops it, and CoHurry brings the rest at once
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultTypeStageWinResultRewardObj;
struct RewardGoodFixed;

class RewardShow : public Component {
  public:
    using Good = BattleResultTypeStageWinResultRewardObj;

    // In place of those before, still hidden. Experience is no good to show. `mark` sees each of them first.
    void Set(const std::vector<RewardGoodFixed>& rewards,
             const std::function<void(Good&, const RewardGoodFixed&)>& mark = nullptr);
    bool IsEmpty() const { return _goods.empty(); }
    Routine CoPlay();
    Routine CoHurry();

  private:
    void Reveal(size_t index);
    void End();

    std::vector<Ref<Good>> _goods;
    size_t _next = 0;  // the first one that is still hidden

    Beside<ScrollView> NAMED(_scrollView);
    Child<Grid> NAMED(rewardGrid);
};

}  // namespace vyr
