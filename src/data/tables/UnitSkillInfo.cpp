/*
 * Builds the skill lists of each unit once and then answers lookups from them. The constructor
 * works in three passes: it adds the enabled rows, links each unit to the skill and level tables
 * while filling its lists, and then follows the chains of stronger skills to set the origins. The
 * order matters, because the lists hold pointers into a unit's rows and a chain may name a row
 * that stands further down. The tables reached through InfoManager have to be ready before.
 * Methods that take a unit's id forward to its UnitSkill.
 */
#include "data/tables/UnitSkillInfo.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/LevelStatInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// Null, unlike the empty lists made with Present, so a caller can tell a unit without skills from
// one that merely has none of the kind asked for.
const UnitSkillInfo::SkillList noSkills;  // absent

std::string Describe(int32_t unitClassId, int32_t skillClassId) {
    return "skill " + std::to_string(skillClassId) + " of unit " + std::to_string(unitClassId);
}

}  // namespace

// ---- One skill of one unit ----

UnitSkillInfo::SkillData::SkillData(const XElement& e)
    : SkillClassId(GetInt(e, "SkillClassId")),
      NextSkillClassId(GetInt(e, "NextSkillClassId")),
      OriginSkillClassId(SkillClassId),
      CustomDirectionId(GetInt(e, "CustomDirectionId")),
      Attribute(GetEnum<BattleAttribute>(e, "Attribute")),
      SkillType(GetEnum<UnitSkillType>(e, "SkillType")),
      SkillPower(GetInt(e, "SkillPower")),
      AddResultMin(GetFloat(e, "AddResultMin")),
      AddResultMax(GetFloat(e, "AddResultMax")),
      BillingId(GetInt(e, "BillingId")),
      PriceType(GetEnum<PropertyType>(e, "PriceType")),
      PriceCount(GetInt(e, "PriceCount")),
      NeedPoint(GetInt(e, "NeedPoint")),
      NeedRank(GetInt(e, "NeedRank")),
      NeedLevel(GetInt(e, "NeedLevel")),
      HitEffectId(GetInt(e, "HitEffectId")),
      OriginalSkill(GetInt(e, "OriginalSkill")),
      _stats(ReadStatPowers(e)) {}

void UnitSkillInfo::SkillData::Link() {
    Info = InfoManager::SkillInfos().At(SkillClassId);
    // A missing row is accepted here and throws in Growth, once a power or stat is asked for.
    _growth = InfoManager::LevelStatInfos().Find(Info->LevelStat);
    // Otherwise _maxLevel stays 0, and GetAddResultProbability returns the minimum at every level.
    if (Info->UseLevelUp && AddResultMax > AddResultMin) {
        _maxLevel = InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(Info->Rarity);
    }
}

const LevelStatInfo& UnitSkillInfo::SkillData::Growth() const {
    if (!_growth) ThrowNoRow("LevelStat", Info->LevelStat);
    return *_growth;
}

int32_t UnitSkillInfo::SkillData::GetSkillPower(int32_t skillLevel) const {
    return SkillPower + Growth().GetTotalGrowSkillPowerForCurrentLevel(skillLevel);
}

float UnitSkillInfo::SkillData::GetStat(StatType stat, int32_t skillLevel) const {
    return _stats.Get(stat) + static_cast<float>(Growth().GetTotalGrowStatsForCurrentLevel(stat, skillLevel));
}

// Grows in a straight line from AddResultMin at level 1 to AddResultMax at _maxLevel. With 0.1,
// 0.5 and 5 levels, level 3 gives 0.1 + 0.4 * 2 / 4 = 0.3. The level is not clamped, so a higher
// one goes past the maximum. The first test also keeps the divisor above 0.
float UnitSkillInfo::SkillData::GetAddResultProbability(int32_t skillLevel) const {
    if (_maxLevel < 2) return AddResultMin;  // it does not grow
    float range = AddResultMax - AddResultMin;
    float grown = range * static_cast<float>(skillLevel - 1);
    return AddResultMin + grown / static_cast<float>(_maxLevel - 1);
}

