// Who chooses the next skill: the player by his cards, automatic play for him, or somebody else. Each choice
// leaves as an order.
#pragma once
#include "engine/Component.h"
#include "match/hud/SkillTurn.h"

namespace vyr {

class BattleManager;

class BattleSkillTurns : public Component {
  public:
    void Init(BattleManager& manager) { _manager = &manager; }

    // The unit may play a skill now. The turn closes with an order, whatever happens.
    void Start(const SkillTurn& turn);
    // Skill -1: none. Auto: the time has run out.
    void SelectSkill(BattleUnit& unit, int32_t skillClassId, uint32_t targetId,
                     SkillInfo::SkillType selectType, bool isAutoSelect);
    void UpdateAssistSkillButtons() {}
    const SkillTurn& LastTurn() const { return _lastTurn; }  // of the player's own units
    float CardSelectTime() const;                            // seconds, by the rules of the match

  private:
    Ref<BattleManager> _manager;
    SkillTurn _lastTurn;
};

}  // namespace vyr
