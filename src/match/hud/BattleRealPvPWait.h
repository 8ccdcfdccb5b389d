// Tells what the other player is choosing, and how long that may take.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleRealPvPWait : public Component {
  public:
    CLASS_ENUM(WaitType, int32_t, None, SetSkill, UseSpecialSkill, UseTarget)

    void Init(BattleManager& manager, bool isOnlineMode) {}
    void Wait(int32_t skillClassId, WaitType type) {}
    void Play() {}
    void Hide() {}
    bool IsWaiting() const { return false; }
    void SetLock(bool isLock) {}  // it never shows
};

}  // namespace vyr
