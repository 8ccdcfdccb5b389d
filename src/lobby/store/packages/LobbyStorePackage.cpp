/*
 * Shows the packages of one group in three rows: step packages, offers that opened for the player,
 * and scheduled packages. RefreshCurrentSchedule looks up all three and fills the cards; Show,
 * news of the player and the check each second lead to it. _offers and _schedules keep what is on
 * show, so that the check can tell whether anything changed. Offers and schedules are bought
 * through Buy, step packages in a popup of their own, and both pass on the function from Init.
 */
#include "lobby/store/packages/LobbyStorePackage.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/StepPackageInfo.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "lobby/store/packages/LobbyStorePackageObj.h"
#include "lobby/store/packages/LobbyStorePackagePopupObj.h"
#include "lobby/store/packages/LobbyStoreStepPackageObj.h"
#include "lobby/store/packages/PopupStepPackage.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStorePackage)

namespace vyr {

void LobbyStorePackage::Init(std::function<void(const Gains&)> rewarded) {
    _rewarded = std::move(rewarded);
    PlayerNews::Listen(this, {PlayerPart::Store, PlayerPart::Level}, &LobbyStorePackage::Refresh);
    Hide();
}

void LobbyStorePackage::OnEnable() { StartRoutine(CoUpdate()); }

void LobbyStorePackage::Show(PackageGroup group) {
    // Set before the refresh, because what is found for each row depends on the group.
    _group = group;
    On();
    RefreshCurrentSchedule();
    // After the refresh, so that the view returns to the start of the new content and not of the
    // old.
    scrollView->ResetPosition();
}

void LobbyStorePackage::Refresh() {
    // Hidden, it skips the news; Show looks everything up anyway.
    if (IsActive() && MyPlayer()) RefreshCurrentSchedule();
}

// ---- what is for sale ----

std::vector<const StepPackageInfo*> LobbyStorePackage::FindStepPackages() const {
    std::vector<const StepPackageInfo*> found;
    // Step packages belong to the general store alone; for another group the row stays empty.
    if (_group != PackageGroup::Store) return found;
    for (const auto& [classId, info] : InfoManager::StepPackageInfos()) {
        if (StepPackageInstance::IsOffered(MyPlayer()->StepPackageList, *info)) found.push_back(info);
    }
    return found;
}

// Those that open by themselves (of no store) lead here, too.
LobbyStorePackage::Offers LobbyStorePackage::FindOffers() const {
    Offers found;
    if (_group != PackageGroup::Store) return found;
    for (const auto& [classId, offer] : MyPlayer()->PackagePopupList) {
        const PackageInfo* info = InfoManager::PackageInfos().Find(classId);
        // An offer whose package is missing from the tables is passed over, as is one that belongs
        // to the store of a mode.
        bool isHere = info && (info->GroupId == PackageGroup::Store || info->GroupId == PackageGroup::None);
        if (isHere && StoreRules::IsOpenPackagePopup(*offer, InfoManager::Now())) found.push_back(offer);
    }
    return found;
}

// The store of an event has packages of its own for each.
static bool IsOfRunningEvent(int32_t packageClassId) {
    // Without a running event, or with one missing from the tables, info is null and no package
    // counts, which leaves the event store without scheduled packages.
    auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    const ActEventInfo* info = event ? InfoManager::ActEventInfo().Find(event->ActEventClassId) : nullptr;
    return info && info->PackageIds.Contains(packageClassId);
}

// Static, as it needs only the group: the banner starts from the same list and narrows it further.
LobbyStorePackage::Schedules LobbyStorePackage::FindSchedules(PackageGroup group) {
    Schedules found;
    for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList) {
        bool isHere = group != PackageGroup::EventStore || IsOfRunningEvent(schedule->PackageClassId);
        if (isHere && StoreRules::IsShowAblePackageSchedule(*schedule, group)) found.push_back(schedule);
    }
    // The sort must come before the partition, which keeps the order within both halves.
    // Priorities 9 (sold out), 7, 5 (sold out) and 3 become 7, 3, 9, 5: what can be bought leads,
    // each half by falling priority.
    std::ranges::stable_sort(found, std::greater(), &PackageScheduleInstance::Priority);
    std::ranges::stable_partition(
        found, [](const auto& schedule) { return StoreRules::IsCanBuyPackage(*schedule); });
    return found;
}

