// The result of a match against the computer: won, it leads through stars, rewards and gains.
#pragma once
#include "match/result/BattleResultType.h"

namespace vyr {

class BattleResultTypeLose;
class BattleResultTypeStageLose;
class BattleResultTypeStageWin;
class BattleResultTypeTournamentLose;

class BattleResultTypeStage : public BattleResultType {
  public:
    void EscapeDetail() override;

  protected:
    void ShowDetail() override;

  private:
    void ShowLose();

    Ref<BattleResultTypeLose> _lose;  // the one that shows

    Child<BattleResultTypeStageWin> NAMED(stageWin, StartsOff);
    Child<BattleResultTypeStageLose> NAMED(stageLose, StartsOff);
    Child<BattleResultTypeTournamentLose> NAMED(tournamentLose, StartsOff);
};

}  // namespace vyr
