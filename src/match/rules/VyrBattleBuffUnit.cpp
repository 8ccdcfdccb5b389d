/*
 * Keeps the buffs of one unit and sums up what they do. Adding and removing only mark the sums as
 * old; SumUp clears the mark, works everything out afresh from the list and hands the result to
 * the unit. Removals that are given a battle also leave a notice there.
 */
#include "match/rules/VyrBattleBuffUnit.h"

#include "data/load/InfoManager.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

// Replaces every field, so nothing of an earlier buff remains. Info is looked up once here, and
// the other methods use it without a lookup.
void VyrBattleBuffInstance::SetNewBuff(uint32_t id, uint32_t casterId, int32_t buffClassId, int32_t buffLevel,
                                       int32_t turn) {
    *this = {id, casterId, buffClassId, buffLevel, turn, InfoManager::BuffInfos().At(buffClassId)};
}

void VyrBattleBuffUnit::AddBuff(const VyrBattleBuffInstance& buff) {
    _buffList.push_back(buff);
    _needToRefresh = true;
}

void VyrBattleBuffUnit::RemoveBuff(uint32_t buffId) {
    auto buff = std::ranges::find(_buffList, buffId, &VyrBattleBuffInstance::Id);
    // An unknown id changes nothing and leaves the sums valid.
    if (buff == _buffList.end()) return;
    _buffList.erase(buff);
    _needToRefresh = true;
}

void VyrBattleBuffUnit::RemoveAt(size_t place, int32_t effectId, VyrBattlePlay* battle) {
    // The notice comes before the erase because it takes the id from the list. Without a battle
    // the buff goes silently.
    if (battle) battle->AddNotice(VyrBattleActionResultRemoveBuff{_unit.Id, _buffList[place].Id, effectId});
    _buffList.erase(_buffList.begin() + static_cast<std::ptrdiff_t>(place));
    _needToRefresh = true;
}

void VyrBattleBuffUnit::RemoveStateBuffs(BuffInfo::BuffState buffState, int32_t effectId,
                                         VyrBattlePlay* battle) {
    // From the back, as an erase moves only the later places, which were already looked at.
    // Forwards, the buff after a removed one would be skipped.
    for (size_t i = _buffList.size(); i-- > 0;) {
        if (_buffList[i].Info->State == buffState) RemoveAt(i, effectId, battle);
    }
}

void VyrBattleBuffUnit::CountTurn(VyrBattlePlay* battle) {
    for (size_t i = _buffList.size(); i-- > 0;) {
        // Counted before the test, so a buff that ends with this turn goes at once; effect 0 says
        // that it ran out.
        _buffList[i].UpdateTurn();
        if (!_buffList[i].IsAlive()) RemoveAt(i, 0, battle);
    }
}

void VyrBattleBuffUnit::Clear() {
    _buffList.clear();
    _needToRefresh = true;
}

// Gives the first of the group, or null. The pointer is into the list and must not be kept across
// an add or a removal.
VyrBattleBuffInstance* VyrBattleBuffUnit::GetBuffByGroupId(int32_t buffGroupId) {
    for (VyrBattleBuffInstance& buff : _buffList) {
        if (buff.Info->GroupId == buffGroupId) return &buff;
    }
    return nullptr;
}

bool VyrBattleBuffUnit::HasBuffState(BuffInfo::BuffState buffState) const {
    for (const VyrBattleBuffInstance& buff : _buffList) {
        // A buff that has ended does not count, even while it is still in the list.
        if (buff.IsAlive() && buff.Info->State == buffState) return true;
    }
    return false;
}

// Good buffs do more for units of a strong mind, and bad ones do less to them.
void VyrBattleBuffUnit::SumUp() const {
    _needToRefresh = false;
    _provokeUnitId = 0;
    _effects = {};
    // A Mental of 2000 gives 0.2: good buffs count 1.2 times and bad ones 0.8 times. The plain
    // stat is used, so the sums do not feed back into themselves.
    float mental = _unit.GetPlainStat(StatType::Mental) * 0.0001f;
    float& provoke = _effects[static_cast<size_t>(BuffInfo::BuffType::Provoke)];
    for (const VyrBattleBuffInstance& buff : _buffList) {
        float factor = 1;
        if (buff.Info->State == BuffInfo::BuffState::GoodBuff) factor = 1 + mental;
        if (buff.Info->State == BuffInfo::BuffState::BadBuff) factor = 1 - mental;
        for (const BuffInfo::EffectData& effect : buff.Info->EffectDatas) {
            float power = factor * effect.Power.GetValue(buff.BuffLevel);
            // Powers of a type add up, except for Provoke, where the strongest counts alone and
            // its caster is kept with it. Powers 10, 30 and 20 leave 30 and the second caster; of
            // two equal ones the later wins.
            if (effect.Type != BuffInfo::BuffType::Provoke) {
                _effects.at(static_cast<size_t>(effect.Type)) += power;
            } else if (_provokeUnitId == 0) {
                _provokeUnitId = buff.CasterId;
                provoke += power;
            } else if (power >= provoke) {
                _provokeUnitId = buff.CasterId;
                provoke = power;
            }
        }
    }
    _unit.KeepBuffedStats(_effects);
}

}  // namespace vyr
