// What a piece of equipment is made of: pieces of itself and of two others of lower tiers.
#pragma once
#include "core/common/Collections.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class EquipmentInfo;

class RecipeInfo {
  public:
    struct Recipe {
        EquipType MakeType;
        EquipType LowTierPiece_1;
        EquipType LowTierPiece_2;

        explicit Recipe(const XElement& e);
    };

    struct RecipeTier {
        uint8_t Tier;  // the lowest one that this applies to
        int32_t PieceCount;
        uint8_t LowPieceTier_1;  // 0: none is needed
        int32_t LowPieceCount_1;
        uint8_t LowPieceTier_2;
        int32_t LowPieceCount_2;

        explicit RecipeTier(const XElement& e);
    };

    explicit RecipeInfo(const XElement& category);

    Dict<EquipType, Recipe> RecipeDatas;
    const RecipeTier* GetRecipeTierData(uint8_t tier) const;  // none below the first tier
    // Of a piece in the colours of that school; none when it cannot be made.
    std::vector<RewardGoodFixed> GetMaterials(const EquipmentInfo& equipment, int32_t schoolClassId) const;

  private:
    std::vector<RecipeTier> _recipeTierDatas;  // by tier
};

}  // namespace vyr
