// What the units of one group gain when a unit of another group plays beside them. A row's class id is its
// group.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/StatMap.h"

namespace vyr {

class RelationInfo : public CommonInfo {
  public:
    struct Data {
        int32_t SubUnitGroupId;
        StatMap<float> AddStats;
        StatMap<float> PerStats;  // in percent

        explicit Data(const XElement& e);
    };

    Dict<int32_t, Data> Datas;  // by the other group

    // None without a relation.
    static const Data* GetRelationData(int32_t mainUnitGroupId, int32_t subUnitGroupId);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
