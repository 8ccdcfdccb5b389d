// Cheering for a school before the day's main match. All cheers of a day go to the same one.
//
//   PopupManager::Show<PopupOnAirBetting>({.team = 1, .refresh = …, .supply = …});
#pragma once
#include <vector>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class OnAirBetShare;
class PopupBettingRewardInfo;
class PopupOnAirBettingTeam;
class Price;
struct Gains;
struct ResponseOnAirBettingGetRate;
struct ResponseOnAirGetInfo;

class PopupOnAirBetting : public PopupBase {
  public:
    struct Values {
        uint8_t team = 1;               // the school that is chosen at first, 1 or 2
        std::function<void()> refresh;  // the player has cheered
        std::function<void()> supply;   // he has too little for it, and wants more
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void ShowCompleteDetail() override;
    void PressBackKey() override;

  private:
    int32_t BettingCount() const;  // of today
    const OnAirBettingInstance* Bet() const;
    void Refresh();
    void SelectTeam(uint8_t team);
    Routine CoTimeCheck();
    Routine CoFirstOpen();
    void RequestRate();
    void ResultOnAirBettingGetRate(const ResponseOnAirBettingGetRate& answer);

    void ClickBettingBtn();
    void TellLack();
    void RequestOnAirBetting();
    void ResultOnAirBetting(const Gains& gains);
    void ClickMatchRecordBtn();
    void ClickBettingRewardBtn();

    Values _values;
    uint8_t _selectTeam = 0;
    bool _isFixTeam = false;  // he has cheered already
    std::vector<CommonItemIcon*> _rewardIcons;

    Child<Object> NAMED(timeObj);
    Child<Label> NAMED(timeTextLabel, Inside(timeObj));
    Child<Label> NAMED(timeLabel, Inside(timeObj));
    Children<PopupOnAirBettingTeam> NAMED(bettingTeams, 2);
    Children<OnAirBetShare> NAMED(shares, 2);
    Child<Label> NAMED(bettingCountLabel);
    Children<Object> NAMED(rewardObjs, 5);
    Click NAMED(rewardInfoButton, &PopupOnAirBetting::ClickBettingRewardBtn);
    Click NAMED(recordButton, &PopupOnAirBetting::ClickMatchRecordBtn);
    Click NAMED(bettingButton, &PopupOnAirBetting::ClickBettingBtn);
    Child<Price> NAMED(price, Inside(bettingButton));
    Click NAMED(closeButton, &PopupOnAirBetting::Close);
    Child<PopupBettingRewardInfo> NAMED(rewardInfo, StartsOff);
};

}  // namespace vyr
