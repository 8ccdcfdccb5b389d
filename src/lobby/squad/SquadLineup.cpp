/*
 * Tells whether a player may come into a place, or two places may exchange theirs. Both questions
 * try the change on a copy of the lineup and let DeckInstance judge the result, so Places is never
 * altered. Unused and fixed places are refused before that.
 */
#include "lobby/squad/SquadLineup.h"

#include "data/tables/UnitInfo.h"

namespace vyr {

// Only another version of the same player may take the place of one that the stage sets.
static bool IsSameGroup(const UnitInfo* a, const UnitInfo* b) { return a && b && a->GroupId == b->GroupId; }

SquadLineup::Units SquadLineup::UnitsNow() const {
    Units units;
    // Empty places go in as null, so an index here is still the number of the place.
    for (const Place& place : Places) units.push_back(place.Unit);
    return units;
}

PositionSelectAbleType SquadLineup::Check(const Units& units) {
    switch (DeckInstance::IsPossibleDeck(units)) {
        case ResultCode::Success: return PositionSelectAbleType::SelectAble;
        case ResultCode::DeckLiberoInUnits: return PositionSelectAbleType::AlreadyExistLibero;
        case ResultCode::DeckLiberoWrongPosition: return PositionSelectAbleType::WrongLiberoPosition;
        case ResultCode::DeckUnitGroupDuplicated: return PositionSelectAbleType::AlreadyExistSameGroupId;
        // Every other refusal of the deck rules becomes a plain SelectUnable.
        default: return PositionSelectAbleType::SelectUnable;
    }
}

PositionSelectAbleType SquadLineup::CanPut(const UnitInfo& unit, size_t place) const {
    if (!Places[place].IsUsed) return PositionSelectAbleType::SelectUnable;
    // IsSameGroup is false for null, so a fixed place that is empty takes nobody.
    if (Places[place].IsFixed && !IsSameGroup(Places[place].Unit, &unit))
        return PositionSelectAbleType::FixedUnit;
    Units units = UnitsNow();
    units[place] = &unit;
    return Check(units);
}

PositionSelectAbleType SquadLineup::CanExchange(size_t from, size_t to) const {
    if (from == to || !Places[to].IsUsed) return PositionSelectAbleType::SelectUnable;
    // One fixed end is enough to demand the same group: a fixed player of group 7 changes only
    // with another of group 7, and never with an empty place.
    if ((Places[from].IsFixed || Places[to].IsFixed) && !IsSameGroup(Places[from].Unit, Places[to].Unit))
        return PositionSelectAbleType::FixedUnit;
    Units units = UnitsNow();
    std::swap(units[from], units[to]);
    return Check(units);
}

}  // namespace vyr
