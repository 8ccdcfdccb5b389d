// A value that stands in for one of the game's constants for some time.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct OverrideConstInstance : SerializeData {
    As<int32_t, OverrideConstType> OverrideType{};
    int32_t OverrideValue = 0;
    DateTime StartDate;  // both ends included
    DateTime EndDate;
    bool IsRunning(DateTime now) const { return StartDate <= now && now <= EndDate; }
    FIELDS(OverrideType, OverrideValue, StartDate, EndDate)
};

}  // namespace vyr
