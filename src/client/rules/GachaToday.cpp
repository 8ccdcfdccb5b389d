// Whether a draw costs nothing, or less, today.
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"

namespace vyr {

bool GachaRules::IsFreeGacha(const GachaScheduleInstance& schedule, DateTime now) {
    const auto* gacha = MyPlayer()->PlayerGachaList.Find(schedule.Id);
    // A player without a record has not used the free draw yet. Otherwise the last free draw must
    // lie on another day than now.
    return schedule.OneDayFree &&
           (!gacha || !CommonDataTypeExtension::IsSameDay((*gacha)->LastFreeDate, now));
}

bool GachaRules::IsDiscountBillingGacha(const GachaScheduleInstance& schedule, DateTime now) {
    const GachaInfo* info = InfoManager::GachaInfos().Find(schedule.ClassId);
    // A first purchase can only be cheaper when it has a billing id of its own.
    if (!info || info->PriceType != PropertyType::Billing || schedule.FirstBillingId == schedule.BillingId)
        return false;
    if (ClientHost::Get().IsDailyCheckGacha(schedule.Id)) return false;
    const auto* billing = MyPlayer()->PlayerGachaBillingList.Find(schedule.Id);
    // No record means nothing bought yet, so the first purchase is still open.
    if (!billing) return true;
    (*billing)->RefreshBuyCount(schedule.ResetType, now);
    // Read only after the refresh, since the stored count may belong to an earlier period.
    return (*billing)->BuyCount == 0;
}

}  // namespace vyr
