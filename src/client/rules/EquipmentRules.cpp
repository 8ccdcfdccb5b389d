/*
 * Splits an equipment tier into a rarity and stars, shows both on widgets, and works out which
 * equipment or pieces the player's units still lack. The rarity is the base: star count, sprite
 * name and colour are derived from it through RarityMinTier. The questions about need look at a
 * unit's empty slots, take the equipment wanted there, and compare it or its recipe with what the
 * player owns. The sums for ranks at the end stand apart and use only their arguments and the
 * tables.
 */
#include "client/rules/EquipmentRules.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/RecipeInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace vyr {

namespace {

std::string RaritySprite(int32_t tier) {
    return "rarity_" + std::to_string(EquipmentRules::GetEquipmentRarity(tier));
}

Color RarityColor(int32_t tier) {
    constexpr std::array<const char*, 6> colors = {"E68C1E", "6A809E", "FFB205",
                                                   "1FFF01", "0DF3FF", "FE008B"};
    // Rarities start at 1 and the array at 0. GetEquipmentRarity stays within 1 to 6, so there
    // must be one colour for each entry of RarityMinTier.
    return Color::FromHex(colors[EquipmentRules::GetEquipmentRarity(tier) - 1u]);
}

// Whether it holds for the equipment of some slot that is still empty.
bool AnyMissing(const UnitInstance& unit, const std::function<bool(int32_t classId, int32_t school)>& check) {
    // Slots already filled are skipped, and the search ends at the first empty one for which the
    // check holds.
    return std::ranges::any_of(AllEquipTypes, [&](EquipType type) {
        if (unit.IsEquipped(type)) return false;
        auto [classId, school] = unit.GetEquipTierClassKey(type);
        return check(classId, school);
    });
}

}  // namespace

// ---- tiers ----

uint8_t EquipmentRules::GetEquipmentRarity(int32_t tier) {
    // The position of the first minimum above the tier equals the number of minima reached. Tier 7
    // has reached 1, 3 and 6, so its rarity is 3; from 17 on it is 6. A tier below 1 would give 0
    // and is raised to 1. RarityMinTier must stay in ascending order for this.
    auto above = std::ranges::upper_bound(RarityMinTier, tier);
    return static_cast<uint8_t>(std::max<std::ptrdiff_t>(1, above - RarityMinTier.begin()));
}

uint8_t EquipmentRules::GetEquipmentStarValue(int32_t tier) {
    // Counts from the lowest tier of the rarity, which has one star: tier 7 has rarity 3 from tier
    // 6 on, so 7 - 6 + 1 gives 2. Tier 12 gives 4, the last before the next rarity starts at 13.
    return static_cast<uint8_t>(std::max(1, tier - RarityMinTier[GetEquipmentRarity(tier) - 1u] + 1));
}

int32_t EquipmentRules::GetEquipmentNeedRank(const EquipmentInfo& info) {
    const auto& tiers = ConstantInfo::Unit.RankTiers;
    // The first rank whose tier limit reaches the equipment's tier. With limits of 2, 4 and 6,
    // tier 3 needs rank 2. A tier above all limits gives 1.
    auto rank = std::ranges::find_if(tiers, [&](int32_t tier) { return tier >= info.Tier; });
    return rank == tiers.end() ? 1 : static_cast<int32_t>(rank - tiers.begin()) + 1;
}

float EquipmentRules::GetEquipmentStat(const EquipmentInfo& info, StatType type) {
    auto stat = std::ranges::find(info.Stats, type, &EquipmentInfo::StatData::StatType);
    return stat == info.Stats.end() ? 0 : stat->StatPower;
}

void EquipmentRules::ShowEquipmentTier(int32_t tier, Sprite& tierSprite, Label& tierLabel, bool changeColor) {
    tierSprite.SetName(RaritySprite(tier));
    // Comes after the name, since the size is taken from the sprite now set.
    tierSprite.MakePixelPerfect();
    tierLabel.SetText(std::to_string(GetEquipmentStarValue(tier)));
    if (changeColor) tierLabel.SetColor(RarityColor(tier));
}

void EquipmentRules::ShowEquipmentTier(int32_t tier, Sprite& tierSprite, Label& tierLabel, bool changeColor,
                                       Label& nameLabel, glm::vec3 tierSpritePos, float nameDeltaY) {
    // Must come first, because the widths read below depend on the sprite and text set here. With
    // a sprite 30 wide and a label 12 wide, the name starts 52 to the right of the sprite's
    // position.
    ShowEquipmentTier(tier, tierSprite, tierLabel, changeColor);
    tierSprite.GetObject()->SetPosition(tierSpritePos);
    constexpr float gap = 10;
    glm::vec3 beside(tierLabel.Width() + tierSprite.Width() + gap, nameDeltaY, 0);
    nameLabel.GetObject()->SetPosition(tierSpritePos + beside);
}

