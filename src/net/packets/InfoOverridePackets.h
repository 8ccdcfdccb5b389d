// Values of data tables that the server changes.
#pragma once
#include "data/tables/OverrideInfoUnit.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseInfoOverrideInfoUnits : Response<PacketType::InfoOverrideInfoUnits> {
    List<std::shared_ptr<OverrideInfoUnit>> OverrideInfos;
    FIELDS(OverrideInfos)
};

}  // namespace vyr
