/*
 * Shows the match ball, carries it between units and runs the plays that the match reports. Play
 * turns a result into a routine: CoPlay guards it against exceptions, CoPlayAction picks the kind
 * of play, and CoHoldInPause steps it so that a pause can stop it. Init has to come before Set,
 * which fetches the material that the later changes of look write to. A place is split in two: the
 * object itself stays on the floor while flyTran carries the height.
 */
#include "match/court/BattleBall.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>

#include "app/GameManager.h"
#include "core/client/ToGlm.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/HitEffectInfo.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/SmoothDamp.h"
#include "engine/draw/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BallRim.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "story/TutoBattleManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleBall)

namespace vyr {

namespace {

constexpr float ballRadius = 0.23f;  // larger than life, or it would be lost before the crowd
constexpr float blinkSeconds = 0.07f;
constexpr float shadowSize = 0.35f, shadowHeight = 0.01f;

}  // namespace

// White, with the seams of its panels, so that one sees it spin: three of them on each side of a cube.
std::shared_ptr<Texture> BattleBall::MakePicture() {
    constexpr int width = 256, height = 128;
    constexpr float seam = 0.06f, soft = 0.04f, edge = 1.7f;
    constexpr Color white = Color::Hex(0xFFFFFF), grey = Color::Hex(0x8C97B4);
    auto picture = std::make_shared<Texture>(width, height, white);
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            // Rows run from pole to pole and columns once around. The half pixel takes the middle
            // of each pixel, so no row falls right on a pole.
            float down = glm::pi<float>() * (static_cast<float>(y) + 0.5f) / height,
                  around = glm::two_pi<float>() * (static_cast<float>(x) + 0.5f) / width;
            glm::vec3 place(std::sin(down) * std::cos(around), std::cos(down),
                            std::sin(down) * std::sin(around));
            glm::vec3 size = glm::abs(place);
            // The largest part of the direction tells which pair of cube sides it meets. It cannot
            // be 0 for a direction of length 1, so the divisions below are sound even on ties,
            // which go to a later axis.
            int side = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
            float across = size[(side + 1) % 3] / size[side], along = size[(side + 2) % 3] / size[side];
            // Distance to the nearest seam: the cube's edge at 1, or the line at 1/3 that with its
            // mirror image parts a side into three equal panels. Dividing by 1.7 makes the seams
            // along the edges wider.
            float distance = std::min((1 - std::max(across, along)) / edge, std::abs(across - 1.0f / 3));
            picture->SetPixel(x, y,
                              Lerp(white, grey, std::clamp((seam - distance) / soft + 0.5f, 0.0f, 1.0f)));
        }
    }
    return picture;
}

// ---- Set-up and look ----

void BattleBall::OnWake() {
    meshRenderer->Mesh = std::make_shared<Mesh>(Mesh::Ball(ballRadius, 16));
    // Raised by its radius, so that the object's own position is the lowest point of the ball and
    // a height of 0 means lying on the floor.
    meshRenderer->GetObject()->SetLocalPosition({0, ballRadius, 0});
    rim->Radius = ballRadius;
    rim->GetObject()->SetLocalPosition({0, ballRadius, 0});
    shadow->Picture = MakeDiscPicture();
    shadow->Tint = {0, 0, 0, 0.3f};
}

void BattleBall::Init(BattleCourt& manager, HitAction hitAction) {
    _manager = &manager;
    _hitAction = std::move(hitAction);
    _mesh = meshRenderer->GetObject();
    _trails.Clear();
    ResetGravity();
    Hide();
}

void BattleBall::Set() {
    SetLayer(CameraLayer::BattleBall);
    // SetAlpha and CoPlayBlink write to this material, so they may be called only after Set.
    _material = &meshRenderer->OwnMaterial();
    _material->SetMainTexture(_manager->BallTexture);
}

void BattleBall::SetLayer(CameraLayer layer) {
    rim->GetObject()->SetLayer(GameManager::GetLayer(layer));
    shadow->GetObject()->SetLayer(GameManager::GetLayer(layer));
    meshRenderer->GetObject()->SetLayer(GameManager::GetLayer(layer));
}

void BattleBall::Show() { SetShown(true); }
void BattleBall::Hide() { SetShown(false); }

void BattleBall::SetShown(bool isShown) {
    meshRenderer->SetEnabled(isShown);
    rim->SetEnabled(isShown);
    shadow->SetEnabled(isShown);
}

