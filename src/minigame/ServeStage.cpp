/*
 * Shows the serve game through four cameras: two flat ones for the painted hall and net, two with
 * perspective for the server and the ball. Init comes first, as it makes the unit and ball the
 * rest work on. A round then runs from WaitWithBall through TossBall, HoldPose and Swing, while
 * ShowBall copies a ServeFlight to the screen; the stage only reads that flight. The view flag
 * steers the ball's size and depth, the pose flag whether the animator may run.
 */
#include "minigame/ServeStage.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/enums/SfxSoundId.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "engine/world/Timeline.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/hud/BattleHudManager.h"
#include "minigame/MiniGameBattle.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::ServeStage)

namespace vyr {

namespace {

constexpr int32_t ServerClassId = 101;
constexpr float ServerTurn = 78;  // degrees
constexpr float ServeAnimationSpeed = 1.5f, StrikeTimeOfAnimation = 1.33f;
constexpr float RotationSpeedFactor = -120, RollingRotationSpeedFactor = -25;
constexpr int32_t ServeHitEffectId = 1, BallHitGroundEffectId = 11, BallHitTargetEffectId = 12;
constexpr float ShakeSeconds = 0.2f, ShakeMetres = 0.3f, UnitsPerMetre = 90;
constexpr float HallDepth = 0, NetDepth = 3;
constexpr float CloseUpBallScale = 2;

void Play(SfxSoundId sound) { SoundManager::PlaySfxSound(static_cast<int32_t>(sound)); }

// From behind the server the ball looks larger the farther away it is, or it would be lost there: as it is up
// to the net, four times as large at the target.
float GetBallScaleFromCamera(float x) {
    constexpr float fourTimes = 5.5f, most = 5;
    // At x = 2.75 this is 0.625, a scale of 1.6. Before the net it exceeds 1 and the clamp holds
    // the scale at 1; beyond about 7.3 it is no longer positive, so the limit is returned without
    // dividing.
    float shrunk = 1 - 0.75f * x / fourTimes;
    return shrunk <= 0 ? most : std::clamp(1 / shrunk, 1.0f, most);
}

}  // namespace

// art/game/src/hall.py draws the pictures for these.
struct ServeStage::Pose {
    glm::vec3 Place, Angles;
    const char *Hall, *Net;
    // The higher depth is drawn in front. From behind the server 5 and 4 lie before the net's 3;
    // from behind the target 1 and 2 lie behind it.
    float UnitDepth, BallDepth;  // the net lies between them
};

void ServeStage::Init() {
    BattleGround::SetBattleData();
    _battle->Init();
    for (Camera* camera : {hallCamera.Get(), netCamera.Get()}) camera->IsOrthographic = true;
    hallCamera->Layers = LayerBit(CameraLayer::BattleMap);
    hallCamera->Depth = HallDepth;
    netCamera->Layers = LayerBit(CameraLayer::BattleNet);
    netCamera->Depth = NetDepth;
    unitCamera->Layers = LayerBit(CameraLayer::BattleUnit);
    // Effects share the ball's camera, so they appear in the same perspective and at the same
    // depth as the ball.
    ballCamera->Layers = LayerBit(CameraLayer::BattleBall) | LayerBit(CameraLayer::Effect) |
                         LayerBit(CameraLayer::FrontEffect);
    hallPanel->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    netPanel->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleNet));

    _unit = UnitAnimator::MakeNewUnit(ServerClassId, TeamColors::MySchool(), false, false, 0);
    Object& unit = *_unit->GetObject();
    unit.SetParentAtOrigin(_battle->obj);
    unit.SetLocalPosition({UnitPos.x, 0, UnitPos.z});
    unit.SetLocalAngles({0, ServerTurn, 0});
    unit.SetLocalScale(glm::vec3(BattleGround::PersonScale()));
    _unit->SetLayer(CameraLayer::BattleUnit);
    _ball = MakeInstance(GetTemplate<BattleBall>(), _battle->obj);
    _ball->Init(*_battle, nullptr);
    _ball->Set();
    for (int32_t effect : {ServeHitEffectId, BallHitGroundEffectId, BallHitTargetEffectId})
        VyrEffectManager::PreloadEffect(effect);
    std::vector<int32_t> sounds;
    for (SfxSoundId sound : {SfxSoundId::MiniGameBallToss, SfxSoundId::MiniGameButton,
                             SfxSoundId::MiniGameCheer, SfxSoundId::BallNet, SfxSoundId::MiniGameBallGround})
        sounds.push_back(static_cast<int32_t>(sound));
    StartRoutine(SoundManager::PreloadSfxSounds(std::move(sounds), nullptr));
    ShowServeView();
}

// ---- Views ----

void ServeStage::ShowServeView() {
    SetView({{-16.4f, 3.6f, 0}, {11.5f, 90, 0}, "game/serve_hall", "game/serve_net", 5, 4}, false);
}

