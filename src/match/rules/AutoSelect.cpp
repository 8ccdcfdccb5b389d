// The cards that the match chooses itself: for the computer's units, for absent players, and for all in a
// match that nobody plays.
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

[[noreturn]] void ThrowNoCard(const char* text, const VyrBattleUnitInstance& unit,
                              SkillInfo::SkillType type) {
    // The message ends with the class id and the type name. Because the function never returns,
    // callers can use their pointer or list straight after the check.
    throw DataError(text + std::to_string(unit.ClassId()) + ", SkillType:" + EnumName(type));
}

// A receive skill without Data does not count as letting the ball go, and the null check has to
// come before GetData.
bool LetsGo(const SkillInfo& skill) {  // a receive that leaves the ball alone
    if (skill.Type != SkillInfo::SkillType::Receive || !skill.Data) return false;
    return skill.GetData<SkillInfo::DataReceive>()->GoodState == SkillInfo::ReceiveState::NoReceive;
}

}  // namespace

// The target is set to 0 first, so a skill refused by the auto check leaves no target of an
// earlier skill behind. That check also comes before the call that is handed _rand.
bool VyrBattlePlay::CanUseSkill(const Unit& unit, const SkillData& skill, const BallState& ball,
                                bool checkAuto, uint32_t& targetId) {
    targetId = 0;
    const LineUps<Unit>& teams = GetLineUps();
    if (checkAuto && !VyrBattleFunc::IsGoodForAutoSelect(unit, teams, *skill.Info, unit.GetSkillLevel(skill)))
        return false;
    return VyrBattleFunc::CanUseSkill(unit, teams, skill, ball, _rand, {}, targetId);
}

BallState VyrBattlePlay::GetBallState() const {
    return {VyrBattleFunc::GameStateToReceiveState(_state), VyrBattleFunc::GameStateToTossState(_state),
            TossCondition};
}

// A far toss is played with a skill for receiving.
VyrBattlePlay::SkillType VyrBattlePlay::GetCardType(SkillType awaited) const {
    return _state == GameState::FarToss && awaited == SkillType::Toss ? SkillType::Receive : awaited;
}

const UnitSkillInfo::SkillList& VyrBattlePlay::GetCardSkills(const Unit& unit, SkillType awaited) const {
    return unit.ClassSkills->GetSkillsForAutoSelecting(GetCardType(awaited));
}

// With onlyDisconnectedPlayer, one call serves the first waiting unit of an absent player and
// returns straight after StopAwaiting. Otherwise every waiting unit gets a card, except a main
// blocker whose block is already settled, and the list is emptied at the end.
void VyrBattlePlay::PlayAutoSelectCard(bool onlyDisconnectedPlayer) {
    for (const auto [unitId, type] : _tempUnitActions) {
        bool hasBlock = type == SkillType::Block && unitId == TempBlockData.MainBlockerId &&
                        TempBlockData.SkillClassId >= 1;
        if (hasBlock) continue;
        Unit& unit = NeedUnit(unitId);
        // The computer's cards come with the play: a script may settle them until then.
        bool isAbsent = unit.Team <= _playerCount && !At(_onlinePlayers, unit.Team);
        if (onlyDisconnectedPlayer && !isAbsent) continue;
        // ChooseCard may play a special that leaves a target in TempTargetId. It is reset
        // afterwards so that it does not steer a later choice.
        UnitSelectCard(unit, ChooseCard(unit, type), 0, type);
        unit.TempTargetId = 0;
        if (onlyDisconnectedPlayer) {
            StopAwaiting(unitId);
            return;
        }
    }
    if (!onlyDisconnectedPlayer) _tempUnitActions.clear();
}

