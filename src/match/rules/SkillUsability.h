// Whether a unit can play a skill now, and at whom. Matches ask it about their own units, the court about
// those it shows. All draws are part of the match: their order and number stay as they are.
#pragma once
#include "core/common/SeededRandom.h"
#include "match/rules/VyrBattleFunc.h"
#include "match/rules/VyrBattleUnitInstance.h"

namespace vyr {

// Both teams, each with all of its units in the order of its line-up.
template <class Unit>
using LineUps = std::array<std::span<Unit* const>, 2>;

// How the ball comes to the unit.
struct BallState {
    SkillInfo::ReceiveState Receive = SkillInfo::ReceiveState::None;
    SkillInfo::TossState Toss = SkillInfo::TossState::None;
    vyr::TossCondition TossCondition = vyr::TossCondition::None;
};

struct SkillChecks {
    bool Level = true;
    bool Point = true;
};

namespace VyrBattleFunc {

// Of a list of pointers the first one that passes, from a drawn place on and round to the one before it; else
// none.
template <class List, class Test>
auto FindFrom(const List& list, int32_t place, Test test) {
    auto items = list.begin();
    int32_t count = static_cast<int32_t>(list.size());
    for (int32_t i = 0; i < count; i++, place++) {
        if (place >= count) place -= count;
        if (test(*items[place])) return items[place];
    }
    return std::decay_t<decltype(*items)>();
}

// The data that a skill of its kind must have.
template <class T>
const T& NeedData(const SkillInfo& skill) {
    const T* data = skill.Type == T::Kind ? skill.GetData<T>() : nullptr;
    if (!data)
        throw DataError("skill " + std::to_string(skill.ClassId) + " lacks its " + EnumName(T::Kind) +
                        " data");
    return *data;
}

// ---- Targets ----

// With few people on a side it does not matter where they stand.
template <IVyrBattleUnit Unit>
bool IsPossibleTarget(const Unit& basicUnit, const Unit& target, uint32_t mainTargetId, TargetType type,
                      bool isLowPeople) {
    uint8_t position = target.RotatePosition;
    switch (type) {
        case TargetType::Self: return target.Id == basicUnit.Id;
        case TargetType::Ally: return target.Team == basicUnit.Team;
        case TargetType::AllyWithoutSelf: return target.Team == basicUnit.Team && target.Id != basicUnit.Id;
        case TargetType::MainTarget: return target.Id == mainTargetId;
        case TargetType::Enemy: return target.Team != basicUnit.Team;
        case TargetType::Front: return isLowPeople || position > 3;
        case TargetType::Back: return isLowPeople || position <= 3;
        case TargetType::Side: return isLowPeople || (position != 2 && position != 5);
        case TargetType::Center: return isLowPeople || position == 2 || position == 5;
        case TargetType::Cross: return isLowPeople || IsCrossPosition(basicUnit.RotatePosition, position);
        case TargetType::MyLine: return isLowPeople || IsLinePosition(basicUnit.RotatePosition, position);
        case TargetType::HasGoodBuff: return target.HasBuffState(BuffInfo::BuffState::GoodBuff);
        case TargetType::HasBadBuff: return target.HasBuffState(BuffInfo::BuffState::BadBuff);
        case TargetType::PositionWS: return target.UnitInfo->Position == Position::WS;
        case TargetType::PositionMB: return target.UnitInfo->Position == Position::MB;
        case TargetType::PositionS: return target.UnitInfo->Position == Position::S;
        case TargetType::PositionLi: return target.UnitInfo->Position == Position::Li;
        default: return false;
    }
}

// All of the types must fit. Without any, everybody does.
template <IVyrBattleUnit Unit>
bool IsPossibleTarget(const Unit& basicUnit, const Unit& target, uint32_t mainTargetId,
                      const Array<TargetType>& types, bool isLowPeople) {
    for (TargetType type : types) {
        if (!IsPossibleTarget(basicUnit, target, mainTargetId, type, isLowPeople)) return false;
    }
    return true;
}

template <IVyrBattleUnit Unit>
bool IsPossibleTossTarget(const Unit& tossUnit, const Unit& target, const SkillInfo& tossSkill,
                          bool isLowPeople) {
    const auto& toss = NeedData<SkillInfo::DataToss>(tossSkill);
    if (toss.ForceAtkUnitGroup > 0 && toss.ForceAtkUnitGroup != target.UnitInfo->GroupId) return false;
    auto isTarget = [&] {
        return IsPossibleTarget(tossUnit, target, target.Id, toss.TargetType, isLowPeople);
    };
    if (toss.ForceAtkSkillGroups.empty()) return isTarget();
    for (int32_t group : toss.ForceAtkSkillGroups) {
        for (const UnitSkillInfo::SkillData* skill : target.ClassSkills->GetGroupSkills(group)) {
            if (target.GetSkillLevel(*skill) != 0 && target.HasEnoughPointForSkill(*skill)) return isTarget();
        }
    }
    return false;
}

// A toss that follows a special goes to its target, and a libero has no attack.
template <IVyrBattleUnit Unit>
bool IsPossibleSpecialTarget(const Unit& unit, const Unit& target, const SkillInfo::DataSpecial& special,
                             bool isBeforeToss, bool isLowPeople) {
    if (isBeforeToss && target.UnitInfo->Position == Position::Li) return false;
    return IsPossibleTarget(unit, target, 0, special.SelectTargetType, isLowPeople);
}

// ---- Usability ----

template <IVyrBattleUnit Unit>
bool CanUseSkill(const Unit& unit, const LineUps<Unit>& teams, const UnitSkillInfo::SkillData& skill,
                 const BallState& ball, SeededRandom& rand, SkillChecks checks, uint32_t& targetId);

// Whether the unit can play one of the groups' skills.
template <IVyrBattleUnit Unit>
bool HasPossibleSkillGroup(const Unit& unit, const LineUps<Unit>& teams, const BallState& ball,
                           const Array<int32_t>& skillGroups, SeededRandom& rand) {
    uint32_t targetId;
    for (int32_t group : skillGroups) {
        for (const UnitSkillInfo::SkillData* skill : unit.ClassSkills->GetGroupSkills(group)) {
            if (CanUseSkill(unit, teams, *skill, ball, rand, {}, targetId)) return true;
        }
    }
    return false;
}

// Looks for a target among the court units of one team after the other, in a drawn order and from drawn units
// on. visit(unit) answers whether the unit is taken, which ends the search of its team; isDone(unit or none)
// whether the other team is left out.
template <class Unit, class Visit, class IsDone>
void SearchCourts(const LineUps<Unit>& teams, SeededRandom& rand, int32_t teamShift, int32_t unitShift,
                  Visit visit, IsDone isDone) {
    size_t team = static_cast<size_t>(rand.Next(2) + teamShift) % 2;
    for (int32_t i = 0; i < 2; i++, team = 1 - team) {
        std::span<Unit* const> units = teams[team].first(std::min<size_t>(MaxCourtUnit, teams[team].size()));
        int32_t first = rand.Next(static_cast<int64_t>(units.size())) + unitShift;
        if (isDone(FindFrom(units, first, visit))) return;
    }
}

template <IVyrBattleUnit Unit>
bool CanUseToss(const Unit& unit, const LineUps<Unit>& teams, const UnitSkillInfo::SkillData& skill,
                const BallState& ball, SeededRandom& rand, bool isLowPeople, uint32_t& targetId) {
    const auto& toss = NeedData<SkillInfo::DataToss>(*skill.Info);
    if (!toss.IsPossibleState(ball.Toss, ball.TossCondition)) return false;
    if (unit.TempTargetId != 0) {
        for (std::span<Unit* const> team : teams) {
            for (const Unit* target : team) {
                if (target->Id != unit.TempTargetId) continue;
                targetId = target->Id;
                return IsPossibleTossTarget(unit, *target, *skill.Info, isLowPeople);
            }
        }
        return false;
    }
    // A target in the second team takes the place of one in the first.
    auto take = [&](const Unit& target) {
        if (target.UnitInfo->Position == Position::Li) return false;
        if (toss.ForceAtkUnitGroup >= 1 && toss.ForceAtkUnitGroup != target.UnitInfo->GroupId) return false;
        if (target.Id == unit.Id || !IsPossibleTarget(unit, target, 0, toss.TargetType, isLowPeople))
            return false;
        if (!toss.ForceAtkSkillGroups.empty() &&
            !HasPossibleSkillGroup(target, teams, ball, toss.ForceAtkSkillGroups, rand)) {
            return false;
        }
        targetId = target.Id;
        return true;
    };
    SearchCourts(teams, rand, 1, 0, take, [](const Unit*) { return false; });
    return targetId != 0;
}

template <IVyrBattleUnit Unit>
bool CanUseSpecial(const Unit& unit, const LineUps<Unit>& teams, const UnitSkillInfo::SkillData& skill,
                   const BallState& ball, SeededRandom& rand, SkillChecks checks, bool isLowPeople,
                   uint32_t& targetId) {
    const auto* special = skill.Info->template GetData<SkillInfo::DataSpecial>();
    if (!special || special->SelectTargetType.IsNull()) return true;
    bool isBeforeToss = ball.Toss != SkillInfo::TossState::None;
    const Unit* found = nullptr;
    auto isTarget = [&](const Unit& target) {
        return IsPossibleSpecialTarget(unit, target, *special, isBeforeToss, isLowPeople);
    };
    SearchCourts(teams, rand, 1, 1, isTarget,
                 [&](const Unit* target) { return (found = target) != nullptr; });
    if (!found) return true;  // it is played at nobody
    if (isBeforeToss) {       // which has to reach the target
        auto reaches = [&](const UnitSkillInfo::SkillData* toss) {
            uint32_t tossTargetId;
            return CanUseSkill(unit, teams, *toss, ball, rand, checks, tossTargetId) &&
                   IsPossibleTossTarget(unit, *found, *toss->Info, isLowPeople);
        };
        if (!std::ranges::any_of(unit.ClassSkills->GetSkills(SkillInfo::SkillType::Toss), reaches))
            return false;
    }
    targetId = found->Id;
    return true;
}

inline bool CanUseReceive(const SkillInfo& skill, SkillInfo::ReceiveState state) {
    bool isFarBall = state == SkillInfo::ReceiveState::Far || state == SkillInfo::ReceiveState::NoReceive;
    const auto* receive = skill.GetData<SkillInfo::DataReceive>();
    if (!receive) return !isFarBall;
    if (state == SkillInfo::ReceiveState::Perfect && receive->GoodState == SkillInfo::ReceiveState::NoReceive)
        return false;
    return receive->IsFarReceive() == isFarBall;
}

template <IVyrBattleUnit Unit>
bool CanUseSkill(const Unit& unit, const LineUps<Unit>& teams, const UnitSkillInfo::SkillData& skill,
                 const BallState& ball, SeededRandom& rand, SkillChecks checks, uint32_t& targetId) {
    const SkillInfo& info = *skill.Info;
    targetId = 0;
    if (checks.Point && !unit.HasEnoughPointForSkill(skill)) return false;
    if (checks.Level && unit.GetSkillLevel(skill) == 0) return false;
    int32_t unitCount = static_cast<int32_t>(teams[unit.Team - 1].size());
    if (info.NeedCourtUnit >= 1 && unitCount < info.NeedCourtUnit) return false;
    if (skill.SkillType == UnitSkillInfo::UnitSkillType::Wild && unit.WildSkill != skill.SkillClassId)
        return false;
    if (ball.Toss == SkillInfo::TossState::FarToss) {
        if (info.Type == SkillInfo::SkillType::Toss) return false;
        if (info.Type == SkillInfo::SkillType::Receive && info.Data) {
            return info.GetData<SkillInfo::DataReceive>()->GoodState == SkillInfo::ReceiveState::Far;
        }
    }
    if (!info.IsGoodBattleLine(GetBattleLine(unit.RotatePosition))) return false;
    bool isLowPeople = unitCount < MaxCourtUnit;
    switch (info.Type) {
        case SkillInfo::SkillType::Receive: return CanUseReceive(info, ball.Receive);
        case SkillInfo::SkillType::Toss:
            return CanUseToss(unit, teams, skill, ball, rand, isLowPeople, targetId);
        case SkillInfo::SkillType::Special:
            return CanUseSpecial(unit, teams, skill, ball, rand, checks, isLowPeople, targetId);
        default: return true;
    }
}

// Keeps automatic heals from being wasted: somebody on court must have room for all of it.
template <IVyrBattleUnit Unit>
bool IsGoodForAutoSelect(const Unit& unit, const LineUps<Unit>& teams, const SkillInfo& skill,
                         int32_t skillLevel) {
    if (skill.Type != SkillInfo::SkillType::Special || !skill.Data) return true;
    for (const auto& effect : skill.GetData<SkillInfo::DataSpecial>()->Datas) {
        const auto* heal = effect ? effect->template To<SkillInfo::SpecialHeal>() : nullptr;
        float health = heal ? heal->AddHealth.GetValue(skillLevel) : 0;
        if (health <= 0) continue;
        return std::ranges::any_of(teams[unit.Team - 1], [&](const Unit* ally) {
            return ally->RotatePosition <= MaxCourtUnit && ally->Health + health < 100;
        });
    }
    return true;
}

}  // namespace VyrBattleFunc
}  // namespace vyr
