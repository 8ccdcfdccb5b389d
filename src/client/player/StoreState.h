// What the stores offer this player, and what was bought. What can be asked about it stands in
// StoreQuestions.cpp.
#pragma once
#include <vector>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientStoreRandomGoodsInstance;

class StoreState {
  public:
    StoreState();

    Dict<int32_t, std::shared_ptr<StoreBuyLimitInstance>> StoreBuyLimitList{Present};  // by store row
    Dict<uint32_t, std::shared_ptr<StoreEventScheduleInstance>> StoreEventScheduleList{Present};
    std::shared_ptr<ClientStoreRandomGoodsInstance> StoreRandomGoods;
    std::shared_ptr<PlayerShopInstance> PlayerShop;

    Dict<int32_t, std::shared_ptr<PackageScheduleInstance>> PackageScheduleList{Present};  // by PackageId
    Dict<int32_t, std::shared_ptr<PackageInstance>> PackageList{Present};                  // bought ones
    Dict<int32_t, std::shared_ptr<PackagePopupInstance>> PackagePopupList{Present};  // the next to end first
    Dict<int32_t, std::shared_ptr<StepPackageInstance>> StepPackageList{Present};
    Dict<uint32_t, std::shared_ptr<BundlePackageScheduleInstance>> BundlePackageScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<BundlePackageInstance>> BundlePackageList{Present};  // by schedule

    std::vector<std::shared_ptr<GoodsMakeScheduleInstance>> GoodMakeScheduleList;
    Dict<uint32_t, std::shared_ptr<PlayerGoodsMakeInstance>> PlayerGoodMakeList{Present};  // by schedule
    Dict<int32_t, std::shared_ptr<CoolTimeRewardInstance>> CoolTimeRewardList{Present};

    // Each adds the record, or replaces the one with its key.
    void UpdateStoreBuyLimit(std::shared_ptr<StoreBuyLimitInstance> limit);
    void RefreshStoreEventSchedule(std::shared_ptr<StoreEventScheduleInstance> schedule);
    void SetPlayerShop(std::shared_ptr<PlayerShopInstance> shop) { PlayerShop = std::move(shop); }
    void AddPackageSchedule(std::shared_ptr<PackageScheduleInstance> schedule);
    void AddPackage(std::shared_ptr<PackageInstance> package);
    void UpdatePackagePopup(std::shared_ptr<PackagePopupInstance> popup);
    void AddStepPackage(std::shared_ptr<StepPackageInstance> package);
    void UpdateBundlePackageSchedule(std::shared_ptr<BundlePackageScheduleInstance> schedule);
    void UpdateBundlePackage(std::shared_ptr<BundlePackageInstance> package);
    void AddGoodMakeScheduleList(std::shared_ptr<GoodsMakeScheduleInstance> schedule);
    void UpdatePlayerGoodMake(std::shared_ptr<PlayerGoodsMakeInstance> make);
    void AddCoolTimeRewardList(std::shared_ptr<CoolTimeRewardInstance> reward);

    int32_t GetPlayerGoodMakeCount(uint32_t scheduleId) const;
    // The package that a shortcut leads to: one of a quick-move row, or the class itself; -1 when none of
    // them can be bought now.
    int32_t GetPackageId(uint32_t moveSceneIdx2) const;

    KEPT(BundlePackageList)
};

}  // namespace vyr
