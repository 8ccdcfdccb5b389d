/*
 * Readies a line-up's slots and judges whether a set of units may stand in them. The check by ids
 * turns the ids into unit infos, with null for an empty slot, and hands the list to the check by
 * infos. That one walks the slots in ascending order and returns the first fault it meets, so the
 * order of slots decides which code the caller sees.
 */
#include "data/records/DeckInstance.h"

#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

void DeckInstance::SetNew(vyr::DeckType deckType) {
    SetId(0);
    DeckType = deckType;
    // An array that is already there is kept, with its length; Clear then zeroes whichever array
    // the deck holds.
    if (UnitIds.IsNull()) UnitIds = Array<uint64_t>(SlotCount);
    Clear();
}

void DeckInstance::Clear() {
    Name = nullptr;
    School = 0;
    CoachId = 0;
    std::fill(UnitIds.begin(), UnitIds.end(), 0);
}

ResultCode DeckInstance::PossibleDeckLiberoCheck(const UnitInfo& u, int32_t index, int32_t& liberoCount) {
    if (u.Position != Position::Li) return ResultCode::Success;
    // Counting comes before the position test. With liberos in slots 1 and 4, slot 4 raises the
    // count to 2 and yields DeckLiberoInUnits, not DeckLiberoWrongPosition. The caller must start
    // the count at 0 and pass the same variable for the whole line-up.
    if (++liberoCount > 1) return ResultCode::DeckLiberoInUnits;
    return index >= 3 && index <= 5 ? ResultCode::DeckLiberoWrongPosition : ResultCode::Success;
}

ResultCode DeckInstance::PossibleDeckGroupDuplicateCheck(const UnitInfo& u1, const UnitInfo& u2) {
    return u2.IsUnique || u2.GroupId != u1.GroupId ? ResultCode::Success
                                                   : ResultCode::DeckUnitGroupDuplicated;
}

ResultCode DeckInstance::IsPossibleDeck(std::span<const UnitInfo* const> units) {
    int32_t liberoCount = 0;
    for (size_t i = 0; i < units.size(); i++) {
        if (!units[i]) continue;
        ResultCode result = PossibleDeckLiberoCheck(*units[i], static_cast<int32_t>(i), liberoCount);
        if (result != ResultCode::Success) return result;
        // Looking back only at earlier slots compares a pair once. A unique unit skips the loop,
        // and the pair check lets a unique earlier unit pass, so one unique unit of the two is
        // enough.
        for (size_t earlier = 0; earlier < i && !units[i]->IsUnique; earlier++) {
            if (units[earlier]) result = PossibleDeckGroupDuplicateCheck(*units[i], *units[earlier]);
            if (result != ResultCode::Success) return result;
        }
    }
    return ResultCode::Success;
}

ResultCode DeckInstance::IsPossibleDeck(const Array<uint64_t>& unitIds,
                                        const Dict<uint64_t, std::shared_ptr<UnitInstance>>& units) {
    std::vector<const UnitInfo*> infos;
    for (uint64_t id : unitIds) {
        const std::shared_ptr<UnitInstance>* unit = id ? units.Find(id) : nullptr;
        if (id && (!unit || !(*unit)->IsBorned())) {
            // The slots before this one come first.
            ResultCode result = IsPossibleDeck(infos);
            return result == ResultCode::Success ? ResultCode::DeckUnitIdError : result;
        }
        // Empty slots are pushed as null to keep list positions equal to slot numbers, which the
        // libero check relies on.
        infos.push_back(unit ? (*unit)->Info : nullptr);
    }
    return IsPossibleDeck(infos);
}

}  // namespace vyr
