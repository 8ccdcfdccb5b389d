// The bar that fills with draws, and its rewards: those that were reached are ticked.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;

class LobbyGachaMileageRewardObj : public Component {
  public:
    void Set(const GachaInfo::MileageStep& step, bool isLast, bool isReached);

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(pointLabel);
    Child<Sprite> NAMED(checkSprite);

  private:
    Ref<CommonItemIcon> _icon;
};

class LobbyGachaMileageReward : public Component {
  public:
    void Refresh(const GachaScheduleInstance& schedule);  // nothing shows of a draw without steps

    Child<Label> NAMED(pointLabel);
    Child<ProgressBar> NAMED(progressBar);
    Template<LobbyGachaMileageRewardObj> NAMED(rewardPattern, Inside(progressBar));

  private:
    Rows<LobbyGachaMileageRewardObj> _objList;
};

}  // namespace vyr
