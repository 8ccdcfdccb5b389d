// The pieces that the player has to recycle, and what they are worth.
#pragma once
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class RecyclePieces {
  public:
    using Goods = std::vector<RewardGoodFixed>;

    static Goods Find(GoodType kind);  // the common ones first; those that are worth nothing are left out
    static int32_t PointsOf(const RewardGoodFixed& piece);                   // of one
    static bool IsPrecious(const RewardGoodFixed& piece);                    // the player is asked twice
    static bool IsSame(const RewardGoodFixed& a, const RewardGoodFixed& b);  // whatever their number

    // For the automatic selection: what it can be told, and what it takes for so many points.
    static std::shared_ptr<UnitOrder::Filters> FiltersFor(GoodType kind);  // none chosen
    static Goods Choose(const Goods& pieces, const UnitOrder::Filters& filters, int32_t points);
};

}  // namespace vyr
