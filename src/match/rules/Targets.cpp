// Who is picked for what. The order and the number of draws are part of the match.
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

using VyrBattleFunc::MaxCourtUnit;

// ---- Look-ups ----

void VyrBattlePlay::ThrowNoUnit(uint32_t id) {
    throw KeyError("the match has no unit " + std::to_string(id));
}

// Gives the first match in the order of the span, or null if there is none, so callers have to
// expect null.
template <class Test>
static VyrBattleUnitInstance* FindUnit(std::span<VyrBattleUnitInstance* const> units, Test test) {
    auto unit = std::ranges::find_if(units, test);
    return unit == units.end() ? nullptr : *unit;
}

VyrBattlePlay::Unit* VyrBattlePlay::GetUnit(uint8_t team, Position position) const {
    return FindUnit(GetCourtUnits(team), [=](const Unit* unit) { return unit->Position() == position; });
}

// Searches the whole team and not just the units on court, unlike the look-up by Position.
VyrBattlePlay::Unit* VyrBattlePlay::GetUnitAt(uint8_t team, uint8_t rotatePosition) const {
    return FindUnit(GetTeamUnits(team),
                    [=](const Unit* unit) { return unit->RotatePosition == rotatePosition; });
}

VyrBattlePlay::Unit* VyrBattlePlay::GetUnitByClassId(uint8_t team, int32_t unitClassId) const {
    return FindUnit(GetCourtUnits(team), [=](const Unit* unit) { return unit->ClassId() == unitClassId; });
}

VyrBattlePlay::Unit* VyrBattlePlay::GetUnitByGroupId(uint8_t team, int32_t unitGroupId) const {
    return FindUnit(GetTeamUnits(team),
                    [=](const Unit* unit) { return unit->UnitInfo->GroupId == unitGroupId; });
}

// ---- The hidden winner ----

bool VyrBattlePlay::CanLostScore(uint8_t team) {
    // Only the hidden winner is held back. With a _finalScore of 25 it may not lose a point once
    // the opponent has 24. At 20:18 in its favour it may, without a draw. At 18:20 one draw
    // decides, and 0 to 2 out of ten let it lose the point. Reordering these checks would change
    // how many draws the match makes.
    if (HiddenWinTeam != team) return true;
    int32_t own = At(_scores, team);
    int32_t opponent = At(_scores, Enemy(team));
    if (opponent >= _finalScore - 1) return false;
    return own > opponent || NextRand(10) < 3;
}

// ---- Pickers ----

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomUnitForFewPeople(uint8_t team, uint32_t exceptUnitId) {
    std::span<Unit* const> units = GetTeamUnits(team);
    // The draw comes before the check for an empty team, so the number of draws does not depend on
    // it.
    size_t drawn = static_cast<size_t>(NextRand(GetTeamUnitCount(team)));
    if (units.empty()) return nullptr;
    // An excluded unit gives way to the next in the line-up, the last one to the first. A lone
    // unit is returned even if it is the excluded one, as (0 + 1) % 1 is 0.
    return units[drawn]->Id == exceptUnitId ? units[(drawn + 1) % units.size()] : units[drawn];
}

