// A good that was won: its icon and its name.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;
struct RewardGoodFixed;

class BattleResultTypeStageWinResultRewardObj : public Component {
  public:
    void Init(const RewardGoodFixed& reward);
    void EffectPlay();

    bool HasBonus = false;  // it has an effect of its own
    Child<CommonItemIcon> NAMED(icon);

  private:
    Ref<CommonEffect> _bonusEffect, _rewardGetEffect;

    Child<Label> NAMED(rewardNameLabel);
};

}  // namespace vyr
