/*
 * Works out stats of units, builds and changes unit instances, and picks units by group or school.
 * Owned units and bare table entries with a given growth take the same path: a prepared stat
 * object is filled, and attack, defence or a single stat is read from it. A shared counter decides
 * whether the player's school stats flow into that object. Instances made here get their level
 * through total experience from a table.
 */
#include "client/rules/UnitStats.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// A counter and not a flag, so that guards may be nested: after two begin and one ends it stands
// at 1, and the collections stay out.
int32_t withoutCollections = 0;

VyrBattleStat MakeStat() {
    VyrBattleStat stat;
    // The stat object gets the address of the player's own school stats. This happens before the
    // stats are set, so that they are there when the values are worked out.
    if (MyPlayer() && withoutCollections == 0) stat.SetSchoolStats(&MyPlayer()->VyrBattleSchoolStats);
    return stat;
}

int32_t TotalExpOf(int32_t expTableId, int32_t level) {
    return InfoManager::ExpTableInfos().At(expTableId)->LevelToTotalExp(level);
}

// By chance among those that fit; -1: none does.
int32_t PickUnit(UnitType type, const std::function<bool(const UnitInfo&)>& fits) {
    std::vector<int32_t> candidates;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        // A type of 0 or below lets every type through. Unique units are left out whatever type is
        // asked for.
        bool isOfType = static_cast<int32_t>(type) <= 0 || unit->Type == type;
        if (!unit->IsUnique && isOfType && fits(*unit)) candidates.push_back(classId);
    }
    // The draw needs at least one candidate, so an empty list has to leave before it.
    if (candidates.empty()) return -1;
    return candidates[static_cast<size_t>(SharedRandom().Next(static_cast<int64_t>(candidates.size())))];
}

}  // namespace

// ---- stats ----

UnitStats::WithoutCollections::WithoutCollections() { withoutCollections++; }
UnitStats::WithoutCollections::~WithoutCollections() { withoutCollections--; }

VyrBattleStat UnitStats::GetUnitStat(const UnitInstance& unit, const StatMap<float>& addTitleStats) {
    VyrBattleStat stat = MakeStat();
    stat.SetStat(unit, addTitleStats);
    return stat;
}

VyrBattleStat UnitStats::GetUnitStat(const UnitInfo& unit, const UnitGrowth& growth,
                                     const StatMap<float>& addTitleStats) {
    VyrBattleStat stat = MakeStat();
    // A Tv level is passed on only when one is set, and a set level of 0 counts as well. Without
    // one, the overload that takes no such level is used.
    if (growth.TvLevel)
        stat.SetStat(unit, growth.Tier, growth.Rank, growth.Level, growth.Equips, growth.Charm,
                     growth.CharmLevel, *growth.TvLevel, growth.FanStatLevels, addTitleStats);
    else
        stat.SetStat(unit, growth.Tier, growth.Rank, growth.Level, growth.Equips, growth.Charm,
                     growth.CharmLevel, growth.FanStatLevels, addTitleStats);
    return stat;
}

int32_t UnitStats::ToShown(StatType type, int32_t value) {
    bool isInHundredths = type == StatType::Luck || type == StatType::Mental;
    // Adding 50 before the division rounds to the nearest whole number: 1249 becomes 12 and 1250
    // becomes 13.
    return isInHundredths ? (value + 50) / 100 : value;
}

int32_t UnitStats::GetUnitStat(const UnitInstance& unit, StatType type, const StatMap<float>& addTitleStats) {
    // The fraction goes before the rounding to hundredths, so 1249.9 is shown as 12.
    return ToShown(type, static_cast<int32_t>(GetUnitStat(unit, addTitleStats).GetStat(type)));
}
int32_t UnitStats::GetUnitStat(const UnitInfo& unit, StatType type, const UnitGrowth& growth,
                               const StatMap<float>& addTitleStats) {
    return ToShown(type, static_cast<int32_t>(GetUnitStat(unit, growth, addTitleStats).GetStat(type)));
}

int32_t UnitStats::GetAtk(const UnitInstance& unit, const StatMap<float>& addTitleStats) {
    return GetUnitStat(unit, addTitleStats).GetTotalAtk();
}
int32_t UnitStats::GetDef(const UnitInstance& unit, const StatMap<float>& addTitleStats) {
    return GetUnitStat(unit, addTitleStats).GetTotalDef();
}
int32_t UnitStats::GetAtk(const UnitInfo& unit, const UnitGrowth& growth,
                          const StatMap<float>& addTitleStats) {
    return GetUnitStat(unit, growth, addTitleStats).GetTotalAtk();
}
int32_t UnitStats::GetDef(const UnitInfo& unit, const UnitGrowth& growth,
                          const StatMap<float>& addTitleStats) {
    return GetUnitStat(unit, growth, addTitleStats).GetTotalDef();
}

int32_t UnitStats::GetOverall(const CoachInstance& coach) {
    return CoachInstance::GetOverall(coach.ClassId(), coach.Level(), coach.Rank());
}

// ---- growth ----

