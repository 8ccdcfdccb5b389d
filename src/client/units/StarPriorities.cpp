/*
 * Judges how much a unit helps a squad to win the stars of a stage that the player still lacks,
 * and to earn an event's gold bonus. The constructor collects those stars and the event's category
 * once; afterwards nothing here changes. The squad is passed in with each call: first the open
 * conditions are found for it, then units are scored against them. Conditions found for an earlier
 * squad are out of date as soon as a unit joins.
 */
#include "client/units/StarPriorities.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

using Type = StageClearStarInfo::ClearStarType;
using Squad = StarPriorities::Squad;

// What a star of that type looks at: the unit's group, attribute, school or position.
int32_t ValueOf(const UnitInfo& unit, Type type) {
    switch (type) {
        case Type::UseGroupUnit:
        case Type::UseKeyUnitGroup: return unit.GroupId;
        case Type::UseUnitAttribute:
        case Type::UseKeyUnitAttribute:
        case Type::OnlyUnitAttribute: return static_cast<int32_t>(unit.Attribute);
        case Type::UseUnitSchool:
        case Type::UseKeyUnitSchool:
        case Type::OnlyUnitSchool: return unit.School;
        case Type::ExceptPositions:
        case Type::IncludePositions: return static_cast<int32_t>(unit.Position);
        default: return -1;
    }
}

int32_t Matches(const UnitInfo& unit, const StageClearStarInfo& star) {
    // Counts how often the unit's value is in the star's list, so a value listed twice counts
    // twice. Star types without such a value look for -1.
    return static_cast<int32_t>(std::ranges::count(star.GetCustomTypeValue(), ValueOf(unit, star.Type)));
}

int32_t CountMatches(const Squad& squad, const StageClearStarInfo& star) {
    int32_t count = 0;
    for (const auto& [slot, unit] : squad) count += unit ? Matches(*unit, star) : 0;
    return count;
}

int32_t CountSchools(const Squad& squad) {
    // A set, so several units of one school count once.
    HashSet<int32_t> schools(Present);
    for (const auto& [slot, unit] : squad) {
        if (unit) schools.Add(unit->School);
    }
    return schools.Count();
}

template <class F>
int32_t CountUnits(const Squad& squad, F check) {
    return static_cast<int32_t>(std::ranges::count_if(
        squad, [&](const auto& entry) { return entry.second && check(*entry.second); }));
}

bool IsOpen(const Squad& squad, const StageClearStarInfo& star, int32_t slotCount) {
    switch (star.Type) {
        // With three groups listed, two matching units leave the star open and the third closes
        // it.
        case Type::UseGroupUnit: return CountMatches(squad, star) != star.GetCustomTypeValue().Count();
        case Type::UseUnitAttribute:
        case Type::UseKeyUnitAttribute:
        case Type::UseUnitSchool:
        case Type::UseKeyUnitSchool:
        case Type::UseKeyUnitGroup: return CountMatches(squad, star) < star.TypeValue2;
        case Type::OnlyUnitAttribute:
        // The whole team has to match, so the star stays open until there are as many matches as
        // slots.
        case Type::OnlyUnitSchool: return CountMatches(squad, star) < slotCount;
        case Type::IncludeUnitType:
            return CountUnits(squad, [&](const UnitInfo& unit) {
                       return static_cast<int32_t>(unit.Type) == star.TypeValue;
                   }) < star.TypeValue2;
        case Type::DifferentSchoolUnit: return CountSchools(squad) < star.TypeValue;
        case Type::ExceptPositions:
        // Positions are never settled: the star goes on steering the choice until the squad is
        // full.
        case Type::IncludePositions: return true;
        // Other types are not decided by who is in the squad. Those on the team's attack or
        // defence take effect through WantedPower instead.
        default: return false;
    }
}

int32_t ScoreOf(const UnitInfo& unit, const Squad& squad, const StageClearStarInfo& star, bool hasKeys) {
    constexpr int32_t keyWeight = 256;
    switch (star.Type) {
        case Type::UseGroupUnit:
        case Type::UseUnitAttribute:
        case Type::OnlyUnitAttribute:
        case Type::UseUnitSchool:
        case Type::OnlyUnitSchool:
        case Type::IncludePositions: return Matches(unit, star);
        case Type::UseKeyUnitGroup:
        case Type::UseKeyUnitAttribute:
        // Key stars count only when key units are being looked for. In the ordinary score they add
        // nothing, even while they are open.
        case Type::UseKeyUnitSchool: return hasKeys ? keyWeight * Matches(unit, star) : 0;
        case Type::ExceptPositions: return Matches(unit, star) == 0;
        case Type::IncludeUnitType: return static_cast<int32_t>(unit.Type) == star.TypeValue;
        case Type::DifferentSchoolUnit:
            // 1 for a unit whose school is new to the squad, so the same unit's score can drop to
            // 0 after another one joins.
            return CountUnits(squad, [&](const UnitInfo& other) { return other.School == unit.School; }) == 0;
        default: return 0;
    }
}

