// What a player has done in one period of an event.
#pragma once
#include "data/records/EventInstances.h"
#include "data/records/StageInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct EventLife : SerializeData {
    StageClearInstance::StageClears Clears{Present};
    std::shared_ptr<ActEventInstance> Purse = std::make_shared<ActEventInstance>();  // of act events
    As<uint8_t, DeckType> Squad = DeckType::Normal_1;  // that last won there, and plays for tickets
    KEPT_FIELDS(2, Clears, Purse, Squad)
};

}  // namespace vyr
