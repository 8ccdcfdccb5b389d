// The goods that drop more often in a mode now, as a row of small icons.
//
//   DropEventIcons::Show(*dropEventIconGrid, DropEventScheduleInstance::ModeType::Stage, false);
#pragma once
#include "data/records/ScheduleInstances.h"

namespace engine {
class Grid;
}

namespace vyr {

class DropEventIcons {
  public:
    using Mode = DropEventScheduleInstance::ModeType;

    // Of all events that run and are open to the player. isDrag: the list around them scrolls.
    static void Show(engine::Grid& grid, Mode mode, bool isDrag);

  private:
    static void Add(engine::Grid& grid, const DropEventScheduleInstance& schedule, bool isDrag);
};

}  // namespace vyr
