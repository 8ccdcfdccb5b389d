// Tosses that are staged with the attack: the attacker jumps before the setter touches the ball, which then
// flies straight into its hand.
#include "core/client/ToGlm.h"
#include "data/load/InfoManager.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnit.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

namespace {

// The common touch of an animation, whatever the hand.
const CommonAniInfo::AniData& GetAniData(UnitAniType aniType) {
    return InfoManager::CommonAniInfo().AniDatas.At(aniType);
}

// The hand meets the ball there, seen from where the unit stands then.
void ReachFor(BattleUnit& unit, UnitAniType aniType, float time, glm::vec3 way) {
    const Object& figure = *unit.UnitAnimator()->GetObject();
    // The way comes in world axes, so it is turned into the figure's axes and divided by its
    // scale. At a scale of 2, a height of 3.1 becomes 1.55 and the hand still meets the same
    // point.
    unit.UnitAnimator()->SetTouch(aniType, time, figure.ToLocalDirection(way) / figure.WorldScale());
}

// The rotation is reset first, because ReachFor converts the way with the direction the figure has
// at that moment.
void PlaySideAttack(BattleUnit& attacker, glm::vec3 way) {
    attacker.ResetRotation();
    ReachFor(attacker, UnitAniType::SideSpikeHit, GetAniData(UnitAniType::SideSpikeHit).HitTime, way);
    attacker.PlayAni(UnitAniType::SideSpikeHit);
}

// From the start of the ready animation to the touch in the swing after it: 0.4 and 0.2 seconds
// make 0.6.
float GetSideAttackTime() {
    return GetAniData(UnitAniType::SideSpikeReady).HitTime + GetAniData(UnitAniType::SideSpikeHit).HitTime;
}

}  // namespace

// It stands, facing the net, and does nothing else.
void BattleBall::StandReady(BattleUnit& attacker) {
    attacker.Move().Stop();
    attacker.ReleaseRotation();
    attacker.ResetRotation();
}

// Moves the attacker in x towards the net at 0 and returns where it will land, so that callers can
// aim before the move is over. It stops 1.3 short of the net and covers 2.2 at most: from -3 it
// goes to -1.3, from 6 to 3.8, and from 1 it stays.
glm::vec3 BattleBall::JumpToNet(BattleUnit& attacker) {
    constexpr float farthest = 2.2f, seconds = 0.45f, netDistance = 1.3f;
    glm::vec3 place = attacker.ScenePosition();
    float way = std::clamp(std::abs(place.x) - netDistance, 0.0f, farthest);
    place.x -= std::copysign(way, place.x);
    attacker.Move().ForceMoveTime(place, seconds);
    attacker.Move().RemoveWaitTime();
    return place;
}

// Towards the net from either half: after a jump to -1.3, the hand of the quick attack meets the
// ball at -0.5.
glm::vec3 BattleBall::GetStepToNet(const BattleUnit& unit) const {
    return {IsOnLeft(unit) ? 0.8f : -0.8f, 0, 0};
}

// The caller works out the hand and the flight time before this wait, while LeftTime still tells
// how long the ball needs to the setter.
Routine BattleBall::CoSetIntoHand(Ref<BattleUnit> setter, int32_t skillClassId, glm::vec3 hand,
                                  float flyTime) {
    co_await CoWaitForBall();
    PlayHitEffect(*setter, *InfoManager::SkillInfos().At(skillClassId));
    StartFlying(hand, flyTime, true);
}

// One animation, started now, has its touch at 0.8 seconds. What the ball still needs to the
// setter comes off that: with 0.3 left, it flies 0.5 to the hand.
Routine BattleBall::TossCustomShowQuickAttack(VyrBattleActionResultToss data) {
    constexpr float hitTime = 0.8f;
    _attackSkipSkillClassId = data.Ball.NextForceSkill;
    Ref<BattleUnit> attacker = _manager->GetUnit(data.Ball.ToUnitId);
    StandReady(*attacker);
    attacker->UnitAnimator()->SetAniSpeed(1);
    glm::vec3 way = GetStepToNet(*attacker) + glm::vec3(0, 3.1f, 0);
    ReachFor(*attacker, UnitAniType::FakeSpike, hitTime, way);
    attacker->PlayAni(UnitAniType::FakeSpike);
    co_await CoSetIntoHand(_manager->GetUnit(data.Ball.FromUnitId), data.Ball.LastSkillClassId,
                           JumpToNet(*attacker) + way, hitTime - LeftTime);
}

