// When purchase limits and similar counters begin anew. A week starts on Sunday, at midnight.
#pragma once
#include <memory>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct ActEventScheduleInstance;

namespace ProjectExtension {

using ActEvents = List<std::shared_ptr<ActEventScheduleInstance>>;

// Whether a counter last touched at buyDate belongs to an earlier period than now.
bool IsNeedToReset(DateTime buyDate, DateTime now, ResetType resetType, const ActEvents& actEvents = nullptr);
// The end of the period that holds the moment; the moment itself where there are no periods.
DateTime GetNextResetDateTime(DateTime d, ResetType resetType);

}  // namespace ProjectExtension
}  // namespace vyr
