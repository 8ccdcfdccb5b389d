#include "net/packets/DeckPackets.h"

namespace vyr {

void AddDeckPackets(Packet::Table& table) {
    table.Add<ResponseDeckEdit>();
}

}  // namespace vyr
