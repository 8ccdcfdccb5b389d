// Values of data tables that the server changes.
#pragma once
#include "data/records/OverrideConstInstance.h"
#include "data/tables/OverrideInfoUnit.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseInfoOverrideConst : Response<PacketType::InfoOverrideConst> {
    List<std::shared_ptr<OverrideConstInstance>> OverrideConsts;
    FIELDS(OverrideConsts)
};

struct ResponseInfoOverrideInfoUnits : Response<PacketType::InfoOverrideInfoUnits> {
    List<std::shared_ptr<OverrideInfoUnit>> OverrideInfos;
    FIELDS(OverrideInfos)
};

}  // namespace vyr
