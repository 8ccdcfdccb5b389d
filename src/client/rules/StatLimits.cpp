/*
 * Finds the highest values that units, skills, coaches and equipment can reach according to the
 * tables, and colours a value by its share of them. One scan fills a Highest, which InfoManager
 * holds; the getters read it through Limits(), which starts the scan when there is none yet. The
 * colour methods build on those getters, so they too may set off the scan.
 */
#include "client/rules/StatLimits.h"

#include <algorithm>

#include "client/rules/UnitStats.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrTvUnitInfo.h"

namespace vyr {

namespace {

// Both arrays are indexed by the number of the StatType. Each entry is a maximum of its own, so
// two stats may come from different units.
struct Highest {
    std::array<int32_t, StatTypes.size()> UnitStats{};
    std::array<float, StatTypes.size()> SkillStats{};
    float SkillPower = 0;
    int32_t UnitOverall = 0, CoachOverall = 0;
    int32_t SkillRarity = 0, EquipmentRarity = 0, EquipmentTier = 0;
};

// Both arguments must have the same type for T to be deduced. Callers with another type therefore
// cast the value or name T, as with Raise<int32_t>.
template <class T>
void Raise(T& highest, T value) {
    highest = std::max(highest, value);
}

int32_t HighestTvLevel(const UnitInfo& unit) {
    // IsLoaded is asked before the table is touched, since this one may not be there.
    if (unit.Type != UnitType::VyrTV || !InfoManager::IsLoaded<VyrTvUnitInfo>()) return 0;
    const VyrTvUnitInfo* tv = InfoManager::VyrTvUnitInfos().Find(unit.ClassId);
    return tv ? tv->MaxLevel : 0;
}

void AddUnit(Highest& highest, const UnitInfo& unit) {
    const auto& most = ConstantInfo::Unit;
    UnitGrowth growth;
    growth.Tier = static_cast<uint8_t>(most.RankTiers.back());
    growth.Rank = static_cast<uint8_t>(most.MaxRank);
    growth.Level = most.MaxLevel;
    growth.Equips = StatLimits::Unit::AllEquip;
    // Set for every unit, with 0 for those without such a level, because the overall below
    // dereferences it.
    growth.TvLevel = HighestTvLevel(unit);
    for (StatType stat : StatTypes)
        Raise(highest.UnitStats[static_cast<size_t>(stat)], UnitStats::GetUnitStat(unit, stat, growth));
    Raise(highest.UnitOverall,
          UnitInstance::GetOverall(unit.ClassId, growth.Level, growth.Rank, growth.Tier, *growth.TvLevel));
}

// Only the skills that are the unit's own.
void AddSkills(Highest& highest, const UnitInfo& unit) {
    const UnitSkillInfo& table = InfoManager::UnitSkillInfo();
    for (const UnitSkillInfo::SkillData* skill : table.GetAllSkills(unit.ClassId)) {
        const HashSet<int32_t>* groups = table.UnitGroupIdsBySkill.Find(skill->SkillClassId);
        // GetAllSkills can also return skills that are not tied to the unit's group; they would
        // raise the limits wrongly.
        if (!groups || !groups->Contains(unit.GroupId)) continue;
        // A skill that does not use level-ups is measured at level 1, the others at the top level
        // of their rarity.
        int32_t level = skill->Info->UseLevelUp
                            ? InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(skill->Info->Rarity)
                            : 1;
        for (StatType stat : StatTypes)
            Raise(highest.SkillStats[static_cast<size_t>(stat)], skill->GetStat(stat, level));
        Raise(highest.SkillPower, static_cast<float>(skill->GetSkillPower(level)));
    }
}

Highest FindHighest() {
    // This object lives until the function returns and so spans all the unit stats worked out
    // below. Keep it ahead of the loop.
    UnitStats::WithoutCollections tablesOnly;
    Highest highest;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        if (!unit->IsUsable) continue;
        AddUnit(highest, *unit);
        AddSkills(highest, *unit);
    }
    // Done once after all units, because the loop above still compares these two in hundredths.
    for (StatType stat : {StatType::Luck, StatType::Mental}) {  // they are kept in hundredths
        float& value = highest.SkillStats[static_cast<size_t>(stat)];
        value = (value + 50) / 100;
    }
    for (const auto& [classId, coach] : InfoManager::CoachInfos()) {
        if (coach->IsUsable)
            Raise(highest.CoachOverall, CoachInstance::GetOverall(classId, ConstantInfo::Coach.MaxLevel,
                                                                  ConstantInfo::Coach.MaxRank));
    }
    // Unlike units and coaches, skills and equipment are not filtered by IsUsable.
    for (const auto& [classId, skill] : InfoManager::SkillInfos())
        Raise<int32_t>(highest.SkillRarity, skill->Rarity);
    for (const auto& [classId, equipment] : InfoManager::EquipmentInfos()) {
        Raise<int32_t>(highest.EquipmentRarity, equipment->Rarity);
        Raise<int32_t>(highest.EquipmentTier, equipment->Tier);
    }
    return highest;
}

// They go with the tables.
const Highest& Limits() {
    // InitStatLimits puts a new object in place of the old one, so a reference from here should
    // not be kept across it.
    if (!InfoManager::Find<Highest>()) StatLimits::InitStatLimits();
    return *InfoManager::Find<Highest>();
}

constexpr Color red = {244 / 255.f, 53 / 255.f, 50 / 255.f, 1};
constexpr Color orange = {247 / 255.f, 156 / 255.f, 0, 1};
constexpr Color yellow = {252 / 255.f, 233 / 255.f, 0, 1};
constexpr Color blue = StatLimits::Unit::DefPowerColor;

// A bound belongs to the upper colour: 25 of 100 is orange and 75 is blue, while 60 takes
// aboveHalf. If highest is 0, a value of 0 or more fails each comparison and comes out blue.
Color Judge(float value, float highest, Color aboveHalf) {
    float ratio = value / highest;
    if (ratio < 0.25f) return red;
    if (ratio < 0.5f) return orange;
    return ratio < 0.75f ? aboveHalf : blue;
}

}  // namespace

