/*
 * Answers what a stage's surroundings decide: its stars, its neighbours, whether it may be entered
 * and whether its event still runs. Where a method branches, it looks at the act event first, then
 * at the event stages, and what is left falls to the day dungeon or the story. The two event ids
 * name schedules, so the event's table entry has to be looked up through the player. Clears picks
 * the list of wins on which the stars and the open state rest.
 */
#include "lobby/stage/StageEntrance.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/StageInfo.h"
#include "lobby/stage/StoryActs.h"

namespace vyr {

namespace {

using Groups = Array<ActEventInfo::DifficultyGroup>;

// Difficulties count from 1 and groups from 0, so difficulty 2 reads groups[1]. A difficulty
// without a group, or an act index past the last act, gives an empty list.
std::vector<int32_t> StagesOf(const Groups& groups, Difficulty difficulty, int32_t actIndex) {
    std::vector<int32_t> ids;
    int32_t group = static_cast<int32_t>(difficulty) - 1;
    if (group < 0 || group >= groups.Count() || actIndex >= groups[group].ActGroups.Count()) return ids;
    for (const ActInfo::ActStage& stage : groups[group].ActGroups[actIndex].Stages)
        ids.push_back(stage.StageClassId);
    return ids;
}

// Goes from the id of the schedule to the class id of the event. None when the player's list
// doesn't hold that schedule.
const EventStageInfo* EventStageOf(uint32_t scheduleId) {
    const auto* schedule = MyPlayer()->EventStageScheduleList.Find(scheduleId);
    return schedule ? InfoManager::EventStageInfos().Find((*schedule)->EventStageClassId) : nullptr;
}

// The hidden stage, if the act has one, comes last, behind those with stars.
std::vector<int32_t> StoryStages(const StageInfo& stage) {
    std::vector<int32_t> ids;
    const ActInfo* act = StoryActs::Find(stage.ActId);
    if (!act) return ids;
    for (const StageInfo* other : StoryActs::StagesWithStars(*act)) ids.push_back(other->ClassId);
    if (const StageInfo* hidden = StoryActs::HiddenStage(*act)) ids.push_back(hidden->ClassId);
    return ids;
}

}  // namespace

// Day dungeons share the list of the story. For the events it can be null, which callers must
// bear.
const StageClears::Clears* StageEntrance::Clears() const {
    if (ActEventId) return MyPlayer()->GetActEventStageClearList(ActEventId);
    if (EventStageId) return MyPlayer()->GetEventStageClearList(EventStageId);
    return &MyPlayer()->StageClearList;
}

// A list not there yet and a stage never won both count as 0 stars. Stage must be set.
int32_t StageEntrance::ClearStar() const {
    const StageClears::Clears* clears = Clears();
    const auto* clear = clears ? clears->Find(Stage->ClassId) : nullptr;
    return clear ? static_cast<int32_t>((*clear)->ClearStar.Get()) : 0;
}

bool StageEntrance::IsMastered() const {
    return ClearStar() == static_cast<int32_t>(StageClearInstance::Star::Star_All);
}

DropEventScheduleInstance::ModeType StageEntrance::DropMode() const {
    using Mode = DropEventScheduleInstance::ModeType;
    return ActEventId     ? Mode::ActEvent
           : EventStageId ? Mode::EventStage
           : DayDungeonId ? Mode::DayDungeon
                          : Mode::Stage;
}

// Only for a day dungeon, as the id is looked up without a check. With 3 tries a day, 1 bought and
// 2 used, 3 + 1 - 2 = 2 are left. Without a record of the player's own, none are used yet.
int32_t StageEntrance::LeftTryCount() const {
    const DayDungeonInfo& dungeon = *InfoManager::DayDungeonInfos().At(DayDungeonId);
    const auto& mine = MyPlayer()->PlayerDayDungeon;
    if (!mine) return dungeon.MaxTryCount;
    return dungeon.MaxTryCount + mine->GetDungeonExtraBuyCount(DayDungeonId) -
           mine->GetDungeonTryCount(DayDungeonId);
}

bool StageEntrance::IsOnSchedule() const {
    DateTime now = InfoManager::Now();
    if (ActEventId) {
        auto schedule = MyPlayer()->GetActEventSchedule(now);
        // Some event running now isn't enough: it must be the very schedule through which this
        // stage was entered.
        return schedule && schedule->Id == ActEventId;
    }
    if (EventStageId) {
        auto schedule = MyPlayer()->GetEventStageSchedule(now);
        return schedule && schedule->Id == EventStageId;
    }
    return true;
}

// For events, the difficulty and the act are found from the stage's own id, so the list stays
// within one act of one difficulty. An event that can't be found gives an empty list.
std::vector<int32_t> StageEntrance::Neighbours() const {
    int32_t id = Stage->ClassId;
    if (ActEventId) {
        const ActEventInfo* event = MyPlayer()->GetActEventInfo(ActEventId);
        const auto* category = event ? event->GetEventCategoryFromStageClassId(id) : nullptr;
        if (!category) return {};
        return StagesOf(category->DifficultyGroups, StageOrder::GetActEventStageDifficulty(*event, id),
                        StageOrder::GetActEventStageActIndex(*event, id));
    }
    if (EventStageId) {
        const EventStageInfo* event = EventStageOf(EventStageId);
        if (!event) return {};
        return StagesOf(event->DifficultyGroups, StageOrder::GetEventStageDifficulty(*event, id),
                        StageOrder::GetEventStageActIndex(*event, id));
    }
    if (IsDayDungeon()) return InfoManager::DayDungeonInfos().At(DayDungeonId)->StageIds.Items();
    return StoryStages(*Stage);
}

// Asks about the given stage, not about Stage; the entrance only says by which rules. When its
// event can't be found, the stage counts as closed.
bool StageEntrance::IsOpen(int32_t stageClassId) const {
    if (ActEventId) {
        const ActEventInfo* event = MyPlayer()->GetActEventInfo(ActEventId);
        return event && StageOrder::IsOpenActEventStage(event->ClassId, Clears(), stageClassId);
    }
    if (EventStageId) {
        const EventStageInfo* event = EventStageOf(EventStageId);
        return event && StageOrder::IsOpenEventStage(event->ClassId, Clears(), stageClassId);
    }
    if (IsDayDungeon()) return StageOrder::IsOpenDayDungeonStage(DayDungeonId, Clears(), stageClassId);
    return StoryActs::IsOpen(stageClassId);
}

}  // namespace vyr
