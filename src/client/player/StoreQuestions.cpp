// What is asked of the stores and gachas. Their records stand in StoreState.cpp and GachaState.cpp.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/PackageQuickMoveInfo.h"
#include "net/web/AccountMessages.h"

namespace vyr {

// The argument is read as the key of a quick-move row, whose PackageIds then decide, or without
// such a row as the package class itself. If row 7 lists 101 and 102, then 7 gives the first of
// them in PackageScheduleList that can be bought now; without a row 7, only a schedule of package
// 7 fits.
int32_t StoreState::GetPackageId(uint32_t moveSceneIdx2) const {
    int32_t classId = static_cast<int32_t>(moveSceneIdx2);
    const PackageQuickMoveInfo* quickMove = InfoManager::PackageQuickMoveInfos().Find(classId);
    for (const auto& [id, schedule] : PackageScheduleList) {
        int32_t package = schedule->PackageClassId;
        bool isMeant = quickMove ? quickMove->PackageIds.Contains(package) : package == classId;
        if (isMeant && schedule->IsInSchedule(InfoManager::Now()) && StoreRules::IsCanBuyPackage(*schedule))
            return package;
    }
    return -1;
}

bool GachaState::IsUseGachaTicket(const GachaScheduleInstance& schedule, GachaBuyType buyType) const {
    const auto& property = PlayerOf(this).Property;
    // Without the property there is no ticket count to check, so the answer is false.
    return property &&
           schedule.CheckTicketPossible(buyType, property->GetProperty(PropertyType::GachaTicket));
}

void GachaState::RefreshGachaLogList(std::function<void(bool)> end) {
    if (!end) end = [](bool) {};
    // Only a successful answer sets the lock here; after a refusal the next call asks again.
    if (GachaLogRefreshLock) return end(true);
    Ask(
        WebRequestLogGachaGet(),
        [=](const WebResponseLogGachaGet& answer) {
            MyPlayer()->SetGachaLogRefreshLock(true);
            MyPlayer()->GachaLogList = answer.LogGachaList.Items();
            end(true);
        },
        [=](int32_t error) {
            ShowRefusal(error);
            end(false);
        });
}

}  // namespace vyr
