// The ball on its way to the unit that plays it next, which runs to meet it with the right animation in time.
#include <algorithm>
#include <glm/geometric.hpp>

#include "core/client/ToGlm.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"

namespace vyr {

namespace {

// Those with which a unit makes ready at once.
bool BeginsEarly(UnitAniType aniType) {
    constexpr UnitAniType early[] = {UnitAniType::SpikeReady, UnitAniType::JTossReady,
                                     UnitAniType::HReceive,   UnitAniType::FakeSpike,
                                     UnitAniType::Block,      UnitAniType::SideSpikeReady};
    return std::ranges::count(early, aniType) > 0;
}

}  // namespace

// Chooses the animation, starts the flight, and sends the unit to where its hands meet the ball.
// Then it waits until just the animation's time is left before it asks for the skill. The steps
// build on one another: the animation sets the contact, the contact shapes the flight, and the
// flight gives _toPos and LeftTime for the run.
Routine BattleBall::CoMakeRandomPlay(NextPlay next, glm::vec3 toPosition, float flyTime, bool isNet,
                                     bool finalSlow) {
    // The local reference keeps the unit for the whole routine, while _awaiting is cleared as soon
    // as the ball is touched.
    const Ref<BattleUnit> unit = _awaiting = next.Unit;
    _finalSlowTime = 0;
    float showTime;
    glm::vec3 toMovePos;
    bool isSideDig = false;
    if (isNet) {
        if (next.AniType == UnitAniType::Receive) next.AniType = UnitAniType::HReceive;  // it has to hurry
        Contact contact = GetContact(*unit, next.AniType);
        // The flight may not be shorter than the animation up to its hit, or the hands would come
        // too late.
        flyTime = std::max(flyTime, contact.Time);
        float speed = glm::distance(flyTran->Position(), toPosition) / flyTime;
        co_await CoMakeRandomNetPlay(unit->Team, speed, toPosition, true, true,
                                     unit->GetWorldOffset(contact.Offset).y);
        _isAirBall = true;
        showTime = contact.Time;
        unit->SetLockRotation();  // turned first, and there in time: else its hands miss the ball
        unit->LookForDive(_toPos);
        toMovePos = _toPos - unit->GetWorldOffset(contact.Offset);
        unit->ForceMoveLimitTime(toMovePos, true, std::min(flyTime, LeftTime), unit->LastSpeedScale(), true);
    } else {
        // Has to be settled before GetContact, since a side dig brings its own animation with
        // another contact time and offset.
        isSideDig = IsSideDig(next, toPosition);
        if (isSideDig) {
            // The two courts face each other, so a larger z is to the left on the left court and
            // to the right on the other. On the left court, a unit at z = 1 takes a ball at z = 2
            // with LeftReceive.
            bool isLeft = (toPosition.z > unit->ScenePosition().z) == IsOnLeft(*unit);
            next.AniType = isLeft ? UnitAniType::LeftReceive : UnitAniType::RightReceive;
        }
        Contact contact = GetContact(*unit, next.AniType);
        FlyTo(next, contact, toPosition, flyTime, finalSlow);
        showTime = BeginsEarly(next.AniType) ? 0.1f : contact.Time;
        if (next.AniType == UnitAniType::HReceive || next.TossState == TossState::FarToss) {
            unit->SetLockRotation();
            unit->LookForDive(_toPos);
        } else {
            unit->ReleaseRotation();
            unit->ResetRotation();
        }
        // The unit stands where its hands, not its feet, are at the ball: with the ball at x = 4
        // and hands 0.5 ahead of it in x, it runs to 3.5.
        toMovePos = _toPos - unit->GetWorldOffset(contact.Offset);
        toMovePos.y = 0;
        // It runs at its usual pace if that suffices, else fast enough to arrive showTime before
        // the ball: with 1.2 left and a showTime of 0.4 it has at most 0.8.
        float limit = std::min(unit->GetMoveTimeToPosition(toMovePos, 1), LeftTime - showTime);
        // A side dig does not run yet; RunOn moves it once the hit time has come.
        if (!isSideDig) unit->ForceMoveLimitTime(toMovePos, true, limit, 1, true);
    }

    if (next.TossState == TossState::HToss || next.TossState == TossState::FarToss ||
        IsFar(next.ReceiveState)) {
        // Waits until 60% of the time left now remains, though not less than 0.3: from 1.5 it goes
        // on at 0.9, from 0.4 at 0.3.
        co_await CoWaitForHitTime(std::max(LeftTime * 0.6f, 0.3f));  // who called asks for the card
        co_return;
    }
    // The contact is looked up again by the final animation. Started when this much time is left,
    // it hits as the ball arrives.
    co_await CoWaitForHitTime(GetContact(*unit, next.AniType).Time);
    if (isSideDig) RunOn(*unit, toMovePos);
    if (const auto* tuto =
            _manager->GetCurrentDetailTutoData(TutorialInfo::TutoBattleDetailType::ForceServe)) {
        co_await _manager->RefreshTutorial(tuto);
        co_return;
    }
    AskForSkill(next, showTime, true);
    co_await CoPlayTutoForSkill(next.Type);
    // After a toss the other side is asked for its block as well; other plays end here.
    if (next.Type != SkillType::Toss) co_return;
    AskForBlock(next);
    co_await CoPlayTuto(TutorialInfo::TutoBattleDetailType::Block);
}

// ---- The flight ----

// Fast balls take at least as long as the unit's animation. With a final slow motion they only seem to.
void BattleBall::FlyTo(const NextPlay& next, Contact contact, glm::vec3 toPosition, float flyTime,
                       bool finalSlow) {
    constexpr float slowPart = 0.05f;
    float needed = contact.Time + 0.08f, extra = 0;
    // Example: a flight of 0.3 with 0.5 needed gives extra 0.2. The slow part begins at 0.25, and
    // its last 0.05 runs at 0.05 / 0.25 = 0.2 of the speed, so it lasts 0.25 and the whole takes
    // 0.5.
    if (flyTime < needed && finalSlow) {
        flyTime = std::max(flyTime, 0.2f);
        // Raising a very short flight to 0.2 may already exceed what is needed, hence the lower
        // bound of 0.
        extra = std::max(0.0f, needed - flyTime);
        _finalSlowTime = flyTime - slowPart;
        _finalSlowTimeScale = slowPart / (extra + slowPart);
    }
    if (!finalSlow) flyTime = std::max(flyTime, needed);

    ResetCurrentBallPosition();
    const BattleUnit& unit = *next.Unit;
    bool isInReach = unit.GetMoveTimeToPosition(toPosition, 1) <= flyTime || IsBackToFrontAttack(unit);
    // A target beyond the unit's reach is drawn in to the farthest place it can get to in time.
    // With NoReceive the target stays, for that ball is meant to be missed.
    if (!isInReach && next.ReceiveState != ReceiveState::NoReceive) {
        glm::vec3 reached = unit.Move().GetLimitToPos(toPosition, flyTime, 1);
        toPosition.x = reached.x;
        toPosition.z = reached.z;
    }
    float handHeight = unit.GetWorldOffset(contact.Offset).y;
    // A target on the floor is where the ball would land, so the meeting point at hand height has
    // to be found on the way there. A higher target is the meeting point itself.
    if (toPosition.y < 0.01f)
        CalculateForHitTimePosition(toPosition, flyTime, handHeight);
    else
        StartFlying(toPosition, flyTime, true);
    constexpr float closeToNet = 0.9f;
    bool isThroughNet = _currentPos.x * _toPos.x < 0 && std::abs(_toPos.x) < closeToNet;
    // Opposite signs of x mean opposite sides of the net: a target at x = 2 with a meeting point
    // at -0.3 would have the unit play on the wrong side. The ball then flies to a point above the
    // target at hand height.
    if (_toPos.x * toPosition.x < 0 || isThroughNet)
        StartFlying({toPosition.x, handHeight, toPosition.z}, flyTime, true);  // not before the net
    // Added after the curve has been worked out from the shorter time.
    _flyTime += extra;
    ClearNet();
}

// Steeper and longer until it passes over the net.
void BattleBall::ClearNet() {
    if (_currentPos.x * _toPos.x >= 0) return;
    for (int i = 0; i < 5 && GetPredictNetPosition().y < BattleGround::NetHeight(); i++) {
        _gravity *= 1.08f;
        StartFlying(_toPos, _flyTime + 0.08f + 0.02f * static_cast<float>(i), true);
    }
}

// A ball beside the unit may be played with both arms stretched out there.
bool BattleBall::IsSideDig(const NextPlay& next, glm::vec3 toPosition) {
    constexpr float armsReach = 2;
    if (next.AniType != UnitAniType::HReceive || next.Type != SkillType::Receive) return false;
    glm::vec3 way = glm::abs(toPosition - next.Unit->ScenePosition());
    // The order of these conditions matters: a number is drawn only for a ball mainly to the side
    // and more than 0.7 away, but before the reach is tested. Moving the draw would shift the
    // court's random sequence.
    return way.z > way.x && way.z > 0.7f && _manager->NextRandom(2) == 1 && way.z < armsReach;
}

// It throws itself sideways, meets the ball and slides on past it, on its own side of the net.
void BattleBall::RunOn(BattleUnit& unit, glm::vec3 toMovePos) {
    constexpr float secondsAfter = 0.35f, netDistance = 0.7f;
    if (LeftTime <= 0) return;
    glm::vec3 way = toMovePos - unit.ScenePosition();
    // The speed that brings the unit to the ball just in time; it is kept for the way beyond. A
    // way of 2 in 0.5 gives 4, and if that is within the basic speed, 1.4 more in another 0.35.
    float speed = glm::length(way) / LeftTime;
    if (speed < 0.001f) return;
    float after = secondsAfter * std::min(speed, BattleGround::BasicSpeed());
    glm::vec3 end = toMovePos + after * GetDirection(way);
    // Where sliding on would cross the net or end within 0.7 of it, the unit slides on along z
    // alone.
    if (end.x * toMovePos.x <= 0 || std::abs(end.x) < netDistance) end.x = toMovePos.x;
    unit.ForceMoveLimitTime(end, true, LeftTime + after / speed, speed / BattleGround::BasicSpeed(), true);
}

// ---- Where to, by chance ----

Routine BattleBall::CoMakeRandomPlayByFlyTime(NextPlay next, float flyTime, bool finalSlow) {
    BattleUnit& unit = *next.Unit;
    Vec2 point = _manager->GetRandomBallPosition(unit.Team, unit.RotatePosition, IsBackToFrontAttack(unit));
    if (unit.Position() == Position::Li) {  // liberos keep away from the net
        float distance = 0.24f * BattleGround::GroundRect().width;
        // The sign, and with it the side of the net, is kept. On a ground 18 wide the least
        // distance is 4.32.
        if (point.x != 0 && std::abs(point.x) < distance) point.x = std::copysign(distance, point.x);
    }
    glm::vec3 spot = BattleCourt::GetBattlePosToWorldPos(point);
    if (next.Type == SkillType::Toss) {
        // For a toss the spot is first a place to stand and then becomes the place of the hands.
        // The unit turns back before its hand offset is asked for, as that is given in world
        // directions.
        unit.ResetRotation();
        if (unit.Position() == Position::S && unit.IsBattleLine(BattleLineType::Back))
            spot = unit.GetPositionForAttack();
        spot += unit.GetWorldOffset(GetContact(unit, next.AniType).Offset);
    }
    return CoMakeRandomPlay(std::move(next), spot, flyTime, false, finalSlow);
}

Routine BattleBall::CoMakeRandomReceive(Ref<BattleUnit> toUnit, float ballSpeed, bool isNet,
                                        ReceiveState receiveState, float ballHeightGuarantee) {
    glm::vec3 target = BattleCourt::GetBattlePosToWorldPos(GetReceiveSpot(*toUnit, isNet, receiveState));
    float flyTime = GetTimeTo(target, ballSpeed);
    if (ballHeightGuarantee > 0)
        flyTime = std::max(flyTime, GetFlyTimeForHeightGuarantee(ballHeightGuarantee));
    // Hurried also means that the ball needs less than 80% of the unit's running time: 0.7 against
    // a run of 1.0.
    bool isHurried =
        receiveState == ReceiveState::Far || flyTime < 0.8f * toUnit->GetMoveTimeToPosition(target, 1);
    NextPlay next{toUnit, SkillType::Receive, UnitAniType::Receive, TossState::None, receiveState};
    if (isHurried && receiveState != ReceiveState::Perfect) next.AniType = UnitAniType::HReceive;
    co_await CoMakeRandomPlay(next, target, flyTime, isNet, false);
    // For far balls CoMakeRandomPlay returns early without asking for a skill, and the dive takes
    // over from there.
    if (IsFar(receiveState)) co_await CoPlayDive(next);
}

Routine BattleBall::CoPlayDive(NextPlay next) {
    const Ref<BattleUnit> unit = next.Unit;
    Contact contact = GetContact(*unit, next.AniType);
    // The last run starts so that it and the animation fill the time left: with 0.9 left and
    // contact at 0.3 it waits until 0.7, runs for 0.4 and has 0.3 for the hit. With less time than
    // the contact needs there is no run.
    float runTime = std::clamp(LeftTime - contact.Time, 0.0f, 0.4f);
    co_await CoWaitForHitTime(runTime + contact.Time);
    unit->SetLockRotation();
    unit->LookForDive(_toPos);
    unit->ForceMoveLimitTime(_toPos - unit->GetWorldOffset(contact.Offset), true, runTime, 1, false);
    co_await CoPlaySlowMoment();
    next.AniType = UnitAniType::HReceive;
    AskForSkill(next, 0.2f, false);
    co_await CoPlayTuto(TutorialInfo::TutoBattleDetailType::Receive);
}

Vec2 BattleBall::GetReceiveSpot(const BattleUnit& toUnit, bool isNet, ReceiveState receiveState) {
    if (isNet) return GetNetSpot(toUnit);
    if (receiveState == ReceiveState::Far) return GetFarSpot(toUnit);
    if (receiveState == ReceiveState::NoReceive) return GetNoReceiveSpot(toUnit);
    // Not right into its arms.
    Vec2 unit = GetCourtPoint(toUnit), spot = unit;
    // Keeps the farthest of three places; the first is taken unseen, since spot starts at the unit
    // itself.
    for (int i = 0; i < 3; i++) {
        Vec2 other =
            _manager->GetRandomBallPosition(toUnit.Team, toUnit.RotatePosition, IsBackToFrontAttack(toUnit));
        if (i == 0 || other.DistSQ(unit) > spot.DistSQ(unit)) spot = other;
    }
    return spot;
}

// The net has taken its speed: in the near half of the unit's area.
Vec2 BattleBall::GetNetSpot(const BattleUnit& toUnit) {
    const QzRect& area = GetArea(toUnit);
    Vec2 spot = _manager->GetRandomBallPosition(toUnit.Team, toUnit.RotatePosition, false);
    // The edge with the smaller distance from x = 0 is the one at the net. In an area from 3 to 9,
    // a spot at 7 is nearer to 9 and moves to 6, while one at 4 stays.
    bool isLowNear = std::abs(area.x) <= std::abs(area.xMax());
    float near = isLowNear ? area.x : area.xMax(), far = isLowNear ? area.xMax() : area.x;
    if (std::abs(spot.x - far) < std::abs(spot.x - near)) spot.x = area.xMid();
    return spot;
}

// At an outer edge of its area, but the nearest of five places there.
Vec2 BattleBall::GetFarSpot(const BattleUnit& toUnit) {
    const QzRect& area = GetArea(toUnit);
    uint8_t position = toUnit.RotatePosition;
    // Positions 1 and 3 have an outer side edge and an end edge, and chance picks one; 2 uses its
    // end edge, the others their side edge. The draw is made for 1 and 3 alone.
    bool isSide = position == 1 || position == 3 ? _manager->NextRandom(2) == 0 : position != 2;
    Vec2 unit = GetCourtPoint(toUnit), spot;
    for (int i = 0; i < 5; i++) {
        Vec2 other;
        if (isSide) {
            other.x = _manager->NextRandom(area.x + 0.2f, area.xMax() - 0.2f);
            float inside = _manager->NextRandom(0.2f);
            // Outer means away from the middle of the court, by the sign of the area's own middle,
            // and up to 0.2 inside that edge.
            other.y = area.yMid() > 0 ? area.yMax() - inside : area.y + inside;
        } else {
            float inside = _manager->NextRandom(0.2f);
            other.x = area.xMid() > 0 ? area.xMax() - inside : area.x + inside;
            other.y = _manager->NextRandom(area.y - 0.2f, area.yMax() + 0.2f);
        }
        if (i == 0 || other.DistSQ(unit) < spot.DistSQ(unit)) spot = other;
    }
    return spot;
}

// Out, beyond the far corner of its area.
Vec2 BattleBall::GetNoReceiveSpot(const BattleUnit& toUnit) {
    const QzRect &area = GetArea(toUnit), &ground = BattleGround::GroundRect();
    Vec2 unit = GetCourtPoint(toUnit);
    float x = _manager->NextRandom(0.5f, 0.8f);
    float y = _manager->NextRandom(0.5f, 0.8f);
    // On both axes the edge farther from the unit is passed by 0.5 to 0.8: in an area from 3 to 6
    // with the unit at 4, x becomes 6.5 to 6.8.
    Vec2 spot(std::abs(area.x - unit.x) >= std::abs(area.xMax() - unit.x) ? area.x - x : area.xMax() + x,
              std::abs(area.y - unit.y) >= std::abs(area.yMax() - unit.y) ? area.y - y : area.yMax() + y);
    // Beyond an inner edge the spot can still lie on the court. Then one axis, picked by a further
    // draw, is moved 1.0 to 1.3 past the outer line on the unit's side.
    if (!IsInGroundAdjusted(0.8f, 0.5f, spot)) return spot;
    if (_manager->NextRandom(2) == 0)
        spot.x = unit.x >= 0 ? ground.xMax() + 0.5f + x : ground.x - 0.5f - x;
    else
        spot.y = unit.y >= 0 ? ground.yMax() + 0.5f + y : ground.y - 0.5f - y;
    return spot;
}

}  // namespace vyr
