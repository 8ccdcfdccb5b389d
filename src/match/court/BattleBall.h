// The ball of a court. The match has decided every play; the ball makes flights and the units' runs out of
// it.
//
// Within a flight the acceleration is constant, so a ball arrives exactly where and when it should, whatever
// the frames. All chance comes from the court's NextRandom, in a fixed order: every screen shows the same
// rally.
//
// Each kind of play has its file: ServePlay.cpp, ReceivePlay.cpp, TossPlay.cpp, AttackPlay.cpp. What they
// share, the ball on its way to whoever plays it next, is in BallToUnit.cpp and MissedBall.cpp; the flight
// itself in BallFlight.cpp.
#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "core/common/Collections.h"
#include "data/enums/UnitAniType.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/TutorialInfo.h"
#include "engine/Component.h"
#include "match/rules/VyrBattleAction.h"

namespace engine {
class Material;
class MeshRenderer;
class ParticleEffect;
class PictureRenderer;
class Texture;
}  // namespace engine

namespace vyr {

enum class CameraLayer : int32_t;
class BallRim;
class BattleCourt;
class BattleUnit;
class TossDirectionInfo;

class BattleBall : public Component {
  public:
    CLASS_ENUM(State, int32_t, None, Flying, FlyingKnuckle, FlyingStay, AfterBounce, NetFail)
    using HitAction = std::function<void(BattleUnit& unit, const SkillInfo& skill)>;  // a unit plays the ball

    static inline float GravityFactor = -14;
    static inline float DragFactor = -0.42f;  // slows it in the direction of travel
    static inline float BounceReductionFactor = 0.75f;
    static inline float BallRotationSpeedFactor = -15;
    // For a special attack the ball is set without a skill
    static constexpr int32_t PlainTossSkillId = 50001;

    // Nested: the root stands on the ground, the next carries the height, the next the wobble of a knuckle
    // serve.
    Child<Object> NAMED(flyTran);
    Child<Object> NAMED(posTran, Inside(flyTran));
    Child<MeshRenderer> NAMED(meshRenderer, Inside(posTran));
    Child<BallRim> NAMED(rim, Inside(posTran));
    Child<PictureRenderer> NAMED(shadow);

    // ---- Set-up and look ----

    static std::shared_ptr<Texture> MakePicture();
    void Init(BattleCourt& manager, HitAction hitAction);
    void Set();
    void SetLayer(CameraLayer layer);
    void Show();
    void Hide();
    void SetAlpha(float a);
    void ShowBeforePeople(bool isBefore);  // those up to 4 m nearer to the viewer don't hide it
    void PlayBlink();
    void PlayHitEffect(BattleUnit& unit, const SkillInfo& skill);

    // ---- What the playback asks of it ----

    void Play(IBattleActionResult data);  // a serve, receive, toss or attack; ends the play before
    void StopCoPlay() { _coPlay.Stop(); }
    // Until the players have chosen their next skills too.
    bool IsPlaying() const { return _coPlay.IsRunning(); }
    const Ref<BattleUnit>& Awaiting() const { return _awaiting; }  // who plays it next; often none
    void SetServePosition(const BattleUnit& unit);                 // into the server's hand
    void ThrowTo(const BattleUnit& unit);                          // who carries it from then on
    void ResetFromServerPosition();                                // and back onto the court

    // ---- Place and flight ----

    const glm::vec3& CurrentBallPos() const { return _currentPos; }
    void SetBallPosition(glm::vec3 position);
    float LeftTime = 0;  // of the flight
    bool IsMoving();
    // The next question whether it moves is answered no, or it stands still for a frame.
    void SetSkipBallMoving(bool isSkip) { _skipBallMoving = isSkip; }

    void ResetGravity() { _gravity = GravityFactor; }
    void SetGravityFactor(float factor) { _gravity = GravityFactor * factor; }
    // From where it is. An air ball is met by somebody at the end, others land there and roll out.
    void StartFlying(glm::vec3 toPos, float flyTime, bool isAirBall);
    void StopFlying();

