// How many of a school's collection stars a player has gathered.
#pragma once
#include <span>

#include "core/common/SerializeData.h"
#include "data/tables/SchoolCollectionInfo.h"

namespace vyr {

class UnitInstance;
class CoachInstance;

struct SchoolCollectionInstance : SerializeData {
    int32_t SchoolId = 0;
    As<uint8_t, SchoolCollectionInfo::CollectType> Type{};
    int32_t SumRank = 0;  // the stars gathered

    using Units = std::span<const std::shared_ptr<UnitInstance>>;
    using Coaches = std::span<const std::shared_ptr<CoachInstance>>;
    SchoolCollectionInstance& SetNew(int32_t schoolId, SchoolCollectionInfo::CollectType type, Units units,
                                     Coaches coaches);
    void Update(Units units, Coaches coaches);
    int32_t TotalRank() const;  // the stars there are
    int32_t Percent() const;

    FIELDS(SchoolId, Type, SumRank)
};

}  // namespace vyr
