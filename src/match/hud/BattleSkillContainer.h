// The skill cards of the unit that has the ball next, and the time to choose one. A tap, or the end of the
// time, goes to BattleSkillTurns::SelectSkill.
#pragma once
#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "match/hud/SkillTurn.h"

namespace vyr {

class BattleFocusUnitContainer;
class BattleManager;

class BattleSkillContainer : public Component {
  public:
    Child<BattleFocusUnitContainer> NAMED(focusUnitContainer);

    void Init(BattleManager& manager, bool isOnlineMode) { _manager = &manager; }
    // With a time to show the countdown runs; without one the cards only lie there (automatic play).
    void SetUnitSkills(const SkillTurn& turn);
    void Hide() { _turn = {}; }  // ends the choice
    void SkillButtonHideAll() {}
    void SkillButtonShow(int32_t skillClassId) {}
    void AllCardHideCheck() {}  // it goes when no card is left
    void PlaySelectCard(const BattleUnit& unit, int32_t skillClassId) {}
    void ShowUi() {}
    void HideUi() {}
    void ShowTutoEffect() {}
    void SetPause(bool isPause) {}  // of the ring below the unit

    bool IsPlaying() const { return false; }  // the countdown runs
    BattleUnit* Unit() const;
    static Color GetTimerGaugeColor(float p) { return {}; }

  private:
    Ref<BattleManager> _manager;
    SkillTurn _turn;
};

}  // namespace vyr
