// A unit or coach that belongs to a school's collection.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

struct SchoolCollectionUnitData {
    CLASS_ENUM(UnitType, int32_t, Unit, Coach)

    UnitType Type{};
    int32_t ClassId = 0;
};

}  // namespace vyr