// At the top of its jump when the ball comes; the swing follows with the attack.
Routine BattleBall::TossCustomShowFreakAttack(VyrBattleActionResultToss data) {
    Ref<BattleUnit> attacker = _manager->GetUnit(data.Ball.ToUnitId);
    _manager->SetShowUnit(nullptr);
    StandReady(*attacker);
    Contact ready = GetContact(*attacker, UnitAniType::SpikeReady),
            hit = GetContact(*attacker, UnitAniType::SpikeHit);
    // A long wait holds the jump back: with 0.5 left and contacts at 0.6 (ready) and 0.3 (hit),
    // takeOff is 0.2 and the flight 0.3. With 0.2 left the jump starts at once and the flight
    // grows to 0.4.
    float takeOff = std::max(0.0f, LeftTime - hit.Time), flyTime = takeOff + ready.Time - LeftTime;
    attacker->UnitAnimator()->SetAniSpeed(1);
    attacker->UnitAnimator()->ResetCustomAni(UnitAniType::SpikeReady);
    attacker->PlayAni(UnitAniType::SpikeReady, takeOff);
    glm::vec3 hand = JumpToNet(*attacker) + attacker->GetWorldOffset(ready.Offset);
    // A hundredth of the gravity makes the path to the hand almost straight.
    SetGravityFactor(0.01f);
    co_await CoSetIntoHand(_manager->GetUnit(data.Ball.FromUnitId), data.Ball.LastSkillClassId, hand, flyTime);
}

Routine BattleBall::TossCustomShowMovingAttack(VyrBattleActionResultToss data) {
    _attackSkipSkillClassId = data.Ball.NextForceSkill;
    Ref<BattleUnit> attacker = _manager->GetUnit(data.Ball.ToUnitId);
    const CommonAniInfo::AniData& hit = GetAniData(UnitAniType::SideSpikeHit);
    StandReady(*attacker);
    attacker->UnitAnimator()->SetAniSpeed(1);
    glm::vec3 way = GetStepToNet(*attacker) + ToGlm(hit.HitPos);
    attacker->PlayAni(UnitAniType::SideSpikeReady);
    co_await CoSetIntoHand(_manager->GetUnit(data.Ball.FromUnitId), data.Ball.LastSkillClassId,
                           JumpToNet(*attacker) + way, GetSideAttackTime() - LeftTime);
    // The swing starts when the ball is still hit.HitTime from the hand. With marks at 0.4 and 0.2
    // and LeftTime 0.3 at the start, the flight takes 0.3 and the swing begins 0.1 after the toss.
    co_await CoWaitForHitTime(hit.HitTime);
    PlaySideAttack(*attacker, way);
}

// The attacker of an announced special attack runs along the net to the other side.
Routine BattleBall::TossSpecialAttackSideMoveAttack(VyrBattleActionResultToss data) {
    constexpr float runSeconds = 0.54f;
    co_await CoWaitForHitTime(0.08f);
    Ref<BattleUnit> attacker = _manager->GetUnit(data.Ball.ToUnitId),
                    setter = _manager->GetUnit(data.Ball.FromUnitId);
    int32_t attackSkillId = data.Ball.NextForceSkill;
    if (const SkillDirectionInfo* direction = attacker->GetSkillDirection(attackSkillId)) {
        co_await attacker->PlaySkillDirection(InfoManager::SkillInfos().At(attackSkillId), *direction);
    }
    UnitAniType tossAni = data.TossState == TossState::JToss ? UnitAniType::JTossHit : UnitAniType::TossHit;
    setter->PlayAni(tossAni);

    glm::vec3 side = attacker->GetFarSidePosition();
    StandReady(*attacker);
    attacker->Move().SetWaitTime(0);
    // Locked for the run along the net; the lock is released before the swing, for which the
    // figure turns back.
    attacker->SetLockRotation();
    attacker->LookAt(side);
    attacker->ForceMoveLimitTime(side, true, runSeconds, 1, true);
    _manager->FocusUnit = attacker;
    _manager->SetShowUnit(attacker, side);
    co_await Seconds(GetContact(*setter, tossAni).Time);

    _attackSkipSkillClassId = attackSkillId;
    attacker->PlayAni(UnitAniType::SideSpikeReady);
    attacker->ReleaseRotation();
    attacker->ResetRotation();
    // Read before the wait for the ball, as LeftTime runs on there; the ready animation has just
    // started, so both count from the same moment.
    float flyTime = GetSideAttackTime() - LeftTime;
    co_await CoWaitForBall();
    const CommonAniInfo::AniData& hit = GetAniData(UnitAniType::SideSpikeHit);
    PlayHitEffect(*setter, *InfoManager::SkillInfos().At(PlainTossSkillId));
    glm::vec3 way = GetStepToNet(*attacker) + ToGlm(hit.HitPos);
    // Aimed from the end of the run, not from where the attacker is at this moment.
    StartFlying(side + way, flyTime, true);

    co_await CoWaitForHitTime(hit.HitTime);
    PlaySideAttack(*attacker, way);
    _manager->SetLatestAttackCardArg(attacker->Id, attackSkillId);
    SetTempBlockData(data);
    _manager->ResetSpecialAttack();
    _manager->SetShowUnit(nullptr);
}

}  // namespace vyr
