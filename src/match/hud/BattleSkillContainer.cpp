#include "match/hud/BattleSkillContainer.h"

#include "match/court/BattleUnit.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleSkillTurns.h"

COMPONENT(vyr::BattleSkillContainer)

namespace vyr {

// Until there are cards to choose from, the player's choices are made for him.
void BattleSkillContainer::SetUnitSkills(const SkillTurn& turn) {
    _turn = turn;
    if (turn.StartDelay > 0) _manager->turns->ChooseAutomatically(turn);
}

BattleUnit* BattleSkillContainer::Unit() const { return _turn.Unit; }

}  // namespace vyr
