// A box that was won: what may be in it, and how it is opened: with time, or at once for rubies.
#pragma once
#include <functional>
#include <memory>

#include "client/Gains.h"
#include "data/tables/RewardGood.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class PopupTimeBoxRewardObj;
class Price;
class TimeBoxSlotInstance;
struct ResponseRealPvpTakeTimeBoxReward;

class PopupTimeBox : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<TimeBoxSlotInstance> slot;
        std::function<void()> refresh;
        std::function<void(int32_t boxClassId, const Gains& gains)> getReward;
    };
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ShowRewards();
    void Refresh();
    Routine CoRemainTimeCheck();
    int32_t RubyPrice() const;  // 0: it is ready

    void ClickOpenStartBtn();
    void ClickOpenBtn();
    void Leave(std::function<void()> closeAction);
    void RequestRealPvpStartOpenTimeBox();
    void RequestRealPvpTakeTimeBoxReward();

    Values _values;
    std::function<void()> _closeAction;
    Rows<PopupTimeBoxRewardObj> _rewards;

    Child<Sprite> NAMED(boxSprite);
    Child<Label> NAMED(boxNameLabel);
    Child<Object> NAMED(remainTimeObj);
    Child<Label> NAMED(remainTimeLabel, Inside(remainTimeObj));
    Child<Label> NAMED(haveRubyLabel);
    Child<ScrollView> NAMED(rewardView);
    Child<Grid> NAMED(rewardGrid, Inside(rewardView));
    Template<PopupTimeBoxRewardObj> NAMED(rewardPattern, Inside(rewardGrid));
    Click NAMED(openStartButton, &PopupTimeBox::ClickOpenStartBtn);
    Child<Label> NAMED(openStartTimeLabel, Inside(openStartButton));
    Click NAMED(rubyOpenButton, &PopupTimeBox::ClickOpenBtn);
    Child<Price> NAMED(rubyOpenPrice, Inside(rubyOpenButton));
    Click NAMED(freeOpenButton, &PopupTimeBox::ClickOpenBtn);
    Click NAMED(closeButton, &PopupTimeBox::Close);
};

// One thing that may be in it; of a group all that can come.
class PopupTimeBoxRewardObj : public Component {
  public:
    void Set(const RewardGood& reward);

  private:
    std::vector<Ref<CommonItemIcon>> _icons;

    Child<Object> NAMED(iconRow);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr
