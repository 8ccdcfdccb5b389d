// The ball of a court. The match has decided every play; the ball makes flights and the units' runs out of it.
//
// Within a flight the acceleration is constant, so a ball arrives exactly where and when it should, whatever the
// frames. All chance comes from the court's NextRandom, in a fixed order: every screen shows the same rally.
#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "core/common/Collections.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitAniType.h"
#include "engine/Component.h"
#include "match/rules/VyrBattleAction.h"

namespace engine {
class MeshRenderer;
class ParticleEffect;
class PictureRenderer;
}  // namespace engine

namespace vyr {

enum class CameraLayer : int32_t;
class BattleBase;
class BattleUnit;

class BattleBall : public Component {
  public:
    CLASS_ENUM(State, int32_t, None, Flying, FlyingKnuckle, FlyingStay, AfterBounce, NetFail)
    using HitAction = std::function<void(BattleUnit& unit, const SkillInfo& skill)>;  // a unit plays the ball

    static inline float GravityFactor = -14;
    static inline float DragFactor = -0.42f;
    static inline float BounceReductionFactor = 0.75f;
    static inline float BallRotationSpeedFactor = -15;

    // Nested: the root stands on the ground, the next carries the height, the next the wobble of a knuckle serve.
    Child<Object> NAMED(flyTran);
    Child<Object> NAMED(posTran, Inside(flyTran));
    Child<MeshRenderer> NAMED(meshRenderer, Inside(posTran));
    Child<PictureRenderer> NAMED(shadow);

    // ---- Set-up and look ----

    void Init(BattleBase& manager, HitAction hitAction);
    void Set();
    void SetLayer(CameraLayer layer);
    void Show();
    void Hide();
    void SetAlpha(float a);
    void PlayBlink();

    // ---- What the playback asks of it ----

    void Play(IBattleActionResult data);  // a serve, receive, toss or attack; ends the play before
    void StopCoPlay();
    bool IsPlaying = false;  // until the play has ended and the players have chosen their skills
    void ResetGravity();
    void SetServePosition(const BattleUnit& unit);  // into the server's hand
    void ResetFromServerPosition();                 // and back onto the court

    // ---- Place and flight ----

    const glm::vec3& CurrentBallPos() const { return _currentPos; }
    void SetBallPosition(glm::vec3 position);
    float LeftTime = 0;  // of the flight
    bool IsMoving();     // see SetSkipBallMoving
    void SetSkipBallMoving(bool isSkip) { _skipBallMoving = isSkip; }  // the next question for it is answered no

    void OnLateStep() override;

  private:
    Ref<BattleBase> _manager;
    HitAction _hitAction;
    RoutineHandle _coPlay;
    State _state{};
    glm::vec3 _currentPos{0.0f};
    bool _skipBallMoving = false;
    float _gravity = GravityFactor;
};

}  // namespace vyr
