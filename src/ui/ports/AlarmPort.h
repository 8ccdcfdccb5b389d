// The "new" badges. They are worked out again when somebody says what has changed.
#pragma once
#include "data/enums/AlarmType.h"
#include "ui/ports/Port.h"

namespace vyr {

class AlarmPort : public Port<AlarmPort> {
  public:
    virtual void RefreshAlarmType(AlarmType type) {}
    virtual void ClearGachaSchedule() {}  // the list that its tabs are told by
    virtual bool IsDailyCheckGacha(uint32_t scheduleId) const { return false; }  // it was looked at today
    virtual void ClearGachaCheckList() {}                                        // a new day
};

}  // namespace vyr
