/*
 * Runs the spike game as four small state machines, for unit, ball, target and result, which share
 * the member fields. CoWait sets up a round and starts the run, Press judges the timing, and
 * CoJump strikes the ball with a speed that fits the result. StepBall then flies it past net and
 * target until it rests, which sets FinishCycle; CoFinishCycle fades out and returns to Waiting.
 * Steps are distances per frame, so formulas in seconds are turned into frames with _dt.
 */
#include "tools/testscenes/TestQrn.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "app/GameManager.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/place/BattleNet.h"
#include "match/court/place/CourtFloor.h"
#include "ui/InterfaceCamera.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::TestQrn)

namespace vyr {

namespace {

constexpr float GroundY = -472.5f, PerfectHitY = -110, Gravity = -5;
constexpr glm::vec2 UnitInit{-1300, -500}, InitTargetPos{1010, -475};
constexpr glm::vec2 AimPoint = InitTargetPos + glm::vec2(-18, 26);
constexpr glm::vec2 TargetRotationOrigin{8, -24};  // the target turns about it
constexpr float RunWay = 800, AttachedBallDiffX = 70;
constexpr float UnitInitAngle = 115, UnitJumpAngle = 90;
constexpr float PerfectHitDiffY = 20, HitDiffY = 45, BadHitDiffY = 65;
constexpr float TimeHitFromJump = 0.92f, HitFlyTime = 2;
constexpr float BallSize = 32;
constexpr float UnitsOfMetre = 157;  // as high as the net must be

}  // namespace

// ---- set-up ----

void TestQrn::OnReady() {
    // Read once: if the pace changed later, the whole game would run faster or slower.
    _dt = 1.0f / float(Engine::GetInstance()->GetPace().FramesPerSecond);

    // The court lies behind the field, so that its ground and its net are where the field has them.
    BattleGround::SetBattleData();
    constexpr float away = 25;
    // The view is fitted at the distance away. With a field scale of 1, half the screen is 540 /
    // 157 = 3.44 metres, which at 25 metres gives a field of view of about 15.7 degrees.
    float metres = 540 / (UnitsOfMetre * field->WorldScale().x);  // from the middle of the screen to its edge
    battleCamera->GetObject()->SetLocalPosition({0, -GroundY / UnitsOfMetre, -away});
    battleCamera->FieldOfView = glm::degrees(2 * std::atan(metres / away));
    battleCamera->Layers = LayerBit(CameraLayer::BattleMap) | LayerBit(CameraLayer::BattleNet);
    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    uiCamera->Background.reset();
    uiCamera->Depth = 1;

    unit->Init(nullptr);
    unit->isRandomAni = false;
    unit->SetUnit(101, 1, 0);
    SetUnitAngle(UnitInitAngle);
    ball->Mesh = std::make_shared<Mesh>(Mesh::Ball(BallSize, 16));
    ball->OwnMaterial().SetMainTexture(BattleBall::MakePicture());
    _target = InitTargetPos;
    ShowScore();
}

void TestQrn::ShowScore() { scoreLabel->SetText("Score: " + std::to_string(_score)); }

void TestQrn::SetBallAlpha(float alpha) {
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    ball->OwnMaterial().SetFloat("_Alpha", alpha);
    ball->OwnMaterial().SetFloat("_OutLineSize", alpha);
}

void TestQrn::SetUnitAngle(float degrees) { unit->RelativeRotation = {0, degrees, 0}; }

void TestQrn::OnStep() {
    // The unit goes first, so a press is judged by the ball's place before this frame's move. The
    // ball goes before the target, so a knock given by StepBall already turns the target in the
    // same frame.
    StepUnit();
    StepBall();
    // The rotation vector is the whole turn for _dtCount frames: 10 turns over 180 frames make 20
    // degrees a frame.
    _ballDeltaRotation -= _ballRotationVector / _dtCount;
    ball->GetObject()->SetLocalPosition({_ball, 0});
    ball->GetObject()->SetLocalAngles(_ballDeltaRotation);
    StepTarget();
    target->GetObject()->SetLocalPosition({_target, 0});
    target->GetObject()->SetLocalAngles({0, 0, _targetRotationAngle});
}

// ---- the unit ----

void TestQrn::StepUnit() {
    switch (_unitState) {
        case UnitState::None:
        case UnitState::Waiting:
            // This state lasts as long as CoWait does, so the handle keeps a second one from
            // starting. CoWait ends it by setting Running.
            if (!_coWait) StartRoutine(_coWait, CoWait());
            break;
        case UnitState::Running:
            MoveUnit();
            if (Input::WasPressed(Key::Space) && !_isAlreadyJump) Press();
            if (_ballState == BallState::Dropped) _unitState = UnitState::RunningAfterBallDrop;
            break;
        case UnitState::Jumping: MoveUnit(); break;
        case UnitState::RunningAfterBallDrop: SlowDown(0.6f); break;
        case UnitState::StayAfterHit: SlowDown(0.33f); break;
        case UnitState::FinishCycle:
            if (!_coFinishCycle) StartRoutine(_coFinishCycle, CoFinishCycle());
            // A slowdown still under way would play its own animation later; clearing the flag
            // lets SlowDown start again in the next round.
            _coSlowDownUnit.Stop();
            _isSlowingDown = false;
            break;
    }
}

void TestQrn::MoveUnit() {
    Object& object = *unit->GetObject();
    object.SetLocalPosition(object.LocalPosition() + glm::vec3(_unitDeltaX, 0, 0));
}

// Once in each round.
void TestQrn::SlowDown(float rate) {
    if (!std::exchange(_isSlowingDown, true)) StartRoutine(_coSlowDownUnit, CoSlowDownUnit(rate));
    MoveUnit();
}

Routine TestQrn::CoSlowDownUnit(float slowDownRate) {
    constexpr float still = 0.01f;
    while (_unitDeltaX > still) {
        _unitDeltaX *= slowDownRate;
        co_await Seconds(0.12f);
    }
    unit->UnitAnimator()->PlayAni(UnitAniType::Wait_2);
    _unitDeltaX = 0;
}

// Foretells the ball's height TimeHitFromJump seconds from now. At 60 frames a second, a ball at
// 100 with a step of -1.3 gets to 100 - 76.4 - 127 = -103.3, which is 6.7 from PerfectHitY and so
// a perfect hit. The fall uses plain Gravity, as CoWait sets _gravityCoeff to 1 for the run-in.
float TestQrn::DistanceOfHit() const {
    float fall = -Gravity / 2 * TimeHitFromJump * TimeHitFromJump;
    float height = _ball.y + ((_ballDelta.y + Pull()) * TimeHitFromJump - fall) / _dt;
    return std::abs(height - PerfectHitY);
}

void TestQrn::Press() {
    float distance = DistanceOfHit();
    _hitResult = distance < PerfectHitDiffY ? HitResult::HitPerfect
                 : distance < HitDiffY      ? HitResult::HitNormal
                 : distance < BadHitDiffY   ? HitResult::HitBad
                                            : HitResult::Miss;
    // One jump a round, even after a miss; CoWait clears it.
    _isAlreadyJump = true;
    StartRoutine(CoJump(_hitResult));
}

Routine TestQrn::CoJump(HitResult result) {
    _unitState = UnitState::Jumping;
    auto turn = [this](float angle) { SetUnitAngle(angle); };
    Object* object = unit->GetObject();
    // The two turns write the same angle and must not overlap: the first ends after 0.6 seconds,
    // the second begins at 0.7.
    TweenValue(object, UnitInitAngle, UnitJumpAngle, 0.4f, turn).Delay(0.2f);
    TweenValue(object, UnitJumpAngle, UnitInitAngle, 0.85f, turn).Delay(0.7f);
    unit->UnitAnimator()->PlayAni(UnitAniType::SpikeReady);
    co_await Seconds(0.3f);
    // Relies on the order of HitResult, from None up to HitPerfect.
    bool isHit = result >= HitResult::HitBad;
    if (isHit) _ballState = BallState::Hit;
    co_await Seconds(0.2f);
    unit->UnitAnimator()->PlayAni(UnitAniType::SpikeHit);
    co_await Seconds(0.35f);
    if (result == HitResult::HitPerfect) SpikeOverNet();
    if (result == HitResult::HitNormal) {
        SpikeAt(AimPoint, 1.5f);
        DrawSpin({3000, 6, 12});
    }
    if (result == HitResult::HitBad) {
        SpikeAt(AimPoint + glm::vec2(0, float(Random::Between(7000, 12000)) / 100), 1);
        DrawSpin({6000, 5, 15});
    }
    co_await Seconds(0.7f);
    unit->UnitAnimator()->PlayAni(UnitAniType::Run);
    // After a miss the unit is Running again, so that StepUnit can notice the dropped ball and
    // slow it down.
    _unitState = isHit ? UnitState::StayAfterHit : UnitState::Running;
}

// ---- where a struck ball goes ----

void TestQrn::DrawSpin(Spin spin) {
    auto side = [&] { return float(Random::Between(-spin.Sides, spin.Sides)) / 100; };
    _ballRotationVector.x = side();
    _ballRotationVector.y = side();
    _ballRotationVector.z = float(Random::Between(spin.LeastTurns, spin.Turns)) * 360;
}

// Straight to a place right above the net; behind it, it falls onto the target.
void TestQrn::SpikeOverNet() {
    constexpr float seconds = 0.3f;
    glm::vec2 aboveNet{0, -float(Random::Between(14500, 16000)) / 100};
    // At 60 frames a second the way is split into 18 equal steps. StepBall adds no pull to a
    // perfect hit before the net, so the line stays straight, and the place aimed at is above the
    // -166 where CheckNet begins.
    _ballDelta = (aboveNet - _ball) * (_dt / seconds);
    // Takes effect only once AimAfterNet hands the ball over to falling; it also widens the reach
    // in CheckTarget.
    _gravityCoeff = 3;
    DrawSpin({1500, 10, 18});
}

// Mostly over the ground, from which it rises to the aim; else in a high bow.
void TestQrn::SpikeAt(glm::vec2 aim, float lobGravity) {
    bool isBounced = Random::Between(-70, 30) < 0;
    float pull = -2 * Pull();
    // The speed at which the ball must meet the ground. A bounce keeps half of it, hence the 2,
    // and the rest must carry the ball up to aim.y + 10.
    float rise = -2 * std::sqrt(pull * (aim.y + 10 - GroundY));
    // Squared speed to start downwards with, to reach the ground at that speed. It is negative
    // when the ball is more than four times as high above the ground as aim.y + 10. For aim.y -349
    // that limit is 534, so a ball at -110, 362.5 high, can bounce; for -449 it is 134, and the
    // bow is taken.
    float square = rise * rise + pull * (GroundY - _ball.y);
    if (isBounced && square >= 0) {
        float drop = std::sqrt(square);
        // FallBall halves the sideways step at the bounce, and the rebound lasts half as long as a
        // fall at full speed, so it counts for a quarter: hence 1.25. Both parts of the divisor's
        // sum carry the sign of Pull, which keeps the step pointing at the aim.
        _ballDelta = {_dt * _gravityCoeff * Gravity * (aim.x - _ball.x) / (1.25f * rise + drop), -drop};
        return;
    }
    _gravityCoeff = lobGravity;
    // Reaches the aim after HitFlyTime. From (-500, -110) to (992, -449) with gravity 1.5 at 60
    // frames a second, the step is 1492 / 120 = 12.4 sideways and 7.5 - 2.8 = 4.7 upwards.
    _ballDelta = {_dt * (aim.x - _ball.x) / HitFlyTime,
                  -Gravity / 2 * _gravityCoeff * HitFlyTime + _dt * (aim.y - _ball.y) / HitFlyTime};
}

// ---- the ball ----

float TestQrn::Pull() const { return Gravity * _gravityCoeff * _dt; }

// Moves a height by one frame of falling, for ball and target alike. A bounce turns the step round
// at half its speed. A step smaller than one frame's pull, below the ground, counts as rest;
// without that the thing would tremble for ever.
TestQrn::Fall TestQrn::StepFall(float& height, float& step) const {
    Fall fall{};
    fall.IsResting = std::abs(step) < std::abs(Pull()) && height < GroundY;
    step = fall.IsResting ? 0 : step + Pull();
    height += step;
    // A step that already leads upwards is no bounce, or something still below the ground would be
    // turned back down. A resting thing does count, so its sideways step goes on shrinking.
    fall.HasBounced = height <= GroundY && step <= 0;
    if (fall.HasBounced) step *= -0.5f;
    return fall;
}

void TestQrn::StepBall() {
    _ballBefore = _ball;
    switch (_ballState) {
        case BallState::None:
        case BallState::Waiting: break;
        case BallState::Attached:
            _ballDelta.y += Pull();
            MoveBall();
            // With a hit already judged, the ball stays Attached even below the ground, until
            // CoJump makes it Hit.
            if (_ball.y < GroundY && _hitResult <= HitResult::Miss) _ballState = BallState::Dropped;
            break;
        case BallState::Dropped: FallBall(); break;
        case BallState::Hit:
            CheckNet();
            // The net has just set Dropped and a new step; the lines below would steer the ball
            // again or change its state.
            if (_ballState == BallState::Dropped) return MoveBall();
            if (_hitResult == HitResult::HitPerfect) AimAfterNet();
            if (_hitResult == HitResult::HitNormal) _ballDelta.y += Pull();
            if (_hitResult == HitResult::HitBad) _ballState = BallState::HitDropped;
            MoveBall();
            CheckTarget();
            // Collided must last until the next frame, when KnockTarget answers it.
            if (_ballState != BallState::Collided && _ball.y < GroundY) _ballState = BallState::HitDropped;
            break;
        case BallState::HitDropped:
            CheckNet();
            FallBall();
            CheckTarget();
            break;
        case BallState::Collided: KnockTarget(); break;
    }
}

void TestQrn::MoveBall() { _ball += _ballDelta; }

void TestQrn::FallBall() {
    _ball.x += _ballDelta.x;
    Fall fall = StepFall(_ball.y, _ballDelta.y);
    // Set again in each frame of rest, so a jump that ends later cannot hold up the end of the
    // round.
    if (fall.IsResting) _unitState = UnitState::FinishCycle;
    if (!fall.HasBounced) return;
    _ballDelta.x *= 0.5f;
    _ballRotationVector *= 0.5f;
}

// From there on it falls onto the target.
void TestQrn::AimAfterNet() {
    constexpr float behindNet = 50;
    if (_ball.x < behindNet) return;
    float pull = -Pull(), way = AimPoint.y + 10 - _ball.y;
    // Frames until the ball has fallen to just above the aim. With a way of -269, a pull of 0.25
    // and a step of -3 that is (-3 + 11.98) / 0.25, about 36; from x 50 the sideways step becomes
    // 942 / 36, about 26.
    float frames =
        (_ballDelta.y + std::sqrt(std::max(0.0f, _ballDelta.y * _ballDelta.y - 2 * pull * way))) / pull;
    _ballDelta.x = (AimPoint.x - _ball.x) / std::max(1.0f, frames);
    _ballState = BallState::HitDropped;
}

void TestQrn::CheckNet() {
    if (_ball.x < -20 || _ball.x >= 0 || _ball.y < -340 || _ball.y > -166) return;
    battleNet->PlayNet({1, 1, 1});
    battleNet->PlayNet({-1, -1, -1});
    _ballState = BallState::Dropped;
    // Thrown back with a tenth of its sideways speed. Being Dropped, it can no longer score.
    _ballDelta *= glm::vec2(-0.1f, 0.3f);
}

// On its way in this frame: a fast ball would leap over the target.
void TestQrn::CheckTarget() {
    constexpr float radius = 6.5f;
    glm::vec2 way = _ball - _ballBefore;
    // The nearest point of this frame's way to the aim, as a part of that way from 0 to 1. The
    // least divisor covers a ball that did not move.
    float part = glm::dot(AimPoint - _ballBefore, way) / std::max(glm::dot(way, way), 1e-6f);
    float distance = glm::distance(AimPoint, _ballBefore + way * std::clamp(part, 0.0f, 1.0f));
    // The reach grows with gravity: 6.5 at 1, 9.75 at 1.5 and 19.5 at 3.
    if (_ballState == BallState::Dropped || distance >= radius * _gravityCoeff) return;
    _ballState = BallState::Collided;
    _score++;
    ShowScore();
}

// ---- the target ----

void TestQrn::KnockTarget() {
    _targetDeltaAngle = -600 * _dt;
    _targetDelta.x = 0.6f * _ballDelta.x;
    _targetState = TargetState::Rotating;
    _targetRotationAngle = 0;
    _ballDelta *= glm::vec2(-0.12f, -0.4f);
    _ballRotationVector *= 0.4f;
    // Dropped balls skip CheckTarget, so a round gives one point at most.
    _ballState = BallState::Dropped;
}

void TestQrn::StepTarget() {
    if (_targetState == TargetState::Rotating) {
        _targetRotationAngle += _targetDeltaAngle;
        float before = std::atan2(TargetRotationOrigin.y, TargetRotationOrigin.x);
        float after = before + glm::radians(_targetRotationAngle);
        // Turning the sprite alone would turn it about its own middle. This shift keeps the point
        // TargetRotationOrigin in place instead.
        glm::vec2 correction(std::cos(before) - std::cos(after), std::sin(before) - std::sin(after));
        _target =
            InitTargetPos + correction * glm::length(TargetRotationOrigin) + glm::vec2(_targetDelta.x, 0);
        if (_targetRotationAngle < -60) {
            _targetDeltaAngle = -5;
            // One number fills both parts, so the target takes off upwards as fast as sideways:
            // from 15.6 it gets 7.8 each way.
            _targetDelta = glm::vec2(_targetDelta.x / 2);
            _targetState = TargetState::Flying;
        }
    } else if (_targetState == TargetState::Flying) {
        _targetRotationAngle += _targetDeltaAngle;
        _target.x += _targetDelta.x;
        if (StepFall(_target.y, _targetDelta.y).HasBounced) {
            _targetDeltaAngle *= 0.5f;
            _targetDelta.x *= 0.5f;
        }
        // Ends the flight before CoWait puts the target back, or StepTarget would carry it off
        // again.
        if (_unitState == UnitState::Waiting) _targetState = TargetState::None;
    }
}

// ---- from round to round ----

void TestQrn::FadeIn(std::function<void(float)> setAlpha) {
    TweenValue(field, 0, 1, 0.5f, std::move(setAlpha));
}

Routine TestQrn::CoWait() {
    unit->GetObject()->SetLocalPosition({UnitInit, 0});
    unit->UnitAnimator()->PlayAni(UnitAniType::Run);
    DrawSpin({9000, 5, 15});
    float height = float(Random::Between(45000, 65000)) / 100;
    float dropTime = float(Random::Between(2500, 3500)) / 1000;
    _dtCount = dropTime / _dt;
    _gravityCoeff = 1;
    SetBallAlpha(1);
    _ball = {UnitInit.x + AttachedBallDiffX, height};
    _unitDeltaX = RunWay / _dtCount;
    // The first step that brings the ball to GroundY after dropTime. From 500 in 3 seconds at 60
    // frames a second: 7.5 - 972.5 / 180 = 2.1, so it rises at first. The unit covers RunWay in
    // the same time.
    _ballDelta = {_unitDeltaX, -Gravity / 2 * _gravityCoeff * dropTime + (GroundY - height) / _dtCount};
    _ballDeltaRotation = {0, 0, 0};
    co_await Seconds(2);
    // Reads the result of the round before, so _hitResult may be cleared only below.
    if (_hitResult >= HitResult::HitNormal) {
        target->SetAlpha(0);
        _target = InitTargetPos;
        _targetRotationAngle = 0;
        FadeIn([this](float alpha) { target->SetAlpha(alpha); });
    }
    co_await Seconds(2);
    FadeIn([this](float alpha) { unit->SetAlpha(alpha); });
    _ballState = BallState::Attached;
    _unitState = UnitState::Running;
    _hitResult = HitResult::None;
    _targetState = TargetState::Fixed;
    _isAlreadyJump = false;
}

Routine TestQrn::CoFinishCycle() {
    unit->UnitAnimator()->PlayAni(UnitAniType::Wait_2);
    _unitDeltaX = 0;
    co_await Seconds(2);
    TweenValue(field, 1, 0, 1, [this](float alpha) {
        SetBallAlpha(alpha);
        unit->SetAlpha(alpha);
    });
    co_await Seconds(2);
    // Both states change together: a ball still falling or at rest would set FinishCycle again.
    _ballState = BallState::Waiting;
    _unitState = UnitState::Waiting;
}

}  // namespace vyr
