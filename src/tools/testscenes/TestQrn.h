// A game of timing: a unit runs in, a ball drops in front of it, and the space bar makes it jump and spike.
// How well the press was timed decides where the ball flies; a target stands behind the net.
// ./play --scene "test spike"
//
// Everything moves by fixed steps a frame, in the units of the field.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Component.h"

namespace engine {
class Camera;
class Label;
class MeshRenderer;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleNet;
class CommonUnitAnimator;
class CourtFloor;
class InterfaceCamera;

class TestQrn : public Component {
  public:
    CLASS_ENUM(BallState, int32_t, None, Waiting, Attached, Dropped, Hit, HitDropped, Collided)
    CLASS_ENUM(UnitState, int32_t, None, Waiting, Running, Jumping, RunningAfterBallDrop, StayAfterHit,
               FinishCycle)
    CLASS_ENUM(HitResult, int32_t, None, Miss, HitBad, HitNormal, HitPerfect)
    CLASS_ENUM(TargetState, int32_t, None, Fixed, Rotating, Flying)

    int Score() const { return _score; }
    UnitState Unit() const { return _unitState; }
    HitResult Result() const { return _hitResult; }
    float DistanceOfHit() const;  // of a press in this frame: how far the ball will be from the best height

    void OnReady() override;
    void OnStep() override;

  private:
    struct Spin {
        int Sides;  // hundredths of a degree at most
        int LeastTurns, Turns;
    };

    void StepUnit();
    void StepBall();
    void StepTarget();
    void Press();
    void MoveUnit();
    void MoveBall();
    void FallBall();
    void CheckNet();
    void CheckTarget();
    void KnockTarget();
    void AimAfterNet();
    void SpikeOverNet();
    void SpikeAt(glm::vec2 aim, float lobGravity);
    void DrawSpin(Spin spin);
    void SlowDown(float rate);
    void ShowScore();
    void SetBallAlpha(float alpha);
    void SetUnitAngle(float degrees);
    void FadeIn(std::function<void(float)> setAlpha);
    float Pull() const;  // what a frame adds to a step downwards
    struct Fall {
        bool IsResting, HasBounced;
    };
    Fall StepFall(float& height, float& step) const;

    Routine CoWait();
    Routine CoJump(HitResult result);
    Routine CoSlowDownUnit(float slowDownRate);
    Routine CoFinishCycle();

    RoutineHandle _coWait, _coSlowDownUnit, _coFinishCycle;
    BallState _ballState{};
    UnitState _unitState{};
    HitResult _hitResult{};
    TargetState _targetState{};
    int _score = 0;
    bool _isAlreadyJump = false, _isSlowingDown = false;

    float _dt = 0;       // seconds of a frame
    float _dtCount = 1;  // frames in which the ball drops
    float _gravityCoeff = 1;
    float _unitDeltaX = 0;
    glm::vec2 _ball{0.0f}, _ballBefore{0.0f}, _ballDelta{0.0f};
    glm::vec3 _ballRotationVector{0.0f}, _ballDeltaRotation{0.0f};  // degrees
    glm::vec2 _target{0.0f}, _targetDelta{0.0f};
    float _targetRotationAngle = 0, _targetDeltaAngle = 0;

    Child<Camera> NAMED(battleCamera);
    Child<CourtFloor> NAMED(floor);
    Child<BattleNet> NAMED(battleNet);
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(field);
    Child<Sprite> NAMED(target, Inside(field));
    Child<CommonUnitAnimator> NAMED(unit, Inside(field));
    Child<MeshRenderer> NAMED(ball, Inside(field));
    Child<Label> NAMED(scoreLabel, Inside(field));
};

}  // namespace vyr
