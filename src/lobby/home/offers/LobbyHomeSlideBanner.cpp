/*
 * Fills the sliding banners of the home screen and opens the matching scene on a tap. FindBanners
 * gathers candidates from four sources into plain LobbyHomeBanner values and sorts them;
 * RefreshBanner gives each value to one entry of the slide together with its tap action. A banner
 * keeps a class id, not a schedule, so ClickBanner looks the schedule up again in the player's
 * lists. If it finds that the offer is over, it tells the player and builds the row anew.
 */
#include "lobby/home/offers/LobbyHomeSlideBanner.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/LobbyBannerInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/StepPackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeSlideBanner)
COMPONENT(vyr::LobbyHomeSlideBannerObj)

namespace vyr {

using BannerType = LobbyHomeSlideBannerType;
using LanguageType = LanguageManager::LanguageType;

// ---- what is on offer ----

std::vector<LobbyHomeBanner> LobbyHomeSlideBanner::FindBanners() {
    const ClientPlayerInstance& player = *MyPlayer();
    std::vector<LobbyHomeBanner> banners;
    // The one gate for all four sources: a banner id of 0 means that the thing has no banner and
    // is left out. An id without a row in the banner table is still added, with priority 0.
    auto add = [&](BannerType type, int32_t classId, int32_t bannerId, LanguageType nameType) {
        if (bannerId == 0) return;
        const LobbyBannerInfo* banner = InfoManager::LobbyBannerInfos().Find(bannerId);
        banners.push_back(
            {type, classId, bannerId, banner ? banner->Priority : 0, LanguageManager::GetTypeText(nameType, classId)});
    };
    // Step packages are taken from the info table and not from a schedule list; IsOffered decides
    // on each with the player's own list at hand.
    for (const auto& [classId, info] : InfoManager::StepPackageInfos()) {
        if (StepPackageInstance::IsOffered(player.StepPackageList, *info))
            add(BannerType::StepPackage, classId, info->LobbyBannerId, LanguageType::StepPackageName);
    }
    for (const auto& [id, schedule] : player.PackageScheduleList) {
        const PackageInfo* info = InfoManager::PackageInfos().Find(schedule->PackageClassId);
        if (info && info->GroupId == PackageGroup::Store && schedule->StartDate <= InfoManager::Now())
            add(BannerType::Package, info->ClassId, info->LobbyBannerId, LanguageType::PackageName);
    }
    for (const auto& [id, schedule] : player.GachaScheduleList) {
        const GachaInfo* info = InfoManager::GachaInfos().Find(schedule->ClassId);
        if (info && TimeTexts::IsRunning(*schedule))
            add(BannerType::Gacha, info->ClassId, info->LobbyBannerId, LanguageType::GachaName);
    }
    for (const auto& schedule : player.GoodMakeScheduleList) {
        const GoodsMakeInfo* info = InfoManager::GoodMakeInfos().Find(schedule->GoodsMakeClassId);
        if (info && TimeTexts::IsRunning(*schedule))
            add(BannerType::GoodsMake, info->ClassId, info->LobbyBannerId, LanguageType::GoodMakeName);
    }
    // Highest priority first, and stable, so equal ones keep the order of the loops above.
    // Example: a step package with 5, a package with 10 and a draw with 5 come out as package,
    // step package, draw.
    std::ranges::stable_sort(banners, std::greater(), &LobbyHomeBanner::Priority);
    return banners;
}

void LobbyHomeSlideBanner::RefreshBanner() {
    std::vector<LobbyHomeBanner> banners = FindBanners();
    slide->Show(_objList, banners.size(), [&](size_t i, LobbyHomeSlideBannerObj& entry) {
        // The tap action holds its own copy of the banner, because the local list is gone by the
        // time the player taps.
        entry.Set(banners[i], [this, banner = banners[i]] { ClickBanner(banner); });
    });
}

// ---- one banner ----

void LobbyHomeSlideBannerObj::Set(const LobbyHomeBanner& banner, std::function<void()> clicked) {
    _clicked = std::move(clicked);
    // The picture depends on the language. Example: a BannerId of 12 and a language code named En
    // give a path ending in _12_en.
    ResourceManager::SetExternalTexture(*imgTexture, "LobbyHomeBanner/lobbyhomebanner_" +
                                                         std::to_string(banner.BannerId) + "_" +
                                                         ToLower(EnumName(LanguageManager::Code())));
    nameLabel->SetText(banner.Name);
}

// ---- a tap ----

void LobbyHomeSlideBanner::ClickBanner(const LobbyHomeBanner& banner) {
    const ClientPlayerInstance& player = *MyPlayer();
    // The shared end of each branch: either the scene changes, or a toast names the reason and
    // RefreshBanner builds the row again from the current lists.
    auto open = [this](bool isOver, LanguageKey over, SceneType scene, ISceneArg arg) {
        if (!isOver) return LobbyManager::GetInstance()->ChangeLobbyScene(scene, std::move(arg));
        FrontUiManager::ShowToast(LanguageManager::GetText(over));
        RefreshBanner();
    };
    const SceneLobbyStoreArg packages{.InitTabType = StoreTabType::Package};
    // There is no schedule to test here, so isOver is simply false and the toast key goes unread.
    if (banner.Type == BannerType::StepPackage)
        return open(false, LanguageKey::PackageScheduleEnd, SceneType::LobbyStore, packages);
    if (banner.Type == BannerType::Package) {
        for (const auto& [id, schedule] : player.PackageScheduleList) {
            // The first schedule of the same class decides. If the list no longer holds one, the
            // loop runs out and the tap does nothing.
            if (schedule->PackageClassId == banner.ClassId)
                return open(!TimeTexts::IsRunning(*schedule), LanguageKey::PackageScheduleEnd,
                            SceneType::LobbyStore, packages);
        }
    }
    if (banner.Type == BannerType::Gacha) {
        for (const auto& [id, schedule] : player.GachaScheduleList) {
            // The banner knows only the class, while the scene wants the id of the schedule, which
            // is taken from the match found here.
            if (schedule->ClassId == banner.ClassId)
                return open(!TimeTexts::IsRunning(*schedule), LanguageKey::GachaScheduleEnd,
                            SceneType::LobbyGacha, SceneLobbyGachaArg{.InitScheduleId = schedule->Id});
        }
    }
    if (banner.Type == BannerType::GoodsMake) {
        for (const auto& schedule : player.GoodMakeScheduleList) {
            // The same way as for draws: the class leads to the schedule, and its id tells the
            // scene where to begin.
            if (schedule->GoodsMakeClassId == banner.ClassId)
                return open(!TimeTexts::IsRunning(*schedule), LanguageKey::GoodMakeScheduleEnd,
                            SceneType::LobbyGoodMake, SceneLobbyGoodsMakeArg{.InitScheduleId = schedule->Id});
        }
    }
}

}  // namespace vyr