// The order is: a forced skill, perhaps a special, for a toss perhaps a two attack, then a search
// from a random start. The random draws depend on the path taken, so reordering the steps changes
// what later draws yield.
const VyrBattlePlay::SkillData& VyrBattlePlay::ChooseCard(Unit& unit, SkillType type) {
    BallState ball = GetBallState();
    const auto& skills = GetCardSkills(unit, type);
    if (skills.empty()) ThrowNoCard("PlayAutoSelectCard Error Unit:", unit, type);

    int32_t forcedSkill = 0;
    if (const int32_t* forced = _tutoForceSkills.Find(type)) {
        // The value is copied before Remove, as the pointer leads into the map. An entry serves
        // one choice, even if its skill is then not found.
        forcedSkill = *forced;
        _tutoForceSkills.Remove(type);
    }
    // Only 0 lets a special come first. A negative entry such as -1 suppresses the special and
    // still leaves the skill to the ordinary choice.
    if (forcedSkill == 0) PlayAutoSpecial(unit, type, ball);
    if (forcedSkill > 0) {
        // A forced skill is taken without asking CanUseSkill; it only has to be in the unit's
        // list. If it is not, the choice goes on below.
        auto skill = std::ranges::find(skills, forcedSkill, &SkillData::SkillClassId);
        if (skill != skills.end()) return **skill;
    }

    uint32_t targetId;
    if (type == SkillType::Toss && NextRand(2) == 0) {  // straight into the other court, if it can
        for (const SkillData* skill : skills) {
            // In a far toss the list is the one for receiving, so the type has to be checked
            // before the toss data is read.
            if (skill->Info->Type != SkillType::Toss) continue;
            bool isTwoAttack = VyrBattleFunc::NeedData<SkillInfo::DataToss>(*skill->Info).IsTwoAttack;
            if (isTwoAttack && CanUseSkill(unit, *skill, ball, true, targetId)) return *skill;
        }
    }

    bool isOut = ball.Receive == SkillInfo::ReceiveState::NoReceive;
    auto canPlay = [&](const SkillData& skill) {
        if (LetsGo(*skill.Info)) {
            // Units in these two positions never let the ball go, not even when it is out, and
            // CanLostScore is not asked for them.
            if (unit.RotatePosition == 2 || unit.RotatePosition == 5) return false;
            bool canLost = CanLostScore(unit.Team);  // asked in any case: it may draw
            if (!isOut && !canLost) return false;
        }
        return CanUseSkill(unit, skill, ball, true, targetId);
    };
    const SkillData* chosen = VyrBattleFunc::FindFrom(skills, NextRand(skills.Count()), canPlay);
    // No skill reaches whom a special was aimed at.
    if (!chosen && std::exchange(unit.TempTargetId, 0) != 0) {
        // The target is cleared by now, so the same test runs again from a newly drawn start.
        chosen = VyrBattleFunc::FindFrom(skills, NextRand(skills.Count()), canPlay);
    }
    if (!chosen) ThrowNoCard("PlayAutoSelectCard no possible skill, unit:", unit, type);
    return *chosen;
}

// One time in five a unit that has specials tries to play one first.
void VyrBattlePlay::PlayAutoSpecial(Unit& unit, SkillType type, const BallState& ball) {
    const auto& specials = unit.ClassSkills->GetSkillsForAutoSelecting(SkillType::Special);
    // A unit without specials costs no draw. Of the five values only 1 goes on.
    if (specials.empty() || NextRand(5) != 1) return;
    uint32_t targetId;
    const SkillData* chosen =
        VyrBattleFunc::FindFrom(specials, NextRand(specials.Count()), [&](const SkillData& special) {
            // This compares the awaited type, not the one from GetCardType: in a far toss a
            // special has to list Toss.
            return VyrBattleFunc::NeedData<SkillInfo::DataSpecial>(*special.Info)
                       .PossibleTypes.Contains(type) &&
                   CanUseSkill(unit, special, ball, true, targetId);
        });
    // The target is the one written by the last test, so the search must end at the skill it
    // returns.
    if (chosen) PlaySpecialSkill(unit, *chosen, targetId);
}

// The card that was chosen for a contact. Without one the match picks: the first candidate freely, then in
// order.
VyrBattlePlay::SkillChoice VyrBattlePlay::UseSelectSkill(Unit& unit, SkillType type) {
    // A settled block is returned directly, without a target and without passing through UseSkill
    // below.
    if (type == SkillType::Block && unit.Id == TempBlockData.MainBlockerId &&
        TempBlockData.SkillClassId >= 1) {
        return {&unit.GetSkill(TempBlockData.SkillClassId), 0};
    }
    SkillChoice choice;
    VyrBattleSelect& card = _selectCards.at(static_cast<size_t>(type));
    // There is one slot for each type, not for each unit. A card of another unit stays in its
    // slot, and this unit gets a pick of the match.
    if (card.UnitId == unit.Id) {
        choice = {&unit.GetSkill(card.SkillClassId), card.TargetId};
        card = {};
    } else {
        const auto& skills = GetCardSkills(unit, type);
        if (skills.empty()) return {};
        BallState ball = GetBallState();
        auto take = [&](const SkillData* skill) {
            // The auto check is off here, so this pick may take skills that ChooseCard would
            // refuse.
            if (!CanUseSkill(unit, *skill, ball, false, choice.TargetId)) return false;
            choice.Skill = skill;
            return true;
        };
        // any_of stops at the first usable skill, so TargetId belongs to the skill taken. If none
        // is usable, Skill stays null.
        if (!take(skills[PickFreely(skills.Count())])) std::ranges::any_of(skills, take);
    }
    if (choice.Skill) UseSkill(unit, *choice.Skill);
    return choice;
}

// For callers that cannot go on without a skill: an empty choice becomes a DataError.
VyrBattlePlay::SkillChoice VyrBattlePlay::NeedSelectSkill(Unit& unit, SkillType type) {
    SkillChoice choice = UseSelectSkill(unit, type);
    if (!choice.Skill) ThrowNoCard("there is no possible skill, unit:", unit, type);
    return choice;
}

}  // namespace vyr
