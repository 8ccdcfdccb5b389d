// Titles and their decorations.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestPlayerTitleChange : Request<PacketType::PlayerTitleChange> {
    uint8_t SlotId = 0;
    int32_t ClassId = 0;
    FIELDS(SlotId, ClassId)
};

}  // namespace vyr
