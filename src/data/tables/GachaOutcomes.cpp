/*
 * Settles a draw down to a definite good where the tables allow it. Draw rolls a good from the
 * gacha, has Of list what it can turn into, and picks one entry at random. Of spreads out random
 * units, equipment open to any school and random skill pieces; another good stands for itself. For
 * equipment and skill pieces it also strikes out what the current pick-up set favours.
 */
#include "data/tables/GachaOutcomes.h"

#include <algorithm>

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

using Outcomes = std::vector<RewardType>;

constexpr int32_t ForAnySchool = -1;

Outcomes FindRandomUnits(const RewardType& random) {
    Outcomes units;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        // Unique units are left out for the NoUnique good only; a second value below 1 means any
        // school.
        bool isOther = random.type == GoodType::RandomUnitNoUnique && unit->IsUnique;
        bool isOfSchool = random.typeValue2 < 1 || unit->School == random.typeValue2;
        if (unit->IsRandomPlayableUnit() && unit->Type == UnitType(random.typeValue) && isOfSchool &&
            !isOther)
            units.emplace_back(GoodType::Unit, classId, 0);
    }
    return units;
}

// The groups of units whose skills a random piece can belong to.
std::vector<int32_t> FindSkillOwners(const RewardType& random, uint8_t rarity) {
    // A named group decides alone, and the school is not asked.
    if (random.typeValue2 != 0) return {random.typeValue2};
    std::vector<int32_t> groups;
    for (int32_t school : SchoolInfo::ActivateIds()) {
        if (random.typeValue != 0 && school != random.typeValue) continue;
        const auto* ofSchool = InfoManager::RandomSkillInfo().SchoolUnitGroupIds.Find(school);
        const auto* ofRarity = ofSchool ? ofSchool->Find(rarity) : nullptr;
        if (ofRarity) groups.insert(groups.end(), ofRarity->begin(), ofRarity->end());
    }
    return groups;
}

Outcomes FindSkillPieces(const RewardType& random) {
    // The first tier gives rarity 1 and the third 3, as long as the tiers follow one another in
    // the enum.
    auto rarity = uint8_t(int32_t(random.type) - int32_t(GoodType::RandomSkillPiece_T1) + 1);
    Outcomes pieces;
    for (int32_t group : FindSkillOwners(random, rarity)) {
        const auto* ofGroup = InfoManager::RandomSkillInfo().UnitGroupSkillIds.Find(group);
        const auto* skills = ofGroup ? ofGroup->Find(rarity) : nullptr;
        if (!skills) continue;
        for (int32_t skill : *skills) pieces.emplace_back(GoodType::SkillPiece, skill, group);
    }
    return pieces;
}

Outcomes FindGearOfSchools(const RewardType& gear) {
    Outcomes pieces;
    for (int32_t school : SchoolInfo::ActivateIds())
        pieces.emplace_back(gear.type, gear.typeValue, school);
    return pieces;
}

// The definite goods that the group favours, by name or as one of a kind.
void RemoveFavourites(Outcomes& outcomes, const RewardType& open, const GachaInfo::PickUpGroup& group) {
    Outcomes favoured;
    for (const GachaInfo::PickUpGood& pickUp : group.PickUpGoods)
        favoured.emplace_back(pickUp.Good.Type, pickUp.Good.TypeValue, pickUp.Good.TypeValue2);
    // When the set favours the open good itself, each outcome would count as favoured and the list
    // would end up empty, so it is left whole.
    if (std::ranges::count(favoured, open) > 0) return;
    std::erase_if(outcomes, [&](const RewardType& one) {
        return std::ranges::any_of(
            favoured, [&](const RewardType& good) { return Rewards::IsPossibleFixedType(good, one); });
    });
}

}  // namespace

Outcomes GachaOutcomes::Of(const RewardType& good, const GachaInfo::PickUpGroup* inFavour) {
    // Random units are returned before favourites are looked at, so nothing is removed from them.
    if (good.type == GoodType::RandomUnit || good.type == GoodType::RandomUnitNoUnique)
        return FindRandomUnits(good);
    bool isGear = good.type == GoodType::Equipment || good.type == GoodType::EquipmentPiece;
    bool isAnyGear = isGear && good.typeValue2 == ForAnySchool;
    if (!isAnyGear && !IsRandomSkillPiece(good.type)) return {good};
    Outcomes outcomes = isAnyGear ? FindGearOfSchools(good) : FindSkillPieces(good);
    if (inFavour) RemoveFavourites(outcomes, good, *inFavour);
    return outcomes;
}

RewardGoodFixed GachaOutcomes::Draw(const GachaInfo& gacha, bool useBonusGroup, int32_t pickUpIndex) {
    // Without a list, MakeGachaResult redraws goods that could become favourites, but only a
    // limited number of times; Of then narrows down those that still come through.
    const RewardGoodFixed& drawn = gacha.MakeGachaResult(useBonusGroup, pickUpIndex, nullptr);
    bool hasFavourites = pickUpIndex >= 0 && !useBonusGroup;
    // MakeGachaResult has already checked the index against PickUp, so both can be used here
    // without another test.
    Outcomes outcomes = Of({drawn.Type, drawn.TypeValue, drawn.TypeValue2},
                           hasFavourites ? &gacha.PickUp->PickUpDatas[size_t(pickUpIndex)] : nullptr);
    if (outcomes.empty()) return drawn;  // whoever gives it settles it
    RewardType good = CommonDataTypeExtension::GetRandomOne(outcomes);
    // The count comes from the drawn good, as the outcomes carry none.
    return {good.type, good.typeValue, good.typeValue2, drawn.Count};
}

}  // namespace vyr
