/*
 * Keeps the periods of a player's draw points, picks the unit on offer, and works out what waiting
 * has earned in boxes and cool-time rewards. Time is passed in as now, and results are derived
 * from stored dates when asked, so nothing here ticks by itself. Draw points depend on
 * PointBuyDate: SetBuyDate opens a period with it, GetNextPointResetDate measures from it, and
 * RefreshPoint clears it with the points when the period is over.
 */
#include "data/records/GachaInstances.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/ProjectExtension.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/TimeBoxInfo.h"

namespace vyr {

void PlayerGachaInstance::SetCustomPickUp(int32_t customPickUpIndex, DateTime customPickUpDate) {
    CustomPickUpIndex = customPickUpIndex;
    CustomPickUpDate = customPickUpDate;
}

void PlayerGachaInstance::SetBuyDate(const GachaScheduleInstance& schedule, DateTime buyDate) {
    LastBuyDate = buyDate;
    // Moves only when it lies before the schedule's start, so it keeps the first draw of the
    // period and later draws don't push the reset back.
    if (schedule.PointResetDay > 0 && PointBuyDate < schedule.StartDate) PointBuyDate = buyDate;
}

void PlayerGachaInstance::Reset() {
    Point = 0;
    RewardCycle = RewardStep = 0;
    // The default date makes the next SetBuyDate open a new period. LastBuyDate stays, as it
    // belongs to no period.
    LastFreeDate = PointBuyDate = DateTime();
    ResetCustomPickUp();
}

DateTime PlayerGachaInstance::GetNextPointResetDate(const GachaScheduleInstance& schedule) const {
    if (schedule.PointResetDay == 0) return schedule.EndDate;
    if (PointBuyDate < schedule.StartDate) return schedule.StartDate;
    // Counts from midnight of the first draw's day: a draw on the 3rd at 15:00 with 7 days resets
    // at 00:00 on the 10th.
    return PointBuyDate.Date() + TimeSpan(schedule.PointResetDay, 0, 0, 0);
}

// Before the first draw there are no points to lose, but perhaps a choice that was paid.
void PlayerGachaInstance::RefreshPoint(const GachaScheduleInstance* schedule, DateTime now) {
    bool hasDrawn = PointBuyDate > DateTime();
    if (schedule && schedule->PointResetDay > 0 && hasDrawn && GetNextPointResetDate(*schedule) < now)
        Reset();
}

int32_t PlayerGachaInstance::GetPickUpIndex(const GachaScheduleInstance& schedule, DateTime now) const {
    const GachaInfo* info = InfoManager::GachaInfos().At(schedule.ClassId);
    bool isChosen =
        CustomPickUpIndex != -1 && info->GetNextPickUpChangeTime(schedule.StartDate, CustomPickUpDate) >= now;
    return isChosen ? CustomPickUpIndex : info->GetPickUpIndex(schedule.StartDate, now);
}

int32_t PlayerGachaInstance::GetAddBonusPointForBuy(GachaBuyType buyType) {
    switch (buyType) {
        case GachaBuyType::Once: return ConstantInfo::Gacha.AddBonusPointForOnce;
        // Ten times the points of a single draw, though GetGachaCount gives 11 results: the extra
        // one earns none.
        case GachaBuyType::Tenth: return ConstantInfo::Gacha.AddBonusPointForOnce * 10;
        case GachaBuyType::Paid: return ConstantInfo::Gacha.AddBonusPointForPaid;
        default: return 0;
    }
}

int32_t PlayerGachaInstance::GetGachaCount(GachaBuyType buyType) {
    switch (buyType) {
        case GachaBuyType::Tenth: return 11;  // one on top
        case GachaBuyType::Once:
        case GachaBuyType::Free:
        case GachaBuyType::Paid: return 1;
        default: return 0;
    }
}

void PlayerGachaBillingInstance::RefreshBuyCount(ResetType resetType, DateTime now) {
    if (ProjectExtension::IsNeedToReset(LastBuyDate, now, resetType)) BuyCount = 0;
}

void TimeBoxSlotInstance::SetNewEmptySlot(uint8_t slotId) {
    SlotId = slotId;
    BoxClassId = 0;
}

void TimeBoxSlotInstance::SetNewBox(int32_t boxClassId) {
    BoxClassId = boxClassId;
    // Lies before the 2001 limit in IsStartedOpening, so a new box waits to be started even if the
    // slot's last box was opened.
    if (boxClassId != 0) OpenStartDate = DateTime(1999, 1, 1);
}

int32_t TimeBoxSlotInstance::GetLeftOpenSeconds(DateTime now) const {
    int32_t minutes = InfoManager::TimeBoxInfos().At(BoxClassId)->OpenMinutes;
    if (!IsStartedOpening()) return minutes * 60;
    return std::max(0, Truncate((OpenStartDate + TimeSpan(0, minutes, 0) - now).TotalSeconds()));
}

int32_t TimeBoxSlotInstance::GetRubyPriceForBuyNow(DateTime now) const {
    int32_t seconds = GetLeftOpenSeconds(now);
    if (seconds < 1) return 0;
    // Whole minutes after the first second, plus a base of 1. At 0.5 a minute, 601 seconds give
    // 600 / 60 = 10, then 5 + 1 = 6 rubies; 60 seconds or fewer cost 1.
    float price = ConstantInfo::Player.RubyPriceForTimeBoxOneMinute * static_cast<float>((seconds - 1) / 60);
    return Truncate(std::ceil(price + 1));
}

int32_t CoolTimeRewardInstance::GetTotalRewardCount(DateTime now) const {
    if (CoolTimeClassId == 0) return 0;
    const CoolTimeRewardInfo* info = InfoManager::CoolTimeRewardInfos().At(CoolTimeClassId);
    if (info->RewardMinutes == 0) return 0;
    // Only full intervals count: 59 minutes at 10 each give 5.
    int64_t count = Truncate<int64_t>((now - RewardDate).TotalMinutes()) / info->RewardMinutes;
    // A RewardDate in the future gives a count below zero, which becomes 0. The inner max keeps
    // the upper bound from falling under the lower one, which std::clamp requires, and clamping
    // comes before the narrowing to 32 bits.
    return static_cast<int32_t>(std::clamp<int64_t>(count, 0, std::max(0, info->MaxRewardCoolCount)));
}

}  // namespace vyr
