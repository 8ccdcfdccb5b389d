/*
 * Moves a unit in a straight line from a start to an end over a set time, and lets it take idle
 * steps when it has nothing else to do. The Force methods set up a move, Step advances it, and the
 * result is read from CurrentPosition. While a move runs, its start and end may be shifted to get
 * round other units; the end first asked for is kept apart, so that the unit can be led back to
 * it.
 */
#include "match/court/BattleUnitMove.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/common/QzRandom.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/rules/VyrBattleFunc.h"

namespace vyr {

namespace {

glm::vec3 OnGround(glm::vec3 place) { return {place.x, 0, place.z}; }

// A way of almost no length gives zero instead of a division by nearly nothing.
glm::vec3 Direction(glm::vec3 way) {
    float length = glm::length(way);
    return length < 1e-5f ? glm::vec3(0) : way / length;
}

float ReachOf(float limitTime, float speedScale) {
    return BattleGround::BasicSpeed() * speedScale * limitTime;
}

}  // namespace

// ---- A move ----

void BattleUnitMove::Stop() {
    _isMoving = _isRandomMoving = false;
    _totalMoveTime = _playingTime = 0;
    _lastSpeedScale = 1;
}

void BattleUnitMove::Step(float dt) {
    if (_manager.IsPause) return;
    if (_isMoving) {
        _playingTime += dt;
        if (_totalMoveTime > _playingTime) return UpdateCurrentPosition();
        // Set outright, as the last frame seldom falls on the exact end time.
        _currentPosition = OnGround(_toPos);
        return Stop();
    }
    if (_unit.RotatePosition == 0) return;
    if (_waitTime > 0) {
        constexpr float crowded = 0.8f;
        bool isInRally = _manager.GameState != BattleGameState::Score;
        // A crowded unit cuts its wait short, but still lets it run out before it steps away.
        if (isInRally && _unit.RotatePosition <= VyrBattleFunc::MaxCourtUnit && GetRoom(_unit.ScenePosition()) < crowded)
            RemoveWaitTime();
        _waitTime -= dt;
    } else if (_unit.RotatePosition <= VyrBattleFunc::MaxCourtUnit && _manager.IsInitGame) {
        SetRandomMove();
    }
}

void BattleUnitMove::UpdateCurrentPosition() {
    // Guards the division below.
    if (_totalMoveTime <= 0.001f) {
        _currentPosition = OnGround(_startPos);
        return;
    }
    float p = std::clamp(_playingTime / _totalMoveTime, 0.0f, 1.0f);
    bool isShown = _manager.ShowUnit().Get() == &_unit;
    _currentPosition =
        OnGround(isShown ? GetBackCurlPos(_startPos, _toPos, p) : _startPos + (_toPos - _startPos) * p);
}

void BattleUnitMove::ForceMoveTime(glm::vec3 toPos, float moveTime) {
    _startPos = _unit.ScenePosition();
    _toPos = _originalToPos = toPos;
    _moveDir = toPos - _startPos;
    _totalMoveTime = moveTime;
    _playingTime = 0;
    _isMoving = true;
    _isRandomMoving = false;
    // Not drawn from the court's chance: how often units set out depends on the frames, and every screen must
    // show the same ball.
    _waitTime = 0.2f + 0.1f * static_cast<float>(QzRandom::Next(5));
}

void BattleUnitMove::ForceMoveLimitTime(glm::vec3 toPos, float limitTime, float speedScale,
                                        bool forceEndPosition) {
    _lastSpeedScale = speedScale;
    glm::vec3 goal = OnGround(toPos);
    float distance = glm::distance(goal, _unit.ScenePosition());
    // Were the speed 4 a second and the limit 1 s, a goal 2 away would be reached in 0.5 s. One 6
    // away takes the full second: forced, the unit covers all 6, otherwise it stops after 4.
    if (distance <= ReachOf(limitTime, speedScale))
        return ForceMoveTime(goal, distance / ReachOf(1, speedScale));
    ForceMoveTime(forceEndPosition ? goal : GetLimitToPos(toPos, limitTime, speedScale), limitTime);
}

glm::vec3 BattleUnitMove::GetLimitToPos(glm::vec3 toPos, float limitTime, float speedScale) const {
    glm::vec3 position = _unit.ScenePosition(), way = OnGround(toPos) - position;
    float reach = ReachOf(limitTime, speedScale);
    return glm::length(way) <= reach ? OnGround(toPos) : position + Direction(way) * reach;
}

// ---- Idle steps ----

// How far the nearest team mate is, or will be. From 1 on the hall sees both, though one stands behind the other.
float BattleUnitMove::GetRoom(glm::vec3 place) const {
    // Depth counts for less than width. A mate 0.5 aside and 1.2 behind gives hypot(0.5, 0.63),
    // about 0.81, just over the crowded limit in Step.
    constexpr float aside = 1, behind = 1.9f;
    float room = 9;
    for (const BattleUnit* mate : _manager.GetCourtTeamUnits(_unit.Team)) {
        if (mate == &_unit || !mate->IsActive()) continue;
        // A walking mate counts where it will end, so that two units do not head for the same
        // spot.
        glm::vec3 way = (mate->Move().IsMoving() ? mate->ToPos() : mate->ScenePosition()) - place;
        room = std::min(room, std::hypot(way.x / aside, way.z / behind));
    }
    return room;
}

void BattleUnitMove::SetRandomMove() {
    constexpr int tries = 12;
    Vec2 target;
    float room = -1;
    // Takes the first place with room of at least 1, or else the roomiest of the twelve. Room
    // starts at -1 so that the first try is accepted.
    for (int i = 0; i < tries && room < 1; i++) {
        Vec2 other = _manager.GetRandomMovePosition(_unit.Team, _unit.RotatePosition);
        float otherRoom = GetRoom({other.x, 0, other.y});
        if (otherRoom > room) target = other, room = otherRoom;
    }
    ForceMoveLimitTime({target.x, 0, target.y}, 1, 1, false);
    // Has to follow the call above, which clears it.
    _isRandomMoving = true;
}

void BattleUnitMove::ResetRandomMove() {
    _currentPosition = OnGround(_unit.ScenePosition());
    SetRandomMove();
}

void BattleUnitMove::RemoveWaitTime() { _waitTime = std::min(_waitTime, 0.2f); }

// ---- Around others ----

// The unit that a show follows bends its way around the nearest team mate in it.
glm::vec3 BattleUnitMove::GetBackCurlPos(glm::vec3 start, glm::vec3 to, float p) {
    glm::vec3 base = start + (to - start) * p;
    float nearest = 0;
    bool isAnyNear = false;
    for (BattleUnit* mate : _unit.TraceUnit) {
        if (!mate) continue;
        // Measured from the position of the step before, as the new one is still being worked out.
        float distance = BattleCourt::GetDistance(mate->ScenePosition(), _currentPosition);
        if (!isAnyNear || distance < nearest) nearest = distance;
        isAnyNear = true;
    }
    if (!isAnyNear) return base;
    if (nearest > UnitSize) {
        ResetTrace(_startPos, _toPos, _originalToPos);
        return base;
    }
    // Away from the middle line, 0.1 with each call. Both ends shift, so the detour adds up over
    // the steps until the gap exceeds UnitSize.
    glm::vec3 aside{_currentPosition.x > 0 ? 0.1f : -0.1f, 0, 0};
    _startPos += aside;
    _toPos += aside;
    return base + aside;
}

// Back to where the move was to end, in the time that is left.
void BattleUnitMove::ResetTrace(glm::vec3 startPos, glm::vec3 toPos, glm::vec3 originalToPos) {
    float distance = BattleCourt::GetDistance(startPos, toPos);
    // A standing unit has no time left and returns here too.
    if (distance * distance < 0.001f || LeftMoveTime() < 0.01f) return;
    ForceMoveLimitTime(originalToPos, LeftMoveTime(), _lastSpeedScale, true);
}

void BattleUnitMove::UpdatedByFocusUnit(const BattleUnit& focusUnit) {
    glm::vec3 focus = focusUnit.ScenePosition();
    _currentPosition = OnGround(_unit.ScenePosition());
    float distance = BattleCourt::GetDistance(_currentPosition, focus);
    if (distance > UnitSize) {
        if (!_isRandomMoving) ResetTrace(_startPos, _toPos, _originalToPos);
        return;
    }

    glm::vec3 away = Direction(_currentPosition - focus), ahead = Direction(_toPos - _startPos);
    // As long as the overlap: at a distance of 0.5 it is 0.2.
    glm::vec3 push = (UnitSize - distance) * away;
    // Below -0.7 the unit heads within about 45 degrees of straight at the other.
    bool isComingCloser = away.x * ahead.x + away.z * ahead.z < -0.7f;
    if (isComingCloser || !_isMoving) {
        // At right angles to the push and equally long, on the side that does not reduce its
        // depth. A push of 0.2 becomes a slanting one of about 0.25, so the unit slips past
        // instead of being held in front.
        glm::vec3 side = push.x * push.z < 0 ? glm::vec3(push.z, 0, -push.x) : glm::vec3(-push.z, 0, push.x);
        push = 0.9f * (push + side);
    }
    if (!_isMoving) {
        float step = QzRandom::Next(0.8f, 1.2f);
        // For a standing unit only the direction of the push matters.
        return ForceMoveLimitTime(_currentPosition + Direction(push) * step, 1, 1, false);
    }
    // Position and both ends shift alike, so the walk goes on without a jump.
    _currentPosition += OnGround(push);
    _startPos += push;
    _toPos += push;
}

}  // namespace vyr
