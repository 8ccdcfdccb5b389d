/*
 * Writes drop events as text and holds the rules for paying with gacha tickets and for store
 * events. For a store event, IsUseStoreEvent tells whether a store entry is concerned at all, and
 * GetCountByUsingStoreEvent then gives the count of a single reward in it.
 */
#include "data/records/ScheduleInstances.h"

#include "data/tables/RewardGood.h"
#include "data/tables/StoreInfo.h"

namespace vyr {

std::string DropEventScheduleInstance::DropBonus::ToString() const {
    return "[DropBonus]RewardType:" + EnumName(RewardType.Get()) +
           ", RewardValue:" + std::to_string(RewardValue) + ", RewardValue2:" + std::to_string(RewardValue2) +
           ", BonusPercent:" + std::to_string(BonusPercent) + "[/DropBonus]";
}

std::string DropEventScheduleInstance::ToString() const {
    std::string out = "Mode:" + EnumName(Mode.Get()) + ", DropBonusList:";
    // A null list prints as "null" and an empty one as "[]", so the two can be told apart.
    if (DropBonusList.IsNull()) return out + "null";
    std::string bonuses;
    for (const auto& bonus : DropBonusList)
        bonuses += (bonuses.empty() ? "" : ", ") + (bonus ? bonus->ToString() : "null");
    return out + "[" + bonuses + "]";
}

bool GachaScheduleInstance::CheckTicketPossible(GachaBuyType buyType, int32_t ticketCount) const {
    if (!UseTicket) return false;
    return (buyType == GachaBuyType::Once && ticketCount >= 1) ||
           (buyType == GachaBuyType::Tenth && ticketCount >= 10);
}

bool StoreEventScheduleInstance::IsUseStoreEvent(const StoreInfo& storeInfo) const {
    if (storeInfo.TabType != StoreType || storeInfo.PriceType != PriceType) return false;
    return std::any_of(storeInfo.Rewards.begin(), storeInfo.Rewards.end(),
                       [this](const RewardGoodFixed& reward) { return reward.Type == TargetType; });
}

int32_t StoreEventScheduleInstance::GetCountByUsingStoreEvent(const RewardGoodFixed& reward) const {
    // The type is tested again here because an entry may hold other rewards beside the target, and
    // those keep their plain count.
    if (reward.Type != TargetType || EventType != StoreEventType::BonusCount) return reward.Count;
    // Multiplied as unsigned, since signed overflow would be undefined. The division drops the
    // rest: 15 with 30 percent gives 450 / 100 = 4, so 19 in all.
    int32_t bonus =
        static_cast<int32_t>(static_cast<uint32_t>(reward.Count) * static_cast<uint32_t>(EventValue1)) / 100;
    return reward.Count + bonus;
}

}  // namespace vyr
