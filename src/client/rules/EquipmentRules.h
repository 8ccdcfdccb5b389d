// Equipment: tiers shown as a rarity with stars, what it is made of, and who needs it. Pieces for ranks too.
#pragma once
#include <array>
#include <glm/vec3.hpp>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace engine {
class Grid;
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class EquipmentInfo;

class EquipmentRules {
  public:
    static constexpr std::array<int32_t, 6> RarityMinTier = {1, 3, 6, 9, 13, 17};  // of the rarities from 1

    static uint8_t GetEquipmentRarity(int32_t tier);
    static uint8_t GetEquipmentStarValue(int32_t tier);
    static int32_t GetEquipmentNeedRank(const EquipmentInfo& info);
    static float GetEquipmentStat(const EquipmentInfo& info, StatType type);
    static void ShowEquipmentTier(int32_t tier, Sprite& tierSprite, Label& tierLabel, bool changeColor);
    // And sets the name beside it.
    static void ShowEquipmentTier(int32_t tier, Sprite& tierSprite, Label& tierLabel, bool changeColor,
                                  Label& nameLabel, glm::vec3 tierSpritePos, float nameDeltaY);
    static void SetEquipmentTierStarSprites(int32_t tier, const std::vector<Sprite*>& stars, Grid& grid,
                                            float starScale);

    static std::vector<RewardGoodFixed> GetEquipmentRecipeMaterialList(int32_t classId,
                                                                       int32_t schoolClassId);
    static bool IsCanEquipmentEquip(const UnitInstance& unit);  // something that it needs is there
    static bool IsEquipmentPieceNeeded(int32_t classId, int32_t schoolClassId);
    static bool IsNeedUnit(const UnitInstance& unit, int32_t classId, int32_t schoolClassId);
    static std::vector<std::shared_ptr<UnitInstance>> GetEquipmentPieceNeedUnitList(int32_t classId,
                                                                                    int32_t schoolClassId);

    // Pieces still needed for the highest rank; below 0: there are more.
    static int32_t NeedPieceCountForMaxRank(uint8_t rank, int32_t maxRank, int32_t piece,
                                            RewardInstanceType dataType, UnitType unitType);
    static bool CanMaxRank(uint8_t rank, int32_t maxRank, int32_t piece, RewardInstanceType dataType,
                           UnitType unitType);

    // ---- nobody uses these so far ----

    static bool IsCanEquipmentRecipe(const UnitInstance& unit);  // or can be made
};

}  // namespace vyr