    float GetBallSpeed(const BattleUnit& unit, int32_t skillId) const;
    // So long that it rises to that height, and down to the ground.
    float GetFlyTimeForHeightGuarantee(float height) const;
    glm::vec3 GetPredictNetPosition() const;  // where the present flight crosses the net

    void OnWake() override;
    void OnLateStep() override;

  private:
    using SkillType = SkillInfo::SkillType;
    using TossState = SkillInfo::TossState;
    using ReceiveState = SkillInfo::ReceiveState;

    // When an animation touches the ball, and where: from the unit's place, in its own axes.
    struct Contact {
        float Time = 0;
        glm::vec3 Offset{0.0f};
    };
    // Who plays the ball next, and how.
    struct NextPlay {
        Ref<BattleUnit> Unit;
        SkillType Type{};
        UnitAniType AniType{};
        SkillInfo::TossState TossState{};
        SkillInfo::ReceiveState ReceiveState{};
        vyr::TossCondition TossCondition{};
    };
    struct ReceivePlay;
    struct TossPlay;

    // ---- Look ----

    void SetShown(bool isShown);
    Routine CoPlayBlink();
    void PlayHitEffect(int32_t effectId);
    void PlayHitSound(const SkillInfo& skill, int32_t effectId);
    void PlayGroundEffect(int32_t effectId);
    void SetDirectionEffect(const SkillDirectionInfo* direction);
    void SetTrail(int32_t trailId);
    void ResetCustomMove();
    void UpdateShadow();

    // ---- Flight ----

    void ResetCurrentBallPosition();
    bool CalculateData(glm::vec3 startPos, glm::vec3 toPos, float flyTime);  // false: there is no such flight
    void SetFlying(glm::vec3 startPos, glm::vec3 toPos, float flyTime, bool isAirBall);
    void CalculateForHitTimePosition(glm::vec3 toPosition, float flyTime, float hitHeight);
    void SetFailFlying(glm::vec3 velocity, float flyTime);
    void SetNetFailFlying();
    void SetHeadFailFlying();
    void SetSuccessNetFlying(float height);
    void LetFall();  // it goes on to the ground
    void StopMoving();
    void Move(float dt);
    float AdvanceClock(float dt);
    void UpdatePosition(float dt);
    void ReboundFromWalls();
    void Fade(float dt);
    void RollOut(float dt);
    void Carry(float dt);
    glm::vec3 GetCarryingHand();  // from where he stands
    void HitGround(float fallSpeed);
    void Land();
    void CallLanding();
    void Spin(glm::vec3 way, float dt);
    void Wobble(float dt);
    bool IsFlyingState() const { return _state >= State::Flying && _state <= State::FlyingStay; }
    static bool IsInGroundAdjusted(float adjustX, float adjustY, Vec2 p);

    // ---- What the plays share (BattleBall.cpp) ----

    Routine CoPlay(IBattleActionResult data);
    Routine CoPlayAction(IBattleActionResult data);
    Routine CoHoldInPause(Routine play);
    Routine CoWaitForBall();               // until it has arrived, or lies still
    Routine CoWaitForHitTime(float time);  // until it arrives in so many seconds
    Routine CoPlaySlowMoment();
    Routine CoPlayTuto(TutorialInfo::TutoBattleDetailType type);
    Routine CoPlayTutoForSkill(SkillType skillType);
    static Contact GetContact(const BattleUnit& unit, UnitAniType aniType);
    static Contact GetContact(const BattleUnit& unit, UnitAniType aniType,
                              const SkillDirectionInfo* direction);
    static const TossDirectionInfo* GetTossDirection(const SkillInfo& toss);  // none for other skills
    static void PlayAni(BattleUnit& unit, UnitAniType aniType, const SkillInfo& skill,
                        const SkillDirectionInfo* direction);
    void AskForSkill(const NextPlay& next, float showTime, bool playAni);  // for its card
    void AskForBlock(const NextPlay& next);                                // of who blocks its toss
    bool IsOnLeft(const BattleUnit& unit) const;                           // its team plays at negative x
    const QzRect& GetArea(const BattleUnit& unit) const;                   // of its position on the court
    static Vec2 GetCourtPoint(const BattleUnit& unit);                     // where it stands
    static glm::vec3 GetDirection(glm::vec3 way);  // of length 1; of a very short way none
    bool IsBackToFrontAttack(const BattleUnit& toUnit) const;
    float GetTimeTo(glm::vec3 point, float speed) const;  // from the ground below the ball
    static bool IsFar(ReceiveState state) {
        return state == ReceiveState::Far || state == ReceiveState::NoReceive;
    }

