// What those who work in the rooms add, in percent, and what the objects give with them.
#pragma once
#include "data/records/IUnit.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

class MyRoomObjectInstance;

class RoomBonus {
  public:
    template <class Factor>
    static float OfGrowth(const Factor& factor, const IUnit& target) {
        return factor.LevelFactor * static_cast<float>(target.Level()) +
               factor.RankFactor * static_cast<float>(target.Rank()) +
               factor.TierFactor * static_cast<float>(target.Tier());
    }
    static bool IsGoodAt(const MyRoomObjectInfo& info, const IUnit& target);
    static float OfOperator(const IUnit& target, const MyRoomObjectInfo* info);  // info: none for any object
    static float OfLevel(const MyRoomObjectInfo::CoolTimeRewardData& reward, int32_t objectLevel);

    // So many of a good each time; 0 when there is no such one.
    static int32_t CountReward(const MyRoomObjectInstance& object, int32_t index, const IUnit* target,
                               int32_t objectLevel);
};

}  // namespace vyr