void BattleBall::SetAlpha(float a) {
    // The value is kept as given, while what is shown is held between 0 and 1.
    _alpha = a;
    float shown = std::clamp(a, 0.0f, 1.0f);
    _material->SetFloat("_Alpha", shown);
    _material->SetFloat("_OutLineSize", shown);
    // In proportion to the tint from OnWake: at an alpha of 0.5 the shadow has 0.15.
    shadow->Tint.a = shown * 0.3f;
    rim->Alpha = shown;
}

// Ball and rim get the same value; with different ones they would be drawn at different depths.
void BattleBall::ShowBeforePeople(bool isBefore) { meshRenderer->Nearer = rim->Nearer = isBefore ? 4 : 0; }

void BattleBall::PlayBlink() { StartRoutine(CoPlayBlink()); }

Routine BattleBall::CoPlayBlink() {
    _material->SetFloat("_ColorProgress", 1);
    // Lasts whole frames and at least one: at 60 frames per second, five.
    for (float time = 0; time < blinkSeconds; time += Clock::Delta()) co_await NextFrame();
    _material->SetFloat("_ColorProgress", 0);
}

void BattleBall::UpdateShadow() {
    glm::vec3 place = _mesh->Position();
    // The shadow shrinks as the ball climbs: 0.35 on the floor, 0.28 at a height of 5, and 0.21
    // from 10 upwards.
    float rise = std::clamp(place.y * 0.1f, 0.0f, 1.0f);
    Object& disc = *shadow->GetObject();
    disc.SetLocalScale(glm::vec3(shadowSize * (1 - 0.4f * rise)));
    disc.SetPosition({place.x, shadowHeight, place.z});
    disc.SetAngles({90, 0, 0});
}

// ---- Effects ----

void BattleBall::PlayHitEffect(BattleUnit& unit, const SkillInfo& skill) {
    // The effect is chosen in three steps, the later ones winning: the skill's own, the one in the
    // unit's version of the skill, and the one that the effect's table names for this type of
    // unit.
    int32_t effectId = skill.HitEffectId;
    const UnitSkillInfo::SkillData* own = unit.ClassSkills->GetSkill(skill.ClassId);
    if (own && own->HitEffectId > 0) effectId = own->HitEffectId;
    if (const HitEffectInfo* byType = InfoManager::HitEffectInfos().Find(effectId)) {
        if (const int32_t* other = byType->OverrideEffectIds.Find(unit.UnitInfo->Type)) effectId = *other;
    }
    _awaiting = nullptr;
    if (ParticleEffect* effect = VyrEffectManager::GetEffect(effectId)) {
        effect->GetObject()->SetPosition(_mesh->Position());
        effect->Play();
    }
    // The sound follows the chosen id even when no effect could be had for it.
    PlayHitSound(skill, effectId);
    if (_hitAction) _hitAction(unit, skill);
}

// Its effect knows only the sound of a hard touch.
void BattleBall::PlayHitSound(const SkillInfo& skill, int32_t effectId) {
    constexpr float slowBall = 10, fastBall = 12;
    // Below 10 a serve or attack sounds soft, from 10 to below 12 medium, and from 12 like its
    // effect. A speed of 0 counts as not given and also takes the effect's sound.
    bool isStruck = (skill.Type == SkillType::Serve || skill.Type == SkillType::Attack) && skill.BallSpeed > 0;
    if (isStruck && skill.BallSpeed < fastBall)
        _manager->PlaySound(skill.BallSpeed < slowBall ? "ball_soft" : "ball_medium");
    else
        _manager->PlayEffectSound(effectId);
    _manager->PlaySound(skill.HitSoundId);
}

void BattleBall::PlayHitEffect(int32_t effectId) {
    if (effectId > 0) _manager->PlayEffect(effectId, _mesh->Position());
}

void BattleBall::PlayGroundEffect(int32_t effectId) {
    if (effectId > 0) _manager->PlayEffect(effectId, posTran->Position());
}

void BattleBall::SetDirectionEffect(const SkillDirectionInfo* direction) {
    // Null clears both the ground effect and the trail, which is how ResetCustomMove uses it.
    _customGroundEffectId = direction ? direction->GroundEffectId : 0;
    SetTrail(direction ? direction->TrailId : 0);
}