    // ---- On its way to who plays it next (BallToUnit.cpp) ----

    Routine CoMakeRandomPlay(NextPlay next, glm::vec3 toPosition, float flyTime, bool isNet, bool finalSlow);
    Routine CoMakeRandomPlayByFlyTime(NextPlay next, float flyTime, bool finalSlow);
    Routine CoMakeRandomReceive(Ref<BattleUnit> toUnit, float ballSpeed, bool isNet,
                                ReceiveState receiveState, float ballHeightGuarantee);
    Routine CoPlayDive(NextPlay next);
    void FlyTo(const NextPlay& next, Contact contact, glm::vec3 toPosition, float flyTime, bool finalSlow);
    void ClearNet();
    void RunOn(BattleUnit& unit, glm::vec3 toMovePos);
    bool IsSideDig(const NextPlay& next, glm::vec3 toPosition);
    Vec2 GetReceiveSpot(const BattleUnit& toUnit, bool isNet, ReceiveState receiveState);
    Vec2 GetNetSpot(const BattleUnit& toUnit);
    Vec2 GetFarSpot(const BattleUnit& toUnit);
    Vec2 GetNoReceiveSpot(const BattleUnit& toUnit);

    // ---- Played by nobody (MissedBall.cpp) ----

    Routine CoMakeRandomNetPlay(uint8_t defenceTeam, float ballSpeed, glm::vec3 toPosition, bool isSuccess,
                                bool isNet, float y);
    Routine CoMakeRandomFailedPlay(Ref<BattleUnit> fromUnit, float ballSpeed, bool isNet);
    Routine CoMakeRandomSuccessNet(Ref<BattleUnit> fromUnit, float ballSpeed);
    Routine CoMakeRandomHitHead(float ballSpeed, Ref<BattleUnit> targetUnit);
    Routine CoPlayHeadBangBangEffect(Ref<BattleUnit> target);
    Routine PlayNearUnitTryReceiving(uint8_t team, uint32_t exceptUnitId);
    void RunPastBall(BattleUnit& unit);  // it can't stop in time

    // ---- The plays ----

    Routine CoPlayServe(VyrBattleActionResultServe data);
    BattleUnit* GetHeadShotTarget(const BattleUnit& server, BattleUnit* receiver);

    Routine CoPlayReceive(VyrBattleActionResultReceive data);
    Routine CoTouchLastBall(ReceivePlay* play);
    Routine CoTouchBall(ReceivePlay* play);
    bool IsFaceReceive(const ReceivePlay& play);
    Routine CoLoseBall(ReceivePlay* play);
    glm::vec3 GetShankSpot(const BattleUnit& receiver);
    Routine CoPass(ReceivePlay* play);
    Routine CoPassFar(ReceivePlay* play);
    Vec2 GetFarTossSpot(const BattleUnit& toUnit);
    Routine CoAskForToss(NextPlay next);

    Routine CoPlayToss(VyrBattleActionResultToss data);
    Routine CoMeetHighBall(TossPlay* play);
    void SendDecoys(TossPlay* play);
    void SendUp(TossPlay* play, float seconds);
    Routine CoTouchSet(TossPlay* play);
    glm::vec3 GetAttackPoint(const TossPlay& play);
    Routine CoSendSet(TossPlay* play, glm::vec3 attackPoint);
    SkillInfo::SpecialShowType GetSpecialShow(int32_t skillClassId) const;
    void SetTempBlockData(const VyrBattleActionResultToss& data);