bool UnitStats::IsSetNewIcon(const UnitInstance& unit) {
    const ClientPlayerInstance* player = MyPlayer();
    // The player's unit with this id only shows that it is owned and borned; the checks below look
    // at the unit that was passed in.
    std::shared_ptr<UnitInstance> own = player ? player->GetUnit(unit.Id()) : nullptr;
    if (!own || !own->IsBorned()) return false;
    return player->IsCanRankUpCheck(unit) || player->IsCanSkillLevelUpCheck(unit, false) ||
           player->IsCanSkillOpenCheck(unit) || player->IsCanSkillUpgradeCheck(unit) ||
           player->IsCanEquipCheck(unit) || player->IsCanTierUpCheck(unit);
}

bool UnitStats::IsBaseUnit(const UnitInstance& unit) {
    return unit.TotalExp == 0 && unit.Rank() == 1 && unit.Tier() == 1 && unit.Equips == 0;
}

bool UnitStats::IsMaxLevelUnit(const UnitInstance& unit) {
    // The player's level is a ceiling as well: at player level 40 a unit of level 40 counts as
    // full, even if the table allows 100.
    return unit.Level() == ConstantInfo::Unit.MaxLevel || (MyPlayer() && unit.Level() == MyPlayer()->Level());
}

int32_t UnitStats::HighestLevel() {
    return std::min(ConstantInfo::Player.PlayerMaxLevel, ConstantInfo::Unit.MaxLevel);
}

void UnitStats::SetMaxUnit(UnitInstance& unit) {
    const auto& most = ConstantInfo::Unit;
    // Experience and level come from the same highest level, so the two agree.
    unit.SetTotalExp(TotalExpOf(most.ExpTableId, HighestLevel()), HighestLevel());
    unit.SetRank(static_cast<uint8_t>(most.MaxRank));
    unit.SetTier(static_cast<uint8_t>(most.RankTiers.back()));
    SetEquipAll(unit);
}

void UnitStats::SetEquipAll(UnitInstance& unit) {
    for (EquipType type : EnumMembers<EquipType>()) {
        // None is a member of the enum too, but no piece of equipment.
        if (type != EquipType::None) unit.Equip(type);
    }
}

std::shared_ptr<UnitInstance> UnitStats::CopyUnit(const UnitInstance& unit) {
    auto copy = std::make_shared<UnitInstance>();
    // The copy has id 0, not that of the original. Only what is set here carries over, so a
    // favorite mark, for one, is lost.
    copy->Set(0, unit.ClassId());
    copy->SetTotalExp(unit.TotalExp);
    copy->SetRank(unit.Rank());
    copy->SetTier(unit.Tier());
    copy->Equips = unit.Equips;
    return copy;
}

std::shared_ptr<UnitInstance> UnitStats::MakeUnitInstance(const StageInfo::UnitData& unitData) {
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(0, unitData.UnitClassId);
    unit->SetRank(unitData.Rank);
    // The stage gives a level while the instance keeps total experience, so the level is
    // translated through the table of units; coaches below have their own.
    unit->SetTotalExp(TotalExpOf(ConstantInfo::Unit.ExpTableId, unitData.Level));
    unit->SetTier(unitData.Tier);
    return unit;
}

std::shared_ptr<CoachInstance> UnitStats::MakeCoachInstance(const StageInfo::UnitData& coachData) {
    auto coach = std::make_shared<CoachInstance>();
    coach->SetNewCoach(coachData.UnitClassId, true);
    coach->SetRank(coachData.Rank);
    coach->SetTotalExp(TotalExpOf(ConstantInfo::Coach.ExpTableId, coachData.Level));
    return coach;
}

int32_t UnitStats::GetMaxLevel(const FanCoinInfo& info) {
    // All ranks are looked at, so their order does not matter here. Without any the result is 0.
    int32_t highest = 0;
    for (const auto& [rank, level] : info.UnitStat.RankLevels)
        highest = std::max<int32_t>(highest, level.MaxStatLevel);
    return highest;
}

uint8_t UnitStats::GetNeedRank(const FanCoinInfo& info, int32_t level) {
    for (const auto& [rank, limit] : info.UnitStat.RankLevels) {
        // The first row that reaches the level wins, so the rows must rise for this to be the
        // lowest rank. With limits of 10 at rank 2 and 20 at rank 4, level 15 needs rank 4, and
        // level 25 gives 0.
        if (limit.MaxStatLevel >= level) return static_cast<uint8_t>(limit.NeedUnitRank);
    }
    return 0;
}

// ---- units of a group or school ----

int32_t UnitStats::GetDelegateUnitClassId(int32_t groupId) {
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        // The first unit of the group in the order of the table stands for it; 0 means that the
        // group has none.
        if (unit->GroupId == groupId) return classId;
    }
    return 0;
}

int32_t UnitStats::GetUnitClassIdByGroup(UnitType type, int32_t groupId) {
    // Without a fitting unit the answer is -1 here, not 0 as for the delegate above.
    return PickUnit(type, [=](const UnitInfo& unit) { return unit.GroupId == groupId; });
}

int32_t UnitStats::GetUnitClassIdBySchool(UnitType type, int32_t school) {
    return PickUnit(type, [=](const UnitInfo& unit) {
        // The school alone is not enough: the unit's group must also be among the usable ones.
        return unit.School == school && UnitInfo::UsableUnitGroupList().Contains(unit.GroupId);
    });
}

}  // namespace vyr
