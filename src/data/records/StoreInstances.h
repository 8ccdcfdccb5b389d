// What a player has bought and may still buy: packages, store goods, steps, recycling.
#pragma once
#include "data/enums/ResultCode.h"
#include "data/records/ProjectExtension.h"
#include "data/tables/StepPackageInfo.h"

namespace vyr {

struct PackageScheduleInstance;
class StoreInfo;

struct BundlePackageInstance : SerializeData {
    uint32_t BundleScheduleId = 0;
    DateTime ResetDate;     // lasts one calendar day
    uint8_t BuyRecord = 0;  // a bit for each item bought

    void Reset(DateTime now);
    void Refresh(DateTime now);
    bool IsBought(int32_t bundlePackageIndex) const;  // items are numbered 1 to 8
    void SetBought(int32_t bundlePackageIndex);
    FIELDS(BundleScheduleId, ResetDate, BuyRecord)
};

struct PackageInstance : SerializeData {
    int32_t PackageId = 0;
    uint8_t BuyCount = 0;
    DateTime LastBuyDate;
    int32_t BuyVersion = 0;

    void RefreshBuyCount(ResetType resetType, DateTime now, int32_t buyVersion,
                         const ProjectExtension::ActEvents& actEvents);
    // When it was refreshed:
    int32_t GetLeftCount(const PackageScheduleInstance& schedule) const;  // where there is a limit
    bool CanBuy(const PackageScheduleInstance& schedule, int32_t count) const;
    FIELDS(PackageId, BuyCount, LastBuyDate, BuyVersion)
};

// An offer that something in the game has opened.
struct PackagePopupInstance : SerializeData {
    int32_t PackageClassId = 0;
    As<uint8_t, PopupTriggerType> OpenTrigger{};
    int32_t TriggerValue = 0;
    int32_t TriggerValue2 = 0;
    DateTime ExpireDate;
    DateTime BuyDate;

    bool IsBoughtAlready() const { return BuyDate > DateTime(2020, 1, 1); }
    FIELDS(PackageClassId, OpenTrigger, TriggerValue, TriggerValue2, ExpireDate, BuyDate)
};

struct StepPackageInstance : SerializeData {
    int32_t ClassId = 0;
    int32_t Progress = 0;
    uint8_t RewardProgress = 0;  // rewards taken

    bool IsCompletePackage() const;
    const StepPackageInfo::StepReward* GetNextStepReward() const;  // none after the last
    bool CanTakeStepReward() const;

    // One package may ask for another one to be completed before it.
    using StepPackages = Dict<int32_t, std::shared_ptr<StepPackageInstance>>;
    static bool IsCompleted(const StepPackages& owned, int32_t classId);
    static ResultCode CanBuy(const StepPackages& owned, const StepPackageInfo& package);
    static bool IsOffered(const StepPackages& owned, const StepPackageInfo& package);  // or it gives still
    FIELDS(ClassId, Progress, RewardProgress)
};

struct StoreBuyLimitInstance : SerializeData {
    int32_t StoreClassId = 0;
    DateTime BuyDate;
    uint16_t BuyCount = 0;
    As<uint8_t, GoodType> BuyGoodType{};  // what came, where the server picks between a unit and its pieces

    void RefreshDate(DateTime now, const ProjectExtension::ActEvents& actEvents);
    DateTime GetNextResetTime(DateTime now, const ProjectExtension::ActEvents& actEvents) const;
    static bool IsNeedToRecordBuyGood(const StoreInfo* storeInfo);
    FIELDS(StoreClassId, BuyDate, BuyCount, BuyGoodType)
};

struct StoreRandomGoodsInstance : SerializeData {
    int32_t StoreClassId = 0;
    int32_t TypeValue1 = 0;  // the good that was drawn
    int32_t TypeValue2 = 0;
    FIELDS(StoreClassId, TypeValue1, TypeValue2)
};

struct PlayerShopInstance : SerializeData {
    Dict<uint8_t, uint8_t> ShopResetCounts{Present};  // paid refreshes of each tab today

    int32_t GetShopResetCount(StoreTabType tabType) const;
    void SetShopResetCount(StoreTabType tabType, int32_t cnt);
    void ResetDaily() { ShopResetCounts.Clear(); }
    int32_t GetNextResetPrice(StoreTabType tabType) const;
    FIELDS(ShopResetCounts)
};

struct PlayerGoodsMakeInstance : SerializeData {
    uint32_t ScheduleId = 0;
    int32_t MakeCount = 0;
    FIELDS(ScheduleId, MakeCount)
};

struct PieceRecycleInstance : SerializeData {
    int32_t ClassId = 0;
    int16_t Point = 0;

    void SetNew(int32_t classId) {
        ClassId = classId;
        Point = 0;
    }
    FIELDS(ClassId, Point)
};

}  // namespace vyr
