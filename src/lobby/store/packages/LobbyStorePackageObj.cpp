/*
 * Fills the card of a scheduled package. Set keeps the shared schedule and draws the fixed part
 * through the base card, then the two parts that change with time and purchases. Both refreshes
 * read the kept schedule, so Set has to come before either.
 */
#include "lobby/store/packages/LobbyStorePackageObj.h"

#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/store/LimitText.h"

COMPONENT(vyr::LobbyStorePackageObj)

namespace vyr {

// The store of an event ends with it, and says so itself.
static bool IsOfEvent(const PackageScheduleInstance& schedule) {
    return InfoManager::PackageInfos().At(schedule.PackageClassId)->GroupId == PackageGroup::EventStore;
}

void LobbyStorePackageObj::Set(std::shared_ptr<PackageScheduleInstance> schedule) {
    _schedule = std::move(schedule);
    ShowPackage(*InfoManager::PackageInfos().At(_schedule->PackageClassId));
    RefreshBuyCount();
    RefreshRemainTime();
}

void LobbyStorePackageObj::RefreshBuyCount() {
    // A limit of 0 hides only the label; whether the card is marked as sold out is asked of
    // StoreRules apart from it.
    int32_t most = _schedule->MaxBuyCount;
    limitLabel->SetActive(most > 0);
    limitLabel->SetText(LimitText(_schedule->ResetType, StoreRules::GetLeftCount(*_schedule), most));
    soldOutObj->SetActive(!StoreRules::IsCanBuyPackage(*_schedule));
}

void LobbyStorePackageObj::RefreshRemainTime() {
    TimeSpan untilOpen = _schedule->StartDate - InfoManager::Now();
    openObj->SetActive(untilOpen.Ticks() > 0);
    openLabel->SetText(
        LanguageManager::GetText(LanguageKey::PackageOpenRemainText, TimeTexts::GetTimeString(untilOpen)));
    ShowRemainTime(_schedule->EndDate);
    // Has to follow ShowRemainTime, which switches remainTimeObj on for an end that is near.
    if (IsOfEvent(*_schedule)) remainTimeObj->Off();
}

}  // namespace vyr
