// What a challenge can bring: the goods of the reels, and the same with every bonus.
#pragma once
#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Widget;
}

namespace vyr {

class CommonItemIcon;

class PopupMiniGachaGameRewardInfoObj : public Component {
  public:
    void SetPointRewards(int32_t addPercent);  // what the bonuses add

  private:
    Child<Widget> NAMED(finalRewardGrid);
    std::vector<Ref<CommonItemIcon>> _rewardIconList;
};

class PopupMiniGachaGameRewardInfo : public PopupBase {
  public:
    void ShowDetail() override;
    static int32_t GetMostBonusPercent();

  private:
    Child<PopupMiniGachaGameRewardInfoObj> NAMED(pointObj);
    Child<PopupMiniGachaGameRewardInfoObj> NAMED(rewardObj);
    Click NAMED(closeButton, &PopupMiniGachaGameRewardInfo::Close);
};

}  // namespace vyr
