/*
 * Works out which empty places of a unit can be filled now. Of goes through them in the order of
 * AllEquipTypes and takes gear from stock or, failing that, lets Make book its pieces. Use and
 * UsedOf keep one running list, so later places see which pieces earlier ones took. After is a
 * changed copy; the unit itself stays as it is.
 */
#include "lobby/character/gear/EquipPlan.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitGrowPriceInfo.h"

namespace vyr {

EquipPlan EquipPlan::Of(const UnitInstance& unit, EquipType place) {
    EquipPlan plan;
    auto after = std::make_shared<UnitInstance>(unit);
    for (EquipType type : AllEquipTypes) {
        if (unit.IsEquipped(type) || (place != EquipType::None && place != type)) continue;
        auto [classId, school] = unit.GetEquipTierClassKey(type);
        RewardGoodFixed gear{GoodType::Equipment, classId, school, 1};
        if (MyPlayer()->IsExistGood(gear))
            plan.Use(gear);
        else if (!plan.Make(gear))
            continue;
        plan.Places.push_back(type);
        after->Equip(type);
    }
    // Of three empty places, with one gear in stock, one that can be made and one that can't, two
    // are priced.
    int32_t count = static_cast<int32_t>(plan.Places.size());
    plan.Price = {GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0,
                  InfoManager::UnitGrowPriceInfo().GetUnitEquipGoldPrice(unit.Tier(), count)};
    plan.After = std::move(after);
    return plan;
}

// False when pieces are missing, or other gear of this plan needs them.
bool EquipPlan::Make(const RewardGoodFixed& gear) {
    std::vector<RewardGoodFixed> pieces =
        EquipmentRules::GetEquipmentRecipeMaterialList(gear.TypeValue, gear.TypeValue2);
    // Pieces booked earlier are no longer free: with 50 owned and 30 booked, 20 are left, and a
    // recipe of 30 fails.
    bool isThere = std::ranges::all_of(pieces, [&](const RewardGoodFixed& piece) {
        return MyPlayer()->GetGoodCount(piece) - UsedOf(piece) >= piece.Count;
    });
    // all_of holds for an empty list, so gear without a recipe is turned down separately. Nothing
    // is booked before this line, so a failed try leaves the plan as it was.
    if (pieces.empty() || !isThere) return false;
    for (const RewardGoodFixed& piece : pieces) Use(piece);
    Makes.push_back(gear);
    return true;
}

void EquipPlan::Use(const RewardGoodFixed& good) {
    // The same good is added up in one entry, so the list can be shown as it stands.
    for (RewardGoodFixed& used : Uses) {
        if (used.IsSameGood(good)) {
            used.Count += good.Count;
            return;
        }
    }
    Uses.push_back(good);
}

int32_t EquipPlan::UsedOf(const RewardGoodFixed& good) const {
    int32_t count = 0;
    for (const RewardGoodFixed& used : Uses) count += used.IsSameGood(good) ? used.Count : 0;
    return count;
}

}  // namespace vyr
