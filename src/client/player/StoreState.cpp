/*
 * Files what the server tells of the stores in lists, and notes each change for the Store part of
 * PlayerNews. Most updates go through Put, which replaces the entry with the same key; make
 * schedules are appended to a vector instead, and popups are sorted again whenever one arrives.
 * The keys are read from the records, so a keyed record must not be null.
 */
#include "client/player/StoreState.h"

#include "client/PlayerNews.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"

namespace vyr {

namespace {

template <class Map, class Key>
void Put(Map& records, const Key& key, typename Map::mapped_type record) {
    records.Set(key, std::move(record));
    PlayerNews::Note(PlayerPart::Store);
}

}  // namespace

StoreState::StoreState() : StoreRandomGoods(std::make_shared<ClientStoreRandomGoodsInstance>()) {}

void StoreState::UpdateStoreBuyLimit(std::shared_ptr<StoreBuyLimitInstance> limit) {
    Put(StoreBuyLimitList, limit->StoreClassId, limit);
}

void StoreState::RefreshStoreEventSchedule(std::shared_ptr<StoreEventScheduleInstance> schedule) {
    Put(StoreEventScheduleList, schedule->Id, schedule);
}

// The key is PackageId, while GetPackageId searches by PackageClassId and so has to walk through
// the values.
void StoreState::AddPackageSchedule(std::shared_ptr<PackageScheduleInstance> schedule) {
    Put(PackageScheduleList, schedule->PackageId, schedule);
}

void StoreState::AddPackage(std::shared_ptr<PackageInstance> package) {
    Put(PackageList, package->PackageId, package);
}

void StoreState::UpdatePackagePopup(std::shared_ptr<PackagePopupInstance> popup) {
    PackagePopupList.Set(popup->PackageClassId, popup);
    // The new popup has already replaced any of its class, so it is sorted once. Clearing and
    // refilling puts the earliest ExpireDate first: with popups ending on days 5 and 9, a new one
    // for day 7 lands between them. The stable sort leaves popups with equal dates in their former
    // order.
    auto popups = PackagePopupList.Values();
    std::ranges::stable_sort(popups, {}, [](const auto& one) { return one->ExpireDate; });
    PackagePopupList.Clear();
    for (const auto& one : popups) Put(PackagePopupList, one->PackageClassId, one);
}

void StoreState::AddStepPackage(std::shared_ptr<StepPackageInstance> package) {
    Put(StepPackageList, package->ClassId, package);
}

void StoreState::UpdateBundlePackageSchedule(std::shared_ptr<BundlePackageScheduleInstance> schedule) {
    Put(BundlePackageScheduleList, schedule->ScheduleId, schedule);
}

void StoreState::UpdateBundlePackage(std::shared_ptr<BundlePackageInstance> package) {
    Put(BundlePackageList, package->BundleScheduleId, package);
}

void StoreState::AddGoodMakeScheduleList(std::shared_ptr<GoodsMakeScheduleInstance> schedule) {
    GoodMakeScheduleList.push_back(std::move(schedule));
    PlayerNews::Note(PlayerPart::Store);
}

void StoreState::UpdatePlayerGoodMake(std::shared_ptr<PlayerGoodsMakeInstance> make) {
    Put(PlayerGoodMakeList, make->ScheduleId, make);
}

void StoreState::AddCoolTimeRewardList(std::shared_ptr<CoolTimeRewardInstance> reward) {
    Put(CoolTimeRewardList, reward->CoolTimeClassId, reward);
}

// A schedule without a record counts as made 0 times.
int32_t StoreState::GetPlayerGoodMakeCount(uint32_t scheduleId) const {
    const auto* make = PlayerGoodMakeList.Find(scheduleId);
    return make ? (*make)->MakeCount : 0;
}

}  // namespace vyr