    Routine TossCustomShowQuickAttack(VyrBattleActionResultToss data);  // TossShows.cpp
    Routine TossCustomShowFreakAttack(VyrBattleActionResultToss data);
    Routine TossCustomShowMovingAttack(VyrBattleActionResultToss data);
    Routine TossSpecialAttackSideMoveAttack(VyrBattleActionResultToss data);
    Routine CoSetIntoHand(Ref<BattleUnit> setter, int32_t skillClassId, glm::vec3 hand, float flyTime);
    static void StandReady(BattleUnit& attacker);
    static glm::vec3 JumpToNet(BattleUnit& attacker);  // where it comes down
    glm::vec3 GetStepToNet(const BattleUnit& unit) const;

    Routine CoPlayAttack(VyrBattleActionResultAttack data);
    void JumpAgain(BattleUnit& attacker, UnitAniType readyAni);
    Routine CoPlayFault(Ref<BattleUnit> attacker, int32_t skillClassId, float ballSpeed);
    Routine CoPlayBlockOut(Ref<BattleUnit> blocker, float ballSpeed);
    Routine CoPassOn(VyrBattleActionResultAttack data, float ballSpeed);

    Routine CoFlyToBlock(Ref<BattleUnit> blocker, float ballSpeed);  // BlockPlay.cpp
    Routine PlaySuccessBlocking(Ref<BattleUnit> blockUnit, int32_t blockSkillClassId, float ballSpeed);
    static std::optional<SkillInfo::BlockType> GetBlockType(int32_t blockSkillClassId);  // of no skill none
    void ReadyForBlocking();
    void PlayBlocking(float ballSpeed, uint8_t scoreTeam, bool successBlock);  // team 0: the rally goes on
    void PlaySkillCardShow(uint32_t defUnitId, int32_t defSkillClassId, uint8_t scoreTeam, bool isBlock);

    Ref<BattleCourt> _manager;
    HitAction _hitAction;
    RoutineHandle _coPlay;
    Ref<Object> _mesh;
    Material* _material = nullptr;
    Dict<int32_t, Ref<ParticleEffect>> _trails{Present};  // by effect; each is made once
    int32_t _trailId = 0;                                 // the one that is shown; 0: none
    int32_t _customGroundEffectId = 0;                    // beside the usual one, when it lands
    float _alpha = 1;                                     // above 1 it waits before it fades

    State _state{};
    glm::vec3 _currentPos{0.0f}, _toPos{0.0f};
    glm::vec3 _velocity{0.0f}, _drag{0.0f};  // the latter is the whole acceleration
    float _gravity = GravityFactor;
    float _flyTime = 0, _playingTime = 0;
    float _finalSlowTime = 0, _finalSlowTimeScale = 1;  // slow motion from that time on; 0: none
    bool _isMoving = false, _skipBallMoving = false;
    bool _isAirBall = false;
    bool _noBalling = false;    // it does not spin
    bool _isInGround = true;    // it can still rebound from an end wall
    bool _moveKnuckle = false;  // the first part of a knuckle serve
    glm::vec3 _knuckleSpd{0.0f}, _knuckleToPos{0.0f};
    std::optional<SkillDirectionInfo::StayData> _stayData;  // it hovers at the end of the flight
    Ref<BattleUnit> _awaiting;                              // on its way to the ball
    Ref<const BattleUnit> _carrier;                         // between the rallies
    glm::vec3 _thrownFrom{0.0f}, _inHand{0.0f}, _inHandSpeed{0.0f};  // the hand from where the carrier stands
    bool _isInRightHand = false;
    float _throwTime = 0, _throwSeconds = 0;
    int32_t _attackSkipSkillClassId = 0;  // the swing of this attack has been shown by the toss
};

}  // namespace vyr