// With a preference all units on court count, and nothing is drawn.
VyrBattlePlay::Unit* VyrBattlePlay::GetRandomBackUnit(uint8_t team, uint32_t exceptUnitId,
                                                      PreferTarget preferTarget) {
    std::span<Unit* const> units = GetTeamUnits(team);
    auto isWanted = [=](const Unit* unit) { return unit->Id != exceptUnitId; };
    // In so small a team the preference is not looked at. The first unit is taken without a draw,
    // and a draw is made only if that unit is excluded or the team is empty.
    if (units.size() <= 3) {
        return !units.empty() && isWanted(units[0]) ? units[0]
                                                    : GetRandomUnitForFewPeople(team, exceptUnitId);
    }
    if (preferTarget != PreferTarget::None) {
        // Sorting works on a copy, because the order of the line-up itself decides who is found by
        // later draws. The scratch list is overwritten by the next call.
        _tempUnitList.assign(units.begin(), units.begin() + GetCourtTeamUnitCount(team));
        VyrBattleFunc::SortByPreferType(_tempUnitList, preferTarget);
        return FindUnit(_tempUnitList, isWanted);
    }
    // The back units are the first places of the line-up: two of four units, otherwise three. If
    // the drawn place 2 of three is excluded, (2 + 1) % 3 leads to place 0.
    size_t backCount = units.size() == 4 ? 2 : 3;
    size_t drawn = static_cast<size_t>(NextRand(static_cast<int32_t>(backCount)));
    return isWanted(units[drawn]) ? units[drawn] : units[(drawn + 1) % backCount];
}

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomFrontUnit(uint8_t team, uint32_t exceptUnitId) {
    std::span<Unit* const> units = GetTeamUnits(team);
    int32_t first = VyrBattleFunc::GetStartFrontLineIndex(GetTeamUnitCount(team));
    int32_t end = GetCourtTeamUnitCount(team);
    // At least two front units are needed to draw among them. With first 3 and end 6 the draw
    // gives 3 to 5, and an excluded unit at 5 is replaced by the one at 3.
    if (first < end - 1) {
        int32_t drawn = NextRand(first, end);
        if (units[static_cast<size_t>(drawn)]->Id != exceptUnitId) return units[static_cast<size_t>(drawn)];
        return units[static_cast<size_t>(drawn + 1 < end ? drawn + 1 : first)];
    }
    // With fewer front units the last one on court is taken without a draw. If it is excluded or
    // missing, the whole team is drawn from, so the result need not be a front unit.
    Unit* only = end > 0 ? units[static_cast<size_t>(end - 1)] : nullptr;
    return only && only->Id != exceptUnitId ? only : GetRandomUnitForFewPeople(team, exceptUnitId);
}

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomUnit(uint8_t team, uint32_t exceptUnitId,
                                                  Position exceptPosition) {
    // In a small team exceptPosition is not applied, so a caller can still get a unit of that
    // position.
    if (GetTeamUnitCount(team) < MaxCourtUnit) return GetRandomUnitForFewPeople(team, exceptUnitId);
    // With six on court each stands at the position after its place in the line-up.
    return VyrBattleFunc::FindFrom(GetCourtUnits(team), NextRand(MaxCourtUnit), [=](const Unit& unit) {
        return unit.Id != exceptUnitId && unit.Position() != exceptPosition;
    });
}

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomTargetUnit(const Unit& basicUnit, const Array<TargetType>& types,
                                                        Position exceptPosition, bool exceptBlocker) {
    Unit* found = nullptr;
    const LineUps<Unit>& teams = GetLineUps();
    auto isTarget = [&](const Unit& unit) {
        // The unit itself is left out even if the types would allow it.
        if (unit.Position() == exceptPosition || unit.Id == basicUnit.Id) return false;
        if (exceptBlocker &&
            (unit.Id == TempBlockData.MainBlockerId || unit.Id == TempBlockData.SubBlockerId))
            return false;
        // The team of the candidate is counted here, not that of basicUnit, so the two sides can
        // be judged differently within one search.
        bool isLowPeople = GetTeamUnitCount(unit.Team) < MaxCourtUnit;
        return VyrBattleFunc::IsPossibleTarget(basicUnit, unit, 0, types, isLowPeople);
    };
    // One draw picks the team to start with and one more the first unit in it. The other team
    // costs a further draw and is searched only if the first has no fitting unit.
    VyrBattleFunc::SearchCourts(teams, _rand, 0, 0, isTarget,
                                [&](Unit* target) { return (found = target) != nullptr; });
    return found;
}

VyrBattlePlay::Unit* VyrBattlePlay::GetMainBlockerUnit(uint8_t team, uint8_t attackerPosition) {
    if (GetTeamUnitCount(team) < MaxCourtUnit) return GetRandomUnitForFewPeople(team, 0);
    return GetUnitAt(team, VyrBattleFunc::GetMainBlockerPosition(attackerPosition));
}

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomSideUnit(uint8_t team, uint8_t position) {
    if (GetCourtTeamUnitCount(team) < MaxCourtUnit) {
        const Unit* unit = GetUnitAt(team, position);
        // The unit that stands at the position is excluded, since somebody beside it is wanted.
        return GetRandomUnitForFewPeople(team, unit ? unit->Id : 0);
    }
    return GetUnitAt(team, VyrBattleFunc::GetRandomSideRotatePosition(_rand, position));
}

VyrBattlePlay::Unit* VyrBattlePlay::GetSameLineUnit(uint8_t team, uint8_t position) {
    if (position < 1 || position > MaxCourtUnit) return nullptr;
    // Positions of one line add up to 7: 1 and 6, 2 and 5, 3 and 4.
    if (Unit* unit = GetUnitAt(team, static_cast<uint8_t>(7 - position))) return unit;
    int32_t count = GetCourtTeamUnitCount(team);
    if (count == MaxCourtUnit) return nullptr;
    std::span<const uint8_t> positions = VyrBattleFunc::GetRotatePositionArray(count);
    int32_t drawn = NextRand(count);
    // On a court that is not full the partner may be missing, so one of the taken positions is
    // drawn instead. If that is the given position, the next in the array is used, and after the
    // last the first.
    if (positions[static_cast<size_t>(drawn)] == position) drawn = drawn + 1 == count ? 0 : drawn + 1;
    return GetUnitAt(team, positions[static_cast<size_t>(drawn)]);
}

