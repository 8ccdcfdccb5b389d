/*
 * Settles a random skill piece on one skill and one unit group. Init builds two tables from the
 * units and their skills, so InfoManager must have both loaded before. MakeRandomSkillPieceResult
 * then narrows from school to unit group to skill, skipping the steps that the caller has already
 * decided, and lets the rarity fall back where nothing fits.
 */
#include "data/tables/RandomSkillInfo.h"

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/RewardGood.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

namespace {

constexpr int32_t RarityCount = 4;

// The rarity that the wanted one falls back to: the next lower one that is there, 4 following on 1. After
// three steps the last one tried.
uint8_t FallBack(const RandomSkillInfo::Ids& ids, uint8_t rarity) {
    // Three steps are enough to reach each of the other rarities. With only 4 there, a wanted 2
    // goes to 1 and then to 4.
    for (int32_t step = 1; step < RarityCount && !ids.Contains(rarity); step++)
        rarity = rarity == 1 ? RarityCount : rarity - 1;
    return rarity;
}

}  // namespace

RandomSkillInfo& RandomSkillInfo::Init() {
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        const UnitSkillInfo::UnitSkill* unitSkill = InfoManager::UnitSkillInfo().Find(id);
        if (!unitSkill || !unit->IsRandomPlayableUnit()) continue;
        // The entry is made even if no skill qualifies below, so a school may be present without
        // any rarity.
        Ids& groups = SchoolUnitGroupIds.GetOrAdd(unit->School);
        Ids& skills = UnitGroupSkillIds.GetOrAdd(unit->GroupId);
        for (const UnitSkillInfo::SkillData* skill : unitSkill->Skills) {
            // Leaves out skills that derive from another one and those that cannot be levelled up.
            if (skill->SkillClassId != skill->OriginSkillClassId || !skill->Info->UseLevelUp) continue;
            // Both tables grow together: a group listed under a rarity for its school also has a
            // skill of that rarity. The draw at the end of MakeRandomSkillPieceResult relies on
            // it.
            skills.GetOrAdd(skill->Info->Rarity).Add(skill->SkillClassId);
            groups.GetOrAdd(skill->Info->Rarity).Add(unit->GroupId);
        }
    }
    return *this;
}

RewardType RandomSkillInfo::MakeRandomSkillPieceResult(GoodType type, int32_t typeValue,
                                                       int32_t typeValue2) const {
    if (type < GoodType::RandomSkillPiece_T1 || type > GoodType::RandomSkillPiece_T4) {
        throw ArgumentError("MakeRandomSkillPieceResult type error : " + EnumName(type));
    }
    // The distance from SkillPiece is the rarity, so T1 to T4 must directly follow SkillPiece in
    // GoodType to give 1 to 4.
    auto rarity =
        static_cast<uint8_t>(static_cast<int32_t>(type) - static_cast<int32_t>(GoodType::SkillPiece));
    int32_t unitGroup = typeValue2;
    // A given unit group decides alone, and the school is then ignored.
    if (unitGroup != 0) {
        rarity = FallBack(UnitGroupSkillIds.At(unitGroup), rarity);
    } else {
        // PickSchool returns only schools that have this very rarity, so the fallback below
        // changes it only for a school the caller named.
        int32_t school = typeValue != 0 ? typeValue : PickSchool(type, rarity);
        const Ids& groups = SchoolUnitGroupIds.At(school);
        rarity = FallBack(groups, rarity);
        unitGroup = CommonDataTypeExtension::GetRandomOne(groups.At(rarity));
    }
    return {GoodType::SkillPiece,
            CommonDataTypeExtension::GetRandomOne(UnitGroupSkillIds.At(unitGroup).At(rarity)), unitGroup};
}

// An active school with a skill of this rarity: the first one from a random place on.
int32_t RandomSkillInfo::PickSchool(GoodType type, uint8_t rarity) const {
    const std::vector<int32_t>& schools = SchoolInfo::ActivateIds();
    auto count = static_cast<int32_t>(schools.size());
    int32_t start = QzRandom::Next(count);
    for (int32_t i = 0; i < count; i++) {
        // The remainder wraps around, so each school is tried once: of 5 with start 3 the order is
        // 3, 4, 0, 1, 2.
        int32_t school = schools[(start + i) % count];
        const Ids* groups = SchoolUnitGroupIds.Find(school);
        if (groups && groups->Contains(rarity)) return school;
    }
    throw DataError("MakeRandomSkillPieceResult error, " + EnumName(type) + ", 0, 0");
}

}  // namespace vyr