void BattleBall::SetTrail(int32_t trailId) {
    if (trailId == _trailId) return;
    if (ParticleEffect* shown = _trails.GetOrAdd(_trailId)) shown->Off();
    // Stored before the trail is made, so that an id without an effect is not tried again at every
    // call with the same id.
    _trailId = trailId;
    if (trailId == 0) return;
    Ref<ParticleEffect>& trail = _trails.GetOrAdd(trailId);
    // A trail is made at its first use and then stays attached to the ball; later changes just
    // switch it off and on.
    if (!trail) {
        trail = VyrEffectManager::MakeEffect(trailId, false);
        if (!trail) return;
        trail->GetObject()->SetParentAtOrigin(_mesh);
        trail->GetObject()->SetLayerOfAll(_mesh->Layer());
    }
    trail->On();
    trail->Play();
}

void BattleBall::ResetCustomMove() {
    _stayData.reset();
    _moveKnuckle = false;
    SetDirectionEffect(nullptr);
}

// ---- Place ----

void BattleBall::SetServePosition(const BattleUnit& unit) {
    SetAlpha(1);
    StopFlying();
    StopCoPlay();
    Object& root = *GetObject();
    root.SetParentAtOrigin(unit.GetServeBallProp());
    // Undoes the scale of the person whose hand now holds the ball: a PersonScale of 1.25 gives
    // 0.8.
    root.SetLocalScale(glm::vec3(1 / BattleGround::PersonScale()));  // the hand is larger, it is not
    // Moves the object back by the mesh's own offset in that scale, so that the ball's middle lies
    // in the hand and not its lowest point.
    root.SetLocalPosition(-root.LocalScale() * _mesh->LocalPosition());
}

void BattleBall::ThrowTo(const BattleUnit& unit) {
    constexpr float speed = 12, shortest = 0.4f, longest = 1.1f;
    // Throwing to the unit that already has the ball would restart the flight, so it does nothing.
    if (_carrier.Get() == &unit) return;
    // Both values must be read first: Show changes the one, and the new parent below can change
    // the other.
    bool isSeen = meshRenderer->IsEnabled();
    glm::vec3 from = _mesh->Position() - glm::vec3(0, ballRadius, 0);
    StopFlying();
    ResetFromServerPosition();
    SetBallPosition(from);
    SetAlpha(1);
    Show();
    _carrier = &unit;
    _thrownFrom = from;
    _throwTime = 0;
    // A distance of 6 takes 0.5, and one of 24 is cut to 1.1. A hidden ball takes no time and
    // simply appears in the hand.
    _throwSeconds = isSeen ? std::clamp(glm::distance(from, unit.ScenePosition()) / speed, shortest, longest) : 0;
}

// In the lower hand, or else in the one that the hall sees; beside the face, and so far out that one sees it
// from behind, too.
glm::vec3 BattleBall::GetCarryingHand() {
    constexpr float lower = 0.3f, nearer = 0.25f, fromBody = 0.45f, chest = 1, besideFace = 0.66f;
    const Animator& body = *_carrier->UnitAnimator()->Animator();
    glm::vec3 left = body.GetBone(Bone::LeftHand)->Position(),
              right = body.GetBone(Bone::RightHand)->Position();
    // When the hands differ little in both height and depth, the last choice stands, so the ball
    // does not jump from hand to hand in a moving animation.
    if (std::abs(right.y - left.y) > lower)
        _isInRightHand = right.y < left.y;
    else if (std::abs(right.z - left.z) > nearer)
        _isInRightHand = right.z < left.z;
    glm::vec3 hand = (_isInRightHand ? right : left) - _carrier->ScenePosition();
    // Relative to the unit: at least 0.45 towards smaller z. A hand above 1 is also moved outwards
    // on its own side, so that x = 0.2 becomes 0.66.
    hand.z = std::min(hand.z, -fromBody);
    if (hand.y > chest) hand.x = std::copysign(std::max(std::abs(hand.x), besideFace), hand.x);
    return hand;
}

void BattleBall::Carry(float dt) {
    constexpr float height = 2, turn = 500;
    glm::vec3 place = _carrier->ScenePosition(), inHand = GetCarryingHand();
    // The first step takes the hand as it is, for _inHand may still hold the place at an earlier
    // carrier. After that the ball follows smoothly, also when the choice of hand changes.
    _inHand = _throwTime == 0 ? inHand : SmoothDamp(_inHand, inHand, _inHandSpeed, 0.1f, dt);
    place += _inHand - glm::vec3(0, ballRadius, 0);
    _throwTime += dt;
    if (_throwTime < _throwSeconds) {
        float part = _throwTime / _throwSeconds;
        // The aim is the hand's present place, so the ball reaches a unit that walks on. The arc
        // adds 0 at both ends, 1.5 after a quarter and 2 halfway.
        place = glm::mix(_thrownFrom, place, part) + glm::vec3(0, 4 * height * part * (1 - part), 0);
        _mesh->TurnInWorld({0, 0, 1}, turn * dt);
    }
    SetBallPosition(place);
}

