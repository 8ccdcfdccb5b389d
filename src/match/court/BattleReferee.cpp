/*
 * Turns a referee's head after a target at a limited speed and plays his signals. MakeNew builds
 * the object around an animator, and Init finds the head bone before Show starts the endless
 * routine that asks GetGoal each frame where to look. Follow and Stop just swap the target that
 * this routine reads.
 */
#include "match/court/BattleReferee.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/Angles.h"
#include "engine/Clock.h"
#include "engine/world/Animator.h"
#include "ui/figure/ExtraUnitAnimator.h"

COMPONENT(vyr::BattleReferee)

namespace vyr {

namespace {

// From looking ahead to the head's bone
const glm::quat headTurn = glm::normalize(glm::quat(-0.4f, -0.5f, 0.4f, 0.5f));
constexpr glm::vec3 headRange(60, 20, 40);
constexpr float headSpeed = 400;  // degrees a second

glm::quat LookAlong(glm::vec3 way) {
    return glm::quatLookAtLH(glm::normalize(way), glm::vec3(0, 1, 0)) * headTurn;
}

glm::quat TurnTowards(glm::quat from, glm::quat to, float degrees) {
    // The dot product of two unit quaternions is the cosine of half the angle between them. Its
    // sign is dropped because q and -q are the same turn, and the cap keeps rounding from pushing
    // acos out of its domain.
    float closeness = std::min(std::abs(glm::dot(from, to)), 1.0f);
    float angle = glm::degrees(2 * std::acos(closeness));
    if (closeness > 0.999999f || angle <= 0) return to;
    return glm::slerp(from, to, std::min(1.0f, degrees / angle));
}

}  // namespace

BattleReferee* BattleReferee::MakeNew(int32_t refereeClassId, RefereeType refereeType) {
    Animator* animator =
        ExtraUnitAnimator::MakeRefereeUnitAnimator(refereeClassId, refereeType == RefereeType::Main,
                                                   static_cast<int32_t>(refereeType));
    Object* object = Object::Create("BattleReferee");
    animator->GetObject()->SetParentAtOrigin(object);
    BattleReferee* referee = object->AddComponent<BattleReferee>();
    referee->Init(animator);
    return referee;
}

void BattleReferee::Init(Animator* animator) {
    _animator = animator;
    _head = animator->GetBone(Bone::Head);
    animator->LeaveTurn(Bone::Head);
    PlayAni(RefereeAniType::Idle);
    Show();
}

void BattleReferee::Show() {
    On();
    // A second Show must not leave two routines turning the same head.
    _coPlay.Stop();
    StartRoutine(_coPlay, CoTurnHead());
}

void BattleReferee::Hide() { Off(); }

void BattleReferee::PlayAni(RefereeAniType aniType) {
    _animator->Play(VyrClientEnums::RefereeAniNames()[static_cast<size_t>(aniType)]);
}

Routine BattleReferee::CoTurnHead() {
    while (true) {
        _head->SetRotation(TurnTowards(_head->Rotation(), GetGoal(), headSpeed * Clock::Delta()));
        co_await NextFrame();
    }
}

// Towards the target, as far as a neck allows.
glm::quat BattleReferee::GetGoal() const {
    glm::vec3 way = _target ? _target->Position() - _head->Position() : glm::vec3(0.0f);
    if (glm::dot(way, way) < 1e-6f) return LookAlong(GetObject()->Forward());
    glm::vec3 angles = ToAngles(LookAlong(way));
    // Angles above 270 count as just below 0, so their nearest limit is 20: 350 becomes 20, while
    // 200 becomes 160.
    angles.y = angles.y > 270 ? 20 : std::clamp(angles.y, 20.0f, 160.0f);
    angles.z = std::clamp(angles.z, 245.0f, 305.0f);
    return FromAngles(angles);
}

float BattleReferee::GetRangeValue(float val, float range) {
    val = std::fmod(val, 360.0f);
    if (val < 0) val += 360;
    // The allowed arc lies on both sides of 0. With a range of 60, 350 stays, 100 becomes 60 and
    // 200 becomes 300.
    if (val <= range || val >= 360 - range) return val;
    return val <= 180 ? range : 360 - range;
}

glm::vec3 BattleReferee::GetRangeVector(glm::vec3 val) {
    return {GetRangeValue(val.x, headRange.x), GetRangeValue(val.y, headRange.y),
            GetRangeValue(val.z, headRange.z)};
}

}  // namespace vyr
