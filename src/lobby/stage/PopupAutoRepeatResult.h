// What a stage that repeated itself has brought, over the whole run.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;

class PopupAutoRepeatResult : public PopupBase {
  public:
    struct Values {
        // May be empty, as when PopupStageAutoStart opens the popup without values.
        std::function<void()> closed;
    };
    // Reads the run from the player's record, not from the values.
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    // The run's experience is only shown here, not added to the player's total.
    void ShowPlayer(int32_t plusExp);
    std::string CountText() const;

    Values _values;
    // Grows to the longest list of rewards shown so far; those left over are switched off, not
    // removed.
    std::vector<Ref<CommonItemIcon>> _icons;

    Child<Label> NAMED(playerNameLabel);
    Child<Label> NAMED(playerLevelLabel);
    Child<ProgressBar> NAMED(playerExpProgress);
    Child<Label> NAMED(playerExpProgressLabel);
    Child<Label> NAMED(playerPlusExpLabel);
    Child<Label> NAMED(getRewardLabel);
    Child<Label> NAMED(noRewardLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(rewardGrid, Inside(scrollView));
    Click NAMED(okButton, &PopupAutoRepeatResult::Close);
};

}  // namespace vyr
