// The button for substitutions, with how many are left.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleMemberChange : public Component {
  public:
    void Init(BattleManager& manager, bool isOnlineMode) {}
    void Show() {}
    void Hide() {}
    void SetMyChangeUnitCount(int32_t changeUnitCount, int32_t changeLiberoCount) {}  // so far
    void MemberChangeAbleCheck(bool isFullAuto) {}
};

}  // namespace vyr
