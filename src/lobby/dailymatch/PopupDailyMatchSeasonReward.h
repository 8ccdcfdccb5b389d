// What each grade of the player's division brings at the end of the season of the daily match.
#pragma once
#include "data/tables/DailyMatchInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class Countdown;
class RowList;

class PopupDailyMatchSeasonReward : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;

  private:
    int _currentMyRewardIndex = -1;  // the grade that the player reaches now

    Child<Label> NAMED(titleLabel);
    Child<Countdown> NAMED(remainTimeLabel);
    Child<RowList> NAMED(gradeList);
    Click NAMED(closeButton, &PopupDailyMatchSeasonReward::Close);
};

class PopupDailyMatchSeasonRewardObj : public Component {
  public:
    void Set(int32_t startRanking, const DailyMatchInfo::Grade& grade);
    void SetMyReward(bool isMy);

  private:
    Beside<Sprite> NAMED(_ground);
    Child<Sprite> NAMED(decorationSprite);
    Child<Object> NAMED(textObj);
    Child<Label> NAMED(rankingLabel, Inside(textObj));
    Child<Label> NAMED(pointLabel, Inside(textObj));
    Child<Label> NAMED(rubyCountLabel);
    Child<Label> NAMED(pvpCoinCountLabel);
    Child<Object> NAMED(meSprite);
};

}  // namespace vyr
