// Squads.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct ResponseDeckEdit : Response<PacketType::DeckEdit> { FIELDS() };

}  // namespace vyr
