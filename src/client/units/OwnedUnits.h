// The player's units and coaches, the charms they wear, and their form on the day.
#pragma once
#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

ENUM(BuffConditionType, int32_t, Normal, Daily)

class OwnedUnits {
  public:
    Dict<uint64_t, std::shared_ptr<UnitInstance>> UnitList{Present};  // by id, also those of pieces only
    Dict<uint64_t, std::shared_ptr<CoachInstance>> CoachList{Present};
    Dict<int32_t, std::shared_ptr<CharmInstance>> CharmList{Present};
    Dict<BuffConditionType, std::shared_ptr<EventBuffConditionInstance>> EventBuffConditionList{Present};

    // None, or 0, when the player has no such unit.
    std::shared_ptr<UnitInstance> GetUnit(uint64_t id) const;
    std::shared_ptr<UnitInstance> GetUnitByClassId(int32_t classId) const;
    uint64_t GetUnitIdByClassId(int32_t classId) const;
    void AddUnitList(std::shared_ptr<UnitInstance> unit) { UpdateUnit(std::move(unit)); }
    void UpdateUnit(std::shared_ptr<UnitInstance> unit);  // in place of the record with its id
    void ResetAllUnitHealthTournament();

    std::shared_ptr<CoachInstance> GetCoach(uint64_t id) const;
    std::shared_ptr<CoachInstance> GetCoachByClassId(int32_t classId) const;
    std::shared_ptr<CoachInstance> GetOwnCoach(int32_t classId) const;  // none while only pieces are there
    uint64_t GetCoachIdByClassId(int32_t classId) const;
    void AddCoachList(std::shared_ptr<CoachInstance> coach) { UpdateCoach(std::move(coach)); }
    void UpdateCoach(std::shared_ptr<CoachInstance> coach);

    std::shared_ptr<CharmInstance> GetCharm(int32_t classId) const;
    void AddCharm(std::shared_ptr<CharmInstance> charm);

    void ClearEventBuffCondition(BuffConditionType type);
    void AddEventBuffCondition(BuffConditionType type, const Dict<uint64_t, uint8_t>& conditions);
    // 0 to 4; 2 is the usual one. At home in that school a unit is at its best.
    uint8_t GetUnitBuffCondition(BuffConditionType type, uint64_t unitId, int32_t schoolClassId) const;

    KEPT(EventBuffConditionList)  // those of the daily match
};

}  // namespace vyr
