// How the ball of the serve game flies. What it will do is decided beforehand: the flight looks for a launch
// that leads there.
//
//   flight.Place = hand;
//   ServeFlight::Toss toss = flight.StartToss(above, strikeHeight);
//   HitResultType grade = flight.GetHitResult(strikeHeight);      // of a swing that begins now
//   flight.Strike(BallResultType::BounceHit, targetCenter);
//   ServeFlight::Touches touches = flight.Step(dt);                // each frame
//
// x runs from the server towards the target, the net stands at 0; y is up from the ground.
#pragma once
#include <glm/vec3.hpp>

#include "core/common/SeededRandom.h"
#include "data/tables/MiniGachaGameInfo.h"

namespace vyr {
using namespace engine;

class ServeFlight {
  public:
    using HitResultType = MiniGachaGameInfo::HitResultType;
    using BallResultType = MiniGachaGameInfo::BallResultType;
    CLASS_ENUM(BallState, int32_t, None, Rolling, OnHand, Tossed, Dropped, Hit, PlayingTimeline)

    static constexpr float SwingTime = 0.22f;  // from the player's touch to the strike
    static constexpr float HitPerfectDiff = 0.24f, HitNormalDiff = 0.4f, HitMissDiff = 0.64f;

    explicit ServeFlight(int32_t seed) : _rand(seed) {}

    BallState State{};
    glm::vec3 Place{0.0f}, Velocity{0.0f};
    float GravityScale = 1;

    struct Toss {
        float Seconds;  // until it falls through the strike height
        float Speed;    // with which it does so
        glm::vec3 Strike;
    };
    Toss StartToss(glm::vec3 through, float strikeHeight);
    HitResultType GetHitResult(float strikeHeight) const;
    void Strike(BallResultType result, glm::vec3 targetCenter);  // a plain miss changes nothing

    struct Touches {
        bool Ground = false, Net = false;
        bool IsLanding = false;  // the first touch since the toss or the strike
    };
    Touches Step(float dt);
    bool IsFlying() const {
        return State == BallState::Tossed || State == BallState::Dropped || State == BallState::Hit;
    }

    int Next(int from, int end) { return _rand.Next(from, end); }

    // ---- Launches: so many seconds; gravity from so many thousandths on ----

    void SetVelocityOverNet(float seconds, int gravityScaleMinValue, glm::vec3 to);
    void SetVelocityBlockNet(float seconds, int gravityScaleMinValue, glm::vec3 targetCenter);
    // It bounces once on its way there.
    void SetVelocityBouncingOnce(float seconds, int gravityScaleMinValue, glm::vec3 to,
                                 glm::vec3 targetCenter);
    glm::vec3 GetRandomTargetHitPos(glm::vec3 targetCenter, bool randY);

  private:
    glm::vec3 Gravity() const { return {0, -10 * GravityScale, 0}; }
    float NextThousandths(int from, int end) { return float(Next(from, end)) / 1000; }
    void Launch(float seconds, float gravityScale, glm::vec3 to);
    float HeightAtNet(float seconds, glm::vec3 to) const;
    bool IsInNet(glm::vec3 next) const;
    void Roll(float dt);

    SeededRandom _rand;
    int _ballDropCount = 0;  // touches of the ground since the toss or the strike
};

}  // namespace vyr
