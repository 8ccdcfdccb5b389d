// Icons of what may be won, without counts. Those that have nothing to show are hidden.
//
//   Children<CommonItemIcon> NAMED(rewardIcons, 12);
//   ShowRewardPreview(rewardIcons, RewardDisplay::FinishPreview(goods));
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/Wires.h"

namespace vyr {

class CommonItemIcon;

void ShowRewardPreview(const engine::Children<CommonItemIcon>& icons,
                       const std::vector<RewardGoodFixed>& goods);

}  // namespace vyr
