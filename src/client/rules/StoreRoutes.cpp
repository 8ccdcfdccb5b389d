// The store tabs in which an item can be got. The other ways stand in ItemRoutes.cpp.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/ItemRoutes.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/StoreTabs.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

struct Wanted {
    GoodType Type;
    int32_t Value1, Value2;

    bool Is(const RewardGoodFixed& good) const {
        return good.Type == Type && good.TypeValue == Value1 && good.TypeValue2 == Value2;
    }
};

bool IsSystemOpen(SystemContent content) {
    return MyPlayer()->ContentOpen && MyPlayer()->ContentOpen->IsOpenContent(content);
}

// Each tab once, in the order in which it is found.
class Tabs {
  public:
    void Add(StoreTabType tab, int32_t target) {
        if (!IsThere(tab)) _routes.emplace_back(tab, target);
    }
    bool IsThere(StoreTabType tab) const {
        bool isOfRealPvp = tab == StoreTabType::Emoticon || tab == StoreTabType::RealPvPUnit ||
                           tab == StoreTabType::RealPvPEquipment || tab == StoreTabType::RealPvPEmoticon;
        if (isOfRealPvp && !IsSystemOpen(SystemContent::RealPvp)) return true;  // never listed
        return std::ranges::find(_routes, tab, &ItemGetStoreData::StoreTabType) != _routes.end();
    }
    std::vector<ItemGetStoreData> Take() { return std::move(_routes); }

  private:
    std::vector<ItemGetStoreData> _routes;
};

// Whoever needs pieces can take the whole one too.
bool Gives(const RewardGoodFixed& good, const Wanted& wanted) {
    auto givesPiece = [&](GoodType whole, GoodType either) {
        return wanted.Is(good) || Wanted{whole, wanted.Value1, wanted.Value2}.Is(good) ||
               (good.Type == either && good.TypeValue == wanted.Value1);
    };
    switch (wanted.Type) {
        case GoodType::UnitPiece: return givesPiece(GoodType::Unit, GoodType::UnitOrPiece);
        case GoodType::CoachPiece: return givesPiece(GoodType::Coach, GoodType::CoachOrPiece);
        case GoodType::UnitOrPiece:
        case GoodType::CoachOrPiece: return good.Type == wanted.Type && good.TypeValue == wanted.Value1;
        default: return wanted.Is(good);
    }
}

void AddRandomGoods(Tabs& tabs, const Wanted& wanted, uint32_t season) {
    for (const auto& [classId, goods] : MyPlayer()->StoreRandomGoods->RandomGoodList) {
        const StoreInfo* store = InfoManager::StoreInfos().Find(classId);
        if (store && Gives(StoreRules::GetFixedReward(*store, false), wanted) &&
            !StoreRules::IsSoldOut(*store) && store->IsOfSeason(season))
            tabs.Add(store->TabType, classId);
    }
}

void AddStores(Tabs& tabs, const Wanted& wanted, uint32_t season) {
    for (const auto& [classId, store] : InfoManager::StoreInfos()) {
        bool isOfEvent =
            store->TabType == StoreTabType::EventUnit || store->TabType == StoreTabType::EventEquipment;
        if (isOfEvent || tabs.IsThere(store->TabType) || !store->IsOfSeason(season)) continue;
        if (std::ranges::any_of(store->Rewards, [&](const auto& good) { return Gives(good, wanted); }))
            tabs.Add(store->TabType, classId);
    }
}

void AddPackage(Tabs& tabs, const Wanted& wanted, int32_t packageClassId) {
    const PackageInfo* package = InfoManager::PackageInfos().Find(packageClassId);
    StoreTabType tab = package ? StoreTabs::GetPackageTabType(package->GroupId) : StoreTabType::None;
    if (tab == StoreTabType::None) return;
    if (std::ranges::any_of(package->Goods, [&](const auto& good) { return wanted.Is(good); }))
        tabs.Add(tab, packageClassId);
}

bool IsClosed(StoreTabType tab) {
    ModeStoreType store = StoreTabs::GetStoreType(tab);
    if (store == ModeStoreType::Fan) return !IsSystemOpen(SystemContent::FanCoin);
    if (store == ModeStoreType::Event) return !MyPlayer()->GetActEventSchedule(InfoManager::Now());
    return store == ModeStoreType::Clan && !MyPlayer()->PlayerClan;
}

int32_t SubTabOf(StoreTabType tab, int32_t classId) {
    const CoachInfo* coach =
        tab == StoreTabType::CoachPiece ? InfoManager::CoachInfos().Find(classId) : nullptr;
    if (coach) return static_cast<int32_t>(coach->Type);
    const UnitInfo* unit = tab == StoreTabType::UnitPiece ? InfoManager::UnitInfos().Find(classId) : nullptr;
    return unit ? static_cast<int32_t>(unit->Type) : 0;
}

}  // namespace

std::vector<ItemGetStoreData> ItemRoutes::ItemGetWayStoreList(GoodType type, int32_t typeValue1,
                                                              int32_t typeValue2) {
    DateTime now = InfoManager::Now();
    ClientPlayerInstance& player = *MyPlayer();
    Wanted wanted{type, typeValue1, typeValue2};
    uint32_t season = OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), now);
    Tabs tabs;
    AddRandomGoods(tabs, wanted, season);
    AddStores(tabs, wanted, season);
    for (const auto& [classId, popup] : player.PackagePopupList) {
        if (StoreRules::IsOpenPackagePopup(*popup, now)) AddPackage(tabs, wanted, classId);
    }
    for (const auto& [id, schedule] : player.PackageScheduleList) {
        if (StoreRules::IsShowAblePackageSchedule(*schedule))
            AddPackage(tabs, wanted, schedule->PackageClassId);
    }
    // These sell only pieces of those who are in the team.
    auto unit = type == GoodType::UnitPiece ? player.GetUnitByClassId(typeValue1) : nullptr;
    if (unit && unit->IsBorned()) tabs.Add(StoreTabType::UnitPiece, typeValue1);
    if (type == GoodType::CoachPiece && player.GetOwnCoach(typeValue1))
        tabs.Add(StoreTabType::CoachPiece, typeValue1);

    std::vector<ItemGetStoreData> routes = tabs.Take();
    std::erase_if(routes, [](const ItemGetStoreData& route) { return IsClosed(route.StoreTabType); });
    for (ItemGetStoreData& route : routes) route.SetSubTabIndex(SubTabOf(route.StoreTabType, typeValue1));
    return routes;
}

}  // namespace vyr