void ServeStage::ShowTargetView() {
    SetView({{15.6f, 4.4f, -3.7f}, {17, 280, 0}, "game/target_hall", "game/target_net", 1, 2}, true);
    // Needs the ball that Init makes, unlike ShowServeView.
    _ball->posTran->SetLocalScale(glm::vec3(CloseUpBallScale));
}

void ServeStage::SetView(const Pose& pose, bool isTargetView) {
    constexpr float fieldOfView = 36;
    _isTargetView = isTargetView;
    cameraTrans->SetLocalPosition(pose.Place);
    cameraTrans->SetLocalAngles(pose.Angles);
    unitCamera->FieldOfView = ballCamera->FieldOfView = fieldOfView;
    unitCamera->Depth = pose.UnitDepth;
    ballCamera->Depth = pose.BallDepth;
    hallSprite->SetName(pose.Hall);
    netSprite->SetName(pose.Net);
    fullTargetSprite->SetActive(!isTargetView);
    closeUpTargetSprite->SetActive(isTargetView);
    // The close-up recording moves this sprite, and CoPlayCloseUp recognises the touch by its
    // distance from zero, so it must start there.
    closeUpTargetSprite->GetObject()->ResetPlace();
    // Comes after the camera's place, angles and field of view are set, because the projection
    // goes through ballCamera.
    glm::vec3 target = GetUiPosition(TargetCenterPos);
    fullTargetSprite->GetObject()->SetLocalPosition(target);
    closeUpTargetObj->SetLocalPosition(target);
}

glm::vec3 ServeStage::GetUiPosition(glm::vec3 place) const {
    return BattleHudManager::GetUiPosition(*ballCamera, *hallCamera, place);
}

Routine ServeStage::CoShake() {
    for (float time = 0; time < ShakeSeconds; time += Clock::Delta()) {
        // The sway fades out evenly: at most 0.3 at the start, 0.15 after 0.1 seconds. It is set
        // on a child of cameraTrans, so the pose itself stays untouched.
        glm::vec3 away = Random::InSphere() * (ShakeMetres * (1 - time / ShakeSeconds));
        cameraShakeTrans->SetLocalPosition(away);
        // The flat cameras don't shake, so their panels move the opposite way: 0.15 to the right
        // for the camera is 13.5 units to the left for the pictures.
        for (Panel* panel : {hallPanel.Get(), netPanel.Get()})
            panel->GetObject()->SetLocalPosition(glm::vec3(-away.x, -away.y, 0) * UnitsPerMetre);
        co_await NextFrame();
    }
    // The last sway need not be zero, so all are put back exactly.
    cameraShakeTrans->SetLocalPosition(glm::vec3(0.0f));
    for (Panel* panel : {hallPanel.Get(), netPanel.Get()})
        panel->GetObject()->SetLocalPosition(glm::vec3(0.0f));
}

// ---- The server ----

void ServeStage::WaitWithBall() {
    // Must come before SetPaused, which leaves the animator off while a pose is held.
    _isPoseHeld = false;
    SetPaused(false);
    _unit->ResetAniSpeed();
    _unit->InitEye();
    _unit->SetCustomAni(UnitAniType::Wait, "serve_ready");
    _unit->PlayAni(UnitAniType::Wait);
    Object& ball = *_ball->GetObject();
    ball.SetParentAtOrigin(_unit->ServeTran());
    ball.SetLocalScale(glm::vec3(1 / BattleGround::PersonScale()));  // the hand is larger, it is not
    // Puts the visible mesh, not the ball's root, into the hand. The offset shrinks with the
    // scale: at scale 0.5 an offset of 0.2 up needs 0.1 down.
    ball.SetLocalPosition(-ball.LocalScale() * _ball->meshRenderer->GetObject()->LocalPosition());
    _ball->flyTran->SetLocalPosition(glm::vec3(0.0f));
    // Undoes the enlargement that ShowBall or the close-up left behind.
    _ball->posTran->SetLocalScale(glm::vec3(1.0f));
    _ball->SetAlpha(1);
    _ball->Show();
}

glm::vec3 ServeStage::TossBall() {
    // Read first, while the ball still hangs on the hand. The mesh's own offset is taken off,
    // because flight places are counted without it; Swing adds it again.
    glm::vec3 place =
        _ball->meshRenderer->GetObject()->Position() - _ball->meshRenderer->GetObject()->LocalPosition();
    _ball->ResetFromServerPosition();
    _ball->SetBallPosition(place);
    _unit->ResetCustomAni(UnitAniType::Wait);
    _unit->SetAniSpeed(ServeAnimationSpeed);
    _unit->PlayAni(UnitAniType::Serve);
    Play(SfxSoundId::MiniGameBallToss);
    return place;
}

void ServeStage::HoldPose() {
    // Remembered besides stopping the animator, so that a pause and its end don't set the arm
    // moving again.
    _isPoseHeld = true;
    _unit->Animator()->SetEnabled(false);
}

