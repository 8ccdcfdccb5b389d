/*
 * Builds a unit's stats in two stages. The SetStat overloads for units end in the longest one,
 * which stores the grown base plus titles, equipment, charm and fan levels in _stats. GetStat then
 * adds the school sums and the relation percentages on each read, so school stats that change
 * later still count. SetStat overwrites _stats, so flat additions such as AddRelationData must
 * come after it.
 */
#include "data/records/VyrBattleStat.h"

#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/FanCoinStatInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// One provider serves all instances. Stats that are already set keep the level they were built
// with when it is replaced.
std::function<int32_t(int32_t)> vyrTvUnitLevelProvider;

}  // namespace

void VyrBattleStat::SetVyrTvUnitLevelProvider(std::function<int32_t(int32_t)> provider) {
    vyrTvUnitLevelProvider = std::move(provider);
}

int32_t VyrBattleStat::GetVyrTvUnitStatLevel(int32_t unitClassId) {
    return vyrTvUnitLevelProvider ? vyrTvUnitLevelProvider(unitClassId) : 0;
}

void VyrBattleStat::SetStat(const UnitInstance& unit, const StatMap<float>& addTitleStats) {
    // A unit that the tables lack has no row, and the next call dereferences it.
    if (!unit.Info) ThrowNull("the unit's row");
    SetStat(*unit.Info, unit.Tier(), unit.Rank(), unit.Level(), unit.Equips, unit.Charm,
            unit.GetCharmLevel(unit.Charm), unit.FanStatLevels, addTitleStats);
}

void VyrBattleStat::SetStat(const UnitInfo& unitInfo, uint8_t tier, uint8_t rank, int32_t level,
                            uint8_t equips, int32_t charm, uint8_t charmLevel,
                            const Dict<uint8_t, uint16_t>& fanStatLevels,
                            const StatMap<float>& addTitleStats) {
    SetStat(unitInfo, tier, rank, level, equips, charm, charmLevel, GetVyrTvUnitStatLevel(unitInfo.ClassId),
            fanStatLevels, addTitleStats);
}

void VyrBattleStat::SetStat(const UnitInfo& unitInfo, uint8_t tier, uint8_t rank, int32_t level,
                            uint8_t equips, int32_t charm, uint8_t charmLevel, int32_t tvLevel,
                            const Dict<uint8_t, uint16_t>& fanStatLevels,
                            const StatMap<float>& addTitleStats) {
    _schoolId = unitInfo.School;
    UnitInfo::Stats growableStats = unitInfo.GetGrowableStats(rank, level, tvLevel);
    for (StatType stat : StatTypes) {
        float value = static_cast<float>(growableStats[static_cast<size_t>(stat)]);
        if (const float* add = addTitleStats.Find(stat)) value += *add;
        // Assigned, not added, so values from an earlier SetStat do not pile up. The percentages
        // in _statsPer are left alone; Recycle clears them.
        _stats[static_cast<size_t>(stat)] = value;
    }
    // All lower tiers count as fully equipped.
    for (int32_t lower = 1; lower < tier; lower++) {
        // At tier 3 this adds the full sets of tiers 1 and 2, and the loop below adds only the
        // equipped pieces of tier 3. At tier 1 nothing is added here.
        for (EquipType type : AllEquipTypes) AddEquipmentStat(*EquipmentInfo::GetInfoByTypeTier(type, lower));
    }
    for (EquipType type : AllEquipTypes) {
        // Each type has its own bit: equips 5 (binary 101) counts the types with values 0 and 2.
        if (UnitInstance::IsEquipped(equips, type))
            AddEquipmentStat(*EquipmentInfo::GetInfoByTypeTier(type, tier));
    }
    if (charm > 0 && charmLevel != 0) {
        const CharmInfo* info = InfoManager::CharmInfos().At(charm);
        AddStat(info->StatType, info->GetFinalPower(charmLevel));
    }
    // Leaves before the lookup, so a unit without fan levels needs no row in that table.
    if (fanStatLevels.empty()) return;
    const FanCoinStatInfo* fanStats = InfoManager::FanCoinStatInfos().At(unitInfo.FanCoinStatId);
    for (const auto& [statId, statLevel] : fanStatLevels) {
        if (statId == 0 || statLevel == 0) continue;
        const auto& statUp = fanStats->StatUps.At(statId);
        AddStat(statUp.StatType, static_cast<float>(statUp.GetAddStat(statLevel)));
    }
}

void VyrBattleStat::SetRandomStat() {
    for (float& stat : _stats) stat = static_cast<float>(QzRandom::Next(40, 70));
}

void VyrBattleStat::AddEquipmentStat(const EquipmentInfo& equipment) {
    for (const EquipmentInfo::StatData& stat : equipment.Stats) AddStat(stat.StatType, stat.StatPower);
}

// Flat values join _stats and are therefore raised by the percentages too. Percentages add up
// instead of compounding: 5 and 10 make 15.
void VyrBattleStat::AddRelationData(const RelationInfo::Data& data) {
    for (auto [stat, value] : data.AddStats) AddStat(stat, value);
    for (auto [stat, percent] : data.PerStats) _statsPer[static_cast<size_t>(stat)] += percent;
}

float VyrBattleStat::GetStat(StatType type) const {
    // The checked access rejects a type out of range before the unchecked one below uses it.
    float value = _stats.at(static_cast<size_t>(type));
    if (_schoolStats) {
        for (int32_t school : {VyrBattleSchoolStat::EverySchool, _schoolId}) {
            if (const auto* stat = _schoolStats->Find(school))
                value += static_cast<float>((*stat)->GetAddStat(type));
        }
    }
    float percent = _statsPer[static_cast<size_t>(type)];
    // The percentage also covers the school sums: 200 stored plus 20 from schools at 10 percent
    // gives 220 + 22 = 242.
    if (percent == 0) return value;
    float share = value * percent;
    share *= 0.01f;
    return value + share;
}

int32_t VyrBattleStat::GetTotalAtk() const {
    float sum = GetStat(StatType::Serve);
    for (StatType stat : {StatType::Int, StatType::Power, StatType::Toss}) sum += GetStat(stat);
    // Cut once, after summing: four stats of 10.6 give 42, not 40. GetTotalBattlePower adds two
    // totals that were each cut this way.
    return Truncate(sum);
}

int32_t VyrBattleStat::GetTotalDef() const {
    float sum = GetStat(StatType::Receive);
    for (StatType stat : {StatType::Agi, StatType::Block, StatType::Jump}) sum += GetStat(stat);
    return Truncate(sum);
}

// Shows the stored values, without the school sums and percentages that GetStat adds.
std::string VyrBattleStat::ToString() const {
    std::string out;
    for (StatType stat : StatTypes)
        out += EnumName(stat) + ":" + ToText(_stats[static_cast<size_t>(stat)]) + " , ";
    return out;
}

}  // namespace vyr
