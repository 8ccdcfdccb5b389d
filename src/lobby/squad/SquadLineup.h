// The twelve places of a squad as the screen shows them, and what may come into each.
#pragma once
#include <vector>

#include "core/common/Enum.h"
#include "data/records/DeckInstance.h"

namespace vyr {

class UnitInfo;

// Whether a place can take the chosen player; the later ones tell why not.
ENUM(PositionSelectAbleType, int32_t, SelectAble, SelectUnable, WrongLiberoPosition, AlreadyExistLibero,
     AlreadyExistSameGroupId, FixedUnit, LowHealth)

class SquadLineup {
  public:
    struct Place {
        const UnitInfo* Unit = nullptr;  // none for an empty one
        bool IsFixed = false;            // the stage says who plays there
        bool IsUsed = true;              // small teams leave some out
    };
    std::vector<Place> Places = std::vector<Place>(DeckInstance::SlotCount);

    PositionSelectAbleType CanPut(const UnitInfo& unit, size_t place) const;
    PositionSelectAbleType CanExchange(size_t from, size_t to) const;

  private:
    using Units = std::vector<const UnitInfo*>;
    Units UnitsNow() const;
    static PositionSelectAbleType Check(const Units& units);
};

}  // namespace vyr
