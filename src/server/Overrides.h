// What the server changes in the game's own tables for some time: serverdata_override.xml.
#pragma once
#include "data/records/OverrideConstInstance.h"
#include "data/tables/OverrideInfoUnit.h"

namespace vyr {

class Peer;

class Overrides {
  public:
    Overrides();
    void Tell(Peer& peer) const;                              // with a login, which begins without any
    int32_t Get(OverrideConstType type, DateTime now) const;  // the table's own value, if no other runs

  private:
    List<std::shared_ptr<OverrideConstInstance>> _consts{Present};
    List<std::shared_ptr<OverrideInfoUnit>> _units{Present};
};

}  // namespace vyr
