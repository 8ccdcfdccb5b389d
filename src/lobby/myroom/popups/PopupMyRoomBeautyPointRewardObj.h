// A step on the track of beauty points, with its reward. The bars lead here from the step before.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;

class PopupMyRoomBeautyPointRewardObj : public Component {
  public:
    // Index 0 is the start, without a reward.
    void Init(int32_t index, int32_t pointBefore, std::function<void(int32_t step)> clickAction);
    void Refresh(int32_t current, int32_t best, int32_t taken);

    int32_t NeedPoint() const { return _needPoint; }
    bool IsGetAble() const { return _isReached && !_isTaken; }
    bool IsTaken() const { return _isTaken; }

    Child<ProgressBar> NAMED(bestPointProgressBar);
    Child<ProgressBar> NAMED(currentPointProgressBar);
    Child<Object> NAMED(rewardObj);
    Child<Sprite> NAMED(nextSprite, Inside(rewardObj));  // around the one that comes next

  private:
    void SetBar(ProgressBar& bar, int32_t point) const;
    bool ClickSelf();

    int32_t _index = 0, _pointBefore = 0, _needPoint = 0;
    bool _isReached = false, _isTaken = false, _isNext = false;
    std::function<void(int32_t)> _clickAction;
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj, Inside(rewardObj));
    Child<Label> NAMED(nameLabel, Inside(rewardObj));
    Child<Sprite> NAMED(checkSprite, Inside(rewardObj));
    Child<Sprite> NAMED(pointSprite);
    Child<Label> NAMED(pointLabel);
};

}  // namespace vyr
