// Balls that nobody gets: into the net, over it, out, onto a head. Who is near may still try.
#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "data/tables/ClientConstantInfo.h"
#include "engine/Clock.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

// It meets the net on its way and stays there, or crawls over it and comes down from height y.
Routine BattleBall::CoMakeRandomNetPlay(uint8_t defenceTeam, float ballSpeed, glm::vec3 toPosition,
                                        bool isSuccess, bool isNet, float y) {
    glm::vec3 root = GetObject()->Position();
    // Share of the way at which the flight crosses the net, which stands at x = 0: from x = -6 to
    // x = 3 it is 6 / 9, about 0.67. Equal x would divide by zero, and the clamp keeps the point
    // between start and target when both lie on one side.
    float part = toPosition.x == root.x ? 0 : std::clamp(-root.x / (toPosition.x - root.x), 0.0f, 1.0f);
    float height = isSuccess ? 2.08f : _manager->NextRandom(1.3f, 1.8f);
    glm::vec3 netPoint(0, height, root.z + part * (toPosition.z - root.z));
    float flyTime = GetTimeTo(netPoint, ballSpeed);
    // When the net is no more than one frame away, the leg to it is left out: the ball flies
    // straight to the target, and nothing below runs.
    if (Clock::Delta() >= flyTime) {  // it is there already
        StartFlying(toPosition, GetTimeTo(toPosition, ballSpeed), false);
        co_await CoWaitForBall();
        co_return;
    }
    StartFlying(netPoint, flyTime, true);
    co_await CoWaitForBall();
    _manager->PlayNet(GetObject()->Position());
    if (!isSuccess) {
        // This returns without waiting for the ball. CoMakeRandomFailedPlay and
        // CoMakeRandomSuccessNet both wait for it afterwards.
        SetNetFailFlying();
        co_return;
    }
    SetSuccessNetFlying(y);
    // Three times in four somebody of the defending team tries for the ball.
    if (!isNet && _manager->NextRandom(4) > 0) co_await PlayNearUnitTryReceiving(defenceTeam, 0);
}

Routine BattleBall::CoMakeRandomFailedPlay(Ref<BattleUnit> fromUnit, float ballSpeed, bool isNet) {
    constexpr float slowBall = 7.99f;
    // Balls slower than 7.99 ask for another kind of spot. With isSuccess false, the team and the
    // height handed on are not read, since the net routine returns first.
    glm::vec3 spot = _manager->GetRandomFailedBallPosition(fromUnit->Team, ballSpeed < slowBall);
    if (isNet)
        co_await CoMakeRandomNetPlay(fromUnit->Team, ballSpeed, spot, false, false, 0);
    else
        StartFlying(spot, GetTimeTo(spot, ballSpeed), false);
    co_await CoWaitForBall();
}

Routine BattleBall::CoMakeRandomSuccessNet(Ref<BattleUnit> fromUnit, float ballSpeed) {
    glm::vec3 spot = _manager->GetRandomSuccessNetBallPosition(fromUnit->Team);
    // The other team is named as the defender, because its units are the ones who may dive once
    // the ball has crept over.
    co_await CoMakeRandomNetPlay(VyrBattleFunc::GetEnemyTeam(fromUnit->Team), ballSpeed, spot, true, false,
                                 0);
    co_await CoWaitForBall();
}

