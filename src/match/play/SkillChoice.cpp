// The cards: when a unit may play a skill, its player is asked for one, and the rally waits for the answer.
#include "app/GameManager.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"

namespace vyr {

using SkillType = SkillInfo::SkillType;

// ---- Orders ----

void BattleBase::SendOrder(const IVyrBattleOrder& order) {
    if (IsShowLog() && GameManager::IsDebug()) {
        Log::Info("SendOrder BattleBase " + EnumName(order.Type()) + ", " + order.ToString());
    }
    // Only a local battle takes the order here. Without one this method does no more than log it
    // and look at the ready state.
    if (_localBattlePlay) _localBattlePlay->AddOrder(GameManager::MyPlayerId(), order);
    const auto* ready = order.To<VyrBattleOrderReady>();
    // Only the ready order for ReadyServe ends the rotation; a ready order for another state
    // leaves the flag as it is.
    if (ready && ready->GameState == BattleGameState::ReadyServe) _isRotating = false;
}

// ---- Asking for a card ----

void BattleBase::SetSkill(BattleUnit* unit, float showTime, SkillType type, UnitAniType aniType,
                          SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                          TossCondition tossCondition, bool playAni) {
    // The unit's earlier choice is cleared before anything else, so it is gone even when no new
    // card is asked for.
    if (!unit) return;
    ClearSelectSkill(unit->Id);
    // A forced unit skips one request, animation included. If the id is 5 and unit 5 comes, the id
    // goes back to 0 and the next request for unit 5 runs as usual. 0 means that no unit is
    // forced.
    if (_forceSkillUnitId != 0 && _forceSkillUnitId == unit->Id) {
        _forceSkillUnitId = 0;
        return;
    }
    if (playAni) unit->PlayAni(aniType);
    SetUnitSkillCard(*unit, showTime, type, tossState, receiveState, tossCondition);
}

// Without a player the first skill that fits is taken; none if none does, so that the turn goes on.
void BattleBase::SetUnitSkillCard(BattleUnit& unit, float, SkillType type, SkillInfo::TossState tossState,
                                  SkillInfo::ReceiveState receiveState, TossCondition tossCondition) {
    // A far toss looks through the receive skills, but the check and the order still name Toss as
    // the use.
    bool isFarToss = type == SkillType::Toss && tossState == SkillInfo::TossState::FarToss;
    int32_t chosen = 0;
    if (unit.ClassSkills) {
        for (const UnitSkillInfo::SkillData* skill :
             unit.ClassSkills->GetSkills(isFarToss ? SkillType::Receive : type)) {
            uint32_t targetId;
            // No target unit is given, so CanUseSkill leaves out its test of the toss target, and
            // the target id it finds is not used here.
            if (!CanUseSkill(unit, nullptr, *skill, type, {receiveState, tossState, tossCondition}, true,
                             true, targetId))
                continue;
            // A special has an order of its own and ends the search. The order of the list
            // decides: an ordinary skill that fits earlier is taken instead.
            if (skill->Info->Type == SkillType::Special)
                return SendOrder(VyrBattleOrderSelectSpecial{unit.Id, skill->SkillClassId, 0});
            chosen = skill->SkillClassId;
            break;
        }
    }
    // 0 is sent when nothing fits or the unit has no skills.
    SendOrder(VyrBattleOrderSelectCard{unit.Id, chosen, type, false});
}

bool BattleBase::CanUseSkill(const BattleUnit& unit, const BattleUnit* targetUnit,
                             const UnitSkillInfo::SkillData& skill, SkillType currentUseType,
                             const BallState& ball, bool checkSkillLevel, bool checkAuto,
                             uint32_t& targetId) {
    // Cleared first, so that the early refusals below leave 0 and not the target of an earlier
    // call.
    targetId = 0;
    const SkillInfo& info = *skill.Info;
    bool isToss = currentUseType == SkillType::Toss && info.Type == SkillType::Toss;
    if (isToss && targetUnit && !IsPossibleTossTarget(unit, *targetUnit, info)) return false;
    if (checkAuto && !VyrBattleFunc::IsGoodForAutoSelect(unit, Teams(), info, unit.GetSkillLevel(skill)))
        return false;
    // A special must name the current use among its types. One with only Attack in its list is
    // refused when the ball is to be received.
    if (info.Type == SkillType::Special) {
        const auto* special = info.GetData<SkillInfo::DataSpecial>();
        if (!special || !std::ranges::count(special->PossibleTypes, currentUseType)) return false;
    }
    return VyrBattleFunc::CanUseSkill(unit, Teams(), skill, ball, _rand, {checkSkillLevel, false}, targetId);
}

bool BattleBase::IsPossibleTossTarget(const BattleUnit& useUnit, const BattleUnit& targetUnit,
                                      const SkillInfo& skill) const {
    if (useUnit.Team != targetUnit.Team) return false;
    // Counts the team's units against the court's maximum, so a team that is short of people can
    // be judged by another rule.
    bool isLowPeople = GetTeamUnitCount(useUnit.Team) < VyrBattleFunc::MaxCourtUnit;
    return VyrBattleFunc::IsPossibleTossTarget(useUnit, targetUnit, skill, isLowPeople);
}

// ---- What was chosen ----

int32_t BattleBase::GetSelectSkillClassId(uint32_t unitId) const {
    // 0 stands for no choice, the same value that SetUnitSkillCard sends when no skill fits.
    const int32_t* skillClassId = _unitSelectSkillClassIds.Find(unitId);
    return skillClassId ? *skillClassId : 0;
}

// ---- Waiting for the choice ----

// The next notice, while the one before is still being played. In a routine of its own: it may begin a new
// play of the ball, which ends the play that waits here.
RoutineHandle BattleBase::PlayNextNotice() {
    if (!HasNotice()) return {};
    // Finished routines are dropped before a new one is added, so the list doesn't grow with every
    // notice.
    std::erase_if(_noticePasses, [](RoutineHandle pass) { return !pass.IsRunning(); });
    RoutineHandle pass = StartRoutine(PlayNoticeData());
    _noticePasses.push_back(pass);
    return pass;
}

// The state is kept from the start because a notice played here may change it. The wait then ends
// without the ready order, which would otherwise name a state this wait was not meant for.
Routine BattleBase::WaitForSelecting() {
    auto state = GameState;
    while (_isWaitingSelect) {
        co_await PlayNextNotice();
        if (GameState != state) co_return;
        // Gives up the frame even when there is no notice; without it the loop might never let the
        // choice arrive.
        co_await NextFrame();
    }
    SendOrder(VyrBattleOrderReady{GameState});
}

// Unlike WaitForSelecting, a change of state doesn't end this wait. The ready order names whatever
// state holds once the choice is over.
Routine BattleBase::ScoreWaitForSelecting() {
    while (_isWaitingSelect) {
        co_await PlayNextNotice();
        co_await NextFrame();
    }
    SendOrder(VyrBattleOrderReady{GameState});
}

}  // namespace vyr
