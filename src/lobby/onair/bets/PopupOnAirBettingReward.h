// The match for which the player cheered is over: how it ended, and a box for each cheer.
#pragma once
#include <memory>
#include <vector>

#include "client/Gains.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class OnAirBetShare;
class PopupBettingRewardInfo;
class PopupOnAirBettingTeam;
struct ResponseOnAirBettingTakeReward;

class PopupOnAirBettingReward : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const ResponseOnAirBettingTakeReward> result;
        uint8_t team = 0;  // for which he cheered, 1 or 2
        uint8_t bettingCount = 0;
        Gains gains;  // the player has them already
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void ShowCompleteDetail() override;

  private:
    Routine CoOpenBoxes();
    void CloseCommonRewardPopup();
    void ClickRewardInfoBtn();

    Values _values;
    int _winner = 0;  // 0 or 1
    std::vector<CommonItemIcon*> _rewardIcons;
    Ref<CommonEffect> _winEffect, _winGlowEffect;

    Child<Label> NAMED(titleLabel);
    Children<PopupOnAirBettingTeam> NAMED(bettingTeams, 2);
    Children<OnAirBetShare> NAMED(shares, 2);
    Children<Object> NAMED(rewardObjs, 5);
    Children<Object> NAMED(checkObjs, 5, StartsOff);
    Click NAMED(rewardInfoButton, &PopupOnAirBettingReward::ClickRewardInfoBtn);
    Click NAMED(okButton, &PopupOnAirBettingReward::Close);
    Child<PopupBettingRewardInfo> NAMED(rewardInfo, StartsOff);
};

}  // namespace vyr
