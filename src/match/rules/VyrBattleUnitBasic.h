// What the end of a match tells about a unit.
#pragma once
#include "data/records/VyrBattleUnitRecord.h"

namespace vyr {

class VyrBattleUnitBasic : public SerializeData {
  public:
    uint32_t Id = 0;  // in the match
    uint64_t FanCoinTotal = 0;
    VyrBattleUnitRecord Record;

    FIELDS(Id, FanCoinTotal, Record)
};

}  // namespace vyr
