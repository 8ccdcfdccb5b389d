// Squads.
#pragma once
#include "data/records/DeckInstance.h"
#include "net/Packet.h"

namespace vyr {

// Sends the whole deck, not just the changed places.
struct RequestDeckEdit : Request<PacketType::DeckEdit> {
    std::shared_ptr<DeckInstance> Deck;
    FIELDS(Deck)
};
// Doesn't echo the deck, so the sender keeps its own copy.
struct ResponseDeckEdit : Response<PacketType::DeckEdit> {
    FIELDS()
};

}  // namespace vyr
