/*
 * Registers the stage packets, each request followed by its response: enter, clear, skip.
 */
#include "net/packets/StagePackets.h"

namespace vyr {

void AddStagePackets(Packet::Table& table) {
    table.Add<RequestStageEnter, ResponseStageEnter, RequestStageClear, ResponseStageClear,
              RequestStageSkipTicket, ResponseStageSkipTicket>();
}

}  // namespace vyr