void LobbyStorePackage::RefreshCurrentSchedule() {
    std::vector<const StepPackageInfo*> steps = FindStepPackages();
    _offers = FindOffers();
    _schedules = FindSchedules(_group);
    // The vector of steps ends with this method, but each card gets the entry of the tables that
    // it points to, not a place in the vector. Init comes before Set for each card, so that it has
    // its action before its content.
    _stepObjList.Show(*stepPattern, int(steps.size()), [&](int i, LobbyStoreStepPackageObj& obj) {
        obj.Init([this](const StepPackageInfo& info) { ClickStepPackage(info); });
        obj.Set(*steps[size_t(i)]);
    });
    _popupObjList.Show(*popupPattern, int(_offers.size()), [&](int i, LobbyStorePackagePopupObj& obj) {
        obj.Init([this](const PackagePopupInstance& offer) { Buy(offer.PackageClassId); });
        obj.Set(_offers[size_t(i)]);
    });
    _packageObjList.Show(*packagePattern, int(_schedules.size()), [&](int i, LobbyStorePackageObj& obj) {
        obj.Init([this](const PackageScheduleInstance& schedule) { BuyPackage(schedule); });
        obj.Set(_schedules[size_t(i)]);
    });
    stepRow->SetActive(!steps.empty());
    popupRow->SetActive(!_offers.empty());
    packageRow->SetActive(!_schedules.empty());
    // Shows only when all three rows are empty.
    emptyLabel->SetActive(steps.empty() && _offers.empty() && _schedules.empty());
    // Last, since switching rows on or off changes where the others belong.
    LayOutAgain(*scrollView->GetObject());
}

// Packages come and go while the store is open.
Routine LobbyStorePackage::CoUpdate() {
    while (true) {
        co_await Seconds(1);
        // Tested after the wait, so that a missing player doesn't turn this into a loop without
        // pause.
        if (!MyPlayer()) continue;
        // A new or ended package calls for a full rebuild, which sets the cards afresh, so the
        // rest is skipped. Step packages aren't compared; they follow the news, or come along with
        // a rebuild.
        if (FindOffers() != _offers || FindSchedules(_group) != _schedules) {
            RefreshCurrentSchedule();
            continue;
        }
        // With the same packages on show, only times and counts are renewed and the cards stay as
        // they are.
        for (int i = 0; i < _popupObjList.Count(); i++) _popupObjList[i].RefreshRemainTime();
        for (int i = 0; i < _packageObjList.Count(); i++) {
            _packageObjList[i].RefreshBuyCount();
            _packageObjList[i].RefreshRemainTime();
        }
    }
}

// ---- the way to one of them ----

Object* LobbyStorePackage::FindCard(int32_t packageClassId) const {
    // Offers are searched first: a package that is both an offer and scheduled is found as the
    // offer. Step packages aren't searched.
    for (int i = 0; i < _popupObjList.Count(); i++) {
        if (_popupObjList[i].Package().PackageClassId == packageClassId) return _popupObjList[i].GetObject();
    }
    for (int i = 0; i < _packageObjList.Count(); i++) {
        if (_packageObjList[i].Schedule().PackageClassId == packageClassId)
            return _packageObjList[i].GetObject();
    }
    return nullptr;
}

void LobbyStorePackage::MoveFocusScroll(int32_t packageClassId) {
    // Any movement still under way is stopped first, since it would carry the view on from the
    // place set here. If the card isn't found, the view stays at its start.
    scrollView->Stop();
    scrollView->ResetPosition();
    const Object* card = FindCard(packageClassId);
    if (!card) return;
    // The card lies in a row, so both positions add up to its place in the content; half its width
    // leads from its centre to its left edge. A row at 100 and a card at 300, 200 wide, give a
    // place of 400 and a left edge of 300. With the content at 0 that is a move by -300.
    float place = card->Parent()->LocalPosition().x + card->LocalPosition().x;
    float left = place - card->GetComponent<Widget>()->Width() / 2;
    scrollView->MoveBy({scrollView->Content().x - left, 0, 0});
    // Cards near the end can't reach the left edge without leaving a gap behind them; this brings
    // the view back within its limits.
    scrollView->Restrict();
}

// ---- buying ----

void LobbyStorePackage::Buy(int32_t packageClassId) {
    // The package is bought by way of the store entry that sells it. Without one there is no price
    // to confirm, and the player is told that the sale is over.
    const StoreInfo* sale = StoreRules::FindSaleOf(GoodType::Package, packageClassId);
    if (!sale) return FrontUiManager::ShowToast(LanguageKey::PackageScheduleEnd);
    PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = sale, .isSingle = true, .rewarded = _rewarded});
}

void LobbyStorePackage::BuyPackage(const PackageScheduleInstance& schedule) {
    DateTime now = InfoManager::Now();
    // The end is tested first and has a message; a package that hasn't begun yet is passed over in
    // silence. At the very moment of EndDate it can still be bought.
    if (now > schedule.EndDate) return FrontUiManager::ShowToast(LanguageKey::PackageScheduleEnd);
    if (now < schedule.StartDate) return;
    if (!StoreRules::IsCanBuyPackage(schedule)) return FrontUiManager::ShowToast(LanguageKey::PackageMaxBuy);
    Buy(schedule.PackageClassId);
}

void LobbyStorePackage::ClickStepPackage(const StepPackageInfo& info) {
    // The popup keeps a pointer, so info must outlive it. It does as an entry of the tables, which
    // is what the cards are given.
    PopupManager::Show<PopupStepPackage>({.package = &info, .rewarded = _rewarded});
}

}  // namespace vyr