bool UnitSkillInfo::SkillData::IsFreeSkill() const {
    // A need of 0 and a need of 1 both count as none.
    return BillingId == 0 && PriceType == PropertyType::None && NeedLevel <= 1 && NeedRank <= 1;
}

// ---- All skills of one unit ----

// Matches look skills up all the time. At least half of the places stay free.
void UnitSkillInfo::UnitSkill::IndexIds() {
    // The size starts at 2 and doubles, so it stays a power of two and size - 1 works as a bit
    // mask. The third id makes 6 > 4 and brings 8 places. One doubling is enough because Add calls
    // this after each id.
    if (_ids.size() * 2 > _places.size()) _places.resize(_places.size() * 2);
    std::ranges::fill(_places, int16_t{-1});
    size_t mask = _places.size() - 1;
    for (size_t i = 0; i < _ids.size(); i++) {
        // Ids with the same last bits take the next free place: with 8 places, 9 and 17 both start
        // at 1, and the later one lands at 2. IndexOf walks the same way and stops at the first
        // free place, so a full table would make it search forever for an absent id.
        size_t slot = static_cast<size_t>(_ids[i]) & mask;
        while (_places[slot] >= 0) slot = (slot + 1) & mask;
        _places[slot] = static_cast<int16_t>(i);
    }
}

const UnitSkillInfo::SkillList& UnitSkillInfo::UnitSkill::GetGroupSkills(int32_t skillGroupId) const {
    static const SkillList none(Present);
    for (const auto& [groupId, skills] : _groups) {
        if (groupId == skillGroupId) return skills;
    }
    return none;
}

void UnitSkillInfo::UnitSkill::Add(const XElement& row) {
    SkillData skill(row);
    if (IndexOf(skill.SkillClassId) >= 0)
        throw KeyError(Describe(UnitClassId, skill.SkillClassId) + " is there twice");
    // Taken before the row is pushed, so it equals the place the row gets. _ids and _rows have to
    // grow together, since one index serves both.
    skill.Index = skill.OriginIndex = static_cast<int32_t>(_rows.size());
    _ids.push_back(skill.SkillClassId);
    IndexIds();
    _rows.push_back(std::move(skill));
}

// After all rows are there.
void UnitSkillInfo::UnitSkill::Link() {
    // From here on the lists point into _rows. Another Add could move the rows and leave those
    // pointers dangling, and a copied UnitSkill would still point into the rows of the first.
    for (SkillData& skill : _rows) {
        skill.Link();
        Skills.push_back(&skill);

        Kind& kind = _kinds[PlaceOf(skill.Info->Type)];
        kind.All.push_back(&skill);
        // A skill with any other use type is found in All alone.
        if (skill.Info->UseType == UseType::Active) kind.Active.push_back(&skill);
        if (skill.Info->UseType == UseType::Passive) kind.Passive.push_back(&skill);

        auto group = std::ranges::find(_groups, skill.Info->GroupId, &std::pair<int32_t, SkillList>::first);
        if (group == _groups.end()) group = _groups.insert(group, {skill.Info->GroupId, SkillList()});
        group->second.push_back(&skill);

        if (skill.OriginalSkill != 0) _originalSkills.push_back(&skill);
    }
    // Without a signature skill the list stays null and is not sorted. Equal numbers keep the
    // order of the table.
    if (!_originalSkills.IsNull())
        std::ranges::stable_sort(_originalSkills, std::greater(), &SkillData::OriginalSkill);

    SkillOrderByRarityDesc = Skills;
    std::ranges::stable_sort(SkillOrderByRarityDesc, [](const SkillData* a, const SkillData* b) {
        if (a->Info->Rarity != b->Info->Rarity) return a->Info->Rarity > b->Info->Rarity;
        return a->SkillClassId < b->SkillClassId;
    });
}

