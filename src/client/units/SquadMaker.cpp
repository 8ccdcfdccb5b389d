/*
 * Picks units for up to twelve slots and returns their ids by slot. The constructor marks the
 * slots in use and sorts the player's units into two lists, one of them for finding a libero.
 * Fixing pins units to slots, filling adds the best candidate that fits until none does, and the
 * result turns the squad into ids. The squad mostly records who plays: units that are neither
 * pinned nor liberos get their final slots only at the end, by strength. Fixing has to come before
 * filling, because filling sorts the candidates anew, and the result comes last.
 */
#include "client/units/SquadMaker.h"

#include <algorithm>
#include <tuple>

#include "client/ClientPlayerInstance.h"
#include "client/rules/BattleForm.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/UnitOrder.h"
#include "client/rules/UnitStats.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "match/rules/VyrBattleFunc.h"

namespace vyr {

namespace {

// Slots count from 0: 0 to 5 are the court, 6 to 11 the bench. The two power tables are read in
// different ways. PositionPowerPriority holds a rank for each slot, so slot 5 with rank 2 gets the
// second strongest unit; MainPowerPriorityOrder is a list of slots in the order in which they are
// tried.
constexpr uint8_t SlotCount = 12, CourtCount = 6;
// Where a libero may stand, the best slot first. Never in 3 to 5.
constexpr std::array<uint8_t, 9> LiberoPosIndexList = {1, 6, 7, 8, 9, 10, 11, 0, 2};
// The strongest unit takes the slot with 1.
constexpr std::array<uint8_t, SlotCount> PositionPowerPriority = {1, 7, 9, 4, 3, 2, 5, 6, 8, 10, 11, 12};
// For units that a star asks for
constexpr std::array<uint8_t, 6> MainPowerPriorityOrder = {0, 5, 4, 3, 1, 2};

bool IsLibero(const UnitInfo* unit) { return unit && unit->Position == Position::Li; }
bool IsLiberoSlot(uint8_t slot) { return slot < 3 || slot > 5; }

}  // namespace

bool SquadMaker::Candidate::IsLibero() const { return vyr::IsLibero(Info); }

SquadMaker::SquadMaker(const ClientPlayerInstance& player, const SquadPurpose& purpose, int32_t schoolClassId,
                       const std::vector<uint64_t>& exceptionUnitIds)
    : _player(player), _purpose(purpose), _stars(player, purpose) {
    _isUsed.fill(!purpose.Stage);
    // Stage positions start at 1, slots at 0. The size of the enemy team decides which slots are
    // in use; if there are two or three, the filling adds no libero.
    if (purpose.Stage) {
        size_t enemies = purpose.Stage->EnemyTeam ? purpose.Stage->EnemyTeam->Units.size() : 0;
        auto positions = VyrBattleFunc::GetRotatePositionArray(static_cast<int32_t>(enemies));
        _slotCount = static_cast<int32_t>(positions.size());
        for (uint8_t position : positions) _isUsed.at(position - 1u) = true;
    }
    for (const auto& [id, unit] : player.UnitList) {
        // Excepted units are left out altogether here, not just sorted to the end.
        if (!unit->IsBorned() || std::ranges::find(exceptionUnitIds, id) != exceptionUnitIds.end()) continue;
        if (!MayPlay(*unit->Info)) continue;
        VyrBattleStat stat = UnitStats::GetUnitStat(*unit);
        _units.push_back({unit, unit->Info, stat.GetTotalAtk(), stat.GetTotalDef(),
                          UnitOrder::PointsOf(unit->UnitType()), UnitStats::IsMaxLevelUnit(*unit),
                          IsTired(*unit, schoolClassId)});
    }
    // The lists point into _units, so they are built only when it is complete: a vector that grows
    // may move its elements. Scores written to _units later are seen through these pointers.
    for (const Candidate& unit : _units) _candidates.push_back(&unit);
    _liberos = _candidates;
    SortAtFirst();
}

bool SquadMaker::MayPlay(const UnitInfo& unit) const { return !_purpose.Stage || _purpose.Stage->MayPlay(unit); }

bool SquadMaker::IsTired(const UnitInstance& unit, int32_t schoolClassId) const {
    // Training ignores tiredness. Tournaments use the unit's own health; outside them, a squad
    // without a stage looks at the condition alone. On a stage, a school with its own start health
    // scales the unit's: 60 and 80 give 60 * 80 / 100 = 48. For other schools 100 is used. The
    // condition is then worked in before the comparison with 51.
    constexpr uint8_t usualCondition = 2, enoughHealth = 51;
    if (_purpose.DeckType == DeckType::AutoTraining) return false;
    uint8_t condition = BattleForm::GetCondition(_purpose.BattleType, unit.Id(), schoolClassId);
    int32_t health = 100;
    if (_purpose.DeckType >= DeckType::Tournament_1 && _purpose.DeckType <= DeckType::Tournament_5) {
        health = unit.HealthTournament;
    } else if (!_purpose.Stage) {
        return condition < usualCondition;
    } else if (const auto* school = _purpose.Stage->SchoolHealths.Find(unit.School())) {
        health = school->StartHealth * unit.Info->BasicHealth / 100;
    }
    return BattleForm::GetHealthWithCondition(static_cast<uint8_t>(health), condition) < enoughHealth;
}

// ---- sorting: smaller keys first, equal ones as they are ----

template <class Key>
void SquadMaker::Sort(Candidates& candidates, Key keyOf) {
    // Because the sort is stable, a key may be coarse: units with the same key keep the order of
    // the sort before.
    std::ranges::stable_sort(candidates, std::less(), [&](const Candidate* one) { return keyOf(*one); });
}

auto SquadMaker::Strength(const Candidate& one, int32_t power) {
    // Values are negated because smaller keys come first. Type points, rank and experience only
    // decide between units of equal power.
    return std::tuple(-power, -one.TypePoints, -one.Unit->Rank(), -one.Unit->TotalExp);
}

void SquadMaker::SortAtFirst() {
    bool isTraining = _purpose.DeckType == DeckType::AutoTraining;
    auto isLate = [=](const Candidate& one) { return isTraining ? one.IsMaxLevel : one.IsTired; };
    Sort(_candidates,
         [=](const Candidate& one) { return std::pair(isLate(one), Strength(one, one.Atk + one.Def)); });
    Sort(_liberos, [=](const Candidate& one) {
        // In training every libero comes before the others. Otherwise tiredness decides first, so
        // the order is fresh liberos, other fresh units, tired liberos, other tired units, and
        // liberos are compared by defence alone. PutLibero relies on this order.
        return isTraining ? std::tuple(!one.IsLibero(), isLate(one), Strength(one, one.Atk + one.Def))
                          : std::tuple(isLate(one), !one.IsLibero(), Strength(one, one.Def));
    });
}

int32_t SquadMaker::WantedPowerOf(const Candidate& one) const {
    switch (_stars.WantedPower()) {
        case StarPriorities::Power::Attack: return one.Atk;
        case StarPriorities::Power::Defence: return one.Def;
        default: return one.Atk + one.Def;
    }
}

// ---- the squad so far ----

bool SquadMaker::IsDuplicate(const UnitInfo& unit) const {
    return std::ranges::any_of(_squad, [&](const auto& entry) {
        const UnitInfo* other = entry.second;
        if (!other) return false;
        // Two ordinary units of one group exclude each other even if their classes differ. As soon
        // as one of the two is unique, only the same class counts as a duplicate.
        bool isUnique = unit.IsUnique || other->IsUnique;
        return isUnique ? unit.ClassId == other->ClassId : unit.GroupId == other->GroupId;
    });
}

bool SquadMaker::HasLibero() const {
    return std::ranges::any_of(_squad, [](const auto& entry) { return IsLibero(entry.second); });
}

const SquadMaker::Candidate* SquadMaker::FirstNew(const Candidates& candidates) const {
    auto first =
        std::ranges::find_if(candidates, [&](const Candidate* one) { return !IsDuplicate(*one->Info); });
    return first == candidates.end() ? nullptr : *first;
}

std::optional<uint8_t> SquadMaker::FindSlot(const Candidate& candidate) const {
    bool isLibero = candidate.IsLibero();
    // A small team gets no libero, and no squad gets a second one. The empty result makes PutNext
    // go on to the next candidate.
    if (isLibero && (IsSmallTeam() || HasLibero())) return {};
    for (uint8_t slot = 0; slot < SlotCount; slot++) {
        if (IsFree(slot) && (!isLibero || IsLiberoSlot(slot))) return slot;
    }
    return {};
}

void SquadMaker::Put(uint8_t slot, const Candidate& candidate) {
    _squad.Set(slot, candidate.Info);
    // The slot of such a unit is provisional: Spread hands these slots out again by strength. A
    // libero is left out because it keeps the slot that MoveLibero finds.
    if (!candidate.IsLibero()) _spread.push_back(&candidate);
}

void SquadMaker::PutFixed(uint8_t slot, const UnitInfo* unit) {
    // Not added to _spread, so the unit stays in exactly this slot.
    _squad.Set(slot, unit);
    _fixed.Set(slot, unit);
}

void SquadMaker::Fix(const Squad& units, bool isGroupCheck) {
    for (const auto& [slot, unit] : units) {
        // The first match is the best one only while the candidates are in their first order,
        // fresh and strong units in front. Without a group check, or without a match, the given
        // unit is pinned even if the player does not own it.
        auto best = std::ranges::find_if(_candidates, [&, group = unit->GroupId](const Candidate* one) {
            return isGroupCheck && one->Info->GroupId == group;
        });
        PutFixed(slot, best == _candidates.end() ? unit : (*best)->Info);
    }
}

void SquadMaker::FixLastStorySquad() {
    // Works only when something is fixed already, so it has to follow Fix.
    if (IsSmallTeam() || _purpose.BattleType != BattleType::Story || _fixed.empty()) return;
    const std::vector<int32_t>& last = InterfaceMarks::LastUseStoryDeckUnitList();
    for (uint8_t slot = 0; slot < std::min<size_t>(SlotCount, last.size()); slot++) {
        // Slots that Fix has taken win over the remembered squad; 0 marks an empty place in it.
        if (_squad.Contains(slot) || last[slot] == 0) continue;
        std::shared_ptr<UnitInstance> unit = _player.GetUnitByClassId(last[slot]);
        if (!unit || !unit->IsBorned() || !MayPlay(*unit->Info) || IsDuplicate(*unit->Info)) continue;
        if (IsLibero(unit->Info) && HasLibero()) continue;
        PutFixed(slot, unit->Info);
    }
}

// ---- filling ----

void SquadMaker::Fill(bool isCheckLastUseDeck) {
    if (!_purpose.Stage)
        FillFreely();
    else if (!_purpose.Stage->IsTutoStage)
        FillForStars(isCheckLastUseDeck);
    // The filling may leave the libero in a makeshift slot, so it is moved once everybody is in.
    // On a tutorial stage this is the only step, as nothing is filled there.
    MoveLibero();
}

void SquadMaker::FillFreely() {
    // The libero goes first, while there is still room. Any slot will do, even 3 to 5, since
    // MoveLibero follows.
    if (!HasLibero()) PutLibero(true);
    while (PutNext()) {
    }
}

// The best libero, wherever there is room. Later it moves to a better slot.
bool SquadMaker::PutLibero(bool isAnySlot) {
    for (const Candidate* one : _liberos) {
        // The search ends at the first unit that is no libero. Outside training that may be a
        // fresh one, so a tired libero is not taken here while fresh units of other positions are
        // in the list.
        if (!one->IsLibero()) return false;
        if (IsDuplicate(*one->Info)) continue;
        for (uint8_t slot = 0; slot < SlotCount; slot++) {
            if (!IsFree(slot) || !(isAnySlot || IsLiberoSlot(slot))) continue;
            Put(slot, *one);
            return true;
        }
    }
    return false;
}

// On the bench nobody is better than somebody who costs a star.
bool SquadMaker::PutNext() {
    for (const Candidate* one : _candidates) {
        if (IsDuplicate(*one->Info)) continue;
        std::optional<uint8_t> slot = FindSlot(*one);
        // A candidate without a slot, or one who would cost a star from the bench, is passed over
        // and the next is tried. Bench slots can therefore stay empty.
        if (!slot || (*slot >= CourtCount && _stars.Breaks(*one->Info, _squad))) continue;
        Put(*slot, *one);
        return true;
    }
    return false;
}

void SquadMaker::FillForStars(bool isCheckLastUseDeck) {
    // Key units are chosen only for a squad that starts empty and does not go by the last one
    // used.
    if (!isCheckLastUseDeck && _fixed.empty()) PutKeyUnits();
    Conditions open = _stars.OpenConditions(_squad, _slotCount);
    bool mustSort = true;
    while (true) {
        if (mustSort) SortForStars(open);
        Conditions stars = open;
        // The gold bonus is no star and can stay open for good. Left in, it would keep the libero
        // below waiting.
        std::erase(stars, StarPriorities::EventGold);
        if (!stars.empty()) PreferHelpers(open, stars);
        mustSort = false;
        // The libero waits until no star is open. Stars on positions stay open whatever the squad
        // is, so with one of them this branch is not reached and a libero can only come in through
        // PutNext.
        if (stars.empty() && !IsSmallTeam() && !HasLibero() && PutLibero(false)) {
            open = _stars.OpenConditions(_squad, _slotCount);
            continue;
        }
        if (!PutNext()) return;
        Conditions now = _stars.OpenConditions(_squad, _slotCount);
        // The order is kept while the open conditions stay the same; PreferHelpers still checks it
        // in each round.
        mustSort = now != open;
        open = std::move(now);
    }
}

// Units without which a star cannot be won take the best slots.
void SquadMaker::PutKeyUnits() {
    Conditions open = _stars.OpenConditions(_squad, _slotCount);
    for (Candidate& one : _units) one.Score = _stars.KeyScore(*one.Unit, _squad, open);
    Sort(_candidates, [&](const Candidate& one) {
        return std::tuple(one.IsTired, -one.Score, Strength(one, WantedPowerOf(one)));
    });
    while (true) {
        const Candidate* top = FirstNew(_candidates);
        // The top score is worked out again because each unit placed may close a condition. As
        // tiredness sorts before the score, a fresh unit below the threshold ends the search even
        // if a tired key unit follows.
        if (!top || _stars.KeyScore(*top->Unit, _squad, open) < StarPriorities::KeyUnit) return;
        if (!PutKeyUnit()) return;
        open = _stars.OpenConditions(_squad, _slotCount);
    }
}

bool SquadMaker::PutKeyUnit() {
    for (const Candidate* one : _candidates) {
        if (IsDuplicate(*one->Info) || (one->IsLibero() && (HasLibero() || IsSmallTeam()))) continue;
        auto slot = std::ranges::find_if(MainPowerPriorityOrder, [&](uint8_t slot) {
            // Slot 1 is kept for a libero, and a libero takes no other slot here. Others try 0, 5,
            // 4, 3 and then 2.
            return IsFree(slot) && one->IsLibero() == (slot == LiberoPosIndexList[0]);
        });
        if (slot == MainPowerPriorityOrder.end()) continue;
        PutFixed(*slot, one->Info);
        return true;
    }
    return false;
}

// Who helps with the stars comes before who is strong; for gold alone even before who is fresh.
void SquadMaker::SortForStars(const Conditions& open) {
    for (Candidate& one : _units) one.Score = _stars.Score(*one.Unit, _squad, open);
    bool isGoldOnly = open == Conditions{StarPriorities::EventGold};
    Sort(_candidates, [&](const Candidate& one) {
        auto strength = Strength(one, WantedPowerOf(one));
        // Both forms have the same tuple type, which the conditional operator needs; hence the
        // tiredness as an integer.
        return isGoldOnly ? std::tuple(-one.Score, int32_t{one.IsTired}, strength)
                          : std::tuple(int32_t{one.IsTired}, -one.Score, strength);
    });
}

// When the best one is of no help with the stars that are open, somebody tired may be.
void SquadMaker::PreferHelpers(const Conditions& open, const Conditions& stars) {
    auto helps = [&](const Candidate* one) { return one && _stars.Score(*one->Unit, _squad, stars) > 0; };
    // Only the first candidate who is not a duplicate matters, since that is whom PutNext tries
    // first.
    if (helps(FirstNew(_candidates))) return;
    // Scores may be stale, as the squad has grown since the last sorting. The new order ignores
    // tiredness and is made on a copy, so the old one stays if it brings no helper to the front.
    for (Candidate& one : _units) one.Score = _stars.Score(*one.Unit, _squad, open);
    Candidates byScore = _candidates;
    Sort(byScore, [](const Candidate& one) { return -one.Score; });
    if (helps(FirstNew(byScore))) _candidates = std::move(byScore);
}

// ---- the slots ----

// To the best slot for one. The units between move up by one. Those that a stage has fixed stay; without a
// stage everybody makes room, or a squad with one free slot could end with its libero at the net.
void SquadMaker::MoveLibero() {
    auto libero = std::ranges::find_if(_squad, [](const auto& entry) { return IsLibero(entry.second); });
    if (libero == _squad.end() || _fixed.Contains(libero->first)) return;
    uint8_t from = libero->first;
    const UnitInfo* unit = libero->second;
    auto stays = [&](uint8_t slot) { return _purpose.Stage && _fixed.Contains(slot); };
    // The target may be taken by a unit that can move. If the libero is already in the best such
    // slot, nothing changes.
    auto target =
        std::ranges::find_if(LiberoPosIndexList, [&](uint8_t slot) { return _isUsed[slot] && !stays(slot); });
    if (target == LiberoPosIndexList.end() || *target == from) return;

    // Holds the occupied slots that can move, starting with the libero's own, so it is never
    // empty. With a libero in 4, target 1 and all between taken, it is 4, 3, 2, 1: the units of 3,
    // 2 and 1 go to 4, 3 and 2, and the libero to 1.
    std::vector<uint8_t> path;
    int32_t step = *target > from ? 1 : -1;
    for (int32_t slot = from; slot != *target + step; slot += step) {
        uint8_t place = static_cast<uint8_t>(slot);
        if (_squad.Contains(place) && !stays(place)) path.push_back(place);
    }
    for (size_t i = 0; i + 1 < path.size(); i++) {
        const UnitInfo* next = _squad.At(path[i + 1]);
        _squad.Set(path[i], next);
        // The pin travels with its unit. This happens only without a stage, as pinned slots are
        // not in the path otherwise.
        if (_fixed.Remove(path[i + 1])) _fixed.Set(path[i], next);
    }
    if (path.back() != *target) _squad.Remove(path.back());  // the target was empty
    _squad.Set(*target, unit);

    // Whoever has come to the libero's old slot keeps it.
    if (const UnitInfo* const* other = _squad.Find(from)) {
        // A pinned unit must also leave _spread, or Spread would give it a second slot.
        _fixed.Set(from, *other);
        auto last = std::ranges::find(_spread.rbegin(), _spread.rend(), *other, &Candidate::Info);
        // A reverse iterator's base lies one element further on, so the next one's base is the
        // element itself.
        if (last != _spread.rend()) _spread.erase(std::next(last).base());
    }
}

Array<uint64_t> SquadMaker::Result() {
    Array<uint64_t> unitIds(size_t{SlotCount});
    for (const auto& [slot, unit] : _squad) {
        // A unit that only the stage has, or has in a better state, leaves the slot to the stage.
        std::shared_ptr<UnitInstance> owned = unit ? _player.GetUnitByClassId(unit->ClassId) : nullptr;
        // Pinned units and the libero are looked up by class and keep their slots; Spread sees to
        // the rest.
        if ((_fixed.Contains(slot) || IsLibero(unit)) && owned && owned->IsBorned() &&
            !IsLentBetter(slot, *owned))
            unitIds[slot] = owned->Id();
    }
    Spread(unitIds);
    return unitIds;
}

bool SquadMaker::IsLentBetter(uint8_t slot, const UnitInstance& own) const {
    const StageInfo* stage = _purpose.Stage;
    if (!stage || !stage->PlayerTeam || stage->IsTutoStage) return false;
    // The stage's team counts its slots from 1. The lent unit wins only if it is strictly better;
    // at equal values the player's own plays.
    const auto* lent = stage->PlayerTeam->Units.Find(static_cast<uint8_t>(slot + 1));
    return lent && lent->UnitClassId != 0 &&
           UnitStats::MakeUnitInstance(*lent)->GetOverall() > own.GetOverall();
}

void SquadMaker::Spread(Array<uint64_t>& unitIds) {
    Sort(_spread,
         [](const Candidate& one) { return std::pair(one.IsTired, Strength(one, one.Atk + one.Def)); });
    std::vector<uint8_t> slots;
    for (const auto& [slot, unit] : _squad) {
        if (unit && !_fixed.Contains(slot) && !IsLibero(unit)) slots.push_back(slot);
    }
    // With slots 0, 2 and 5 to share, the ranks 1, 9 and 2 give the order 0, 5, 2: the strongest
    // fresh unit goes to 0, the next to 5 and the last to 2.
    std::ranges::sort(slots, std::less(), [](uint8_t slot) { return PositionPowerPriority[slot]; });
    for (size_t i = 0; i < std::min(slots.size(), _spread.size()); i++)
        unitIds[slots[i]] = _spread[i]->Unit->Id();
}

}  // namespace vyr
