/*
 * Adds the deck edit request and its response to the table.
 */
#include "net/packets/DeckPackets.h"

namespace vyr {

void AddDeckPackets(Packet::Table& table) { table.Add<RequestDeckEdit, ResponseDeckEdit>(); }

}  // namespace vyr
