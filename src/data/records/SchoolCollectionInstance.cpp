/*
 * Keeps a player's star count for one school and collection type, measured against the tables of
 * InfoManager. SumRank is a stored result: it changes only when Update is called with the current
 * units and coaches, while the total is looked up anew each time.
 */
#include "data/records/SchoolCollectionInstance.h"

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"

namespace vyr {

SchoolCollectionInstance& SchoolCollectionInstance::SetNew(int32_t schoolId,
                                                           SchoolCollectionInfo::CollectType type,
                                                           Units units, Coaches coaches) {
    SchoolId = schoolId;
    Type = type;
    Update(units, coaches);
    return *this;
}

void SchoolCollectionInstance::Update(Units units, Coaches coaches) {
    SumRank = InfoManager::SchoolCollectionInfos().At(SchoolId)->GetMyCollectionStar(units, coaches, Type);
}

int32_t SchoolCollectionInstance::TotalRank() const {
    return InfoManager::SchoolCollectionInfos().At(SchoolId)->GetMaxStar(Type);
}

int32_t SchoolCollectionInstance::Percent() const {
    int32_t total = TotalRank();
    // A total of zero would divide by zero, so it counts as 0 percent. The rest is dropped: 2 of 3
    // gives 66.
    return total < 1 ? 0 : SumRank * 100 / total;
}

}  // namespace vyr
