/*
 * Chooses the packages that a store features and keeps the slide in step with them. Init sets
 * group and buy action and fills the slide; from then on news of the player and a check each
 * second go through Refresh, which rebuilds only if the choice has changed. _schedules is what the
 * slide shows, and its entries are filled from it by index.
 */
#include "lobby/store/packages/LobbyStoreBanner.h"

#include <algorithm>

#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/store/packages/LobbyStorePackage.h"
#include "ui/pieces/FillPicture.h"

COMPONENT(vyr::LobbyStoreBanner)
COMPONENT(vyr::LobbyStoreBannerObj)

namespace vyr {

// Relies on the package of a schedule being in the tables; callers get a reference and make no
// test.
static const PackageInfo& InfoOf(const std::shared_ptr<PackageScheduleInstance>& schedule) {
    return *InfoManager::PackageInfos().At(schedule->PackageClassId);
}

void LobbyStoreBanner::Init(PackageGroup group, LobbyStoreBannerObj::BuyAction buyAction) {
    _group = group;
    _buyAction = std::move(buyAction);
    PlayerNews::Listen(this, {PlayerPart::Store, PlayerPart::Level}, &LobbyStoreBanner::Refresh);
    RefreshCurrentSchedule();
}

void LobbyStoreBanner::OnEnable() { StartRoutine(CoPackageScheduleCheck()); }

LobbyStoreBanner::Schedules LobbyStoreBanner::FindSchedules() const {
    Schedules found = LobbyStorePackage::FindSchedules(_group);
    // The list of the store may hold packages that are sold out or still to come. Here they drop
    // out, as do those without a banner picture, whose id is 0.
    std::erase_if(found, [](const auto& schedule) {
        return InfoOf(schedule).StoreBannerId == 0 || !StoreRules::IsCanBuyPackage(*schedule) ||
               schedule->StartDate > InfoManager::Now();
    });
    // Highest priority first, then highest efficiency. Pairs of (3, 2.0), (5, 0.2) and (5, 0.8)
    // end up as (5, 0.8), (5, 0.2), (3, 2.0); full ties keep their order.
    std::ranges::stable_sort(found, std::greater(), [](const auto& schedule) {
        return std::pair(schedule->Priority, InfoOf(schedule).Efficiency);
    });
    // A negative maximum becomes 0 and shows none. Cast directly to size_t, it would be a huge
    // number and cut nothing off.
    size_t most = size_t(std::max(ClientConstantInfo::Shop.ShowPackageBannerMaxCount, 0));
    if (found.size() > most) found.resize(most);
    return found;
}

void LobbyStoreBanner::RefreshCurrentSchedule() {
    _schedules = FindSchedules();
    // Runs when _schedules is already new, so a listener can ask IsEmpty, but before the slide is
    // filled.
    Changed.Run();
    slide->Show(_objList, _schedules.size(),
                [this](size_t i, LobbyStoreBannerObj& entry) { entry.Set(_schedules[i], _buyAction); });
}

void LobbyStoreBanner::Refresh() {
    // Without a buy action Init hasn't run, and there is nothing to renew. The lists are compared
    // by pointer and order, so a change inside a schedule that stays in place doesn't rebuild the
    // slide.
    if (MyPlayer() && _buyAction && FindSchedules() != _schedules) RefreshCurrentSchedule();
}

// Packages come and go while the store is open.
Routine LobbyStoreBanner::CoPackageScheduleCheck() {
    while (true) {
        co_await Seconds(1);
        Refresh();
    }
}

// ---- a package ----

void LobbyStoreBannerObj::Set(std::shared_ptr<PackageScheduleInstance> schedule, BuyAction buyAction) {
    _schedule = std::move(schedule);
    _buyAction = std::move(buyAction);
    const PackageInfo& package = InfoOf(_schedule);
    constexpr float person = 0.33f;  // who is whole where the goods are cut
    FillPicture(*imgTexture, "StorePackageBanner/storepackagebanner_" + std::to_string(package.StoreBannerId),
                person);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::PackageName, package.ClassId));
    bool isJapanese = LanguageManager::Code() == LanguageManager::LanguageCode::Jpn;
    efficiencyObj->SetActive(package.Efficiency > 0 && !isJapanese);
    // Efficiency is a fraction: 0.5 reads as 50%. The text is set even when its object is off.
    efficiencyLabel->SetText(FormatText("{0} {1:0}%", LanguageManager::GetText(LanguageKey::Efficiency),
                                        package.Efficiency * 100));
}

}  // namespace vyr
