// A lost match of a tournament.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultFanCoins;
class BattleResultSquad;
class BattleResultTeam;
class BattleResultType;

class BattleResultTypeTournamentLose : public Component {
  public:
    void Show(BattleResultType& manager);
    void ClickOkBtn();  // also the back key

  private:
    Routine CoShow();

    Ref<BattleResultType> _manager;

    Child<Sprite> NAMED(titleSprite);
    Child<Label> NAMED(tournamentNameLabel);
    Child<BattleResultTeam> NAMED(myTeam);
    Child<BattleResultTeam> NAMED(enemyTeam);
    Child<BattleResultSquad> NAMED(squad);
    Child<BattleResultFanCoins> NAMED(fanCoins);
    Click NAMED(nextButton, &BattleResultTypeTournamentLose::ClickOkBtn);
};

}  // namespace vyr
