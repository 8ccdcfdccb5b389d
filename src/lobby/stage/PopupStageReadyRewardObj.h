// A good that can be won in a stage. What only the first win or the first three stars bring is marked so, and
// covered once the player has got it.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/stage/StageRewards.h"

namespace engine {
class Sprite;
}

namespace vyr {

class CommonItemIcon;

class PopupStageReadyRewardObj : public Component {
  public:
    void Init();
    void Set(const StageReward& reward, int32_t clearStar, bool isDropUp);
    // Fingers on the icon: whoever swipes may begin here.
    void SetIconPressReleaseAction(std::function<void()> press, std::function<void()> release);

  private:
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(rewardCover, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
    Child<Object> NAMED(oneStarObj, StartsOff);
    Child<Object> NAMED(allStarObj, StartsOff);
    Child<Object> NAMED(luckObj, StartsOff);  // it may come, or not
};

}  // namespace vyr
