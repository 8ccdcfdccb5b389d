// Two fixed teams that play a match by themselves, to try the balance of units.
#pragma once
#include "data/tables/StageInfo.h"

namespace vyr {

class VirtualBattleInfo {
  public:
    struct TeamData {
        int32_t SchoolId;
        std::optional<StageInfo::UnitData> Coach;
        std::vector<StageInfo::UnitData> Units;  // the first three are the back line

        explicit TeamData(const XElement& e);
    };

    explicit VirtualBattleInfo(const XElement& e);

    int32_t ClassId;
    std::vector<TeamData> TeamDatas;
};

}  // namespace vyr
