// The squad on a result: six players on large cards, the bench, and the coach.
//
//   squad->Set(ResultLineup::Of(outcome));
//   co_await squad->CoEnter();
//   co_await squad->CoCountExp();
#pragma once
#include "engine/Component.h"
#include "match/result/ResultLineup.h"

namespace vyr {
using namespace engine;

class BattleResultTypeCoachIcon;
class BattleResultTypeUnitIcon;
class BattleResultTypeUnitObj;

class BattleResultSquad : public Component {
  public:
    void Set(const ResultLineup& lineup);
    void ShowExp(bool isShown);
    void MakeSad();                       // after a defeat
    void SetBeaten(ResultLineup lineup);  // sad, and without records: nobody wants to read them now

    Routine CoEnter();     // the six run in from both sides, the others slide up
    Routine CoCountExp();  // ends at once when nobody has gained any
    void PlayBonusEffects();

    Children<BattleResultTypeUnitObj> NAMED(unitObjs, 6);
    Children<BattleResultTypeUnitIcon> NAMED(unitIcons, 6);
    Child<BattleResultTypeCoachIcon> NAMED(coachIcon);

  private:
    ResultLineup _lineup;
};

}  // namespace vyr
