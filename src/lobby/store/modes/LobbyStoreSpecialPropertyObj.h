// How much the player has of a money that a mode store takes. What was spent shows at once; what came flies
// in.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbyStoreSpecialPropertyObj : public Component {
  public:
    void Init(const RewardGoodFixed& money);
    bool IsFor(const RewardGoodFixed& good) const;  // rubies of all kinds are one
    void Refresh();
    void TakeSpending();
    RoutineHandle CountUp();

  private:
    int32_t CurrentCount() const;
    void SetCount(int32_t count);
    void PlayGetCoinEffect();

    RewardGoodFixed _money;
    int32_t _count = 0;
    Ref<CommonEffect> _getCoinEffect;

    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr
