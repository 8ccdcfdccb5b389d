/*
 * Runs the store of one game mode: its counters of money, its banner and picture, and its tabs.
 * InitDetail settles the mode from the scene's argument, sets up the three lists, draws the mode
 * and then opens a tab; UpdateTab shows exactly one of the lists for it. Purchases in any list
 * report back through one callback that makes the counters run up, while spending arrives as news
 * about the purse. The lists must be set up before the tabs are made, since goodsList decides
 * which tabs have something to sell.
 */
#include "lobby/store/modes/LobbyStoreSpecialManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RewardDisplay.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreTabs.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/store/PopupStoreMove.h"
#include "lobby/store/modes/LobbyStoreSpecialGoods.h"
#include "lobby/store/modes/LobbyStoreSpecialModeObjGachaMileage.h"
#include "lobby/store/modes/LobbyStoreSpecialModeObjNormal.h"
#include "lobby/store/modes/LobbyStoreSpecialPropertyObj.h"
#include "lobby/store/modes/LobbyStoreSpecialVyrTvUnit.h"
#include "lobby/store/packages/LobbyStoreBanner.h"
#include "lobby/store/packages/LobbyStorePackage.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStoreSpecialManager)

namespace vyr {

// Gives null when no event is running at this moment, so the result has to be checked.
static std::shared_ptr<ActEventScheduleInstance> RunningEvent() {
    return MyPlayer()->GetActEventSchedule(InfoManager::Now());
}

std::string LobbyStoreSpecialManager::BackMainText() const {
    return GameTexts::GetStoreSpecialModeBackBtnName(_modeType);
}

void LobbyStoreSpecialManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbyStoreSpecialArg>();
    SceneLobbyStoreSpecialArg opened = arg ? *arg : SceneLobbyStoreSpecialArg();
    // A scene opened without an argument, or without a mode, becomes the PvP store.
    _modeType = opened.InitModeType == ModeStoreType::None ? ModeStoreType::PvP : opened.InitModeType;
    _mode = ModeStore::Of(_modeType);
    auto event = RunningEvent();
    bool isOfEvent = _modeType == ModeStoreType::Event;
    // An event named by the opener is kept; the running one only fills the gap.
    if (isOfEvent && opened.ActEventClassId == 0 && event) opened.ActEventClassId = event->ActEventClassId;

    // Shared by the three lists, so gains are shown by the counters whichever list they were
    // bought in.
    auto rewarded = Bound(this, &LobbyStoreSpecialManager::PlaySpecialPropertyObj);
    // Outside the event store the id is 0, so the goods are not limited to one event.
    goodsList->Init(isOfEvent ? opened.ActEventClassId : 0, rewarded);
    packageList->Init(rewarded);
    vyrTvUnitList->Init(rewarded);
    // Kept until a tab with packages is shown, as there is nothing to scroll to before that.
    _targetPackageId = opened.TargetStoreClassId;
    ShowMode();
    PlayerNews::Listen(this, {PlayerPart::Purse}, &LobbyStoreSpecialManager::TakeSpending);
    // The mode is already drawn at this point, but no tabs are made; the player gets the message
    // and is taken back.
    if (isOfEvent && !event) {  // its gold is worth nothing now
        return FrontUiManager::ShowCommonPopup("",
                                               LanguageManager::GetText(LanguageKey::ActEventScheduleEmpty),
                                               Bound(this, &LobbyStoreSpecialManager::BackDetail));
    }
    if (_mode.Tabs.empty()) return;
    MakeTabs();
    // Every tab of the mode may have been dropped for want of goods, and the code below needs at
    // least one.
    if (_tabTypes.empty())
        return FrontUiManager::ShowCommonPopup("", "tab empty",
                                               Bound(this, &LobbyStoreSpecialManager::BackDetail));
    // The wanted tab may have been dropped or belong to another mode; then the first one opens.
    bool isThere = std::ranges::count(_tabTypes, opened.InitTabType) > 0;
    UpdateTab(isThere ? opened.InitTabType : _tabTypes[0]);
}

// Also runs from the two messages in InitDetail. The alarms checked again are those that MakeTabs
// attaches to the equipment tabs.
void LobbyStoreSpecialManager::BackDetail() {
    LobbyScene::BackDetail();
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::StorePvpRandomEquipment);
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::StoreTournamentRandomEquipment);
}

// ---- what is this store, and which money does it take ----

std::vector<RewardGoodFixed> LobbyStoreSpecialManager::FindMoney() const {
    std::vector<RewardGoodFixed> money;
    for (PropertyType type : _mode.Money) money.push_back({GoodType::Property, int32_t(type), 0, 0});
    auto event = _modeType == ModeStoreType::Event ? RunningEvent() : nullptr;
    // Event gold is told apart by the schedule's Id, not by the event's class id. It is missing
    // when no event is running, so an event store may have fewer counters.
    if (event) money.push_back({GoodType::ActEventGold, int32_t(event->Id), 0, 0});
    return money;
}

void LobbyStoreSpecialManager::ShowMode() {
    std::vector<RewardGoodFixed> money = FindMoney();
    _storePropertyList.Show(*propertyPattern, int(money.size()),
                            [&](int i, LobbyStoreSpecialPropertyObj& obj) { obj.Init(money[size_t(i)]); });
    LayOutAgain(*propertyRow);

    titleLabel->SetText(GameTexts::GetStoreSpecialModeTitle(_modeType));
    textLabel->SetText(GameTexts::GetStoreSpecialModeText(_modeType));
    groundSprite->SetName(_mode.Ground);
    // Each turn overwrites the picture, and the first money that is not RubyCommon ends the loop.
    // For RubyCommon followed by another property the other one stays; if rubies are all there is,
    // they stay.
    for (const RewardGoodFixed& one : money) {  // its own, not the rubies that it takes, too
        moneySprite->SetName(RewardDisplay::GetGoodImgName(one.Type, one.TypeValue, one.TypeValue2));
        if (one.TypeValue != int32_t(PropertyType::RubyCommon)) break;
    }
    // Connected before Init, so that a change reported during Init would not be missed.
    storeBanner->Changed.Add(this, &LobbyStoreSpecialManager::ShowModePicture);
    storeBanner->Init(_mode.PackageGroup(), Bound(packageList.Get(), &LobbyStorePackage::BuyPackage));
    if (_modeType == ModeStoreType::GachaMileage) modeObjGachaMileage->Show();
}

// Packages that are featured, or else the store's money and two of the team.
void LobbyStoreSpecialManager::ShowModePicture() {
    bool isOfMileage = _modeType == ModeStoreType::GachaMileage;
    bool isNormal = storeBanner->IsEmpty() && !isOfMileage;
    // With no counters ShowMode has set no picture name, so there is no money to show.
    moneySprite->SetActive(isNormal && _storePropertyList.Count() > 0);
    isNormal ? modeObjNormal->Show() : modeObjNormal->Hide();
    // The mileage picture is turned on in ShowMode; here it is only turned off for the other
    // modes.
    if (!isOfMileage) modeObjGachaMileage->Hide();
}

void LobbyStoreSpecialManager::ClickStoreListBtn() { PopupManager::Show<PopupStoreMove>(_modeType); }

// ---- tabs ----

