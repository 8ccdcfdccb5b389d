// A stage, and what it is played in: the story, an act event, a set of event stages or a day dungeon. All
// that differs between these stands here.
#pragma once
#include <vector>

#include "client/player/StageClears.h"
#include "data/records/ScheduleInstances.h"

namespace vyr {

class StageInfo;

struct StageEntrance {
    const StageInfo* Stage = nullptr;
    uint32_t ActEventId = 0;  // of the schedule; 0: it is no act event
    uint32_t EventStageId = 0;
    int32_t DayDungeonId = 0;

    bool IsDayDungeon() const { return DayDungeonId > 0; }

    int32_t ClearStar() const;  // the bits of StageClearInstance::Star
    bool IsMastered() const;    // with all stars
    DropEventScheduleInstance::ModeType DropMode() const;
    int32_t LeftTryCount() const;  // of a day dungeon, today
    // Whether the event that it belongs to still runs; the story always does.
    bool IsOnSchedule() const;

    // All stages that stand beside it, in their order, and whether the player may enter one of them.
    std::vector<int32_t> Neighbours() const;
    bool IsOpen(int32_t stageClassId) const;

  private:
    const StageClears::Clears* Clears() const;  // none until they are fetched
};

}  // namespace vyr
