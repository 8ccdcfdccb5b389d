#include "data/tables/RecipeInfo.h"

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
    std::ranges::stable_sort(_recipeTierDatas, {}, &RecipeTier::Tier);
}

const RecipeInfo::RecipeTier* RecipeInfo::GetRecipeTierData(uint8_t tier) const {
    auto above = std::ranges::upper_bound(_recipeTierDatas, tier, {}, &RecipeTier::Tier);
    return above == _recipeTierDatas.begin() ? nullptr : &above[-1];
}

}  // namespace vyr
