// What becomes of a drawn good that is still open: a random player, a random skill, gear for any school. Its
// outcomes are all equally likely, and the chances that players read are told by the same rule.
//
//   RewardGoodFixed drawn = GachaOutcomes::Draw(gacha, false, pickUpIndex);
#pragma once
#include <vector>

#include "data/tables/GachaInfo.h"

namespace vyr {

class GachaOutcomes {
  public:
    // A definite good is its own only outcome. What is in favour has a chance of its own: an open good becomes
    // it only if it is in favour itself. None where the tables have nothing of that kind.
    static std::vector<RewardType> Of(const RewardType& good, const GachaInfo::PickUpGroup* inFavour);

    // One draw, as definite as the tables allow. An index below 0: nothing is in favour.
    static RewardGoodFixed Draw(const GachaInfo& gacha, bool useBonusGroup, int32_t pickUpIndex);
};

}  // namespace vyr
