/*
 * Picks the clear list by the ids of the match, act event first, then event stage, else the story,
 * and reads the stars there; a missing list or entry gives None.
 */
#include "match/result/StageStars.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"

namespace vyr {

StageClearInstance::Star StageStars::Of(const BattleStart& battle) {
    const StageClears::Clears* clears = &MyPlayer()->StageClearList;
    if (battle.ActEventId != 0)
        clears = MyPlayer()->GetActEventStageClearList(battle.ActEventId);
    else if (battle.EventStageId != 0)
        clears = MyPlayer()->GetEventStageClearList(battle.EventStageId);
    const auto* clear = clears ? clears->Find(battle.StageClassId) : nullptr;
    if (!clear) return StageClearInstance::Star::None;
    return (*clear)->ClearStar;
}

}  // namespace vyr
