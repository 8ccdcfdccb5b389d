// What the training has earned so far, counted on while it shows; before a new start, what a whole one earns.
//
//   PopupManager::Show<PopupTrainingRewardSimple>({.ok = Bound(this, &Page::TakeReward)});
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupTrainingRewardSimple : public PopupBase {
  public:
    struct Values {
        bool isRestart = false;
        std::function<void()> ok;
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    Routine CoTimeCheck();
    void ShowReward(int32_t exp, int32_t gold);
    void ClickOkBtn();
    void ClickHelpBtn();

    Values _values;
    RoutineHandle _coTimeCheck;

    Click NAMED(helpButton, &PopupTrainingRewardSimple::ClickHelpBtn);
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(timeLabel);
    Child<ProgressBar> NAMED(timeProgressBar);
    Child<Sprite> NAMED(unitExpSprite);  // with letters on it
    Child<Label> NAMED(expRewardLabel);
    Child<Label> NAMED(goldRewardLabel);
    Click NAMED(okButton, &PopupTrainingRewardSimple::ClickOkBtn);
    Child<Label> NAMED(okLabel, Inside(okButton));
    Click NAMED(closeButton, &PopupTrainingRewardSimple::Close);
};

}  // namespace vyr
