// The buffs of one unit: their turns, and what they add up to.
#pragma once
#include "data/tables/BuffInfo.h"
#include "data/tables/StatTypes.h"

namespace vyr {

class VyrBattlePlay;
class VyrBattleUnitInstance;

struct VyrBattleBuffInstance {
    uint32_t Id = 0;        // in the match
    uint32_t CasterId = 0;  // 0: it came from no unit
    int32_t BuffClassId = 0;
    int32_t BuffLevel = 0;
    int32_t LeftTurn = 0;
    const BuffInfo* Info = nullptr;  // the row of the class

    void SetNewBuff(uint32_t id, uint32_t casterId, int32_t buffClassId, int32_t buffLevel, int32_t turn);
    void Reset(uint32_t casterId, int32_t buffClassId, int32_t buffLevel, int32_t turn) {
        SetNewBuff(Id, casterId, buffClassId, buffLevel, turn);
    }
    void UpdateTurn() {
        if (BuffClassId != 0) LeftTurn--;
    }
    bool IsAlive() const { return LeftTurn > 0; }
};

using BuffEffects = std::array<float, static_cast<size_t>(BuffInfo::BuffType::Provoke) + 1>;  // by BuffType

// Where a match is passed, it tells of the buffs that go.
class VyrBattleBuffUnit {
  public:
    explicit VyrBattleBuffUnit(const VyrBattleUnitInstance& unit) : _unit(unit) {}

    void AddBuff(const VyrBattleBuffInstance& buff);
    void RemoveBuff(uint32_t buffId);
    void RemoveStateBuffs(BuffInfo::BuffState buffState, int32_t effectId, VyrBattlePlay* battle = nullptr);
    void UpdateBuffs(VyrBattlePlay* battle = nullptr) {  // a turn has passed
        if (!_buffList.empty()) CountTurn(battle);
    }
    void Clear();

    // None when the unit has no buff of the group. Resetting one in place counts from the next change on.
    VyrBattleBuffInstance* GetBuffByGroupId(int32_t buffGroupId);
    bool HasBuffState(BuffInfo::BuffState buffState) const;
    // In the order in which they came.
    const std::vector<VyrBattleBuffInstance>& Buffs() const {
        return _buffList;
    }

    float GetEffectPower(BuffInfo::BuffType type) const {
        RefreshBuffStats();
        return _effects[static_cast<size_t>(type)];
    }
    float GetStatAddPower(StatType type) const {
        return GetEffectPower(Shift(BuffInfo::BuffType::StatAddPower, type));
    }
    float GetStatPerPower(StatType type) const {
        return GetEffectPower(Shift(BuffInfo::BuffType::StatPerPower, type));
    }
    uint32_t GetProvokeUnitId() const {  // 0: nobody provokes the unit
        RefreshBuffStats();
        return _provokeUnitId;
    }
    void MarkStale() { _needToRefresh = true; }
    void RefreshBuffStats() const {
        if (_needToRefresh) SumUp();
    }

  private:
    static BuffInfo::BuffType Shift(BuffInfo::BuffType first, StatType type) {
        return static_cast<BuffInfo::BuffType>(static_cast<int32_t>(first) + static_cast<int32_t>(type));
    }
    void SumUp() const;
    void CountTurn(VyrBattlePlay* battle);
    void RemoveAt(size_t place, int32_t effectId, VyrBattlePlay* battle);

    const VyrBattleUnitInstance& _unit;
    std::vector<VyrBattleBuffInstance> _buffList;
    // Summed up when they are asked for.
    mutable BuffEffects _effects{};
    mutable uint32_t _provokeUnitId = 0;
    mutable bool _needToRefresh = true;
};

}  // namespace vyr
