// What a player can put on now: gear that is there, or that can be made of its pieces; what is used up for
// it, what it costs, and who the player is afterwards. Pieces that two kinds need are counted once.
//
//   EquipPlan plan = EquipPlan::Of(*unit, EquipType::None);  // all places that are empty
#pragma once
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

struct EquipPlan {
    std::vector<EquipType> Places;       // that will be filled
    std::vector<RewardGoodFixed> Makes;  // gear to be made first
    std::vector<RewardGoodFixed> Uses;
    RewardGoodFixed Price;
    std::shared_ptr<const UnitInstance> After;

    static EquipPlan Of(const UnitInstance& unit, EquipType place);

  private:
    bool Make(const RewardGoodFixed& gear);
    void Use(const RewardGoodFixed& good);
    int32_t UsedOf(const RewardGoodFixed& good) const;
};

}  // namespace vyr
