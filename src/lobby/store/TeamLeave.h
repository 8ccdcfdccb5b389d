// Players who are given up must be free: not locked, in no squad, and without work in a room.
//
//   if (!TeamLeave::Check(*unit, Bound(this, &Page::Refresh))) return;
#pragma once
#include <functional>
#include <vector>

namespace vyr {

class UnitInstance;

class TeamLeave {
  public:
    static bool IsFree(const UnitInstance& unit);
    // If not, the manager is told why. He can take the player out of his squads here, then `changed` runs; in
    // the room only he himself ends the work. Nobody of the `others`, who leave with him, takes his place.
    static bool Check(const UnitInstance& unit, std::function<void()> changed,
                      std::vector<uint64_t> others = {});
};

}  // namespace vyr
