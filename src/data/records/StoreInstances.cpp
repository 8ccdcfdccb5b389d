/*
 * Answers what a player may still buy by setting stored counts, bits and dates against table rows
 * or a schedule. Limits are not kept in the records, so a changed table or schedule takes effect
 * at once. The getters do not look at the clock: the refresh methods clear outdated counts and
 * have to run before a count is trusted. Step packages need no clock; they are judged by the
 * rewards taken and by the other packages owned.
 */
#include "data/records/StoreInstances.h"

#include <algorithm>

#include "core/common/CommonExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/StoreInfo.h"

namespace vyr {

namespace {

// The bit of an item; none for numbers below 1.
uint8_t BitOf(int32_t index, const char* operation) {
    // Item 8 gives 128, the highest bit of the byte; for 9 the cast would leave 0 and the purchase
    // would vanish silently.
    if (index > 8)
        throw ArgumentError(std::string("BundlePackageInstance.") + operation +
                            ", bundlePackageIndex : " + std::to_string(index));
    return index < 1 ? 0 : static_cast<uint8_t>(1 << (index - 1));
}

}  // namespace

void BundlePackageInstance::Reset(DateTime now) {
    ResetDate = now;
    BuyRecord = 0;
}

void BundlePackageInstance::Refresh(DateTime now) {
    // Calendar days are compared, not hours: a record of 23:59 is cleared at 00:01.
    if (ResetDate.Date() != now.Date()) Reset(now);
}

bool BundlePackageInstance::IsBought(int32_t bundlePackageIndex) const {
    return BuyRecord & BitOf(bundlePackageIndex, "IsBought");
}

void BundlePackageInstance::SetBought(int32_t bundlePackageIndex) {
    BuyRecord = static_cast<uint8_t>(BuyRecord | BitOf(bundlePackageIndex, "SetBought"));
}

void PackageInstance::RefreshBuyCount(ResetType resetType, DateTime now, int32_t buyVersion,
                                      const ProjectExtension::ActEvents& actEvents) {
    // Has to be compared before BuyVersion is overwritten. A new version clears the count even
    // within the same period.
    bool isNewVersion = buyVersion != BuyVersion;
    BuyVersion = buyVersion;
    if (isNewVersion || ProjectExtension::IsNeedToReset(LastBuyDate, now, resetType, actEvents)) BuyCount = 0;
}

int32_t PackageInstance::GetLeftCount(const PackageScheduleInstance& schedule) const {
    return std::max(schedule.MaxBuyCount - BuyCount, 0);
}

bool PackageInstance::CanBuy(const PackageScheduleInstance& schedule, int32_t count) const {
    // A limit of 0 means no limit. GetLeftCount gives 0 then too, so it must not be read as sold
    // out.
    return schedule.MaxBuyCount == 0 || count <= GetLeftCount(schedule);
}

bool StepPackageInstance::IsCompleted(const StepPackages& owned, int32_t classId) {
    const auto* package = owned.Find(classId);
    return package && (*package)->IsCompletePackage();
}

ResultCode StepPackageInstance::CanBuy(const StepPackages& owned, const StepPackageInfo& package) {
    // A package in progress blocks a second purchase; a finished one may be bought again unless it
    // is sold only once.
    bool isFree =
        !owned.Contains(package.ClassId) || (!package.OnlyOneTime && IsCompleted(owned, package.ClassId));
    if (!isFree) return ResultCode::StepPackageAlreadyBuy;
    bool isNext = package.NeedCompleteStepPackage <= 0 || IsCompleted(owned, package.NeedCompleteStepPackage);
    return isNext ? ResultCode::Success : ResultCode::StepPackageNeedBefore;
}

bool StepPackageInstance::IsOffered(const StepPackages& owned, const StepPackageInfo& package) {
    bool isGiving = owned.Contains(package.ClassId) && !IsCompleted(owned, package.ClassId);
    return isGiving || CanBuy(owned, package) == ResultCode::Success;
}

bool StepPackageInstance::IsCompletePackage() const { return !GetNextStepReward(); }

const StepPackageInfo::StepReward* StepPackageInstance::GetNextStepReward() const {
    const auto& steps = InfoManager::StepPackageInfos().At(ClassId)->StepRewards;
    // The number of rewards taken is also the index of the next one. With 3 steps, a
    // RewardProgress of 3 gives null, which means completed.
    return RewardProgress < steps.size() ? &steps[RewardProgress] : nullptr;
}

bool StepPackageInstance::CanTakeStepReward() const {
    const StepPackageInfo::StepReward* next = GetNextStepReward();
    return next && Progress >= next->Step;
}

void StoreBuyLimitInstance::RefreshDate(DateTime now, const ProjectExtension::ActEvents& actEvents) {
    if (BuyCount == 0) return;
    ResetType resetType = InfoManager::StoreInfos().At(StoreClassId)->ResetType;
    if (ProjectExtension::IsNeedToReset(BuyDate, now, resetType, actEvents)) BuyCount = 0;
}

DateTime StoreBuyLimitInstance::GetNextResetTime(DateTime now, const ProjectExtension::ActEvents&) const {
    return ProjectExtension::GetNextResetDateTime(now, InfoManager::StoreInfos().At(StoreClassId)->ResetType);
}

bool StoreBuyLimitInstance::IsNeedToRecordBuyGood(const StoreInfo* storeInfo) {
    if (!storeInfo || storeInfo->Rewards.size() != 1) return false;
    switch (storeInfo->Rewards[0].Type) {
        case GoodType::UnitOrPiece:
        case GoodType::CoachOrPiece:
        case GoodType::RandomUnitOrPiece:
        case GoodType::RandomUnitOrPieceNoUnique: return true;
        default: return false;
    }
}

int32_t PlayerShopInstance::GetShopResetCount(StoreTabType tabType) const {
    return CommonExtension::SafeGet(ShopResetCounts, static_cast<uint8_t>(tabType));
}

void PlayerShopInstance::SetShopResetCount(StoreTabType tabType, int32_t cnt) {
    // Capped before the cast: 300 is stored as 99, where the byte alone would keep 44.
    ShopResetCounts.Set(static_cast<uint8_t>(tabType), static_cast<uint8_t>(std::min(cnt, 99)));
}

int32_t PlayerShopInstance::GetNextResetPrice(StoreTabType tabType) const {
    const Array<int32_t>& prices = ConstantInfo::Shop.ResetPrices;
    // Past the end of the list the last price stays: with 3 prices, 7 resets still give the third.
    // The list needs at least one price.
    return prices[std::min(GetShopResetCount(tabType), prices.Count() - 1)];
}

}  // namespace vyr