// The team mate whom it hits is knocked back and sees stars.
Routine BattleBall::CoMakeRandomHitHead(float ballSpeed, Ref<BattleUnit> targetUnit) {
    using EyeWrapData = UnitModelInfo::EyeWrapData;
    glm::vec3 place = targetUnit->ScenePosition();
    // Units on the left have negative x, so the shift leads away from the net: one at x = -2 is
    // hit at -2.3, from behind.
    glm::vec3 head(place.x + (IsOnLeft(*targetUnit) ? -0.3f : 0.3f), 1, place.z);
    glm::vec3 knockedBack = place + 0.5f * GetDirection(head - _currentPos);
    StartFlying(head, GetTimeTo(head, ballSpeed), true);
    // Paired with Stop(false) on the last line. A co_return placed between the two would skip the
    // second call.
    targetUnit->Stop(true);
    co_await CoWaitForHitTime(0.2f);
    _manager->BattleCameraZoom(0.7f, 0);
    co_await CoWaitForBall();

    PlayHitEffect(ClientConstantInfo::Battle.HeadHitEffectId);
    _manager->BattleCameraShake(0.3f, 0.3f);
    co_await RealSeconds(0.1f);
    targetUnit->UnitAnimator()->SetCustomEyeData(
        EyeWrapData({{0, 1003}, {1.2f, 1011}, {1.5f, 1005}, {4, 0}}));
    targetUnit->PlayAni(UnitAniType::HReceive);
    targetUnit->UnitAnimator()->SetHealth(10, true);
    targetUnit->Move().ForceMoveLimitTime(knockedBack, 0.3f, 1, true);
    targetUnit->Move().SetWaitTime(4);
    SetHeadFailFlying();
    co_await CoWaitForBall();

    // Started, not awaited, so that the camera and the time scale are reset while the effect still
    // plays.
    StartRoutine(CoPlayHeadBangBangEffect(targetUnit));
    _manager->BattleCameraZoomReset();
    _manager->SetTimeScale(1);
    co_await Seconds(2);
    targetUnit->RefreshHealth();
    targetUnit->Stop(false);
}

Routine BattleBall::CoPlayHeadBangBangEffect(Ref<BattleUnit> target) {
    Ref<ParticleEffect> effect = VyrEffectManager::GetEffect(ClientConstantInfo::Battle.HeadBangBangEffectId);
    if (!effect) co_return;
    const Object* head = target->UnitAnimator()->GetBone("Bip001 Head");
    if (!head) head = target->GetObject();
    // Measured once, so the effect follows the unit across the court but not the later movements
    // of its head.
    glm::vec3 offset = head->Position() - target->ScenePosition();
    effect->GetObject()->SetRotation(head->Rotation());
    effect->Play();
    if (_manager->IsHeard) SoundManager::PlaySfxSound(ExceptionSfxType::ChickPeep01);
    // Both are tested again after each frame, as either may be gone when the routine resumes.
    while (effect && target && effect->IsPlaying()) {
        effect->GetObject()->SetPosition(target->ScenePosition() + offset);
        co_await NextFrame();
    }
    if (effect) effect->Off();
}

// The nearest of the team dives for it.
Routine BattleBall::PlayNearUnitTryReceiving(uint8_t team, uint32_t exceptUnitId) {
    Ref<BattleUnit> unit;
    // Limit and running minimum in one: of 5, 3.2 and 2.5 the first is passed over, the second
    // taken, the third replaces it. At equal distance the earlier unit stays.
    float nearest = 4;  // beyond that nobody tries
    for (BattleUnit* other : _manager->GetCourtTeamUnits(team)) {
        float distance = glm::distance(other->ScenePosition(), _toPos);
        if (other->Id == exceptUnitId || distance >= nearest) continue;
        unit = other;
        nearest = distance;
    }
    if (!unit) co_return;
    co_await CoWaitForHitTime(1);
    unit->SetLockRotation();
    unit->LookForDive(_toPos);
    // With 1 s left this is 0.8 s, with 0.1 s left it is still 0.2 s. The dive takes a random time
    // up to this, so it is over before the animation starts.
    float seconds = std::max(LeftTime * 0.8f, 0.2f);
    unit->ForceMoveLimitTime(_toPos, true, _manager->NextRandom(0.1f, seconds), 1, false);
    co_await Seconds(seconds);
    unit->PlayAni(_manager->NextRandom(3) < 1 ? UnitAniType::ReceiveMiss : UnitAniType::HReceive);
    unit->ReleaseRotation();
}

void BattleBall::RunPastBall(BattleUnit& unit) {
    glm::vec3 ahead = GetDirection(unit.Move().MoveDir());
    float distance = _manager->NextRandom(0.3f, 1.0f);
    float turn = glm::radians(static_cast<float>(_manager->NextRandom(-30, 30)));
    // Turns the running direction about the vertical axis by up to 30 degrees: (1, 0, 0) turned by
    // 30 becomes about (0.87, 0, 0.5).
    glm::vec3 way(ahead.x * std::cos(turn) - ahead.z * std::sin(turn), 0,
                  ahead.x * std::sin(turn) + ahead.z * std::cos(turn));
    unit.Move().ForceMoveLimitTime(unit.ToPos() + distance * way, LeftTime, 1, false);
}

}  // namespace vyr
