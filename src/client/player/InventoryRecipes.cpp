/*
 * Checks the stock against the materials of an equipment recipe.
 */
#include "client/player/Inventory.h"
#include "client/rules/EquipmentRules.h"

namespace vyr {

bool Inventory::IsExistEquipmentRecipe(int32_t classId, int32_t schoolClassId) const {
    // Each material is compared with the stock on its own; an empty list of materials gives true.
    return std::ranges::all_of(EquipmentRules::GetEquipmentRecipeMaterialList(classId, schoolClassId),
                               [&](const RewardGoodFixed& material) { return IsExistGood(material); });
}

}  // namespace vyr
