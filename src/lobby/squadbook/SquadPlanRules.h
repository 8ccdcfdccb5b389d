// Where a chosen player may go in a planned squad: other places, and players of the list who may come in for
// him. One libero at most, and not in the front row; one version of a character. Stricter than SquadLineup
// on purpose: it judges each step, where that one judges the squad that comes of it.
#pragma once
#include <vector>

#include "lobby/squad/SquadLineup.h"

namespace vyr {

class SquadPlanRules {
  public:
    std::vector<const UnitInfo*> Units;  // by places; none: an empty one
    const UnitInfo* Chosen = nullptr;
    int ChosenPlace = -1;  // -1: from the list

    PositionSelectAbleType OfPlace(int place) const;
    PositionSelectAbleType OfListed(const UnitInfo& unit) const;

  private:
    bool HasLibero() const;
    bool HasGroupOf(const UnitInfo& unit) const;
};

}  // namespace vyr
