// The result of a stage: won, it leads through stars, rewards and gains; lost, it tells what could help.
#pragma once
#include "match/result/BattleResultType.h"

namespace vyr {

class BattleResultTypeStageLose;
class BattleResultTypeStageWin;

class BattleResultTypeStage : public BattleResultType {
  public:
    void EscapeDetail() override;

  protected:
    void ShowDetail() override;

  private:
    void ShowLose();

    Child<BattleResultTypeStageWin> NAMED(stageWin, StartsOff);
    Child<BattleResultTypeStageLose> NAMED(stageLose, StartsOff);
};

}  // namespace vyr