bool Has(const StarPriorities::Conditions& conditions, int32_t condition) {
    return std::ranges::find(conditions, condition) != conditions.end();
}

}  // namespace

StarPriorities::StarPriorities(const ClientPlayerInstance& player, const SquadPurpose& purpose) {
    // Without a stage there are no stars, so no condition is open and no unit breaks anything.
    if (!purpose.Stage) return;
    const StageInfo& stage = *purpose.Stage;
    // The schedule takes precedence over the event stage; the player's ordinary list is used when
    // both are 0. Without a list or an entry for the stage, no star counts as won.
    const StageClears::Clears* clears =
        purpose.ActEventId     ? player.GetActEventStageClearList(purpose.ActEventId)
        : purpose.EventStageId ? player.GetEventStageClearList(purpose.EventStageId)
                               : &player.StageClearList;
    const auto* clear = clears ? clears->Find(stage.ClassId) : nullptr;
    // Starts at 1: the first entry is not treated as a condition.
    for (int32_t i = 1; i < stage.ClearStars.Count(); i++) {
        auto star = static_cast<size_t>(i);
        bool isWon = clear && star < StageClearInstance::Stars.size() &&
                     (*clear)->HasStar(StageClearInstance::Stars[star]);
        const StageClearStarInfo* info = InfoManager::StageClearStarInfos().Find(stage.ClearStars[i]);
        if (!isWon && info) _stars.push_back({i, info});
    }
    _event = player.GetActEventInfo(purpose.ActEventId);
    if (_event) _category = _event->GetEventCategoryFromStageClassId(stage.ClassId);
}

StarPriorities::Power StarPriorities::WantedPower() const {
    // The first star on attack or defence decides, even if a later one asks for the other.
    for (const Star& star : _stars) {
        if (star.Info->Type == Type::OverTeamAtk) return Power::Attack;
        if (star.Info->Type == Type::OverTeamDef) return Power::Defence;
    }
    return Power::Both;
}

StarPriorities::Conditions StarPriorities::OpenConditions(const Squad& squad, int32_t slotCount) const {
    Conditions open;
    // Indexes are added in rising order and the gold bonus last. Callers compare these lists as a
    // whole, so the same conditions must come in the same order.
    for (const Star& star : _stars) {
        if (IsOpen(squad, *star.Info, slotCount)) open.push_back(star.Index);
    }
    if (_category && !_category->UnitBonuses.empty()) open.push_back(EventGold);
    return open;
}

bool StarPriorities::Breaks(const UnitInfo& unit, const Squad& squad) const {
    return std::ranges::any_of(_stars, [&](const Star& star) {
        if (star.Info->Type != Type::OnlyUnitAttribute && star.Info->Type != Type::OnlyUnitSchool)
            return false;
        auto isStranger = [&](const UnitInfo& one) { return Matches(one, *star.Info) == 0; };
        // Only the first stranger breaks such a star. Once the squad has one, the star is lost
        // anyway and holds nobody else back.
        return isStranger(unit) && CountUnits(squad, isStranger) == 0;
    });
}

// What an earlier star asks for weighs twice as much as the same for the next one.
int32_t StarPriorities::SumOf(const UnitInfo& unit, const Squad& squad, const Conditions& conditions,
                              bool hasKeys) const {
    int32_t sum = 0;
    for (const Star& star : _stars) {
        // With two open stars, a unit that fits only the first gets (0 * 2 + 1) * 2 + 0 = 2, one
        // that fits only the second gets 1, and one that fits both gets 3. Closed stars are
        // skipped and do not double the sum.
        if (Has(conditions, star.Index)) sum = sum * 2 + ScoreOf(unit, squad, *star.Info, hasKeys);
    }
    constexpr int32_t aboveGold = 128;
    // One point for a star becomes 128, so a gold bonus below that only decides between units that
    // help equally with the stars.
    return sum * aboveGold;
}

int32_t StarPriorities::KeyScore(const UnitInstance& unit, const Squad& squad,
                                 const Conditions& conditions) const {
    int32_t score = SumOf(*unit.Info, squad, conditions, true);
    if (!_event || !Has(conditions, EventGold)) return score;
    // Adds up the bonuses of all the event's categories, whereas Score takes only the one that
    // this stage belongs to.
    for (const auto& [id, category] : _event->EventCategories)
        score += category.GetActEventGoldBonusByUnit(unit.ClassId(), unit.Rank());
    return score;
}

int32_t StarPriorities::Score(const UnitInstance& unit, const Squad& squad,
                              const Conditions& conditions) const {
    int32_t score = SumOf(*unit.Info, squad, conditions, false);
    if (_category && Has(conditions, EventGold))
        score += _category->GetActEventGoldBonusByUnit(unit.ClassId(), unit.Rank());
    return score;
}

}  // namespace vyr
