/*
 * Moves a ball under scaled gravity and finds launch velocities that lead to a result chosen
 * beforehand. StartToss and Strike draw flight times and gravity scales until a launch fits; Step
 * then carries Place and Velocity through flight, bounces, net and rolling. Each launch starts at
 * the current Place, so that must be set before. The searches are bounded: if nothing fits, the
 * last launch tried stands.
 */
#include "minigame/ServeFlight.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/Random.h"

namespace vyr {

namespace {

constexpr int MaxBallDropCount = 3;  // then it rolls
constexpr float GroundRestitutionCoeff = 0.49f;
constexpr float NetRestitutionXZCoeff = -0.1f, NetRestitutionYCoeff = 0.3f;
constexpr float RollingDrag = -0.015f;
constexpr float FlyToRotVelCoeff = 2;  // rolling takes less of its speed than the last bounce did
constexpr float TossBallPeakMin = 3, TossBallPeakMax = 4;
constexpr float OverNetY = 2.8f, BlockNetBottom = 1.2f, BlockNetTop = 1.8f, NetBlockedBallX = -0.25f;
constexpr float BallBaseRadius = 0.205f, TargetRadius = 0.245f;
constexpr float ZeroVelocity = 0.001f, ZeroPos = 0.01f;

}  // namespace

// ---- The toss ----

ServeFlight::Toss ServeFlight::StartToss(glm::vec3 through, float strikeHeight) {
    constexpr int tries = 100;
    float seconds = NextThousandths(1500, 2000);
    for (int i = 0; i < tries; i++) {
        Launch(seconds, NextThousandths(500, 1000), through);
        // The top of the rise, with gravity negative: from height 1 at speed 6 and scale 0.75 it
        // is 1 + 36 / 15 = 3.4, which lies within 3 to 4.
        float peak = Place.y - Velocity.y * Velocity.y / (2 * Gravity().y);
        if (peak >= TossBallPeakMin && peak <= TossBallPeakMax) break;
    }
    State = BallState::Tossed;
    _ballDropCount = 0;
    float fall = Gravity().y;
    // Speed at the strike height. If the toss never gets that high the root is held at zero, and
    // the time below becomes that of the peak.
    float speed = std::sqrt(std::max(0.0f, Velocity.y * Velocity.y + 2 * fall * (strikeHeight - Place.y)));
    // Takes the later crossing, on the way down: (-6 - 3) / -7.5 = 1.2 seconds. The place returned
    // is the one 0.05 seconds earlier.
    float time = (-Velocity.y - speed) / fall, before = time - 0.05f;
    return {time, speed, Place + Velocity * before + 0.5f * before * before * Gravity()};
}

// The hand needs some time to reach the ball: what counts is how high that is then.
ServeFlight::HitResultType ServeFlight::GetHitResult(float strikeHeight) const {
    float height = Place.y + Velocity.y * SwingTime + Gravity().y * SwingTime * SwingTime / 2;
    float difference = std::abs(strikeHeight - height);
    // The bounds themselves belong to the worse grade: a difference of 0.3 is Great, 0.5 is Bad,
    // and 0.64 is already a Miss.
    if (difference < HitPerfectDiff) return HitResultType::Perfect;
    if (difference < HitNormalDiff) return HitResultType::Great;
    return difference < HitMissDiff ? HitResultType::Bad : HitResultType::Miss;
}

// ---- The serve ----

void ServeFlight::Strike(BallResultType result, glm::vec3 targetCenter) {
    // Returns before the state changes, so a tossed ball simply goes on falling.
    if (result == BallResultType::None || result == BallResultType::Miss) return;
    _ballDropCount = 0;
    State = BallState::Hit;
    switch (result) {
        case BallResultType::NormalHit: {
            float seconds = NextThousandths(900, 1200);
            return SetVelocityOverNet(seconds, 400, GetRandomTargetHitPos(targetCenter, true));
        }
        case BallResultType::BounceHit:
        case BallResultType::MultiBounceHit:
        case BallResultType::BallingHit: {
            float seconds = NextThousandths(1000, 1500);
            return SetVelocityBouncingOnce(seconds, 500, GetRandomTargetHitPos(targetCenter, false),
                                           targetCenter);
        }
        case BallResultType::BounceMiss:
        case BallResultType::MultiBounceMiss:
        case BallResultType::BallingMiss:
        case BallResultType::HomeRunMiss: {
            float seconds = NextThousandths(850, 1000);
            // Lifts the aim by 2 to 3, so that the ball passes above the target.
            glm::vec3 above(0, NextThousandths(2000, 3000), 0);
            return SetVelocityOverNet(seconds, 500, GetRandomTargetHitPos(targetCenter, true) + above);
        }
        case BallResultType::NetMiss:
            return SetVelocityBlockNet(NextThousandths(1200, 1600), 250, targetCenter);
        default: return;
    }
}

glm::vec3 ServeFlight::GetRandomTargetHitPos(glm::vec3 targetCenter, bool randY) {
    glm::vec2 place = Random::InDisc() * TargetRadius;
    return targetCenter + glm::vec3(place.x, randY ? NextThousandths(0, 300) : 0, place.y);
}

// So that it is there after that time.
void ServeFlight::Launch(float seconds, float gravityScale, glm::vec3 to) {
    // Set first, because Gravity() below reads it. With scale 0.5, one second and a goal 10 ahead
    // at the same height, the velocity becomes 10 forward and 2.5 up.
    GravityScale = gravityScale;
    Velocity = (to - Place) / seconds - seconds / 2 * Gravity();
}

float ServeFlight::HeightAtNet(float seconds, glm::vec3 to) const {
    // The moment at which x is 0: from -9 to 6 in 1.2 seconds it is 9 * 1.2 / 15 = 0.72. Call it
    // after Launch with the same seconds and goal, since it uses the velocity found there; the
    // goal must differ from Place in x.
    float time = -Place.x * seconds / (to.x - Place.x);
    return Place.y + time * Velocity.y + 0.5f * time * time * Gravity().y;
}

// The stronger its gravity, the steeper it must rise for the same time: that leads it over the net.
void ServeFlight::SetVelocityOverNet(float seconds, int gravityScaleMinValue, glm::vec3 to) {
    constexpr int groups = 100, tries = 5;
    for (int group = 0; group < groups; group++) {
        for (int i = 0; i < tries; i++) {
            Launch(seconds, NextThousandths(gravityScaleMinValue, gravityScaleMinValue + 200), to);
            if (HeightAtNet(seconds, to) > OverNetY) return;
        }
        // Five tries too low move the whole range up: from 0.4 to 0.6 at first, the next starts at
        // 0.45 or more.
        gravityScaleMinValue += Next(50, 100);
    }
}

void ServeFlight::SetVelocityBlockNet(float seconds, int gravityScaleMinValue, glm::vec3 targetCenter) {
    constexpr int groups = 100, tries = 5;
    int least = gravityScaleMinValue;
    for (int group = 0; group < groups; group++) {
        for (int i = 0; i < tries; i++) {
            float gravityScale = NextThousandths(least, least + 200);
            // Shifting the goal changes when the ball crosses the net, and so its height there.
            float x = NextThousandths(-2000, 2000), z = NextThousandths(-2000, 2000);
            glm::vec3 to = GetRandomTargetHitPos(targetCenter, true) + glm::vec3(x, 0, z);
            Launch(seconds, gravityScale, to);
            float height = HeightAtNet(seconds, to);
            if (height > BlockNetBottom && height < BlockNetTop) return;
        }
        // The height must fall between two bounds, so the range wanders both ways instead of only
        // up. Outside 1 to 999 it is drawn anew from 200 on; the max keeps the end of that draw
        // from lying below its start.
        least += Next(-100, 100);
        if (least < 1 || least > 999) least = Next(200, std::max(gravityScaleMinValue, 200));
    }
}

void ServeFlight::SetVelocityBouncingOnce(float seconds, int gravityScaleMinValue, glm::vec3 to,
                                          glm::vec3 targetCenter) {
    // Where the way crosses a circle around the target
    float radius = float(Next(1200, 1500)) * 0.01f * BallBaseRadius + TargetRadius;
    // Solves for the nearer crossing in the ground plane, as a share of the way. Straight at a
    // target 15 away with radius 3, the share is (225 - 45) / 225 = 0.8, so the bounce comes after
    // 12. A way that misses the circle has its root held at zero and takes its nearest point
    // instead.
    glm::vec2 way(to.x - Place.x, to.z - Place.z), from(Place.x - targetCenter.x, Place.z - targetCenter.z);
    float length = glm::dot(way, way), beside = from.x * way.y - from.y * way.x;
    float root = std::sqrt(std::max(0.0f, length * radius * radius - beside * beside));
    glm::vec2 part = way * ((-glm::dot(from, way) - root) / std::max(length, 0.0001f));
    // This launch ends on the ground at the bounce, after nine tenths of the time; the rebound in
    // Step carries the ball on.
    SetVelocityOverNet(0.9f * seconds, gravityScaleMinValue, {Place.x + part.x, 0, Place.z + part.y});
}

// ---- On its way ----

ServeFlight::Touches ServeFlight::Step(float dt) {
    Touches touches;
    if (State == BallState::Rolling) Roll(dt);
    if (!IsFlying()) return touches;
    glm::vec3 next = Place + Velocity * dt + 0.5f * dt * dt * Gravity();
    if (next.y < Place.y && next.y < 0) {
        touches.Ground = true;
        // Read before the state becomes Dropped, so later bounces don't count as landings.
        touches.IsLanding = State != BallState::Dropped;
        State = BallState::Dropped;
        Velocity *= glm::vec3(GroundRestitutionCoeff, -GroundRestitutionCoeff, GroundRestitutionCoeff);
        _ballDropCount++;
    }
    // Only a struck ball that has touched nothing can hit the net: both touches set Dropped, so it
    // can't be caught twice.
    if (State == BallState::Hit && IsInNet(next)) {
        touches.Net = touches.IsLanding = true;
        State = BallState::Dropped;
        GravityScale = NextThousandths(600, 800);
        Velocity *= glm::vec3(NetRestitutionXZCoeff, NetRestitutionYCoeff, NetRestitutionXZCoeff);
    }
    bool isStill = State == BallState::Dropped && glm::dot(Velocity, Velocity) < ZeroVelocity &&
                   std::abs(Place.y) < ZeroPos;
    // The fourth touch ends the bouncing. The last bounce left 0.49 of the speed, and doubling
    // makes that 0.98; the ball stays in place this step and rolls from the next.
    if (_ballDropCount > MaxBallDropCount || isStill) {
        Velocity *= FlyToRotVelCoeff;
        State = BallState::Rolling;
        _ballDropCount = 0;
        return touches;
    }
    // Computed anew instead of using next, because a bounce or the net may have changed the
    // velocity and gravity since.
    Place += Velocity * dt + 0.5f * dt * dt * Gravity();
    Velocity += Gravity() * dt;
    return touches;
}

// However far it comes in one frame.
bool ServeFlight::IsInNet(glm::vec3 next) const {
    if (Place.x >= 0 || next.x < NetBlockedBallX) return false;
    // The height where the way crosses x = 0, if the step goes beyond it: from (-1, 2) to (1, 1.4)
    // it is 1.7, a touch. Balls above 1.8 or below 1.2 pass.
    float height = next.x <= 0 ? next.y : glm::mix(Place.y, next.y, Place.x / (Place.x - next.x));
    return height >= BlockNetBottom && height <= BlockNetTop;
}

void ServeFlight::Roll(float dt) {
    // Cleared before the move, so the ball keeps the height at which it began to roll.
    Velocity.y = 0;
    Place += Velocity * dt;
    Velocity += RollingDrag * Velocity;
}

}  // namespace vyr
