// What a training has brought, when it has been taken: the squad runs in, and all that was gained counts up.
//
//   PopupManager::Show<PopupTrainingReward>({.gains = gains, .time = time, .closed = Bound(this,
//   &Page::GoOn)});
#pragma once
#include "client/Gains.h"
#include "core/common/DateTime.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class BattleResultPlayer;
class BattleResultSquad;

class PopupTrainingReward : public PopupBase {
  public:
    struct Values {
        Gains gains;
        TimeSpan time;
        bool hasHomeButton = true;
        std::function<void()> closed;
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void OnEnable() override;
    void CloseDetail() override;
    bool IsShowBlind() const override { return false; }
    void PressBackKey() override;

  private:
    void ShowSquad();
    Routine CoPlay();
    Routine CoPlayAgain();
    void LockButtons(bool isLocked);
    void ClickHomeBtn();
    void GoHome();

    Values _values;
    bool _isPlaying = false;

    Child<BattleResultSquad> NAMED(squad);
    Child<BattleResultPlayer> NAMED(player);
    Child<Label> NAMED(trainingTimeLabel);
    Click NAMED(homeButton, &PopupTrainingReward::ClickHomeBtn);
    Click NAMED(nextButton, &PopupTrainingReward::Close);
};

}  // namespace vyr
