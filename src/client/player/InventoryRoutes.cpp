/*
 * Tells whether the player can get a good from a stage that is open to them. The ordinary and
 * hidden stages are tried first, and only if none fits, those of the act event that runs now.
 */
#include "client/ClientPlayerInstance.h"
#include "client/rules/ItemRoutes.h"
#include "client/rules/StageOrder.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"

namespace vyr {

bool Inventory::IsGetAbleItemFromStage(GoodType type, int32_t typeValue1, int32_t typeValue2) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    auto isOpenStage = [&](const ItemGetStageData& route) {
        // A hidden stage is looked up by its act, any other by its own class id.
        return route.IsHidden
                   ? StageClearInstance::IsOpenedHiddenStage(player.StageClearList, route.ActClassId)
                   : StageClearInstance::IsOpenStage(player.StageClearList, route.StageClassId);
    };
    if (std::ranges::any_of(ItemRoutes::ItemGetWayStageList(type, typeValue1, typeValue2), isOpenStage))
        return true;
    auto schedule = player.GetActEventSchedule(InfoManager::Now());
    if (!schedule) return false;
    // The clears are kept by schedule, while the order of the stages below belongs to the event
    // class; the two ids must not be mixed up.
    const StageClears::Clears* clears = player.GetActEventStageClearList(schedule->Id);
    return std::ranges::any_of(ItemRoutes::ItemGetWayActEventList(type, typeValue1, typeValue2),
                               [&](const ItemGetActEventData& route) {
                                   return StageOrder::IsOpenActEventStage(schedule->ActEventClassId, clears,
                                                                          route.StageClassId);
                               });
}

}  // namespace vyr
