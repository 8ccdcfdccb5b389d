// What a player has done in one period of an event.
#pragma once
#include "data/records/EventInstances.h"
#include "data/records/StageInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct EventLife : SerializeData {
    StageClearInstance::StageClears Clears{Present};
    std::shared_ptr<ActEventInstance> Purse = std::make_shared<ActEventInstance>();  // of act events
    KEPT_FIELDS(2, Clears, Purse)
};

}  // namespace vyr