void EquipmentRules::SetEquipmentTierStarSprites(int32_t tier, const std::vector<Sprite*>& stars, Grid& grid,
                                                 float starScale) {
    for (size_t i = 0; i < stars.size(); i++) {
        // Sprites beyond the star count are hidden, and the vector limits how many can be shown.
        bool isShown = i < GetEquipmentStarValue(tier);
        stars[i]->SetActive(isShown);
        if (!isShown) continue;
        stars[i]->SetName(RaritySprite(tier));
        // Restores the natural size before scaling. Without it, each further call would scale the
        // already scaled size again.
        stars[i]->MakePixelPerfect();
        stars[i]->SetSize(std::trunc(stars[i]->Width() * starScale),
                          std::trunc(stars[i]->Height() * starScale));
    }
    // Only after the loop is it settled which stars are active and how large they are.
    grid.Reposition();
}

// ---- what is needed ----

std::vector<RewardGoodFixed> EquipmentRules::GetEquipmentRecipeMaterialList(int32_t classId,
                                                                            int32_t schoolClassId) {
    // The class id must exist in the table, as the entry is used without a check.
    return InfoManager::RecipeInfo().GetMaterials(*InfoManager::EquipmentInfos().At(classId), schoolClassId);
}

bool EquipmentRules::IsCanEquipmentEquip(const UnitInstance& unit) {
    return AnyMissing(unit, [](int32_t classId, int32_t school) {
        return MyPlayer()->IsExistGood(GoodType::Equipment, classId, school, 1);
    });
}

bool EquipmentRules::IsCanEquipmentRecipe(const UnitInstance& unit) {
    return AnyMissing(unit, [](int32_t classId, int32_t school) {
        return MyPlayer()->IsExistEquipmentRecipe(classId, school);
    });
}

bool EquipmentRules::IsNeedUnit(const UnitInstance& unit, int32_t classId, int32_t schoolClassId) {
    const EquipmentInfo* info = InfoManager::EquipmentInfos().Find(classId);
    // The info is tested first because its slot type is needed next. A unit that is not borned, or
    // has that slot filled, needs nothing for it.
    if (!info || !unit.IsBorned() || unit.IsEquipped(info->EquipType)) return false;
    auto [wanted, school] = unit.GetEquipTierClassKey(info->EquipType);
    return std::ranges::any_of(
        GetEquipmentRecipeMaterialList(wanted, school), [=](const RewardGoodFixed& material) {
            // The piece must be part of the recipe for the equipment wanted in that slot. Once the
            // player has the material, it no longer counts as needed.
            return material.TypeValue == classId && material.TypeValue2 == schoolClassId &&
                   !MyPlayer()->IsExistGood(material);
        });
}

std::vector<std::shared_ptr<UnitInstance>> EquipmentRules::GetEquipmentPieceNeedUnitList(
    int32_t classId, int32_t schoolClassId) {
    std::vector<std::shared_ptr<UnitInstance>> units;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (IsNeedUnit(*unit, classId, schoolClassId)) units.push_back(unit);
    }
    return units;
}

// Asks the same as GetEquipmentPieceNeedUnitList, but stops at the first unit and builds no list.
bool EquipmentRules::IsEquipmentPieceNeeded(int32_t classId, int32_t schoolClassId) {
    return std::ranges::any_of(MyPlayer()->UnitList, [=](const auto& unit) {
        return IsNeedUnit(*unit.second, classId, schoolClassId);
    });
}

int32_t EquipmentRules::NeedPieceCountForMaxRank(uint8_t rank, int32_t maxRank, int32_t piece,
                                                 RewardInstanceType dataType, UnitType unitType) {
    const auto& needs = InfoManager::PieceGoldInfo().GetPriceData(dataType, unitType).NeedPieceForRankUp;
    int32_t needed = -piece;
    // Entry r - 1 is the price of going from rank r to the next, so rank must be at least 1. From
    // rank 3 to 5 with prices {10, 20, 30, 50} and 25 pieces: -25 + 30 + 50 = 55.
    for (int32_t r = rank; r < maxRank; r++) needed += needs[r - 1];
    return needed;
}

bool EquipmentRules::CanMaxRank(uint8_t rank, int32_t maxRank, int32_t piece, RewardInstanceType dataType,
                                UnitType unitType) {
    // True once the pieces left over reach MaxRankPieceBuyCount. If that is 5, a need of -5 gives
    // 0 and passes, while -4 gives 1 and does not.
    return NeedPieceCountForMaxRank(rank, maxRank, piece, dataType, unitType) +
               ConstantInfo::Shop.MaxRankPieceBuyCount <
           1;
}

}  // namespace vyr
