// What complete collections of a school's units add to the stats of its units.
#pragma once
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class SchoolCollections {
  public:
    SchoolCollections();
    ~SchoolCollections();

    Dict<int32_t, std::unique_ptr<VyrBattleSchoolStat>> VyrBattleSchoolStats;  // by school

    void BuildSchoolCollections();  // at the login
    void RefreshSchoolCollectionStat();
    int32_t GetSchoolStat(StatType type, int32_t schoolId) const;

  private:
    std::vector<SchoolCollectionInstance> _schoolCollectionList;
};

}  // namespace vyr
