/*
 * Reads the server's changes to constants and units once, when it is made, and uses them in two
 * ways. Tell sends both lists to a peer, while Get looks up a constant for the server itself at a
 * given time.
 */
#include "server/Overrides.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "net/packets/InfoOverridePackets.h"
#include "server/Peer.h"

namespace vyr {

Overrides::Overrides() {
    XCategory table = InfoManager::GetServerXmlCategory("override");
    for (XElement row : table.Elements("Const")) {
        auto change = std::make_shared<OverrideConstInstance>();
        change->OverrideType = GetEnum<OverrideConstType>(row, "OverrideType");
        change->OverrideValue = GetInt(row, "OverrideValue");
        change->StartDate = GetDateTime(row, "StartDate");
        change->EndDate = GetDateTime(row, "EndDate");
        _consts.push_back(change);
    }
    for (XElement row : table.Elements("Unit")) {
        auto change = std::make_shared<OverrideInfoUnit>();
        change->ClassId = GetInt(row, "ClassId");
        change->IsShowBook = GetBool(row, "IsShowBook");
        change->StartDate = GetDateTime(row, "StartDate");
        _units.push_back(change);
    }
}

// The lists go out whole, including rows that have not begun or are over; their dates go with
// them.
void Overrides::Tell(Peer& peer) const {
    ResponseInfoOverrideConst consts;
    consts.OverrideConsts = _consts;
    peer.Push(consts);
    ResponseInfoOverrideInfoUnits units;
    units.OverrideInfos = _units;
    peer.Push(units);
}

// The first running row in the document's order wins, so of two that overlap the later one has no
// effect until the first ends.
int32_t Overrides::Get(OverrideConstType type, DateTime now) const {
    for (const auto& change : _consts) {
        if (change->OverrideType == type && change->IsRunning(now)) return change->OverrideValue;
    }
    return ConstantInfo::GetConstValue(type);
}

}  // namespace vyr
