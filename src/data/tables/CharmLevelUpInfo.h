// What raising a charm costs, and how far it goes.
#pragma once
#include "data/tables/SkillLevelUpInfo.h"

namespace vyr {

class CharmLevelUpInfo {
  public:
    explicit CharmLevelUpInfo(const XElement& category);

    Array<SkillLevelUpInfo::PriceData> PriceDatas;  // entry k leads from level k + 1 to k + 2
    int32_t MaxLevel = 0;                           // without a table no charm can be raised
};

}  // namespace vyr
