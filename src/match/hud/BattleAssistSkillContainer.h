// The specials that can be armed at any time: up to three icons at the side.
#pragma once
#include "engine/Component.h"
#include "match/hud/BattleAssistSkillIcon.h"

namespace vyr {

class BattleManager;

class BattleAssistSkillContainer : public Component {
  public:
    void Init(BattleManager& manager);
    // The specials of one side, in any order; what it does not name keeps its place.
    void RefreshAssistSkill(BattleUnit& unit, int32_t skillClassId, bool isUsable, bool isCourtUnit,
                            bool isReady);
    void SetAssistSkillIcon();                                    // shows the best of them
    void UseAssistSkill(BattleUnit& unit, int32_t skillClassId);  // it is played now
    void SkillAutoUse();                                          // arms the first charged one
    void Hide() { Off(); }

  private:
    struct AssistSkill : BattleAssistSkillIcon::Values {
        bool IsCourtUnit = false;
    };
    void ClickAssistIcon(BattleAssistSkillIcon& icon);
    void ShowDetail(BattleAssistSkillIcon& icon);

    Children<BattleAssistSkillIcon> NAMED(icons, 3);
    Ref<BattleManager> _manager;
    std::vector<AssistSkill> _skills;  // one for each unit
};

}  // namespace vyr
