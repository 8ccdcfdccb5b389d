// How the ball flies, bounces and comes to rest.
#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "engine/Clock.h"
#include "engine/SmoothDamp.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/effect/VyrEffectManager.h"

namespace vyr {

namespace {

// CalculateData divides by the flight time, so it is never allowed below this.
constexpr float shortestFlight = 1.0f / 60;  // about a frame
constexpr float sideWall = 9.7f, endWall = 14.5f, endWallHeight = 2;
constexpr float netFailSeconds = 0.4f, headFailSeconds = 0.6f;
constexpr float knucklePart = 0.3f;  // of the flight, before it begins to wobble

bool IsFinite(glm::vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

std::string ToString(glm::vec3 v) { return Vec3(v.x, v.y, v.z).ToString(); }

}  // namespace

// ---- Where to ----

// The velocity with which it arrives in time, with gravity and a steady drag against the direction of travel.
bool BattleBall::CalculateData(glm::vec3 startPos, glm::vec3 toPos, float flyTime) {
    // Written as a negation so that NaN, which fails any comparison, gets the shortest time too.
    if (!(flyTime > shortestFlight)) flyTime = shortestFlight;
    glm::vec3 way = toPos - startPos;
    float distance = std::hypot(way.x, way.z);
    // A ball that goes straight up or down has no horizontal direction; zero avoids the division
    // and leaves it without drag.
    glm::vec3 ahead = distance > 0.00001f ? glm::vec3(way.x, 0, way.z) / distance : glm::vec3(0.0f);
    glm::vec3 drag(ahead.x * DragFactor, _gravity, ahead.z * DragFactor);
    // Solves way = v * t + a * t * t / 2 for v. To rise 2 m in 1 s under a gravity of -10 it needs
    // 2 + 5 = 7 m/s upwards.
    glm::vec3 velocity = (way - drag * (flyTime * flyTime * 0.5f)) / flyTime;
    if (!IsFinite(velocity) || !IsFinite(startPos)) {
        Log::Warning("CalculateData startPos:" + ToString(startPos) + ", toPos:" + ToString(toPos) +
                     ", flyTime:" + std::to_string(flyTime) + ", _velocity:" + ToString(velocity));
        return false;
    }
    // Nothing is stored before the check has passed, so a refused flight leaves the running one
    // whole.
    _currentPos = startPos;
    _toPos = toPos;
    _flyTime = flyTime;
    _velocity = velocity;
    _drag = drag;
    return true;
}

// Leaves _state to the caller: StartFlying sets Flying beforehand, while the drop from the net
// goes on as AfterBounce.
void BattleBall::SetFlying(glm::vec3 startPos, glm::vec3 toPos, float flyTime, bool isAirBall) {
    if (!CalculateData(startPos, toPos, flyTime)) return;  // the flight before goes on
    _isMoving = true;
    // Added after the velocity was worked out, so the ball arrives at the old time and then waits.
    // A flight of 1 s with a stay of 0.5 s lasts 1.5 s, and UpdatePosition holds the ball once
    // LeftTime is down to 0.5.
    if (_stayData) _flyTime += _stayData->Time;
    _isAirBall = isAirBall;
    // Takes away the offset that Wobble may have left.
    posTran->SetLocalPosition(glm::vec3(0.0f));
    _playingTime = 0;
    LeftTime = _flyTime;
}

void BattleBall::StartFlying(glm::vec3 toPos, float flyTime, bool isAirBall) {
    ResetCurrentBallPosition();
    _state = State::Flying;
    SetFlying(_currentPos, toPos, flyTime, isAirBall);
}

void BattleBall::StopFlying() {
    _state = State::None;
    StopMoving();
    _flyTime = _playingTime = LeftTime = 0;
    _drag = _velocity = glm::vec3(0.0f);
    posTran->SetLocalPosition(glm::vec3(0.0f));
    flyTran->SetLocalPosition(glm::vec3(0.0f));
    _noBalling = true;
    // Lets the end wall count again for the next ball; ReboundFromWalls tests it once.
    _isInGround = true;
    _carrier = nullptr;
}

// Towards a place on the ground, but only until somebody meets it at that height.
void BattleBall::CalculateForHitTimePosition(glm::vec3 toPosition, float flyTime, float hitHeight) {
    constexpr int maxTries = 11;
    float root = 0;
    for (int count = 0;; count++) {
        if (!CalculateData(_currentPos, toPosition, flyTime)) return;
        // The root in the solution for when the ball is at hitHeight. It is NaN if the arc stays
        // below, and a longer flight then makes a higher arc. With gravity -10, from 1 m to the
        // floor in 0.5 s, it never reaches 2 m; six steps later, at 1.1 s, it does.
        root = std::sqrt(_velocity.y * _velocity.y - 2 * _drag.y * (_currentPos.y - hitHeight));
        if (!std::isnan(root)) break;
        if (count == maxTries) {
            Log::Warning("float.IsNaN(s) cnt : " + std::to_string(count));
            return StartFlying(toPosition, flyTime, true);
        }
        flyTime += 0.1f;  // it does not rise that high
    }
    // Both moments at which the arc crosses hitHeight. In the example above, about 0.36 s going up
    // and 0.56 s coming down.
    float rising = (root - _velocity.y) / _drag.y, falling = (-_velocity.y - root) / _drag.y;
    float time;
    // A crossing in the past or after the end of the flight is dropped. If both remain, the later
    // one wins, so the ball is met on its way down.
    if (rising < 0)
        time = falling;
    else if (falling < 0)
        time = rising;
    else if (rising > flyTime)
        time = falling;
    else if (falling > flyTime)
        time = rising;
    else
        time = std::max(rising, falling);
    if (!std::isfinite(time)) time = flyTime;  // without gravity
    // The point lies on the arc just computed, so the shorter flight follows the same curve and
    // ends at the meeting.
    StartFlying(_currentPos + _velocity * time + 0.5f * _drag * time * time, time, true);
}

float BattleBall::GetFlyTimeForHeightGuarantee(float height) const {
    if (height < _currentPos.y) return 0;  // it is higher already
    // Time to fall from the height to the floor plus time to climb to it from here. With gravity
    // -10, a height of 5 and the ball at 1.8, that is 1.0 + 0.8 = 1.8 s.
    return std::sqrt(-2 * height / _gravity) - std::sqrt(-2 * _gravity * (height - _currentPos.y)) / _gravity;
}

// Finds when x becomes 0, the plane of the net, on the present course.
glm::vec3 BattleBall::GetPredictNetPosition() const {
    float v = _velocity.x, a = _drag.x;
    float root = std::sqrt(v * v - 2 * a * _currentPos.x);
    float t1 = (root - v) / a, t2 = (-v - root) / a;
    // Two positive times mean that drag, followed far enough, would bring the ball back over the
    // plane; the first crossing is the real one. From x = -4 at 9 m/s with a drag of -2 they are
    // 0.47 s and 8.53 s. Otherwise the larger one is the one that may lie ahead.
    float time = t1 > 0 && t2 > 0 ? std::min(t1, t2) : std::max(t1, t2);
    if (!(time >= 0) && GameManager::IsDebug()) {
        Log::Error("GetPredictNetPosition Time Error v:" + ToString(_velocity) + ", a:" + ToString(_drag) +
                   ", p:" + ToString(_currentPos) + ", t1:" + std::to_string(t1) +
                   ", t2:" + std::to_string(t2) + ", t:" + std::to_string(time));
    }
    if (!std::isfinite(time)) return _currentPos;  // it never gets there
    return _currentPos + _velocity * time + 0.5f * _drag * time * time;
}

// ---- Special flights ----

void BattleBall::SetFailFlying(glm::vec3 velocity, float flyTime) {
    // Bypasses CalculateData: the velocity is given, and _drag stays as it was unless the caller
    // replaces it.
    _state = State::NetFail;
    _velocity = velocity;
    _flyTime = LeftTime = flyTime;
    _playingTime = 0;
    _toPos = _currentPos;
    _isMoving = _isAirBall = true;
}

// It pushes into the net, comes back to where it touched it, and drops.
void BattleBall::SetNetFailFlying() {
    ResetCustomMove();
    SetFailFlying({_velocity.x * 0.15f, 0, _velocity.z * 0.15f}, netFailSeconds);
    // This drag brings the ball back to its start exactly when the time is up. 20 m/s becomes 3
    // m/s into the net with a drag of -15: 0.3 m deep after 0.2 s, back after 0.4 s. Without a
    // vertical part it keeps its height until UpdatePosition lets it drop.
    _drag = -2.0f / netFailSeconds * _velocity;
}

void BattleBall::SetHeadFailFlying() {
    // Thrown back with three tenths of its speed and slightly upwards. The drag of the flight
    // before still acts, gravity included.
    SetFailFlying({_velocity.x * -0.3f, 0.2f, _velocity.z * -0.3f}, headFailSeconds);
}

// It crawls over the net.
void BattleBall::SetSuccessNetFlying(float height) {
    _state = State::Flying;
    constexpr float part = 0.2f * 0.45f;
    // In half a second it covers only 0.09 of what its speed would make in one: 1.8 m at 20 m/s.
    SetFlying(_currentPos, {_currentPos.x + part * _velocity.x, height, _currentPos.z + part * _velocity.z},
              0.5f, false);
}

void BattleBall::LetFall() {
    if (_drag.y == 0) _drag.y = _gravity;  // it was still
    _isMoving = true;
    // No longer an air ball, so the end of the two seconds does not stop it in the air and the
    // ground can count as a landing.
    _isAirBall = false;
    _flyTime = 2;
    _playingTime = 0;
}

// ---- Moving ----

bool BattleBall::IsMoving() { return !std::exchange(_skipBallMoving, false) && _isMoving; }

void BattleBall::StopMoving() {
    _isMoving = false;
    using Type = StageClearStarInfo::ClearStarType;
    _manager->ClearStarCheck(std::array{Type::OverHeadShot, Type::OverContinualScore});
}

// The ball's place is split between two transforms: the root holds x and z, flyTran the height.
void BattleBall::ResetCurrentBallPosition() {
    glm::vec3 root = GetObject()->Position();
    _currentPos = {root.x, flyTran->LocalPosition().y, root.z};
}

void BattleBall::OnLateStep() {
    if (!_manager || _manager->IsPause) return;
    // Taken and cleared in each unpaused step, so a skip holds for one step.
    bool isSkipped = std::exchange(_skipBallMoving, false);
    // A kept ball rolls on after Fade has ended the movement proper.
    bool isRolling = _state == State::AfterBounce && _manager->IsBallKept;
    if (_isMoving) _carrier = nullptr;  // it is played again
    if (_carrier)
        Carry(Clock::Delta());
    else if ((_isMoving || isRolling) && !isSkipped)
        Move(Clock::Delta());
    UpdateShadow();
}

void BattleBall::Move(float dt) {
    float step = AdvanceClock(dt);
    if (_state == State::FlyingStay) {
        Spin(_velocity, step);
    } else {
        // The spin follows the way really covered, including rebounds, so the position is noted
        // before the update.
        glm::vec3 before = flyTran->Position();
        UpdatePosition(step);
        SetBallPosition(_currentPos);
        if (!_noBalling)
            Spin(flyTran->Position() - before, step);
        else if (_state == State::FlyingKnuckle)
            Wobble(dt);
    }
    // Comes after the update, which may have begun a new flight with its clock at 0; that one must
    // not be stopped here.
    if (_isMoving && _isAirBall && _playingTime >= _flyTime) StopMoving();
}

// The clock of the flight goes on; the ball itself moves less in its final slow motion. Says how much.
float BattleBall::AdvanceClock(float dt) {
    float step = dt, scale = 1;
    if (_finalSlowTime > 0 && _playingTime + dt > _finalSlowTime) {
        float left = std::max(0.0f, _finalSlowTime - _playingTime);
        scale = _finalSlowTimeScale;
        // The part before the slow motion counts in full, the rest scaled. With 0.02 s left of a
        // 0.04 s step and a scale of 0.25, the ball moves for 0.025 s.
        step = left + (dt - left) * scale;
        _playingTime = std::max(_playingTime, _finalSlowTime);
    }
    _playingTime += dt;
    LeftTime = _flyTime - _playingTime;
    if (LeftTime > 0) return step;
    // LeftTime is negative here, so this takes off the overshoot: a step of 0.02 that ends 0.005
    // too late becomes 0.015. Other balls keep the whole step, as they fly past their target.
    if (_isAirBall) step = std::max(0.0f, step + LeftTime * scale);  // it stops exactly where it is met
    LeftTime = _finalSlowTime = 0;
    return step;
}

void BattleBall::UpdatePosition(float dt) {
    if (_state == State::None) return;
    if (_moveKnuckle && _playingTime >= knucklePart * _flyTime) {
        _moveKnuckle = false;
        // A new flight to the same target in the time that is left, so the arrival does not shift.
        // The state is set afterwards because StartFlying puts it to Flying.
        StartFlying(_toPos, LeftTime, _isAirBall);
        _state = State::FlyingKnuckle;
        return;
    }
    if (_stayData && LeftTime <= _stayData->Time) {
        _state = State::FlyingStay;
        _currentPos = _toPos;
        PlayHitEffect(_stayData->EffectId);
        _stayData.reset();
        return;
    }
    float fallSpeed = _velocity.y;
    // Uses the velocity from before the step; the drag is added to it at the end. Adding it first
    // would count it too strongly here.
    _currentPos += _velocity * dt + 0.5f * _drag * dt * dt;
    ReboundFromWalls();
    // The speed from before the step tells whether it was falling; a rising ball does not bounce
    // again.
    if (fallSpeed < 0 && _currentPos.y <= 0) HitGround(fallSpeed);

    if (_state == State::AfterBounce) {
        Fade(dt);
    } else if (_state == State::NetFail && LeftTime <= 0) {
        _manager->PlayServeNetFailSound();
        // Fall from rest: 1.8 m under a gravity of -10 takes 0.6 s. The new flight returns at
        // once, so the old drag is not added to its fresh velocity.
        float fallTime = std::sqrt(2 * std::max(0.0f, _currentPos.y) / -_gravity);
        _state = State::AfterBounce;
        glm::vec3 way = 0.9f * fallTime * _velocity;
        return SetFlying(_currentPos, {_currentPos.x + way.x, 0, _currentPos.z + way.z}, fallTime, false);
    }
    _velocity += _drag * dt;
}

// Or it stays. The rally is over at the same time.
void BattleBall::Fade(float dt) {
    float alpha = std::max(0.0f, _alpha - dt);
    if (_manager->IsBallKept) {
        // Counts down without being shown: the ball stays visible, yet its movement ends when a
        // fading one's would.
        _alpha = alpha;
        RollOut(dt);
    } else {
        SetAlpha(alpha);
    }
    if (alpha <= 0 && _isMoving) StopMoving();
}

// The floor brakes it, and it does not get out of sight: beyond the court it is sent back.
void BattleBall::RollOut(float dt) {
    constexpr float braking = 2.2f, back = 0.6f, slowestBack = 2.5f, stillHeight = 0.03f, stillSpeed = 0.7f;
    constexpr glm::vec2 low(-9, -3.2f), high(9, 7);
    glm::vec2 place(_currentPos.x, _currentPos.z), way(_velocity.x, _velocity.z);
    // The exponential brakes alike at any frame rate: 4 m/s is down to about 0.44 after a second.
    way *= std::exp(-braking * dt);
    for (int i : {0, 1}) {
        float inwards = place[i] < low[i] ? 1.0f : place[i] > high[i] ? -1.0f : 0.0f;
        // A ball already heading back fast enough is left alone. Beyond the high edge, +5 turns
        // into -3, and +1 into -2.5, the slowest return.
        if (inwards != 0 && way[i] * inwards < slowestBack)
            way[i] = inwards * std::max(std::abs(way[i]) * back, slowestBack);
    }
    _velocity = {way.x, _velocity.y, way.y};
    _drag = {0, _gravity, 0};
    if (_currentPos.y < stillHeight && std::abs(_velocity.y) < stillSpeed)
        _currentPos.y = _velocity.y = _drag.y = 0;
}

void BattleBall::ReboundFromWalls() {
    if (_currentPos.z > sideWall) {
        _currentPos.z = sideWall - 0.1f;
        _velocity.z *= -0.5f;
    }
    // The end wall is decided once, when the ball first passes it. One that clears it at 2 m or
    // higher flies on, even if it sinks lower later.
    if (!_isInGround || std::abs(_currentPos.x) <= endWall) return;
    _isInGround = false;
    if (_currentPos.y >= endWallHeight) return;
    _currentPos.x = std::copysign(endWall - 0.1f, _currentPos.x);
    _velocity.x *= -0.3f;
}

// One that stays does not get far, so that who has won the point can be seen beside it.
void BattleBall::HitGround(float fallSpeed) {
    constexpr float grip = 0.6f, highestBounce = 6;  // metres a second
    // Mirrors the depth below the floor: -0.05 becomes 0.05, as if it had bounced within the step.
    _currentPos.y = -_currentPos.y;
    _velocity.y = -fallSpeed;
    _velocity *= BounceReductionFactor;
    // A ball that lands at 10 m/s sideways after the reduction keeps 6, and one that would rise at
    // 8 rises at 6.
    if (_manager->IsBallKept && !_isAirBall)
        _velocity = {grip * _velocity.x, std::min(_velocity.y, highestBounce), grip * _velocity.z};
    // Land leaves the flying states, so later bounces do not end the point again.
    if (IsFlyingState() && !_isAirBall) Land();
}

// The first time: the point is over.
void BattleBall::Land() {
    ResetGravity();
    _noBalling = false;
    _state = State::AfterBounce;
    posTran->SetLocalPosition(glm::vec3(0.0f));
    SetAlpha(2);  // a second longer than it takes to fade

    const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(_manager->MapId);
    int32_t floorEffectId = map && map->GroundHitEffectId > 0 ? map->GroundHitEffectId
                                                              : ClientConstantInfo::Battle.DefaultGroundHitEffectId;
    bool isHeard = false;
    // Both effects play, and isHeard passes on whether either brings its own sound. The custom one
    // has to be read before ResetCustomMove below.
    for (int32_t effectId : {floorEffectId, _customGroundEffectId}) {
        PlayGroundEffect(effectId);
        const EffectInfo* effect = InfoManager::EffectInfos().Find(effectId);
        isHeard = isHeard || (effect && effect->PlaySound > 0);
    }
    ResetCustomMove();
    _manager->BattleCameraShake(0.3f, 0.3f);
    _manager->ShowLanding(_currentPos, isHeard);
    CallLanding();
}

void BattleBall::CallLanding() {
    uint8_t team = _manager->GetScoreTeam();
    if (team == BattleCourt::NoTeam) return;
    bool isRight = _currentPos.x >= BattleGround::GroundRect().xMid();
    // If the ball falls in the half of the team that scored, the other side must have hit it out.
    // In the opposite half, inside is a good ball and outside means it was touched. A block out
    // overrides this, since it may fall in either half.
    bool isOwnHalf = (_manager->GetCurrentCourtType(team) == BattleCourt::CourtType::Right) == isRight;
    bool isInside = IsInGroundAdjusted(0.36f, 0.18f, {_currentPos.x, _currentPos.z});
    RefereeAniType call = isOwnHalf  ? RefereeAniType::Ball_Out
                          : isInside ? RefereeAniType::Ball_In
                                     : RefereeAniType::TouchOut;
    if (_manager->LastScoreData.Type == BattleScoreType::BlockOut) call = RefereeAniType::TouchOut;
    _manager->PlayReferee(isRight ? BattleReferee::RefereeType::Team_2 : BattleReferee::RefereeType::Team_1,
                          call);
}

bool BattleBall::IsInGroundAdjusted(float adjustX, float adjustY, Vec2 p) {
    const QzRect& ground = BattleGround::GroundRect();
    return QzRect(ground.x - adjustX, ground.y - adjustY, ground.width + 2 * adjustX,
                  ground.height + 2 * adjustY)
        .IsInRect(p);
}

// It rolls through the air in the direction in which it goes.
void BattleBall::Spin(glm::vec3 way, float dt) {
    glm::vec3 axis(-way.z, 0, way.x);
    // Straight up or down there is no axis to roll about.
    if (glm::dot(axis, axis) < 1e-12f) return;
    // Grows with the square of the speed: twice as fast turns four times as much. The length of
    // way does not enter, only its direction.
    _mesh->TurnInWorld(axis, BallRotationSpeedFactor * dt * glm::dot(_velocity, _velocity));
}

void BattleBall::Wobble(float dt) {
    glm::vec3 place = SmoothDamp(posTran->LocalPosition(), _knuckleToPos, _knuckleSpd, 0.1f, dt);
    // Shifts posTran alone, so the path in _currentPos and the place of arrival stay true.
    posTran->SetLocalPosition(place);
    if (glm::distance(place, _knuckleToPos) > 0.1f) return;
    // Drawn in separate statements because C++ does not fix the order in which constructor
    // arguments in parentheses are evaluated.
    float x = _manager->NextRandom(-0.3f, 0.3f);
    float y = _manager->NextRandom(-0.3f, 0.3f);
    float z = _manager->NextRandom(-0.3f, 0.3f);
    // The wobble dies down as the flight goes on: up to 0.15 each way at half time, nothing at the
    // end, where the ball has to be on its path.
    _knuckleToPos = std::max(0.0f, 1 - _playingTime / _flyTime) * glm::vec3(x, y, z);
}

}  // namespace vyr
