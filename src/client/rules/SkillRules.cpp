/*
 * Answers questions about a unit's skills from the static tables and the unit's own progress,
 * without changing either. Skills form chains: a first form, named by OriginSkillClassId, leads
 * through NextSkillClassId to its upgrades, and the rank opened for the first form tells which one
 * counts. The lists all start from Pick, and GetCurrentUnitSkillList then swaps each chain for the
 * form that GetCurrentSkill finds.
 */
#include "client/rules/SkillRules.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/UnitInfo.h"
#include "match/rules/VyrBattleUnitInstance.h"

namespace vyr {

namespace {

using Skills = SkillRules::Skills;
using SkillData = UnitSkillInfo::SkillData;

const UnitSkillInfo& Table() { return InfoManager::UnitSkillInfo(); }

// Keeps the table's order and gathers pointers to its rows, not copies, so a list must not outlive
// the table.
Skills Pick(const UnitSkillInfo::SkillList& skills, UnitSkillInfo::UnitSkillType type) {
    Skills picked;
    std::ranges::copy_if(skills, std::back_inserter(picked),
                         [=](const SkillData* skill) { return skill->SkillType == type; });
    return picked;
}

}  // namespace

// ---- lists ----

Skills SkillRules::GetUnitSkillList(const UnitInfo& info, UnitSkillType type) {
    return Pick(Table().GetAllSkills(info.ClassId), type);
}

Skills SkillRules::GetUnitSkillList(const UnitInfo& info, UnitSkillType type,
                                    SkillInfo::SkillType skillType) {
    return Pick(Table().GetSkills(info.ClassId, skillType), type);
}

Skills SkillRules::GetOriginUnitSkillList(const UnitInstance& unit, UnitSkillType type,
                                          SkillInfo::SkillType skillType) {
    Skills skills = GetUnitSkillList(*unit.Info, type, skillType);
    // A first form names itself as its origin; rows that name another skill are upgrades and are
    // dropped.
    std::erase_if(skills,
                  [](const SkillData* skill) { return skill->OriginSkillClassId != skill->SkillClassId; });
    return skills;
}

Skills SkillRules::GetCurrentUnitSkillList(const UnitInstance& unit, UnitSkillType type,
                                           SkillInfo::SkillType skillType) {
    Skills current;
    HashSet<int32_t> seen;
    for (const SkillData* skill : GetUnitSkillList(*unit.Info, type, skillType)) {
        // Forms of one chain share their origin, so the chain is taken up at its first row and
        // skipped afterwards. Otherwise the same current form would be listed several times.
        if (!seen.Add(skill->OriginSkillClassId)) continue;
        if (const SkillData* form = GetCurrentSkill(unit, skill->OriginSkillClassId)) current.push_back(form);
    }
    return current;
}

const SkillData* SkillRules::GetCurrentSkill(const UnitInstance& unit, int32_t originSkillClassId) {
    const SkillData* skill = Table().GetSkill(unit.ClassId(), originSkillClassId);
    int32_t rank = unit.GetSkillRankOpen(originSkillClassId);
    // Rank 0 means that no upgrade is open, so the first form counts. This is null when the unit
    // has no such skill.
    if (rank == 0) return skill;
    while (skill && skill->NextSkillClassId > 0) {
        skill = Table().GetSkill(unit.ClassId(), skill->NextSkillClassId);
        // The rank must match exactly. With upgrades that need ranks 3 and 5, an opened rank 5
        // passes the first and returns the second, while rank 4 runs to the end of the chain and
        // gives null.
        if (skill && skill->NeedRank == rank) return skill;
    }
    return nullptr;
}

// ---- what can be learned ----

bool SkillRules::IsCanSkillOpen(const UnitInstance& unit, int32_t skillClassId) {
    const SkillData* skill = Table().GetSkill(unit.ClassId(), skillClassId);
    // Level 0 means not learned yet; a skill that has been learned can't be opened again.
    if (!skill || unit.GetSkillLevel(skillClassId) != 0) return false;
    // A skill with a BillingId skips the tests of rank, level and price below.
    if (skill->BillingId > 0) return true;
    return unit.Rank() >= skill->NeedRank && unit.Level() >= skill->NeedLevel &&
           MyPlayer()->IsExistGood(GoodType::Property, static_cast<int32_t>(skill->PriceType), 0,
                                   skill->PriceCount);
}

bool SkillRules::IsCanSkillLevelUp(const UnitInstance& unit, int32_t skillClassId, int32_t originSkillClassId,
                                   bool useMasterPiece) {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillClassId);
    if (!skill || !skill->UseLevelUp || !unit.CanSkillUp(skillClassId)) return false;
    const SkillLevelUpInfo::PriceData* price = LevelUpNeedPrice(*skill, unit.GetSkillLevel(skillClassId));
    if (!price) return false;
    const ClientPlayerInstance& player = *MyPlayer();
    // The level belongs to the present form, but pieces are kept under the first form and the
    // unit's group, which is why both ids are needed.
    int32_t pieces = player.GetGoodCount(GoodType::SkillPiece, originSkillClassId, unit.Info->GroupId);
    // Master pieces of the same rarity fill the gap: 7 own pieces and 5 master pieces meet a price
    // of 10.
    if (useMasterPiece) pieces += player.GetMasterSkillPiece(skill->Rarity);
    return player.Gold() >= price->NeedGold && pieces >= price->NeedPiece;
}

bool SkillRules::IsNextSkillOpen(const UnitInstance& unit, const SkillData& skill) {
    if (skill.NextSkillClassId <= 0) return false;
    const SkillData* next = Table().GetSkill(unit.ClassId(), skill.NextSkillClassId);
    // Rank alone decides here; level and price of the next form are not looked at.
    return next && unit.Rank() >= next->NeedRank;
}

const SkillLevelUpInfo::PriceData* SkillRules::LevelUpNeedPrice(const SkillInfo& skill, int32_t level) {
    // A skill at level 0 is not learned, so there is no price for raising it. Callers must also
    // expect null when the table has none.
    return level == 0 ? nullptr : InfoManager::SkillLevelUpInfo().GetLevelUpPrice(skill.Rarity, level);
}

bool SkillRules::IsLockedSkillByUpgrade(const VyrBattleUnitInstance& unit, int32_t skillClassId) {
    const SkillData& skill = unit.GetSkill(skillClassId);
    int32_t rankOpen = unit.GetSkillRankOpen(skill.OriginSkillClassId);
    // Take a form that needs rank 3 and whose next needs 5. An opened rank of 5 locks it here
    // because the upgrade has taken over, 2 locks it in the next test, and 3 or 4 leave it usable.
    // A first form skips that next test.
    if (skill.NextSkillClassId > 0 && rankOpen >= unit.GetSkill(skill.NextSkillClassId).NeedRank) return true;
    return skill.OriginSkillClassId != skillClassId && rankOpen < skill.NeedRank;
}

// ---- how they play ----

int32_t SkillRules::GetSkillDirectionId(const SkillData* skill) {
    if (!skill) return 0;
    // The direction set for this unit's skill wins over the general one of the skill.
    return skill->CustomDirectionId > 0 ? skill->CustomDirectionId : skill->Info->DirectionId;
}

HashSet<int32_t> SkillRules::GetUnfavorableSkillGroupIds(const SkillInfo& info) {
    const SkillGoodTargetInfo* target = InfoManager::SkillGoodTargetInfos().Find(info.SkillGoodTarget);
    // No row means no unfavorable groups, so callers get an empty set and need no special case.
    return target ? target->GetBadTargetSkillGroupIds() : HashSet<int32_t>();
}

}  // namespace vyr