void LobbyStoreSpecialManager::MakeTabs() {
    std::vector<std::string> names;
    for (StoreTabType tab : _mode.Tabs) {
        // These tabs are not filled from goodsList, so asking it for goods would wrongly drop
        // them.
        bool isAlwaysThere =
            StoreTabs::PackagesOf(tab) != PackageGroup::None || tab == StoreTabType::BettingVyrTvUnitSell;
        if (!isAlwaysThere && !goodsList->HasGoods(tab)) continue;
        // Type and name are added together, so a tab's position in the row is also its index in
        // _tabTypes.
        _tabTypes.push_back(tab);
        names.push_back(GameTexts::GetStoreSpecialTabTypeName(tab));
    }
    tabs->SetTabs(names);
    // Connected after SetTabs, and before InitDetail selects the first tab through UpdateTab.
    tabs->Chosen.Add(this, &LobbyStoreSpecialManager::ClickTab);
    for (int i = 0; i < tabs->Count(); i++) {
        StoreTabType tab = _tabTypes[size_t(i)];
        if (tab == StoreTabType::PvPEquipment)
            NewAlarmManager::GetInstance().Watch(AlarmType::StorePvpRandomEquipment, (*tabs)[i]);
        if (tab == StoreTabType::TournamentEquipment)
            NewAlarmManager::GetInstance().Watch(AlarmType::StoreTournamentRandomEquipment, (*tabs)[i]);
    }
}

void LobbyStoreSpecialManager::UpdateTab(StoreTabType tabType) {
    // Choosing the open tab again does nothing, which also ends the matter if Select below reports
    // the choice back.
    if (tabType == _currentStoreTabType) return;
    _currentStoreTabType = tabType;
    // The type must be in _tabTypes; otherwise the index would be one past the last tab.
    tabs->Select(int(std::ranges::find(_tabTypes, tabType) - _tabTypes.begin()));
    PackageGroup packageGroup = StoreTabs::PackagesOf(tabType);
    explanationLabel->SetActive(packageGroup == PackageGroup::None);
    explanationLabel->SetText(GameTexts::GetStoreSpecialTabTypeText(tabType));
    // All three go off first, so each branch below only has to show its own.
    goodsList->Hide();
    packageList->Hide();
    vyrTvUnitList->Hide();
    if (tabType == StoreTabType::BettingVyrTvUnitSell) return vyrTvUnitList->Show();
    if (packageGroup == PackageGroup::None) return goodsList->Show(tabType);
    packageList->Show(packageGroup);
    // exchange clears the target as it is read, so the scroll happens for the first package tab
    // shown and not on later visits.
    if (int32_t target = std::exchange(_targetPackageId, 0)) packageList->MoveFocusScroll(target);
}

// ---- the counters ----

void LobbyStoreSpecialManager::RefreshSpecialProperty() {
    for (int i = 0; i < _storePropertyList.Count(); i++) _storePropertyList[i].Refresh();
}

void LobbyStoreSpecialManager::TakeSpending() {
    // News may still arrive when there is no player, and the counters have nothing to read then.
    if (!MyPlayer()) return;
    for (int i = 0; i < _storePropertyList.Count(); i++) _storePropertyList[i].TakeSpending();
}

void LobbyStoreSpecialManager::PlaySpecialPropertyObj(const Gains& gains) {
    // The goods go to the routine by value, because it goes on after this call, when gains may be
    // gone.
    StartRoutine(CoPlaySpecialPropertyObj(gains.Goods));
}

Routine LobbyStoreSpecialManager::CoPlaySpecialPropertyObj(std::vector<RewardGoodShowData> rewards) {
    // Lives as long as the routine, so it is held until the last counter has finished.
    ScreenLock lock;
    std::vector<RoutineHandle> flights;
    for (int i = 0; i < _storePropertyList.Count(); i++) {
        LobbyStoreSpecialPropertyObj& counter = _storePropertyList[i];
        // Rewards sent by mail are not in the purse yet, so they don't make a counter run.
        bool hasGained = std::ranges::any_of(
            rewards, [&](const RewardGoodShowData& one) { return !one.IsMail && counter.IsFor(one.Reward); });
        if (hasGained) flights.push_back(counter.CountUp());
    }
    // The handles are all gathered before the first wait, so the counters need not run one after
    // another. For runs of 1 and 2 seconds side by side, the wait is 2 seconds, not 3.
    for (const RoutineHandle& flight : flights) co_await flight;
    // Brings every counter up to date, including those that gained nothing.
    RefreshSpecialProperty();
}

}  // namespace vyr