// ---- Targets of an attack and of a serve ----

VyrBattlePlay::Unit* VyrBattlePlay::GetProvokingUnit(const Unit& unit, bool exceptBlocker) {
    uint32_t provoker = unit.BattleBuff.GetProvokeUnitId();
    // Without a provoker, or with one that is blocking while blockers are excluded, nothing is
    // drawn. Otherwise there is exactly one draw, even if the provoker then turns out to be off
    // court.
    if (provoker == 0 || (exceptBlocker && TempBlockData.Contains(provoker))) return nullptr;
    int32_t dice = NextRand(100);
    // The dice shows 0 to 99, so a power of 30 succeeds on 0 to 29, a power of 0 on nothing and
    // one of 100 on everything.
    if (unit.BattleBuff.GetEffectPower(BuffInfo::BuffType::Provoke) <= static_cast<float>(dice))
        return nullptr;
    Unit* target = GetUnit(provoker);
    bool isOnCourt = target && std::ranges::count(GetCourtUnits(target->Team), target) > 0;
    return isOnCourt && target->Team != unit.Team ? target : nullptr;
}

VyrBattlePlay::Unit* VyrBattlePlay::GetRandomAttackTargetUnit(const Unit& attacker,
                                                              const SkillData& attackSkill) {
    uint8_t enemy = Enemy(attacker.Team);
    // Provocation goes before the target types of the skill. Blockers are already excluded here,
    // so the swap at the end is not needed for this target.
    Unit* target = GetProvokingUnit(attacker, true);
    if (target) return target;
    const SkillInfo& info = *attackSkill.Info;
    if (info.Type == SkillType::Attack && info.Data) {
        target = GetRandomTargetUnit(attacker, info.GetData<SkillInfo::DataAttack>()->TargetType,
                                     Position::None, true);
    } else {
        target = GetRandomBackUnit(enemy, 0, PreferTarget::None);
    }
    if (!target) target = GetRandomUnit(enemy, 0);
    // The picks from the back or from the whole team do not look at the block, so a blocker can
    // come out of them. The ball then goes to the unit on its line, which can be null.
    return target && TempBlockData.Contains(target->Id)
               ? GetSameLineUnit(target->Team, target->RotatePosition)
               : target;
}

// ---- Preferences ----

float VyrBattleFunc::GetPreferTargetPoint(PreferTarget type, const VyrBattleUnitInstance& unit) {
    // A higher score is preferred, so the low preferences are negated: health 30 gives -30 and
    // beats health 80 with -80.
    switch (type) {
        case PreferTarget::None: return 0;
        case PreferTarget::LowHealth: return -unit.Health;
        case PreferTarget::HighHealth: return unit.Health;
        case PreferTarget::LowReceive: return -unit.GetStat(StatType::Receive);
        case PreferTarget::HighPower: return unit.GetStat(StatType::Power);
        default: throw ArgumentError("targetType: there is no preference " + EnumName(type));
    }
}

// From the highest score down. This very exchange decides among equal ones.
void VyrBattleFunc::SortByPreferType(std::vector<VyrBattleUnitInstance*>& units, PreferTarget type) {
    if (units.size() < 2) return;  // a score sums up buffs, which counts for later draws
    std::array<float, 2 * VyrBattlePlay::MaxTeamUnit> points;
    // The array has room for both full teams, and at() throws if a list is longer.
    for (size_t i = 0; i < units.size(); i++) points.at(i) = GetPreferTargetPoint(type, *units[i]);
    for (size_t i = 0; i + 1 < units.size(); i++) {
        for (size_t j = i + 1; j < units.size(); j++) {
            // Equal scores are not exchanged directly, yet their order can change. Units A, B and
            // C with scores 1, 1 and 2 become C, B, A, because C trades places with A. A library
            // sort, stable or not, could put another unit first and so change the match.
            if (!(points[i] < points[j])) continue;
            std::swap(units[i], units[j]);
            // The scores move along with their units, as they are not worked out again.
            std::swap(points[i], points[j]);
        }
    }
}

}  // namespace vyr
