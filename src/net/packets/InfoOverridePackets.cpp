#include "net/packets/InfoOverridePackets.h"

namespace vyr {

void AddInfoOverridePackets(Packet::Table& table) {
    table.Add<ResponseInfoOverrideInfoUnits>();
}

}  // namespace vyr
