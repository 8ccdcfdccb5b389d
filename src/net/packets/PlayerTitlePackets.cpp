/*
 * Enters the requests and answers for changing titles and title items in the packet table.
 */
#include "net/packets/PlayerTitlePackets.h"

namespace vyr {

void AddPlayerTitlePackets(Packet::Table& table) {
    table.Add<RequestPlayerTitleChange, ResponsePlayerTitleChange, RequestPlayerTitleItemChange,
              ResponsePlayerTitleItemChange>();
}

}  // namespace vyr
