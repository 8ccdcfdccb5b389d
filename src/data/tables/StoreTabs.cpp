/*
 * Maps store tabs to their store and to the group of packages they sell, and finds the tab for a
 * group. The way back searches with PackagesOf itself, so a new package tab has to be entered only
 * there.
 */
#include "data/tables/StoreTabs.h"

#include <algorithm>

namespace vyr {

ModeStoreType StoreTabs::GetStoreType(StoreTabType tab) {
    // Both ends count. This relies on the tabs of a store standing together in StoreTabType: a tab
    // added between two ends joins that store, one added outside them falls through to None.
    auto isBetween = [=](StoreTabType first, StoreTabType last) { return first <= tab && tab <= last; };
    if (isBetween(StoreTabType::BettingVyrTvPackage, StoreTabType::BettingGoldUse_3))
        return ModeStoreType::OnAir;
    if (isBetween(StoreTabType::PvPUnit, StoreTabType::PvPProfile)) return ModeStoreType::PvP;
    if (tab == StoreTabType::GachaMileageUnit) return ModeStoreType::GachaMileage;
    if (isBetween(StoreTabType::EventPackage, StoreTabType::EventEquipment)) return ModeStoreType::Event;
    if (isBetween(StoreTabType::TournamentUnit, StoreTabType::TournamentProfile))
        return ModeStoreType::Tournament;
    if (isBetween(StoreTabType::RealPvPUnit, StoreTabType::RealPvPProfile)) return ModeStoreType::RealPvP;
    if (isBetween(StoreTabType::FanPackage, StoreTabType::FanProfile)) return ModeStoreType::Fan;
    if (isBetween(StoreTabType::ClanUnit, StoreTabType::ClanItemProfile)) return ModeStoreType::Clan;
    if (isBetween(StoreTabType::MyRoomPackage, StoreTabType::MyRoomItem)) return ModeStoreType::MyRoom;
    return ModeStoreType::None;
}

PackageGroup StoreTabs::PackagesOf(StoreTabType tab) {
    switch (tab) {
        case StoreTabType::Package: return PackageGroup::Store;
        case StoreTabType::EventPackage: return PackageGroup::EventStore;
        case StoreTabType::BettingVyrTvPackage: return PackageGroup::OnAirStore;
        case StoreTabType::FanPackage: return PackageGroup::FanStore;
        case StoreTabType::MyRoomPackage: return PackageGroup::MyRoomStore;
        default: return PackageGroup::None;
    }
}

StoreTabType StoreTabs::GetPackageTabType(PackageGroup packages) {
    auto tabs = EnumMembers<StoreTabType>();
    // Compares what PackagesOf gives for each tab and stops at the first match.
    auto tab = std::ranges::find(tabs, packages, PackagesOf);
    // None is asked for separately, because many tabs map to it and the search would return the
    // first of them.
    return packages == PackageGroup::None || tab == tabs.end() ? StoreTabType::None : *tab;
}

}  // namespace vyr
