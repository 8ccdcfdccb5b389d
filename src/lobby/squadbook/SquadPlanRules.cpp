/*
 * Judges a single move in a planned squad and names the reason when it is not allowed. OfPlace
 * answers for a place of the squad, OfListed for a unit of the list; ChosenPlace tells whether the
 * chosen one already stands in the squad.
 */
#include "lobby/squadbook/SquadPlanRules.h"

#include <algorithm>

#include "data/tables/UnitInfo.h"

namespace vyr {

using enum PositionSelectAbleType;

static bool IsFrontPlace(int place) { return 3 <= place && place <= 5; }
static bool IsLiberoUnit(const UnitInfo* unit) { return unit && unit->Position == Position::Li; }

bool SquadPlanRules::HasLibero() const { return std::ranges::any_of(Units, IsLiberoUnit); }
bool SquadPlanRules::HasGroupOf(const UnitInfo& unit) const {
    return std::ranges::any_of(
        Units, [&](const UnitInfo* other) { return other && other->GroupId == unit.GroupId; });
}

PositionSelectAbleType SquadPlanRules::OfPlace(int place) const {
    const UnitInfo* there = Units[size_t(place)];
    bool isLibero = IsLiberoUnit(Chosen);
    if (ChosenPlace >= 0) {
        if (there == Chosen) return SelectUnable;
        // A swap moves both, so both ways are tested: a libero from place 6 may not go to 4, nor
        // may the one at 4 change with him.
        bool bringsLibero = IsFrontPlace(ChosenPlace) ? IsLiberoUnit(there) : isLibero && IsFrontPlace(place);
        return bringsLibero ? WrongLiberoPosition : SelectAble;
    }
    if (isLibero) {
        if (IsFrontPlace(place)) return WrongLiberoPosition;
        return !HasLibero() || IsLiberoUnit(there) ? SelectAble : AlreadyExistLibero;
    }
    // From here on Chosen must be set. If his group is already in the squad, he may only replace
    // that very member.
    bool isOfGroup = there && there->GroupId == Chosen->GroupId;
    return !HasGroupOf(*Chosen) || isOfGroup ? SelectAble : AlreadyExistSameGroupId;
}

PositionSelectAbleType SquadPlanRules::OfListed(const UnitInfo& unit) const {
    if (ChosenPlace < 0) return SelectUnable;
    for (const UnitInfo* other : Units) {
        // The chosen one is passed over because he leaves; another version of him may come in.
        if (other && other != Chosen && other->GroupId == unit.GroupId) return AlreadyExistSameGroupId;
    }
    if (!IsLiberoUnit(&unit)) return SelectAble;
    if (IsFrontPlace(ChosenPlace)) return WrongLiberoPosition;
    // A second libero is refused unless the first is the one who goes out.
    return !IsLiberoUnit(Chosen) && HasLibero() ? AlreadyExistLibero : SelectAble;
}

}  // namespace vyr
