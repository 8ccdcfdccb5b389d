// The condition and health with which a unit goes into a match.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"

namespace vyr {

class VyrBattleUnitInstance;

class BattleForm {
  public:
    static uint8_t GetCondition(BattleType type, uint64_t unitId, int32_t schoolClassId);  // 0 to 4; 2: usual
    static uint8_t GetHealthWithCondition(uint8_t health, uint8_t condition);
    static uint8_t GetCurrentHealth(const UnitInstance& unit, BattleType type, int32_t schoolClassId);
    static bool IsTooTired(uint64_t unitId, BattleType type, int32_t schoolClassId);  // to be in the squad
    static uint8_t GetMaxHealth(BattleType type, const VyrBattleUnitInstance& unit, int32_t schoolId);

    // Whether a unit that the player owns, or one of the squad, brings more in that act event.
    static bool IsGetActEventBonus(uint32_t actEventId);
    static bool IsGetActEventBonus(uint32_t actEventId, const DeckInstance& deck);
    static void ErrorBattleStart(ResultCode code);  // tells why a match did not start
};

}  // namespace vyr
