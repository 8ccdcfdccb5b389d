// A court without a match: it owns the ball of the serve game.
#pragma once
#include "match/play/BattleBase.h"

namespace vyr {

class MiniGameBattle : public BattleBase {
  public:
    bool IsToolPause = false;  // it stays paused, whoever wants to go on
    bool IsSlowMode = false;

    void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override {}
    bool IsShowLog() const override { return false; }
    bool IsAuto() const override { return true; }
    void InitDetail() override { UseShow = false; }
    void InitForObjects() override {}
    Routine CoPlayLoading() override { return {}; }
    void SetPauseDetail() override { IsPause = IsPause || IsToolPause; }
    void SendOrder(const IVyrBattleOrder& order) override {}
    float GetSpeedModeTimeScale() const override { return IsSlowMode ? 0.25f : 1; }
};

}  // namespace vyr
