// A saved line-up: who stands in which slot, under which coach.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"

namespace vyr {

class UnitInfo;
class UnitInstance;

class DeckInstance : public CommonInstance {
  public:
    static constexpr size_t SlotCount = 12;

    As<uint8_t, vyr::DeckType> DeckType{};
    Text Name;  // none for the default one
    int32_t School = 0;
    uint64_t CoachId = 0;
    Array<uint64_t> UnitIds;  // 0 for an empty slot

    void SetNew(vyr::DeckType deckType);
    void Clear();  // type and id stay
    void SetUnit(int32_t index, uint64_t unitId) { UnitIds[index] = unitId; }

    // One libero at most, and not in the slots 3 to 5; of each group one unit at most, unless it is unique.
    static ResultCode PossibleDeckLiberoCheck(const UnitInfo& u, int32_t index, int32_t& liberoCount);
    static ResultCode PossibleDeckGroupDuplicateCheck(const UnitInfo& u1, const UnitInfo& u2);
    static ResultCode IsPossibleDeck(std::span<const UnitInfo* const> units);
    static ResultCode IsPossibleDeck(const Array<uint64_t>& unitIds,
                                     const Dict<uint64_t, std::shared_ptr<UnitInstance>>& units);

    DETAIL_FIELDS(DeckType, Name, School, CoachId, UnitIds)
};

}  // namespace vyr
