// Who chooses the next skill: the player by his cards, automatic play for him, or somebody else. Each choice
// leaves as an order.
#pragma once
#include "engine/Component.h"
#include "match/court/BattleUnit.h"
#include "match/hud/SkillTurn.h"

namespace vyr {

class BattleManager;

class BattleSkillTurns : public Component {
  public:
    void Init(BattleManager& manager) { _manager = &manager; }

    // The unit may play a skill now. The turn closes with an order, whatever happens.
    void Start(SkillTurn turn);
    void ChooseAutomatically(SkillTurn turn);  // for the player
    // Skill -1: none. Auto: the time has run out.
    void SelectSkill(BattleUnit& unit, int32_t skillClassId, uint32_t targetId,
                     SkillInfo::SkillType selectType, bool isAutoSelect);
    // Nobody waits for a card any more.
    void Pass(BattleUnit& unit, SkillInfo::SkillType type, bool isAutoSelect = false);
    // A special has been shown, and the card for the ball is still to be chosen.
    void NoteSpecialUsed(BattleUnit& unit, int32_t skillClassId);
    void UpdateAssistSkillButtons();
    const SkillTurn& LastTurn() const { return _lastTurn; }  // of the player's own units
    float CardSelectTime() const;                            // seconds, by the rules of the match

  private:
    struct Choice {
        const BattleUnit::BattleSkill* Skill = nullptr;  // or none
        uint32_t TargetId = 0;
    };
    Choice Draw(const SkillTurn& turn, SkillInfo::SkillType type);  // of the skills that can be used now
    void WaitForOther(const SkillTurn& turn, int32_t tutorialSkillClassId);
    void Play(BattleUnit& unit, const Choice& choice, SkillInfo::SkillType type);
    bool IsProvoked(const BattleUnit& unit) const;

    Ref<BattleManager> _manager;
    SkillTurn _lastTurn;
    bool _isAutoUseSpecial = false;  // a special was chosen automatically in it
    uint32_t _specialCardUnitId = 0;  // who has played a special as a card, until it is shown; 0: nobody
};

}  // namespace vyr
