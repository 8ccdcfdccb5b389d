// Reminders that the device shows while the game is not on the screen. Here they are lines in the log, and a
// list that can be read.
#pragma once
#include <string>
#include <vector>

#include "core/common/DateTime.h"

namespace vyr {
using namespace engine;

class LocalNotifications {
  public:
    struct Reminder {
        DateTime Time;
        std::string Title, Text;
    };

    static void Plan();    // the game leaves the screen
    static void Cancel();  // it is back
    static const std::vector<Reminder>& Planned();
};

}  // namespace vyr
