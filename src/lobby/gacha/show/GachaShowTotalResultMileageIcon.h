// One step of the bar that fills with draws: its points, its reward, and a tick once it is reached.
#pragma once
#include "data/tables/GachaInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;

class GachaShowTotalResultMileageIcon : public Component {
  public:
    void Set(const GachaInfo::MileageStep& mileageStep, bool isLast);
    void SetIcon(int32_t rewardPoint, int32_t prevPoint, int32_t currPoint);

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(pointLabel);
    Child<Sprite> NAMED(checkSprite, StartsOff);

  private:
    Ref<CommonItemIcon> _icon;
};

}  // namespace vyr
