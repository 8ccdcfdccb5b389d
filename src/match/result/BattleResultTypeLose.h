// A lost match: the score, the squad, and the way back. What else there is to do depends on the kind of
// match.
#pragma once
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class BattleResultFanCoins;
class BattleResultScore;
class BattleResultSquad;
class BattleResultType;
struct BattleOutcome;

class BattleResultTypeLose : public Component {
  public:
    void Show(BattleResultType& manager);
    void ClickBackBtn();  // to where the match was chosen; also the back key

  protected:
    virtual void ShowDetail() = 0;
    const BattleOutcome& Outcome() const;

    Child<BattleResultScore> NAMED(score);

  private:
    Routine CoLetGo();

    Ref<BattleResultType> _manager;

    Child<Sprite> NAMED(titleSprite);
    Child<BattleResultSquad> NAMED(squad);
    Child<BattleResultFanCoins> NAMED(fanCoins);
};

}  // namespace vyr
