// The specials that can be armed at any time: up to three icons at the side.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;
class BattleUnit;

class BattleAssistSkillContainer : public Component {
  public:
    void Init(BattleManager& manager, bool isOnlineMode) {}
    // Refreshed one after another between these two.
    void ResetActiveIndex() {}
    void RefreshAssistSkill(BattleUnit& unit, int32_t skillClassId, bool isUsable, bool isCourtUnit,
                            bool isReady) {}
    void SetAssistSkillIcon() {}
    void UseAssistSkill(BattleUnit& unit, int32_t skillClassId) {}  // it is played now
    void SkillAutoUse() {}                                          // arms the first charged one
    void Hide() {}
};

}  // namespace vyr
