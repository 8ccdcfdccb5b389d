// Before a match of the daily stage: the opponents, what a win brings, and what the try costs. The player can
// also let a ticket play it.
#pragma once
#include "data/records/StageInstances.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class MatchTeams;
class Price;

class PopupDailyStageReady : public PopupBase {
  public:
    struct Values {
        DailyStageInstance::BattlePower overall;  // of the team that the player has chosen
        std::function<void()> start, useSkipTicket;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ShowEnemy(int32_t schoolId);
    void ShowRewards(int32_t schoolId);
    void ShowTries();
    void ClickStartBtn();
    void ClickSkipTicketBtn();

    Values _values;

    Child<Picture> NAMED(bgTexture);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(stepLabel);
    Child<MatchTeams> NAMED(teams);
    Children<CommonItemIcon> NAMED(rewardIcons, 12);
    Child<Label> NAMED(tryCountTextLabel);
    Child<Label> NAMED(tryCountLabel);
    Child<Label> NAMED(skipTicketCountLabel);
    Click NAMED(skipTicketButton, &PopupDailyStageReady::ClickSkipTicketBtn);
    Child<Object> NAMED(skipTicketLockObj);  // stands in the place of the button
    Click NAMED(closeButton, &PopupDailyStageReady::Close);
    Click NAMED(cancelButton, &PopupDailyStageReady::Close);
    Click NAMED(startButton, &PopupDailyStageReady::ClickStartBtn);
    Child<Price> NAMED(price, Inside(startButton));
};

}  // namespace vyr
