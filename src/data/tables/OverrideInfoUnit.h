// Changes that the server makes to rows of a table without sending a new table.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

struct OverrideInfo : SerializeData {
    int32_t ClassId = 0;  // of the changed row
    FIELDS(ClassId)
};

struct OverrideInfoUnit : OverrideInfo {
    bool IsShowBook = false;
    DateTime StartDate;  // from then on it counts
    FIELDS_AFTER(OverrideInfo, IsShowBook, StartDate)
};

}  // namespace vyr