// Scans and replaces even when limits exist already, whereas Limits() does so only when they are
// missing.
void StatLimits::InitStatLimits() { InfoManager::Replace(std::make_shared<const Highest>(FindHighest())); }

int32_t StatLimits::Unit::MaxStatOverall() { return Limits().UnitOverall; }
int32_t StatLimits::Coach::MaxOverall() { return Limits().CoachOverall; }
int32_t StatLimits::Game::MaxSkillRarity() { return Limits().SkillRarity; }
int32_t StatLimits::Game::MaxEquipmentRarity() { return Limits().EquipmentRarity; }
int32_t StatLimits::Game::MaxEquipmentTier() { return Limits().EquipmentTier; }

int32_t StatLimits::GetStatMaxValue(StatType type) {
    // None has no entry to look up here, and at() throws for a type outside the array.
    return type == StatType::None ? 0 : Limits().UnitStats.at(static_cast<size_t>(type));
}

float StatLimits::GetSkillStatMaxValue(StatType type) {
    // For skills None stands for the power of the skill, which is no stat of its own.
    return type == StatType::None ? Limits().SkillPower : Limits().SkillStats.at(static_cast<size_t>(type));
}

Color StatLimits::GetStatColor(StatType type, int32_t value) {
    return GetOverallColor(value, GetStatMaxValue(type));
}

Color StatLimits::GetSkillStatColor(StatType type, int32_t value) {
    // Passing orange for the third quarter leaves skills with three colours: 30 and 60 of 100 look
    // the same, while an overall of 60 is yellow.
    return Judge(static_cast<float>(value), GetSkillStatMaxValue(type), orange);
}

Color StatLimits::GetOverallColor(int32_t nowValue, int32_t maxValue) {
    return Judge(static_cast<float>(nowValue), static_cast<float>(maxValue), yellow);
}

}  // namespace vyr
