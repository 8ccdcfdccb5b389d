// What stores and packages show, and for how much.
#pragma once
#include <string>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class StoreInfo;

class StoreRules {
  public:
    static bool IsOpenStore(ModeStoreType type);
    static std::vector<const StoreInfo*> GetStoreInfoList(StoreTabType tab, int32_t actEventId);
    static bool IsAddStore(const StoreInfo& store, StoreTabType tab, int32_t actEventId,
                           uint32_t onAirSeasonId);
    static bool IsSoldOut(const StoreInfo& store);  // the player has bought all that he may until the reset
    static bool IsOnlyOnce(const StoreInfo& store);
    static bool IsOwned(const StoreInfo& store);              // one of these, and the player has it
    static int32_t GetLeftCount(const StoreInfo& store);      // that he may still buy, where there is a limit
    static RewardGoodFixed GetPrice(const StoreInfo& store);  // of one purchase, now
    // The good of a row, as drawn today; getFinal: as the player will get it.
    static RewardGoodFixed GetFixedReward(const StoreInfo& store, bool getFinal);
    static std::shared_ptr<StoreEventScheduleInstance> GetStoreEventSchedule(const StoreInfo& store);
    static RewardGoodFixed GetStoreEventFinalReward(const RewardGoodFixed& reward, uint32_t storeEventId);

    // Packages and step packages are bought like other goods: by the row that tells their price.
    static const StoreInfo* FindSaleOf(GoodType package, int32_t classId);
    static bool IsCanBuyPackage(const PackageScheduleInstance& schedule);
    static int32_t GetLeftCount(const PackageScheduleInstance& schedule);  // where there is a limit
    static bool IsShowAblePackageSchedule(const PackageScheduleInstance& schedule);
    static bool IsShowAblePackageSchedule(const PackageScheduleInstance& schedule, PackageGroup group);
    static bool IsOpenPackagePopup(const PackagePopupInstance& popup, DateTime now);

    // ---- nobody uses these so far ----

    static std::string GetPriceString(double price);
};

}  // namespace vyr