void BattleBall::ResetFromServerPosition() { GetObject()->SetParentAtOrigin(_manager->obj); }

void BattleBall::SetBallPosition(glm::vec3 position) {
    _currentPos = position;
    // Only the height goes to flyTran; x and z go to the object, which stays at floor level.
    // GetTimeTo therefore measures from the point below the ball.
    flyTran->SetLocalPosition({0, position.y, 0});
    GetObject()->SetPosition({position.x, 0, position.z});
}

// ---- The plays ----

void BattleBall::Play(IBattleActionResult data) {
    StopCoPlay();
    if (IsActive()) StartRoutine(_coPlay, CoPlay(std::move(data)));
}

Routine BattleBall::CoPlay(IBattleActionResult data) {
    // A ball in FlyingStay keeps that state into the next play.
    if (_state != State::FlyingStay) _state = State::Flying;
    try {
        co_await CoHoldInPause(CoPlayAction(data));
    } catch (...) {
        // The match goes on after the next choice
        Engine::LogException(Path() + " " + EnumName(data.Type()));
    }
    // Stands outside the try block, so a play that failed also waits for the choice. It could not
    // stand in the handler, where C++ allows no co_await.
    co_await CoHoldInPause(_manager->WaitForSelecting());
}

// The first kind that fits decides. For an unknown one an error is logged and an empty routine
// returned.
Routine BattleBall::CoPlayAction(IBattleActionResult data) {
    if (const auto* serve = data.To<VyrBattleActionResultServe>()) return CoPlayServe(*serve);
    if (const auto* receive = data.To<VyrBattleActionResultReceive>()) return CoPlayReceive(*receive);
    if (const auto* toss = data.To<VyrBattleActionResultToss>()) return CoPlayToss(*toss);
    if (const auto* attack = data.To<VyrBattleActionResultAttack>()) return CoPlayAttack(*attack);
    Log::Error("Not Implemented IBattleActionResult : " + EnumName(data.Type()));
    return {};
}

// Tutorials stop the match while a play runs on.
Routine BattleBall::CoHoldInPause(Routine play) {
    // The play takes its step first and the pause is looked at afterwards, so the wait that the
    // play asked for begins only when the pause is over.
    while (play.Next()) {
        while (_manager->IsPause && !_manager->TutoBattle) co_await NextFrame();
        co_await play.GetWait();
    }
}

Routine BattleBall::CoWaitForBall() {
    // Normally waits until the ball rests; when the landing itself decides the point, the first
    // bounce is enough.
    auto isPoint = [this] { return _manager->IsPointAtLanding && _state == State::AfterBounce; };
    while (IsMoving() && !isPoint()) co_await NextFrame();
}

// Returns at once if the ball is not moving or has no more than this time left.
Routine BattleBall::CoWaitForHitTime(float time) {
    while (_isMoving && LeftTime > time) co_await NextFrame();
}

// Everything nearly stops, so that the player sees what he is asked for.
Routine BattleBall::CoPlaySlowMoment() {
    co_await NextFrame();
    _manager->SetTimeScale(0.1f);
    for (float time = 0; time < 0.1f;) {
        co_await NextFrame();
        // Time spent in a pause does not count. Afterwards the scale becomes 1, whatever it was
        // before.
        if (!_manager->IsPause) time += Clock::Delta();
    }
    _manager->SetTimeScale(1);
}

Routine BattleBall::CoPlayTuto(TutorialInfo::TutoBattleDetailType type) {
    if (const auto* detail = _manager->GetCurrentDetailTutoData(type))
        co_await _manager->RefreshTutorial(detail);
}

Routine BattleBall::CoPlayTutoForSkill(SkillType skillType) {
    auto type = TutoBattleManager::SkillTypeToTutoBattleType(skillType);
    if (type != TutorialInfo::TutoBattleDetailType::None) co_await CoPlayTuto(type);
}