// Puts the stronger forms of a skill under its origin, but only every second one: the others stay origins of
// their own. Servers count levels in the same way.
void UnitSkillInfo::UnitSkill::FollowChain(const SkillData& head) {
    // In a chain 1, 2, 3, 4 the head 1 takes 2 and 4, as the walk jumps from 1 to 3. If the rows
    // stand in that order, 3 is a head later and takes 4 over, which leaves the pairs 1, 2 and 3,
    // 4. The last head to reach a skill wins, so the order of the rows counts.
    size_t steps = 0;
    const SkillData* current = &head;
    while (current && current->NextSkillClassId > 0) {
        int32_t next = IndexOf(current->NextSkillClassId);
        if (next < 0)
            throw KeyError(Describe(UnitClassId, current->SkillClassId) +
                           " names a next one that is not there");
        // A chain without a loop has fewer steps than the unit has rows. Without this count a loop
        // would never end.
        if (++steps > _rows.size())
            throw DataError(Describe(UnitClassId, head.SkillClassId) + " leads back to itself");
        _rows[next].OriginSkillClassId = head.OriginSkillClassId;
        _rows[next].OriginIndex = head.OriginIndex;
        // Null when the stronger skill names no next one, which ends the walk.
        current = GetSkill(_rows[next].NextSkillClassId);
    }
}

// ---- The table ----

UnitSkillInfo::UnitSkillInfo(const XElement& category) {
    for (XElement row : category.Elements("UnitSkill")) {
        // A unit whose rows are all switched off gets no entry and is treated as one without
        // skills.
        if (GetInt(row, "IsEnable") != 1) continue;
        int32_t unitClassId = GetInt(row, "UnitClassId");
        UnitSkill* unit = UnitSkills.Find(unitClassId);
        if (!unit) unit = &UnitSkills.Add(unitClassId, UnitSkill(unitClassId));
        unit->Add(row);
    }
    for (auto& [id, unit] : UnitSkills) unit.Link();
    UpdateUnitGroupIdsBySkill();
}

void UnitSkillInfo::UpdateUnitGroupIdsBySkill() {
    for (auto& [id, unit] : UnitSkills) {
        for (const SkillData* skill : unit.Skills) {
            // Reads what earlier rounds have written: a skill already put under another origin
            // neither starts a chain nor enters UnitGroupIdsBySkill.
            if (skill->OriginSkillClassId != skill->SkillClassId) continue;
            const UnitInfo* info = InfoManager::UnitInfos().At(id);
            // Decides about the group list alone; chains are followed for units that cannot be
            // played too. The set keeps a group once, however many of its versions have the skill.
            if (info->IsRandomPlayableUnit())
                UnitGroupIdsBySkill.GetOrAdd(skill->SkillClassId).Add(info->GroupId);
            unit.FollowChain(*skill);
        }
    }
}

const UnitSkillInfo::SkillData* UnitSkillInfo::GetSkill(int32_t unitClassId, int32_t skillClassId) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetSkill(skillClassId) : nullptr;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetAllSkills(int32_t unitClassId) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->Skills : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetAllSkillsOrderByRarityDesc(int32_t unitClassId) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->SkillOrderByRarityDesc : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetSkills(int32_t unitClassId,
                                                         SkillInfo::SkillType skillType) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetSkills(skillType) : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetSkillsForAutoSelecting(
    int32_t unitClassId, SkillInfo::SkillType skillType) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetSkillsForAutoSelecting(skillType) : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetPassiveSkills(int32_t unitClassId,
                                                                SkillInfo::SkillType skillType) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetPassiveSkills(skillType) : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetGroupSkills(int32_t unitClassId,
                                                              int32_t skillGroupId) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetGroupSkills(skillGroupId) : noSkills;
}

const UnitSkillInfo::SkillList& UnitSkillInfo::GetOriginalSkillList(int32_t unitClassId) const {
    const UnitSkill* unit = Find(unitClassId);
    return unit ? unit->GetOriginalSkillList() : noSkills;
}

int32_t UnitSkillInfo::GetRandomUnitGroupForSkill(int32_t skillClassId) const {
    // The set has at least one group, because the load creates it together with its first entry.
    return CommonDataTypeExtension::GetRandomOne(UnitGroupIdsBySkill.At(skillClassId));
}

}  // namespace vyr
