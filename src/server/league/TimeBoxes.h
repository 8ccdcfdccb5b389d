// The places in which a player's boxes wait. How they fill and open stands in TimeBoxRequests.cpp.
#pragma once
#include "server/league/Contests.h"

namespace vyr {

class TimeBoxes {
  public:
    explicit TimeBoxes(Contests& contests) : _boxes(contests.Boxes) {}

    std::shared_ptr<TimeBoxSlotInstance> Open(uint8_t slotId);
    void OpenFreeSlots();
    std::shared_ptr<TimeBoxSlotInstance> Put(int32_t boxClassId);  // none: no place is left

  private:
    Dict<uint8_t, std::shared_ptr<TimeBoxSlotInstance>>& _boxes;
};

}  // namespace vyr
