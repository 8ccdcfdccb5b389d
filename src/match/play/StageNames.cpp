/*
 * Makes the texts that name the stage of a match, its number and its title. The number is sought
 * in the day dungeon, then in the scheduled event stage, then in the act events, and last by the
 * general rule of StageOrder; the first that applies decides. A stage class missing from the stage
 * table gives an empty text in both functions.
 */
#include "match/play/StageNames.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ActEventInfo.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

static std::string StageWithNumber(int64_t number) {
    return LanguageManager::GetText(LanguageKey::Stage) + " " + std::to_string(number);
}

std::string GetStageNumber(const BattleStart& battle) {
    if (!InfoManager::StageInfos().Find(battle.StageClassId)) return {};
    if (battle.BattleType == BattleType::DayDungeon) {
        const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(battle.DayDungeonId);
        if (!dungeon) return {};
        // The index counts from 0 and the label from 1: the third id in the list gives 3.
        auto place = std::ranges::find(dungeon->StageIds, battle.StageClassId) - dungeon->StageIds.begin();
        return StageWithNumber(place + 1);
    }
    if (const auto* schedule = MyPlayer()->EventStageScheduleList.Find(battle.EventStageId)) {
        const EventStageInfo* event = InfoManager::EventStageInfos().Find((*schedule)->EventStageClassId);
        // A schedule whose event is not in the table ends the search with an empty text.
        return event ? StageWithNumber(StageOrder::GetEventStageStageNum(*event, battle.StageClassId)) : "";
    }
    for (const auto& [id, event] : InfoManager::ActEventInfo()) {
        // The first act event that contains the stage wins. Its act index counts from 0 but its
        // stage number is used as it is, so index 1 and stage 3 give "2-3".
        if (!event->GetEventCategoryFromStageClassId(battle.StageClassId)) continue;
        int32_t act = StageOrder::GetActEventStageActIndex(*event, battle.StageClassId);
        int32_t stage = StageOrder::GetActEventStageStageNum(*event, battle.StageClassId);
        return std::to_string(act + 1) + "-" + std::to_string(stage);
    }
    return StageOrder::GetStageTextByStageClassId(battle.StageClassId);
}

std::string GetStageName(const BattleStart& battle) {
    if (!InfoManager::StageInfos().Find(battle.StageClassId)) return {};
    return LanguageManager::GetTypeText(LanguageManager::LanguageType::StageName, battle.StageClassId);
}

}  // namespace vyr