void ServeStage::Swing(const ServeFlight& flight) {
    _isPoseHeld = false;
    _unit->Animator()->SetEnabled(true);
    // On a miss the serve animation just runs on, without the hand being led to a ball it can't
    // reach.
    if (flight.GetHitResult(StrikeHeight) == ServeFlight::HitResultType::Miss) return;
    // Gravity acts on y alone, so speed times SwingTime is exact for x and z; the height is
    // replaced below.
    glm::vec3 strike = flight.Place + flight.Velocity * ServeFlight::SwingTime;
    strike.y = StrikeHeight + _ball->meshRenderer->GetObject()->LocalPosition().y;
    _unit->SetTouch(UnitAniType::Serve, StrikeTimeOfAnimation, _unit->GetObject()->ToLocal(strike));
}

void ServeStage::Wait() {
    _isPoseHeld = false;
    _unit->Animator()->SetEnabled(true);
    _unit->ResetAniSpeed();
    // Left alone if it already waits, or the animation would start over.
    if (!_unit->IsWaiting()) _unit->PlayAni(UnitAniType::Wait);
}

void ServeStage::ShowFace(Feeling feeling) {
    constexpr int32_t glad = 2, sad = 4, amazed = 6;
    constexpr float seconds = 5;
    int32_t eyes = feeling == Feeling::Glad ? glad : feeling == Feeling::Sad ? sad : amazed;
    // The second entry goes back to eyes 0 after 5 seconds.
    UnitModelInfo::EyeWrapData data({EyeData(0, eyes), EyeData(seconds, 0)});
    data.InitEyeId = eyes;
    _unit->SetCustomEyeData(std::move(data));
}

// Ending a pause doesn't start the animator while a pose is held; only Swing, Wait or WaitWithBall
// let go of it.
void ServeStage::SetPaused(bool isPaused) { _unit->Animator()->SetEnabled(!isPaused && !_isPoseHeld); }

// ---- The ball ----

void ServeStage::ShowBall(const ServeFlight& flight, float dt) {
    _ball->SetBallPosition(flight.Place);
    _ball->posTran->SetLocalScale(
        glm::vec3(_isTargetView ? CloseUpBallScale : GetBallScaleFromCamera(flight.Place.x)));
    // Lies flat and square to the way over the ground, so the ball turns in the direction it
    // travels. A ball moving almost straight up or down has no such axis and isn't turned.
    glm::vec3 way = flight.Velocity, axis(-way.z, 0, way.x);
    if (glm::dot(axis, axis) < 0.0001f) return;
    float factor =
        flight.State == ServeFlight::BallState::Rolling ? RollingRotationSpeedFactor : RotationSpeedFactor;
    // Grows with the square of the speed: twice as fast turns four times as much. Rolling uses the
    // smaller factor.
    _ball->meshRenderer->GetObject()->TurnInWorld(axis, factor * dt * glm::dot(way, way));
    // Seen from behind the target, the ball is behind the net until x reaches 0, then before it:
    // depth 2 becomes 4.
    if (_isTargetView) ballCamera->Depth = flight.Place.x < 0 ? NetDepth - 1 : NetDepth + 1;
}

void ServeStage::PlayStrike() {
    VyrEffectManager::PlayEffect(ServeHitEffectId, _ball->meshRenderer->GetObject()->Position(), {},
                                 glm::vec3(2.0f));
}

void ServeStage::PlayLanding() {
    VyrEffectManager::PlayEffect(BallHitGroundEffectId, _ball->posTran->Position());
    Play(SfxSoundId::MiniGameBallGround);
}

// Expects ShowTargetView before it, which shows the close-up sprite and puts it at rest. The
// caller goes on only after the recording and a further 0.2 seconds.
Routine ServeStage::CoPlayCloseUp(std::string name) {
    constexpr float untilResult = 0.2f;
    if (GameManager::IsDebug()) Log::Info("[Load Ball-Target Timeline] " + name);
    _ball->SetBallPosition(glm::vec3(0.0f));
    // The whole recording plays on the target's side, so the ball stays before the net.
    ballCamera->Depth = NetDepth + 1;
    _ballTargetTimeline->SetAsset(TimelineAsset::Find(name));
    _ballTargetTimeline->Bind("Animation Track BattleBall", _ball->GetObject());
    _ballTargetTimeline->Bind("Animation Track TargetSprite", closeUpTargetSprite->GetObject());
    _ballTargetTimeline->Play();
    bool isTouched = false;
    while (_ballTargetTimeline->IsPlaying()) {
        co_await NextFrame();
        _ball->meshRenderer->GetObject()->TurnInWorld({0, 0, 1}, 500 * Clock::Delta());
        // The touch shows in the target leaving its rest place. The flag lets effect and sounds
        // come once; if a recording never moves the target, they don't come at all.
        if (isTouched || glm::length(closeUpTargetSprite->GetObject()->LocalPosition()) < 0.01f) continue;
        isTouched = true;
        VyrEffectManager::PlayEffect(BallHitTargetEffectId, _ball->posTran->Position(), {}, glm::vec3(3.0f));
        SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameBallHitTarget);
        SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameBallBounce);
    }
    co_await Seconds(untilResult);
    _ballTargetTimeline->SetAsset(nullptr);
}

}  // namespace vyr
