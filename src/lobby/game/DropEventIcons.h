// The goods that drop more often in a mode now, as a row of small icons.
//
//   DropEventIcons::Show(*dropEventIconGrid, DropEventScheduleInstance::ModeType::Stage);
#pragma once
#include "data/records/ScheduleInstances.h"

namespace engine {
class Grid;
}

namespace vyr {

class DropEventIcons {
  public:
    using Mode = DropEventScheduleInstance::ModeType;

    static void Show(engine::Grid& grid, Mode mode);  // of all events that run and are open to the player
    // Of one of them, in place of what the row showed; for a list that scrolls.
    static void ShowFirst(engine::Grid& grid, Mode mode);

  private:
    static void Add(engine::Grid& grid, const DropEventScheduleInstance& schedule, bool isDrag);
};

}  // namespace vyr
