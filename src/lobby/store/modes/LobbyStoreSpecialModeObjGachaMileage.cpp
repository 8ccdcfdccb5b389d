/*
 * Picks a random unit among those that the mileage tab sells and shows it grown up. The candidates
 * are gathered anew from the store's goods at each Show, and without one the whole picture goes
 * off.
 */
#include "lobby/store/modes/LobbyStoreSpecialModeObjGachaMileage.h"

#include <vector>

#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Random.h"
#include "lobby/store/GrownUnit.h"

COMPONENT(vyr::LobbyStoreSpecialModeObjGachaMileage)

namespace vyr {

static std::vector<int32_t> UnitsForMileage() {
    std::vector<int32_t> units;
    for (const StoreInfo* store : StoreRules::GetStoreInfoList(StoreTabType::GachaMileageUnit, 0)) {
        for (const RewardGoodFixed& good : store->Rewards) {
            bool isUnit = good.Type == GoodType::Unit || good.Type == GoodType::UnitPiece ||
                          good.Type == GoodType::UnitOrPiece;
            // A unit missing from the tables is left out. One that is sold both whole and in
            // pieces is listed twice, and so has two entries in the draw.
            if (isUnit && InfoManager::UnitInfos().Find(good.TypeValue)) units.push_back(good.TypeValue);
        }
    }
    return units;
}

void LobbyStoreSpecialModeObjGachaMileage::Show() {
    std::vector<int32_t> units = UnitsForMileage();
    SetActive(!units.empty());
    // An empty list has no valid index, hence the second test.
    if (!units.empty()) grownUnit->Set(units[size_t(Random::Below(int(units.size())))]);
}

}  // namespace vyr
