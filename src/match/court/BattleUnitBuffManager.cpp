/*
 * Keeps the buffs of a unit by id, and starts and stops the bone effect that belongs to a buff.
 * BuffVersion rises with an addition or an actual removal, so whoever compares it can tell that
 * the list has changed.
 */
#include "match/court/BattleUnitBuffManager.h"

#include "data/load/InfoManager.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnitBoneEffect.h"

namespace vyr {

void BattleUnitBuffManager::AddBuff(uint32_t buffId, int32_t buffClassId) {
    const BuffInfo& info = *InfoManager::BuffInfos().At(buffClassId);
    if (info.IsHideBattleHud && _battleHudHideAction) _battleHudHideAction();
    BuffData& buff = Buffs.Add(buffId, {buffId, buffClassId});
    if (info.UnitBoneEffectId > 0)
        buff.BoneEffect = _manager.ShowUnitBoneEffect(_unit, info.UnitBoneEffectId);
    BuffVersion++;
}

void BattleUnitBuffManager::RemoveBuff(uint32_t buffId) {
    const BuffData* buff = Buffs.Find(buffId);
    if (!buff) return;
    // Comes before the removal, since the entry holds the reference. Stopping also frees the
    // effect for its pool to use again.
    if (buff->BoneEffect) buff->BoneEffect->Stop();
    Buffs.Remove(buffId);
    BuffVersion++;
}

bool BattleUnitBuffManager::HasBuffState(BuffInfo::BuffState state) const {
    for (const auto& [id, buff] : Buffs) {
        if (InfoManager::BuffInfos().At(buff.BuffClassId)->State == state) return true;
    }
    return false;
}

}  // namespace vyr
