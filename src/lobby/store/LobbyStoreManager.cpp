/*
 * Runs the store screen: a row of tabs, a banner, and one visible panel below. InitDetail prepares
 * the panels and fills _tabTypes, whose order matches the tab row, so an index in one is valid in
 * the other. Tab clicks, banner clicks and ShowStoreTab all change the panel through UpdateTab.
 * Meanwhile CoFollowTime renews the marks on the tabs every second.
 */
#include "lobby/store/LobbyStoreManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Placement.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/store/LobbyStorePiece.h"
#include "lobby/store/LobbyStoreProduct.h"
#include "lobby/store/PopupStoreMove.h"
#include "lobby/store/StoreEvent.h"
#include "lobby/store/packages/LobbyStoreBanner.h"
#include "lobby/store/packages/LobbyStorePackage.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStoreManager)

namespace vyr {

namespace {

std::vector<StoreTabType> TabsOfStore() {
    using enum StoreTabType;
    std::vector<StoreTabType> tabs = {Package, Ruby, Gold, UnitPiece, CoachPiece, Item};
    const auto& open = MyPlayer()->ContentOpen;
    // The emoticon tab needs both checks to pass, and ContentOpen may still be null.
    if (open && open->IsOpenContent(SystemContent::RealPvp) &&
        MyPlayer()->IsOpenedContent(OpenContentType::RealPvp))
        tabs.push_back(Emoticon);
    return tabs;
}

std::string PictureOf(StoreTabType tab) {
    using enum StoreTabType;
    switch (tab) {
        case Package: return "kit/icon package-variant-closed/F3D7";
        case Ruby: return "kit/icon diamond/F1C8";
        case Gold: return "kit/icon coin/F178";
        case UnitPiece: return "kit/icon account/F004";
        case CoachPiece: return "kit/icon clipboard-account/F148";
        case Emoticon: return "kit/icon emoticon/F1F2";
        default: return "kit/icon flask/F093";
    }
}

// Only packages and items can have news; the other tabs give false.
bool HasNews(StoreTabType tab) {
    if (tab == StoreTabType::Package) return AlarmRules::Count(AlarmType::StorePackage) > 0;
    return tab == StoreTabType::Item && AlarmRules::Count(AlarmType::StoreRandomEquipment) > 0;
}

}  // namespace

ShowLobbyContainerType LobbyStoreManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyStoreManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyStore);
}

void LobbyStoreManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbyStoreArg>();
    // Opened without an argument, the store uses the defaults of a fresh one.
    SceneLobbyStoreArg opened = arg ? *arg : SceneLobbyStoreArg();
    // Subscribed before Init, so that a change reported during Init would not be missed.
    storeBanner->Changed.Add(this, &LobbyStoreManager::ShowBanner);
    storeBanner->Init(PackageGroup::Store, Bound(this, &LobbyStoreManager::ClickBanner));
    storePieceUnit->Init(RewardInstanceType::Unit, UnitType(opened.SubTabIndex), opened.ClassId);
    storePieceCoach->Init(RewardInstanceType::Coach, UnitType(opened.SubTabIndex), opened.ClassId);
    storeProduct->Init();
    storePackage->Init();
    // Has to be filled before UpdateTab and ClickTab, which translate between tabs and indices
    // through it.
    _tabTypes = TabsOfStore();
    std::vector<std::string> names, pictures;
    for (StoreTabType tab : _tabTypes) {
        names.push_back(GameTexts::GetStoreSpecialTabTypeName(tab));
        pictures.push_back(PictureOf(tab));
    }
    tabs->SetTabs(names, pictures);
    tabs->Chosen.Add(this, &LobbyStoreManager::ClickTab);
    // The wanted tab may be absent, such as Emoticon while its content is closed; then Package is
    // shown.
    bool isThere = std::ranges::count(_tabTypes, opened.InitTabType) > 0;
    UpdateTab(isThere ? opened.InitTabType : StoreTabType::Package);
    // ClassId is a package to scroll to only on this tab. The piece panels were given it in their
    // Init.
    if (_currentTabType == StoreTabType::Package) storePackage->MoveFocusScroll(opened.ClassId);
    ShowTabMarks();
}

void LobbyStoreManager::OnEnable() { StartRoutine(CoFollowTime()); }

void LobbyStoreManager::UpdateTab(StoreTabType tabType) {
    if (tabType == _currentTabType) return;
    // Set before Select, so that a Chosen event raised by it would stop at the check above instead
    // of running the switch twice.
    _currentTabType = tabType;
    // The tab must be in _tabTypes, otherwise the index would lie one past the last tab.
    // ShowStoreTab and InitDetail check this first, and Package is in every list.
    tabs->Select(int(std::ranges::find(_tabTypes, tabType) - _tabTypes.begin()));
    // All panels are hidden first, so the switch needs to show just one. Gold, Ruby, Item and
    // Emoticon share storeProduct, which is told the tab.
    storePieceUnit->Hide();
    storePieceCoach->Hide();
    storeProduct->Hide();
    storePackage->Hide();
    switch (tabType) {
        case StoreTabType::Package: return storePackage->Show(PackageGroup::Store);
        case StoreTabType::UnitPiece: return storePieceUnit->Show();
        case StoreTabType::CoachPiece: return storePieceCoach->Show();
        default: return storeProduct->Show(tabType);
    }
}

bool LobbyStoreManager::ShowStoreTab(StoreTabType tab) {
    // False tells the caller that this store has no such tab; popups and the current tab are then
    // left alone.
    if (!std::ranges::count(_tabTypes, tab)) return false;
    PopupManager::CloseAll();  // what was to be bought
    UpdateTab(tab);
    return true;
}

// Without packages to feature the goods have its room.
void LobbyStoreManager::ShowBanner() {
    storeBanner->SetActive(!storeBanner->IsEmpty());
    LayOutAgain(*rootObj);
}

void LobbyStoreManager::ClickBanner(const PackageScheduleInstance& schedule) {
    // The package panel is brought up first, so the purchase starts on the tab it belongs to.
    UpdateTab(StoreTabType::Package);
    storePackage->BuyPackage(schedule);
}

void LobbyStoreManager::ClickStoreListBtn() { PopupManager::Show<PopupStoreMove>(ModeStoreType::None); }

// ---- what begins and ends while the store is open ----

Routine LobbyStoreManager::CoFollowTime() {
    while (true) {
        co_await Seconds(1);
        // The loop starts with OnEnable and may run before InitDetail has filled the tabs, or
        // while there is no player. It skips that second and tries again.
        if (!MyPlayer() || _tabTypes.empty()) continue;
        ShowTabMarks();
        if (storeBanner->IsEmpty()) storeBanner->Refresh();  // it is off, and sees no time pass
    }
}

void LobbyStoreManager::ShowTabMarks() {
    for (int i = 0; i < tabs->Count(); i++) {
        // SetTabs got one name for each entry of _tabTypes, so the index fits both.
        StoreTabType tab = _tabTypes[size_t(i)];
        Badge& badge = Badge::On(*(*tabs)[i].GetObject());
        // The mark of an event takes precedence over the dot for news. Without an event ShowDot is
        // called even when there is no news, so the badge follows the current state.
        if (auto event = StoreEvent::Find(StoreRules::GetStoreInfoList(tab, 0)))
            badge.ShowText(StoreEvent::GetMark(*event));
        else
            badge.ShowDot(HasNews(tab));
    }
}

}  // namespace vyr
