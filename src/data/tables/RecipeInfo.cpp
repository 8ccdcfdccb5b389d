/*
 * Reads what equipment is crafted from and turns it into a list of materials for one piece.
 * Recipes say which types go into a type, while tier rows say how many pieces are needed and of
 * which lower tiers. GetMaterials joins the two: it takes the recipe by type, the row through
 * GetRecipeTierData, and adds up to two lower pieces after the item's own.
 */
#include "data/tables/RecipeInfo.h"

#include "data/tables/EquipmentInfo.h"

namespace vyr {

RecipeInfo::Recipe::Recipe(const XElement& e)
    : MakeType(GetEnum<EquipType>(e, "MakeType")),
      LowTierPiece_1(GetEnum<EquipType>(e, "LowTierPiece_1")),
      LowTierPiece_2(GetEnum<EquipType>(e, "LowTierPiece_2")) {}

RecipeInfo::RecipeTier::RecipeTier(const XElement& e)
    : Tier(GetByte(e, "Tier")),
      PieceCount(GetInt(e, "PieceCount")),
      LowPieceTier_1(GetByte(e, "LowPieceTier_1")),
      LowPieceCount_1(GetInt(e, "LowPieceCount_1")),
      LowPieceTier_2(GetByte(e, "LowPieceTier_2")),
      LowPieceCount_2(GetInt(e, "LowPieceCount_2")) {}

RecipeInfo::RecipeInfo(const XElement& category) {
    RecipeDatas = ReadChildren<Recipe>(category, "Recipe", &Recipe::MakeType);
    for (XElement e : category.Elements("RecipeTier")) _recipeTierDatas.emplace_back(e);
    // The binary search in GetRecipeTierData needs ascending tiers. Of two rows with the same
    // tier, the later one in the data wins, because the sort is stable and the search takes the
    // last match.
    std::ranges::stable_sort(_recipeTierDatas, {}, &RecipeTier::Tier);
}

const RecipeInfo::RecipeTier* RecipeInfo::GetRecipeTierData(uint8_t tier) const {
    // Finds the first row above the tier and steps back one. With rows for tiers 1 and 4, tier 3
    // gets row 1, tier 4 gets row 4, and tier 0 gets null.
    auto above = std::ranges::upper_bound(_recipeTierDatas, tier, {}, &RecipeTier::Tier);
    return above == _recipeTierDatas.begin() ? nullptr : &above[-1];
}

std::vector<RewardGoodFixed> RecipeInfo::GetMaterials(const EquipmentInfo& equipment,
                                                      int32_t schoolClassId) const {
    const Recipe& recipe = RecipeDatas.At(equipment.EquipType);
    const RecipeTier* tier = GetRecipeTierData(equipment.Tier);
    if (!tier) return {};
    std::vector<RewardGoodFixed> materials;
    materials.emplace_back(GoodType::EquipmentPiece, equipment.ClassId, schoolClassId, tier->PieceCount);
    auto addLower = [&](EquipType type, uint8_t lowerTier, int32_t count) {
        // A row also serves higher tiers than its own, but tier 1 equipment never takes lower
        // pieces, whatever its row says.
        if (equipment.Tier == 1 || lowerTier == 0 || count < 1) return false;
        int32_t lower = EquipmentInfo::GetInfoByTypeTier(type, lowerTier)->ClassId;
        materials.emplace_back(GoodType::EquipmentPiece, lower, schoolClassId, count);
        return true;
    };
    // The second lower piece is tried only when the first was added, so a row that fills in just
    // the second gives the item's own pieces alone.
    if (addLower(recipe.LowTierPiece_1, tier->LowPieceTier_1, tier->LowPieceCount_1))
        addLower(recipe.LowTierPiece_2, tier->LowPieceTier_2, tier->LowPieceCount_2);
    return materials;
}

}  // namespace vyr
