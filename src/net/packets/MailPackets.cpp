/*
 * Enters the mail packets in the table; the list and new-mail responses have no request.
 */
#include "net/packets/MailPackets.h"

namespace vyr {

void AddMailPackets(Packet::Table& table) {
    table.Add<ResponseMailGetList, RequestMailGetReward, ResponseMailGetReward, RequestMailGetRewardAll,
              ResponseMailGetRewardAll, ResponseMailNewGet>();
}

}  // namespace vyr
