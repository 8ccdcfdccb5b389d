// Health, buffs, fans and their fever.
#include "data/load/InfoManager.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

// ---- Health ----

Routine BattleBase::NoticeActionUnitHealth(VyrBattleActionResultUnitHealth data) {
    // An unknown unit is skipped, but the detail refresh still runs.
    if (BattleUnit* unit = GetUnit(data.UnitId)) unit->SetHealth(data.Health);
    UnitHealthUpdateDetail();
    co_return;
}

// True if the special skill has an effect that heals with this HealId. Skills of another type or
// without data are ruled out first, because the data is then read as DataSpecial; empty effect
// entries are passed over.
static bool Heals(const VyrBattleActionResultUseSpecial& special, uint32_t healId) {
    const SkillInfo& skill = *InfoManager::SkillInfos().At(special.SkillClassId);
    if (skill.Type != SkillInfo::SkillType::Special || !skill.Data) return false;
    return std::ranges::any_of(skill.GetData<SkillInfo::DataSpecial>()->Datas, [healId](const auto& effect) {
        const auto* heal = effect ? effect->template To<SkillInfo::SpecialHeal>() : nullptr;
        return heal && heal->HealId == healId;
    });
}

// The heals of specials that wait for the end of the point wait with them.
Routine BattleBase::NoticeActionHealUnit(VyrBattleActionResultHealUnit data) {
    // Both the healer and the HealId must match a waiting special. A heal by the same unit from
    // another skill is therefore shown at once.
    bool isHeldBack =
        std::ranges::any_of(_scoreBlockSkillList, [&](const VyrBattleActionResultUseSpecial& special) {
            return special.UnitId == data.HealerId && Heals(special, data.HealId);
        });
    if (isHeldBack)
        _scoreBlockHealList.push_back(data);
    else
        HealUnit(data);
    co_return;
}

void BattleBase::HealUnit(const VyrBattleActionResultHealUnit& data) {
    if (BattleUnit* unit = GetUnit(data.TargetId)) {
        // TargetHealth replaces the shown health and isn't added to it, so applying the same heal
        // twice leaves the same value.
        unit->SetHealth(data.TargetHealth);
        unit->RefreshHealEffect(data.HealId);
    }
    UnitHealthUpdateDetail();
}

// ---- Buffs ----

Routine BattleBase::NoticeActionAddBuff(VyrBattleActionResultAddBuff data) {
    BattleUnit* unit = GetUnit(data.UnitId);
    bool isShown = unit && unit->BuffManager().Buffs.Contains(data.BuffId);  // it is played again
    // A buff already on the unit isn't added to it a second time, while the AddBuff of this class
    // below runs in either case.
    if (unit && !isShown) unit->AddBuff(data.BuffId, data.BuffClassId, data.BuffLevel, data.BuffTurn);
    AddBuff(data);
    co_return;
}

Routine BattleBase::NoticeActionResetBuff(VyrBattleActionResultResetBuff data) {
    if (BattleUnit* unit = GetUnit(data.UnitId)) unit->ResetBuff(data);
    co_return;
}

Routine BattleBase::NoticeActionRemoveBuff(VyrBattleActionResultRemoveBuff data) {
    BattleUnit* unit = GetUnit(data.UnitId);
    if (!unit) co_return;
    unit->RemoveBuff(data.BuffId);
    if (data.EffectId > 0) VyrEffectManager::PlayBoneEffect(data.EffectId, unit->UnitAnimator()->GetObject());
}

// ---- Fans ----

Routine BattleBase::NoticeActionFeverMode(VyrBattleActionResultFeverMode data) {
    // The state is stored before the detail is awaited, so the detail and any fan coins noticed
    // meanwhile already see the new one.
    FeverState = data.FeverState;
    FeverProgress = data.Progress;
    co_await NoticeActionFeverModeDetail(data);
}

// Only the gains of the player's own units count.
bool BattleBase::IsTrackedUnit(uint32_t unitId) const {
    const BattleUnit* unit = GetUnit(unitId);
    return unit && unit->DbId != 0 && IsMyUnit(*unit);
}

Routine BattleBase::NoticeActionAddFanCoin(VyrBattleActionResultAddFanCoin data) {
    if (!IsTrackedUnit(data.UnitId)) co_return;
    int32_t& unitFan = _myUnitFanList.GetOrAdd(data.UnitId);
    // UnitFan is a running total, so the gain is its difference from the stored one, which is
    // replaced in the same step. With 120 stored and 150 arriving, the gain is 30 and 150 is kept.
    int32_t gain = data.UnitFan - std::exchange(unitFan, data.UnitFan);
    _currentTotalAddFan += gain;
    // The coin is shown later, at the hit, when the fever may have changed; so whether it was on
    // is recorded now.
    _delayShowAddFanCoinList.push_back({data, gain, FeverState == vyr::FeverState::Start});
}

Routine BattleBase::NoticeActionUnitFan(const VyrBattleActionResultUnitFan* data) {
    for (const auto& [unitId, fans] : data->UnitFans) {
        if (!IsTrackedUnit(unitId)) continue;
        _myUnitFanList.Set(unitId, fans);
        // Here the whole number goes into the total, and the stored value becomes the base for the
        // next gain in NoticeActionAddFanCoin.
        _currentTotalAddFan += fans;
    }
    co_await NoticeActionUnitFanDetail(data);
}

void BattleBase::BattleBallHit(BattleUnit& unit, const SkillInfo& skill) {
    BattleBallHitDetail(unit, skill);
    ShowAddFanCoin(unit, &skill);
}

void BattleBase::ShowAddFanCoin(const BattleUnit& unit, const SkillInfo* skill) {
    // Takes the oldest waiting gain of this unit and, if a skill is given, of that skill. Without
    // a skill any gain of the unit will do. One call shows one gain at most.
    auto gain = std::ranges::find_if(_delayShowAddFanCoinList, [&](const BattleAddFanCoinData& entry) {
        return entry.Data.UnitId == unit.Id && (!skill || entry.Data.SkillClassId == skill->ClassId);
    });
    if (gain == _delayShowAddFanCoinList.end()) return;
    // Copied first, because erasing the entry makes the iterator invalid.
    BattleAddFanCoinData shown = *gain;
    _delayShowAddFanCoinList.erase(gain);
    ShowAddFanCoin(shown);
}

}  // namespace vyr
