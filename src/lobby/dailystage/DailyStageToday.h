// How far the player is in today's daily stage.
#pragma once
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "data/records/StageInstances.h"

namespace vyr {

inline const DailyStageInstance& DailyStageToday() { return *MyPlayer()->DailyStage->Instance; }

}  // namespace vyr