BattleBall::Contact BattleBall::GetContact(const BattleUnit& unit, UnitAniType aniType) {
    const CommonAniInfo::AniData* data = unit.GetCommonAniData(aniType);
    // How far into the animation the hit comes, and where the hands are then. Without data for
    // this animation a default Contact is returned.
    return data ? Contact{data->HitTime, ToGlm(data->HitPos)} : Contact();
}

BattleBall::Contact BattleBall::GetContact(const BattleUnit& unit, UnitAniType aniType,
                                           const SkillDirectionInfo* direction) {
    // A skill's direction may bring its own time and place; without them those of the animation
    // hold.
    if (!direction || !direction->TimePosition) return GetContact(unit, aniType);
    return {direction->TimePosition->Time, ToGlm(direction->TimePosition->Pos)};
}

const TossDirectionInfo* BattleBall::GetTossDirection(const SkillInfo& toss) {
    const auto* data = toss.Type == SkillType::Toss ? toss.GetData<SkillInfo::DataToss>() : nullptr;
    return data ? InfoManager::TossDirectionInfos().Find(data->TossDirection) : nullptr;
}

void BattleBall::PlayAni(BattleUnit& unit, UnitAniType aniType, const SkillInfo& skill,
                         const SkillDirectionInfo* direction) {
    if (direction) {
        unit.PlaySkillDirection(aniType, &skill, *direction);
        return;
    }
    // Removes a custom animation that an earlier skill may have left, before the common one plays.
    unit.UnitAnimator()->ResetCustomAni(aniType);
    unit.PlayAni(aniType);
}

void BattleBall::AskForSkill(const NextPlay& next, float showTime, bool playAni) {
    _manager->SetSkill(next.Unit, showTime, next.Type, next.AniType, next.TossState, next.ReceiveState,
                       next.TossCondition, playAni);
}

void BattleBall::AskForBlock(const NextPlay& next) {
    // The skill is asked of the main blocker, not of the unit in next, which lends just its states
    // and condition.
    _manager->SetSkill(_manager->GetUnit(_manager->TempBlockData.MainBlockerId), 0.2f, SkillType::Block,
                       UnitAniType::Block, next.TossState, next.ReceiveState, next.TossCondition, false);
}

bool BattleBall::IsOnLeft(const BattleUnit& unit) const {
    return _manager->GetCurrentCourtType(unit.Team) == BattleCourt::CourtType::Left;
}

const QzRect& BattleBall::GetArea(const BattleUnit& unit) const {
    return BattleGround::GetPositionRect(unit.Team, unit.RotatePosition, _manager->IsReverseCourt);
}

Vec2 BattleBall::GetCourtPoint(const BattleUnit& unit) {
    // The court's plane is the scene's floor: court y is scene z.
    return {unit.ScenePosition().x, unit.ScenePosition().z};
}

glm::vec3 BattleBall::GetDirection(glm::vec3 way) {
    float length = glm::length(way);
    // A way of almost no length gives a zero vector, where dividing would give numbers that spoil
    // a position.
    return length > 0.00001f ? way / length : glm::vec3(0.0f);
}

// The ball comes from the other side to a unit that stands at the net.
bool BattleBall::IsBackToFrontAttack(const BattleUnit& toUnit) const {
    // The ball must be more than a fifth of the ground's width from the net, 3.6 on a width of 18,
    // and on the other side than the unit's area, which the negative product shows.
    if (std::abs(_currentPos.x) <= 0.2f * BattleGround::GroundRect().width ||
        !toUnit.IsBattleLine(BattleLineType::Front))
        return false;
    return _currentPos.x * GetArea(toUnit).xMid() < 0;
}

float BattleBall::GetTimeTo(glm::vec3 point, float speed) const {
    return glm::distance(GetObject()->Position(), point) / speed;
}

float BattleBall::GetBallSpeed(const BattleUnit& unit, int32_t skillId) const {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillId);
    if (!skill) {
        Log::Error("Not Found SkillInfo - skillId : " + std::to_string(skillId));
        // Callers may divide by the speed, as GetTimeTo does, so an unknown skill yields 1 and not
        // 0.
        return 1;
    }
    float speed = skill->BallSpeed * (skill->UseSpeedScale ? unit.UnitInfo->BallSpeedScale : 1);
    // Tested after scaling: 0.5 with a scale of 1.5 is 0.75 and still gives way to the usual speed
    // for the type, such as 17 for an attack.
    return speed < 1 ? BattleCourt::GetRandomBallSpeed(skill->Type) : speed;
}

}  // namespace vyr
