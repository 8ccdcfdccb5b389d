/*
 * Holds the fixed description of each mode's store: title, help, background, tabs and moneys. Of
 * builds a fresh ModeStore for a type, and PackageGroup derives the packages from the tabs, so a
 * mode is changed here without touching the screen.
 */
#include "lobby/store/modes/ModeStore.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreTabs.h"

namespace vyr {

// The values in braces follow the order of the members in ModeStore: SubText, Help, Ground, Tabs,
// Money. Moving a member there means reordering each case here.
ModeStore ModeStore::Of(ModeStoreType type) {
    using Tab = StoreTabType;
    using Coin = PropertyType;
    switch (type) {
        case ModeStoreType::PvP:
            return {"PVP STORE",
                    HelpType::PvPMatch,
                    "kit/rays:coral",
                    {Tab::PvPUnit, Tab::PvPEquipment, Tab::PvPSkill, Tab::PvPItem, Tab::PvPProfile},
                    {Coin::PvpCoin}};
        case ModeStoreType::Tournament:
            return {
                "TOURNAMENT STORE",
                HelpType::Tournament,
                "kit/rays:sun",
                {Tab::TournamentUnit, Tab::TournamentEquipment, Tab::TournamentSkill, Tab::TournamentProfile},
                {Coin::TournamentCoin}};
        // Has neither tabs nor money, so PackageGroup gives None for it.
        case ModeStoreType::Daily: return {"DAILY STORE", HelpType::None, "kit/rays:mint", {}, {}};
        // Money stays empty since the gold of an event is no PropertyType and can't be listed
        // here.
        case ModeStoreType::Event:
            return {"EVENT STORE",
                    HelpType::SpecialEvent,
                    "kit/rays:sky",
                    {Tab::EventPackage, Tab::EventUnit, Tab::EventEquipment},
                    {}};
        // Three moneys, as its tabs don't all trade in the same one. BettingVyrTvPackage stands
        // first for the sake of PackageGroup.
        case ModeStoreType::OnAir:
            return {"LIVE STORE",
                    HelpType::VyrTv,
                    "kit/rays:plum",
                    {Tab::BettingVyrTvPackage, Tab::BettingGoldUse, Tab::BettingGoldUse_2,
                     Tab::BettingGoldUse_3, Tab::BettingGoldBuy, Tab::BettingVyrTvUnitSell},
                    {Coin::RubyCommon, Coin::BettingGold, Coin::LiveCoin}};
        case ModeStoreType::GachaMileage:
            return {"MILEAGE STORE",
                    HelpType::Gacha,
                    "kit/rays:plum",
                    {Tab::GachaMileageUnit},
                    {Coin::GachaMileage}};
        case ModeStoreType::RealPvP:
            return {"REAL-TIME PVP STORE",
                    HelpType::RealPvP,
                    "kit/rays:coral",
                    {Tab::RealPvPUnit, Tab::RealPvPEquipment, Tab::RealPvPEmoticon, Tab::RealPvPProfile},
                    {Coin::RealPvpCoin}};
        // The title is looked up in the language at the time of the call, so a ModeStore built
        // earlier keeps its old text after a change of language.
        case ModeStoreType::Fan:
            return {LanguageManager::GetText(LanguageKey::BackSubStoreFan),
                    HelpType::None,
                    "kit/rays:coral",
                    {Tab::FanPackage, Tab::FanUnit, Tab::FanItem, Tab::FanProfile},
                    {Coin::FanCoin}};
        case ModeStoreType::Clan:
            return {"CLAN STORE",
                    HelpType::Clan,
                    "kit/rays:sky",
                    {Tab::ClanUnit, Tab::ClanItem, Tab::ClanItemProfile},
                    {Coin::ClanCoin}};
        // Takes ordinary gold and rubies besides its own coin.
        case ModeStoreType::MyRoom:
            return {"FURNITURE STORE",
                    HelpType::None,
                    "kit/rays:mint",
                    {Tab::MyRoomPackage, Tab::MyRoomItem},
                    {Coin::MyRoomCoin, Coin::Gold, Coin::RubyCommon}};
        // An unknown type gets an empty store: no title, no tabs, no money, no help set.
        default: return {};
    }
}

// Only the first tab is asked, so a tab of packages has to lead the list, as FanPackage does
// before FanUnit. The vyr:: is needed because the method has the same name as the type.
vyr::PackageGroup ModeStore::PackageGroup() const {
    return Tabs.empty() ? vyr::PackageGroup::None : StoreTabs::PackagesOf(Tabs[0]);
}

}  // namespace vyr
