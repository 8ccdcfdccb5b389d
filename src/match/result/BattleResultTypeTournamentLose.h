// A lost match of a tournament.
#pragma once
#include "match/result/BattleResultTypeLose.h"

namespace engine {
class Label;
}

namespace vyr {

class BattleResultTypeTournamentLose : public BattleResultTypeLose {
  protected:
    void ShowDetail() override;

  private:
    Child<Label> NAMED(tournamentNameLabel);
    Click NAMED(nextButton, &BattleResultTypeTournamentLose::ClickBackBtn);
};

}  // namespace vyr
