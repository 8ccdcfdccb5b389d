/*
 * Adds up percentages from the one who operates an object and from the object's level, then
 * applies the sum once to the base count of a reward. CountReward joins the parts.
 */
#include "data/records/RoomBonus.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"

namespace vyr {

bool RoomBonus::IsGoodAt(const MyRoomObjectInfo& info, const IUnit& target) {
    if (!info.CoolTimeReward) return false;
    const auto& good = target.Type() == RewardInstanceType::Coach ? info.CoolTimeReward->GoodCoachClassIds
                                                                  : info.CoolTimeReward->GoodUnitClassIds;
    // Being listed by class is enough; the school bonus is only a second way in.
    if (good.Contains(target.ClassId())) return true;
    int32_t school = InfoManager::MyRoomInfo().ObjectBonusSchool.GetCurrentSchoolId(InfoManager::Now());
    // A school id of 0 or less matches nobody, not even a target whose own school is 0.
    return info.CoolTimeReward->UseSchoolBonus && school > 0 && school == target.School();
}

float RoomBonus::OfOperator(const IUnit& target, const MyRoomObjectInfo* info) {
    const MyRoomInfo& rooms = InfoManager::MyRoomInfo();
    const auto& factors = target.Type() == RewardInstanceType::Coach ? rooms.CoachObjectOperateFactors
                                                                     : rooms.UnitObjectOperateFactors;
    const MyRoomInfo::UnitObjectOperateFactor* factor = factors.Find(target.UnitType());
    // Without a factor for the unit type, even one who is good at the object adds nothing.
    if (!factor) return 0;
    return (info && IsGoodAt(*info, target) ? factor->GoodFactor : 0) + OfGrowth(*factor, target);
}

float RoomBonus::OfLevel(const MyRoomObjectInfo::CoolTimeRewardData& reward, int32_t objectLevel) {
    // The first level is the base: at 5 percent a level, level 3 adds 10.
    return objectLevel < 2 ? 0 : reward.LevelBonusCountPercent * static_cast<float>(objectLevel - 1);
}

int32_t RoomBonus::CountReward(const MyRoomObjectInstance& object, int32_t index, const IUnit* target,
                               int32_t objectLevel) {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object.ClassId);
    const MyRoomObjectInfo::CoolTimeRewardData* reward = info ? info->CoolTimeReward.get() : nullptr;
    if (!reward || index < 0 || index >= static_cast<int32_t>(reward->Rewards.size())) return 0;
    float bonus = (target ? OfOperator(*target, info) : 0) + OfLevel(*reward, objectLevel);
    // The percentages are added, not multiplied: 10 from the operator and 10 from the level turn a
    // count of 50 into 60.
    return RoundToInt((bonus * 0.01f + 1) *
                      static_cast<float>(reward->Rewards[static_cast<size_t>(index)].Count));
}

}  // namespace vyr
