/*
 * Registers the two table override responses, neither with a request.
 */
#include "net/packets/InfoOverridePackets.h"

namespace vyr {

void AddInfoOverridePackets(Packet::Table& table) {
    table.Add<ResponseInfoOverrideConst, ResponseInfoOverrideInfoUnits>();
}

}  // namespace vyr
