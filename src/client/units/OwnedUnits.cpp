/*
 * Holds the player's units, coaches and charms, finds them by id or class, and works out a unit's
 * form. Lookups return the shared record itself, so a change made through it is seen by all who
 * hold it. The methods that put in records first change the map and then tell PlayerNews which
 * part is new; code that writes to the public maps directly has to do this itself.
 */
#include "client/units/OwnedUnits.h"

#include "client/PlayerNews.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/ItemInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

constexpr uint8_t UsualCondition = EventBuffConditionInstance::UsualCondition;
constexpr uint8_t BestCondition = 4;

// Turns a missing key into an empty pointer, so callers test the result only once.
template <class Map>
typename Map::mapped_type FindRecord(const Map& records, const typename Map::key_type& key) {
    const auto* record = records.Find(key);
    return record ? *record : nullptr;
}

// The maps are keyed by record id, so this walks through them and returns the first record of the
// class.
template <class Map>
typename Map::mapped_type FindByClass(const Map& records, int32_t classId) {
    for (const auto& [id, record] : records) {
        if (record->ClassId() == classId) return record;
    }
    return nullptr;
}

}  // namespace

std::shared_ptr<UnitInstance> OwnedUnits::GetUnit(uint64_t id) const { return FindRecord(UnitList, id); }

std::shared_ptr<UnitInstance> OwnedUnits::GetUnitByClassId(int32_t classId) const {
    return FindByClass(UnitList, classId);
}

uint64_t OwnedUnits::GetUnitIdByClassId(int32_t classId) const {
    std::shared_ptr<UnitInstance> unit = GetUnitByClassId(classId);
    // 0 means "none" here, so no real record may have that id.
    return unit ? unit->Id() : 0;
}

void OwnedUnits::UpdateUnit(std::shared_ptr<UnitInstance> unit) {
    // The record must not be null: its own id is the key, and a record already there is replaced,
    // not merged.
    UnitList.Set(unit->Id(), unit);
    PlayerNews::Note(PlayerPart::Units);
}

void OwnedUnits::ResetAllUnitHealthTournament() {
    for (const auto& [id, unit] : UnitList) unit->SetHealthTournament(100);
    // One note after the loop stands for all the units.
    PlayerNews::Note(PlayerPart::Units);
}

std::shared_ptr<CoachInstance> OwnedUnits::GetCoach(uint64_t id) const { return FindRecord(CoachList, id); }

std::shared_ptr<CoachInstance> OwnedUnits::GetCoachByClassId(int32_t classId) const {
    return FindByClass(CoachList, classId);
}

std::shared_ptr<CoachInstance> OwnedUnits::GetOwnCoach(int32_t classId) const {
    std::shared_ptr<CoachInstance> coach = GetCoachByClassId(classId);
    // The class lookup also finds coaches of whom only pieces are there; this one drops them.
    return coach && coach->IsBorned() ? coach : nullptr;
}

uint64_t OwnedUnits::GetCoachIdByClassId(int32_t classId) const {
    std::shared_ptr<CoachInstance> coach = GetCoachByClassId(classId);
    return coach ? coach->Id() : 0;
}

void OwnedUnits::UpdateCoach(std::shared_ptr<CoachInstance> coach) {
    CoachList.Set(coach->Id(), coach);
    PlayerNews::Note(PlayerPart::Units);
}

std::shared_ptr<CharmInstance> OwnedUnits::GetCharm(int32_t classId) const {
    return FindRecord(CharmList, classId);
}

void OwnedUnits::AddCharm(std::shared_ptr<CharmInstance> charm) {
    // Keyed by class, so a second charm of the same class replaces the first.
    CharmList.Set(charm->CharmClassId, charm);
    PlayerNews::Note(PlayerPart::Purse);
}

// ---- form ----

void OwnedUnits::ClearEventBuffCondition(BuffConditionType type) {
    // Puts in a new object instead of emptying the old one, so a holder of the old one keeps its
    // values.
    EventBuffConditionList.Set(type, std::make_shared<EventBuffConditionInstance>());
}

void OwnedUnits::AddEventBuffCondition(BuffConditionType type, const Dict<uint64_t, uint8_t>& conditions) {
    // At() below needs an entry, so the first conditions of a type create one.
    if (!EventBuffConditionList.Contains(type)) ClearEventBuffCondition(type);
    auto& known = EventBuffConditionList.At(type)->UnitConditions;
    // Merges: with 2 for unit 7 and 4 for unit 8 known, a new 1 for unit 8 leaves unit 7 at 2.
    for (const auto& [unitId, condition] : conditions) known.Set(unitId, condition);
    PlayerNews::Note(PlayerPart::Units);
}

uint8_t OwnedUnits::GetUnitBuffCondition(BuffConditionType type, uint64_t unitId,
                                         int32_t schoolClassId) const {
    std::shared_ptr<UnitInstance> unit = GetUnit(unitId);
    if (!unit) return UsualCondition;
    // In a normal match these two kinds are settled before the stored conditions are read: a
    // Legend has the usual form, and an Iconic is at 4 for its own school and at 2 elsewhere. For
    // the daily type they are treated like the others.
    if (type == BuffConditionType::Normal) {
        if (unit->UnitType() == UnitType::Legend) return UsualCondition;
        if (unit->UnitType() == UnitType::Iconic)
            return unit->School() == schoolClassId ? BestCondition : UsualCondition;
    }
    auto conditions = FindRecord(EventBuffConditionList, type);
    return conditions ? conditions->GetUnitCondition(unitId) : UsualCondition;
}

}  // namespace vyr
