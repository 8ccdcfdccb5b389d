// The marks of draws, stores and what can be made.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/GachaRules.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/BundlePackageInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/StoreInfo.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"

namespace vyr {

namespace {

using enum AlarmType;

// ---- draws ----

bool IsDrawWaiting(const GachaScheduleInstance& schedule) {
    // Either reason is enough: a free draw, or a schedule that NewAlarmManager still holds as new.
    // HasDraw and the tabs share this, so a change here moves the icon and the tabs together.
    return GachaRules::IsFreeGacha(schedule, InfoManager::Now()) ||
           NewAlarmManager::GetInstance().IsNewGacha(schedule);
}

// A schedule that is not running is passed over before its draws are asked about, so a free draw
// outside its time gives no mark.
int HasDraw() {
    return std::ranges::any_of(MyPlayer()->GachaScheduleList, [](const auto& schedule) {
        return TimeTexts::IsRunning(*schedule.second) && IsDrawWaiting(*schedule.second);
    });
}

// ---- stores ----

// Its mark may outlive it.
bool IsNewOffer(const PackagePopupInstance& offer) {
    return InterfaceMarks::IsExistPackagePopupOpenStore(offer.PackageClassId) &&
           StoreRules::IsOpenPackagePopup(offer, InfoManager::Now());
}

// Two lists feed this mark: offers that are new and still open, and step packages with a reward to
// take.
int HasPackage() {
    return std::ranges::any_of(MyPlayer()->PackagePopupList,
                               [](const auto& offer) { return IsNewOffer(*offer.second); }) ||
           std::ranges::any_of(MyPlayer()->StepPackageList,
                               [](const auto& package) { return package.second->CanTakeStepReward(); });
}

// Pieces of gear that somebody needs, and that the player can pay.
bool IsWanted(const StoreRandomGoodsInstance& goods, const StoreInfo& store, uint32_t season) {
    // All five must hold. What the piece is for comes from the goods drawn for this player, while
    // kind, season, price and stock come from the row of the store table.
    return StoreRules::GetFixedReward(store, false).Type == GoodType::EquipmentPiece &&
           store.IsOfSeason(season) &&
           EquipmentRules::IsEquipmentPieceNeeded(goods.TypeValue1, goods.TypeValue2) &&
           MyPlayer()->IsExistGood(store.PriceType, store.PriceTypeValue, store.PriceTypeValue2,
                                   store.PriceCount) &&
           !StoreRules::IsSoldOut(store);
}

// One function for each kind of store, as the table of rules takes functions without parameters.
// The goods of all stores lie in one list, and Tab sorts out those of the one asked for.
template <StoreTabType Tab>
int HasGear() {
    const auto& drawn = MyPlayer()->StoreRandomGoods;
    if (!drawn) return 0;
    // Found once, before the loop, since it is the same for each of the goods.
    uint32_t season = OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), InfoManager::Now());
    return std::ranges::any_of(drawn->RandomGoodList, [season](const auto& entry) {
        // The key of a drawn entry is the id of its row in the store table. An entry whose row is
        // not found is passed over.
        const StoreInfo* store = InfoManager::StoreInfos().Find(entry.first);
        return store && store->TabType == Tab && IsWanted(*entry.second, *store, season);
    });
}

// Only gear of the Item tab counts for the lobby's store icon. That of the PvP and tournament
// stores shows at their own marks alone.
int HasStore() { return HasPackage() || HasGear<StoreTabType::Item>(); }

// ---- making ----

bool CanMake(const GoodsMakeInfo& recipe) {
    // A recipe with UseOverall other than 0 never gives a mark, even if the player has all the
    // materials.
    return recipe.UseOverall == 0 && std::ranges::all_of(recipe.Materials, [](const RewardGoodFixed& good) {
               return MyPlayer()->IsExistGood(good);
           });
}

int HasRecipe() {
    return std::ranges::any_of(MyPlayer()->GoodMakeScheduleList, [](const auto& schedule) {
        const GoodsMakeInfo* recipe = InfoManager::GoodMakeInfos().Find(schedule->GoodsMakeClassId);
        int32_t most = schedule->MakeMaxCount;
        // Only a limit above zero binds. With a limit of 3, two made leaves the recipe open and
        // three closes it; with a limit of 0 it is never used up, whatever the count.
        bool isUsedUp = most > 0 && MyPlayer()->GetPlayerGoodMakeCount(schedule->Id) >= most;
        // The test of recipe must stay in front of CanMake, which reads it. CanMake comes last, so
        // materials are looked up only for schedules that are running and not used up.
        return recipe && !isUsedUp && TimeTexts::IsRunning(*schedule) && CanMake(*recipe);
    });
}

}  // namespace

// The index counts in the list that NewAlarmManager gives, not in the player's own. Both ends are
// checked before the cast, so an index without a tab gives false. Before the end of the tutorial
// no tab is marked.
bool AlarmRules::RefreshAlarmGachaTab(int index) {
    const auto& schedules = NewAlarmManager::GetInstance().GachaScheduleList();
    return MyPlayer()->IsEndTutorial() && index >= 0 && index < static_cast<int>(schedules.size()) &&
           IsDrawWaiting(*schedules[static_cast<size_t>(index)]);
}

// Something in it is free, and was not taken today.
bool AlarmRules::RefreshAlarmLobbyHomeBundlePackageIcon(const BundlePackageScheduleInstance& schedule) {
    const BundlePackageInfo* bundle = InfoManager::BundlePackageInfos().Find(schedule.BundlePackageClassId);
    const auto* record = MyPlayer()->BundlePackageList.Find(schedule.ScheduleId);
    // Must come before IsBought is asked below, so that the record is brought up to the present
    // time first. This changes the player's record, although the function only seems to look.
    if (record) (*record)->Refresh(InfoManager::Now());
    // A BillingId of 0 or less means that nothing is billed; a package with BillingId 12 never
    // gives a mark. Without a record nothing counts as bought, so one free package is enough.
    return bundle && std::ranges::any_of(bundle->Packages, [record](const auto& package) {
               return package.second.BillingId <= 0 && (!record || !(*record)->IsBought(package.first));
           });
}

// Gear depends on three parts: what is drawn, what can be paid, and which units still need the
// piece. LobbyStore takes the same three because HasStore includes gear.
std::vector<AlarmRules::Rule> Alarms::OfStores() {
    using enum PlayerPart;
    const std::vector<PlayerPart> gear = {Store, Purse, Units};
    return {
        {LobbyGacha, HasDraw, {Store}},
        {StorePackage, HasPackage, {Store}},
        {StoreRandomEquipment, HasGear<StoreTabType::Item>, gear},
        {StorePvpRandomEquipment, HasGear<StoreTabType::PvPEquipment>, gear},
        {StoreTournamentRandomEquipment, HasGear<StoreTabType::TournamentEquipment>, gear},
        {LobbyStore, HasStore, gear},
        {GoodsMake, HasRecipe, {Store, Purse}},
    };
}

}  // namespace vyr
