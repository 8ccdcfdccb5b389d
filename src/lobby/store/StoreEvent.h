// An event that brings more for the same price: its mark, and the time that is left.
//
//   auto event = StoreEvent::Find(_storeInfoList);                        // none runs for any of these rows
//   StoreEvent::ShowTime(*eventTime, event, Bound(this, &Page::Refresh));  // off without one
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/records/RecordNames.h"

namespace vyr {

class Countdown;
class StoreInfo;

class StoreEvent {
  public:
    using Schedule = std::shared_ptr<StoreEventScheduleInstance>;

    static Schedule Find(const std::vector<const StoreInfo*>& stores);  // the first that runs
    static std::string GetMark(const StoreEventScheduleInstance& event);  // "x1.5 UP"
    static void ShowTime(Countdown& time, const Schedule& event, std::function<void()> ended);
};

}  // namespace vyr
