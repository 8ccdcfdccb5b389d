// Counts down after a match until its stage begins anew, unless the player or a limit ends the run.
#pragma once
#include "lobby/stage/StageEntrance.h"
#include "ui/popup/PopupBase.h"
#include "ui/ports/BattlePort.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {

enum class DailyResetType : int32_t;

class PopupStageAutoStart : public PopupBase, public StageAutoStartPort {
  public:
    using Values = BattleStart;  // the match that was played
    using PopupBase::Close;
    void InitDetail() override { Open(); }
    void SetDetail(const Values& values);
    void CloseDetail() override;
    void AfterCloseDetail() override;
    void StartTimer(std::function<void()> restart) override;  // when the result has been shown

  private:
    std::string StageName() const;
    Routine CoTimer();
    void CheckDay();
    void CheckMeans();

    StageEntrance _entrance;
    std::function<void()> _restart;
    bool _isRepeat = false;
    RoutineHandle _coTimer;

    Child<Label> NAMED(nameLabel);
    Child<ProgressBar> NAMED(timerProgress);
    Child<Label> NAMED(timerLabel);
    Child<Label> NAMED(repeatLabel);
    Child<Label> NAMED(costCaptionLabel);
    Child<Label> NAMED(costLabel);
    Click NAMED(cancelButton, &PopupStageAutoStart::Close);
};

}  // namespace vyr
