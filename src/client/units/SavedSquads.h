// The player's squads, and those that the game makes up when one is missing or incomplete.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class StageInfo;
class UnitInfo;

// What a squad is made for.
struct SquadPurpose {
    vyr::BattleType BattleType{};
    vyr::DeckType DeckType{};
    const StageInfo* Stage = nullptr;  // none outside the stages
    uint32_t ActEventId = 0;           // the schedule; 0: none
    uint32_t EventStageId = 0;
};

class SavedSquads {
  public:
    Dict<DeckType, std::shared_ptr<DeckInstance>> DeckList{Present};

    void AddDeckList(std::shared_ptr<DeckInstance> deck);  // or replaces the one of its type
    void ClearDeck(DeckType type);
    bool IsExistDeck(DeckType type) const { return DeckList.Contains(type); }

    // Makes sure that a complete squad is saved for it. False: the server refused it.
    void DefaultDeckCheck(const SquadPurpose& purpose, std::function<void(bool)> end);
    // A new one, which is not saved. Units that are tired, or excepted, come last.
    std::shared_ptr<DeckInstance> GetDefaultDeck(const SquadPurpose& purpose, bool isCheckLastUseDeck,
                                                 const std::vector<uint64_t>& exceptionUnitIds = {}) const;
    // The same with given units in their slots.
    using UnitsBySlot = Dict<uint8_t, const UnitInfo*>;
    std::shared_ptr<DeckInstance> MakeTempDeck(const SquadPurpose& purpose, int32_t schoolClassId,
                                               int32_t coachClassId, const UnitsBySlot& fixedUnits,
                                               bool isFixedUnitGroupCheck, bool isCheckLastUseDeck,
                                               const std::vector<uint64_t>& exceptionUnitIds = {}) const;

  private:
    std::shared_ptr<DeckInstance> CompleteDeck(const SquadPurpose& purpose) const;
};

}  // namespace vyr
