// The buffs that a unit shows.
#pragma once
#include <functional>

#include "core/common/Collections.h"
#include "data/tables/BuffInfo.h"
#include "engine/Ref.h"

namespace vyr {
using namespace engine;

class BattleCourt;
class BattleUnit;
class BattleUnitBoneEffect;

class BattleUnitBuffManager {
  public:
    struct BuffData {
        uint32_t BuffId = 0;
        int32_t BuffClassId = 0;
        Ref<BattleUnitBoneEffect> BoneEffect;  // of the court's pool; most have none
    };

    BattleUnitBuffManager(BattleCourt& manager, BattleUnit& unit) : _manager(manager), _unit(unit) {}

    int32_t BuffVersion = 0;                  // changes with them: icons are drawn anew then
    Dict<uint32_t, BuffData> Buffs{Present};  // by buff id

    void SetBattleHudHideAction(std::function<void()> action) { _battleHudHideAction = std::move(action); }
    void AddBuff(uint32_t buffId, int32_t buffClassId);
    void RemoveBuff(uint32_t buffId);
    bool HasBuffState(BuffInfo::BuffState state) const;

  private:
    BattleCourt& _manager;
    BattleUnit& _unit;
    std::function<void()> _battleHudHideAction;  // when a buff comes that hides the match's display
};

}  // namespace vyr
