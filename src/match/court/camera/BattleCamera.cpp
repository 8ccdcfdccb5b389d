/*
 * Drives the match camera through a rig of nested objects: the outer one follows the play, the
 * next one shakes, and the camera itself steps back and shifts its picture. A preset gives the
 * resting place, and damped offsets from it hold the slide, the turn and the rise. Calls such as
 * Follow, ShowTeam and PlayZoom mostly store goals, which OnStep then approaches a little each
 * step. The shift that centres the court depends on rig, distance and field of view, so it is
 * worked out again whenever one of them changes.
 */
#include "match/court/camera/BattleCamera.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <tuple>

#include "data/enums/CameraLayer.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/SmoothDamp.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Camera.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleBloom.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::BattleCamera)

namespace vyr {

void BattleCamera::Init(const BattleBackgroundData& background, const BattleCameraData& preset) {
    constexpr float usualShape = 55.0f / 27;
    _background = background;
    float shape = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
    // On a narrower screen the camera slides farther, zooms to a wider view and gets there faster.
    // At 16:9 narrow is about 1.15, which gives factors of about 1.32, 1.04 and 0.86; wider
    // screens keep 1.
    if (shape < usualShape) {
        float narrow = usualShape / shape;
        _distanceFactor = std::pow(narrow, 2.05f);
        _zoomFactor = std::pow(narrow, 0.3f);
        _timeFactor = std::pow(narrow, -1.1f);
    }
    _graphicVersion = GraphicLevelManager::Version();
    SetBattleCamera(preset);
    ResetDefaultLayer();
}

void BattleCamera::SetBackground(const BattleBackgroundData& background) {
    _background = background;
    ResetDefaultLayer();
    // BattleBloom takes threshold and intensity when it is built, so a new one is needed.
    SetBloom(_isBloom);
}

void BattleCamera::SetBattleCamera(const BattleCameraData& preset) {
    // Kept even while the camera is behind, since that view takes its place and pitch from here
    // and LookFromSide returns to it.
    _fromSide = preset;
    if (_isBehind)
        LookFromBehind(_isOnRight);
    else
        Place(preset);
}

void BattleCamera::LookFromBehind(bool isRight) {
    constexpr float turn = 78, turnFromBench = -106;  // there the bench lies on the side of the cards
    _isBehind = true;
    _isOnRight = isRight;
    // The right end mirrors x and z: (-21.5, 6.1, -4.75) becomes (21.5, 6.1, 4.75). Fields not
    // named here take the defaults of the struct, not those of _fromSide.
    Place({.DefaultCameraFov = _fromSide.BehindFov,
           .DefaultPos = isRight ? _fromSide.BehindPos * glm::vec3(-1, 1, -1) : _fromSide.BehindPos,
           .DefaultRotation = {_fromSide.BehindPitch, isRight ? turnFromBench : turn, 0},
           .UseMoving = false});
}

void BattleCamera::LookFromSide() {
    if (!std::exchange(_isBehind, false)) return;
    Place(_fromSide);
    // Starts where the play already is instead of gliding there from the middle. This must follow
    // Place, which clears both values and sets the preset that GetFollowed reads.
    if (_preset.UseMoving) std::tie(_slide.Value, _yaw.Value) = GetFollowed();
    PlaceRig();
}

void BattleCamera::Place(const BattleCameraData& preset) {
    _preset = preset;
    _isZooming = false;
    _slide = _yaw = _rise = {};
    _sight = {};
    _back = {};
    mainCamera->FieldOfView = preset.DefaultCameraFov;
    PlaceRig();
}

void BattleCamera::PlaceRig() {
    constexpr glm::vec3 above(3, 21.8f, -28), aboveAngles(36, 0, 0);
    rotateTran->SetLocalPosition(glm::mix(_preset.DefaultPos, above, _rise.Value) +
                                 glm::vec3(_slide.Value, 0, 0));
    rotateTran->SetLocalAngles(glm::mix(_preset.DefaultRotation, aboveAngles, _rise.Value) +
                               glm::vec3(0, _yaw.Value, 0));
    CenterCourt();
}

float BattleCamera::Distance() const {
    // How deep the middle of the court lies along the view, leaving out the yaw: a height of 6.5
    // and a z of -16.8 at a pitch of 16.5 degrees give about 18.
    glm::vec3 place = rotateTran->LocalPosition();
    float pitch = glm::radians(rotateTran->LocalAngles().x);
    return place.y * std::sin(pitch) - place.z * std::cos(pitch) + _back.Value;
}

// Although the camera stands beside it.
void BattleCamera::CenterCourt() {
    mainCamera->Shift = {_sight[0].Value, _sight[1].Value};
    if (!_isBehind) mainCamera->Shift.x += GetCourtShift();
}

float BattleCamera::GetCourtShift() const {
    // A Shift of 1 is half the width of the view at that distance: 4.6 to the side, with a half
    // width of 8.1, gives 0.57. The slide is taken out, or the shift would undo the following.
    float height = std::tan(glm::radians(mainCamera->FieldOfView / 2)),
          shape = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
    return (rotateTran->LocalPosition().x - _slide.Value) / (Distance() * height * shape);
}

void BattleCamera::SetBloom(bool isOn) {
    // The wish is kept even when the graphics level refuses it, so that OnStep can try again once
    // the level changes.
    _isBloom = isOn;
    mainCamera->Effect = nullptr;
    if (isOn && GraphicLevelManager::CanUseGraphicContent(GraphicContentType::BattleBloom))
        mainCamera->Effect = BattleBloom(_background);
}

void BattleCamera::OnStep() {
    if (_isPause) return;
    if (_isMoving && _preset.UseMoving) UpdateMove();
    if (_isZooming) UpdateZoom();
    // Comes last, because it measures places on the screen and needs the rig and zoom of this
    // step.
    UpdateSight();
    if (_graphicVersion != GraphicLevelManager::Version()) {
        _graphicVersion = GraphicLevelManager::Version();
        SetBloom(_isBloom);
    }
}

// ---- Following ----

void BattleCamera::Follow(Object* target, bool ignoreTimeScale) {
    _target = target;
    _isMoving = true;
    _ignoreTimeScale = ignoreTimeScale;
}

void BattleCamera::LookFromAbove(bool isAbove) {
    _isAbove = isAbove;
    _isMoving = true;
}

void BattleCamera::ShowTeam(std::optional<glm::vec3> place) {
    _team = place;
    _isMoving = true;
}

std::pair<float, float> BattleCamera::GetFollowed() const {
    constexpr float rightPart = 0.9f;  // it stands on the right, and sees that end earlier
    if (_team) return {_team->x - _preset.DefaultPos.x, 0};
    if (!_target) return {0, 0};
    // With the default preset and a factor of 1, a target at -3.5 is halfway between 2 and 5:
    // slide -1.7, yaw 0. At 7, not seen from above, the slide is 0.9 * 3.4 = 3.06 and the yaw 0.9
    // * 6 * 0.5 = 2.7 degrees.
    float x = _target->Position().x, distance = std::abs(x) / _distanceFactor;
    auto part = [&](float from, float to) { return std::clamp((distance - from) / (to - from), 0.0f, 1.0f); };
    float side = x < 0 ? -1 : _isAbove ? 1 : rightPart;
    return {side * _preset.MaxCameraMoveDist * _distanceFactor * part(_preset.NoneMoveDist, _preset.MoveCheckDist),
            side * _preset.MaxCameraRotateDeg * part(_preset.MoveCheckDist, _preset.RotateCheckDist)};
}

void BattleCamera::UpdateMove() {
    constexpr float fastestTurn = 100, arrived = 0.05f;  // degrees a second
    auto [slide, yaw] = GetFollowed();
    // On real time, or whose card is awaited, in slow motion, may stand outside the picture.
    float dt = _ignoreTimeScale ? Clock::RealDelta() : Clock::Delta();
    _yaw.Value = SmoothDamp(_yaw.Value, yaw, _yaw.Speed, _preset.MoveSmoothTime, dt, fastestTurn);
    _slide.Value = SmoothDamp(_slide.Value, slide, _slide.Speed, _preset.MoveSmoothTime, dt);
    _rise.Value = SmoothDamp(_rise.Value, _isAbove ? 1.0f : 0.0f, _rise.Speed, 0.15f, Clock::RealDelta());
    // Near rest the small remainder is dropped and the moving ends, until Follow, LookFromAbove or
    // ShowTeam turns it on again.
    if (!_target && !_team && !_isAbove && std::abs(_slide.Value) < arrived &&
        std::abs(_yaw.Value) < arrived && _rise.Value < 0.01f) {
        _slide = _yaw = _rise = {};
        _isMoving = false;
    }
    PlaceRig();
}

// A ball is faster than the camera: that also looks where it soon will be, or where it lands.
glm::vec3 BattleCamera::GetSightedSoon() {
    constexpr float ahead = 0.15f, farthest = 3;  // seconds, metres
    // The way since the last call is stretched to 0.15 seconds, so this belongs once in a step:
    // 0.2 in a sixtieth of a second becomes 1.8. The cap of 3 also tames the jump when another
    // object is sighted.
    glm::vec3 place = _sighted->Position(), way = place - std::exchange(_sightedBefore, place);
    if (Clock::RealDelta() > 0) way *= ahead / Clock::RealDelta();
    way *= std::min(1.0f, farthest / std::max(glm::length(way), 0.001f));
    // Shortened to end on the floor: from a height of 1 with -2 to go, half of the way is left.
    if (place.y + way.y < 0) way *= std::max(place.y, 0.0f) / -way.y;
    return place + way;
}

// Straight ahead, as it goes before them.
BattleCamera::Sight BattleCamera::GetSightOfTeam() const {
    constexpr float height = 0.26f;
    // The first part cancels what CenterCourt adds. In height a Shift of 2 is a whole screen, and
    // the shift already in the measured place is added back: a team seen at 0.4 with none gives
    // -0.28.
    return {{-GetCourtShift(), 2 * (height - mainCamera->ToViewport(*_team).y) + _sight[1].Value}};
}

BattleCamera::Sight BattleCamera::GetSightOfBall() {
    // Parts of the screen, from the lower left: what the interface leaves free.
    constexpr glm::vec2 high(0.87f, 0.81f);
    constexpr float bottom = 0.1f, aboveBanner = 0.24f, betweenBanners = 0.15f;
    constexpr float belowClash = 0.75f, clashHalf = 0.23f;
    constexpr float floorLine = -3, floorPart = 0.04f, farthestBack = 9;
    constexpr float feetPart = 0.235f, farthestForCards = 10;
    // On narrow screens people take a larger part of the width.
    const float left = std::max(0.09f, 0.16f * float(Screen::Height()) / float(Screen::Width()));
    glm::vec3 soon = GetSightedSoon();
    // The shift in force is taken out of the measured points; otherwise each step would answer its
    // own last correction.
    glm::vec2 shift = glm::vec2(_sight[0].Value, _sight[1].Value) / 2.0f,
              now = glm::vec2(mainCamera->ToViewport(_sighted->Position())) - shift,
              next = glm::vec2(mainCamera->ToViewport(soon)) - shift, place = glm::max(now, next),
              least = glm::min(now, next);
    float fromMiddle = std::abs(now.x - 0.5f);
    glm::vec2 low(left, fromMiddle < betweenBanners ? bottom : aboveBanner),
        most(high.x, fromMiddle < clashHalf ? belowClash : high.y);
    glm::vec2 goal = glm::min(most - place, 0.0f) + glm::max(low - least, 0.0f);
    float back = 0;
    // Until there is room for the ball and, at that part of the screen, for what lies below it.
    auto stepBack = [&](float lower, float part, float limit) {
        // Gaps on the screen shrink as the distance grows: 0.9 that must fit into 0.77 takes a
        // distance of 18 to about 21, so back is 3. A later call can only raise back, and its
        // limit may not lie below that of an earlier one, as clamp needs.
        float needed = Distance() * (place.y - lower) / (most.y - part);
        back = std::clamp(needed - (Distance() - _back.Value), back, limit);
    };
    stepBack(mainCamera->ToViewport({_sighted->Position().x, 0, floorLine}).y - shift.y, floorPart,
             farthestBack);
    if (_player) {
        glm::vec2 feet = glm::vec2(mainCamera->ToViewport(_player->Position())) - shift;
        stepBack(feet.y, feetPart, farthestForCards);
        // The player is moved left of the cards, then right of the edge, then up to feetPart; in
        // each of these lines the bound of the ball wins over his.
        goal.x = std::max(std::min(_cards - feet.x, goal.x), low.x - least.x);
        goal.x = std::max(std::min(left - feet.x, most.x - place.x), goal.x);
        goal.y = std::min(std::max(feetPart - feet.y, goal.y), most.y - place.y);
    }
    return {2.0f * goal, back};
}

void BattleCamera::UpdateSight() {
    constexpr glm::vec2 farthest(0.8f, 0.7f);
    constexpr float wayBack = 0.6f;
    // Stays zero from behind or with nothing to watch, so the picture glides back.
    Sight to;
    if (!_isBehind && _team) {
        to = GetSightOfTeam();
    } else if (!_isBehind && _sighted) {
        to = GetSightOfBall();
        to.Shift = glm::clamp(to.Shift, -farthest, farthest);
    }
    _sinceTeam = _team ? 0 : _sinceTeam + Clock::RealDelta();
    auto move = [](Damped& way, float goal, float time) {
        way.Value = SmoothDamp(way.Value, goal, way.Speed, time, Clock::RealDelta());
    };
    float seconds = _sinceTeam < wayBack ? 0.2f : 0.1f;
    move(_sight[0], to.Shift.x, seconds);
    move(_sight[1], to.Shift.y, seconds);
    move(_back, to.Back, 0.2f);
    // The rig is left alone, so PlaceRig does not overwrite the step back. Distance includes it,
    // which is why CenterCourt follows.
    mainCamera->GetObject()->SetLocalPosition({0, 0, -_back.Value});
    CenterCourt();
}

// ---- Zoom ----

void BattleCamera::PlayZoom(float scale, float zoomTime) {
    // Taken from the preset, not from the present view, so zooms do not add up: 25 at a scale of
    // 0.8 gives 20 when _zoomFactor is 1.
    _toFov = _preset.DefaultCameraFov * _zoomFactor * scale;
    _zoomTime = zoomTime;
    _isZooming = true;
}

void BattleCamera::UpdateZoom() {
    float fov = SmoothDamp(mainCamera->FieldOfView, _toFov, _zoomSpeed, _preset.ZoomSmoothTime * _timeFactor,
                           Clock::Delta());
    if (std::abs(fov - _toFov) < 0.01f) {
        fov = _toFov;
        _zoomSpeed = 0;
        _isZooming = false;
    }
    mainCamera->FieldOfView = fov;
    CenterCourt();
    if (_zoomTime > 0 && (_zoomTime -= Clock::Delta()) <= 0) ResetZoom();
}

// ---- Shake ----

void BattleCamera::PlayShake(float amount, float duration, float frequency) {
    // Two shakes at once would fight over shakeTran.
    _coPlayShake.Stop();
    StartRoutine(_coPlayShake, CoPlayShake(amount, duration, frequency));
}

Routine BattleCamera::CoPlayShake(float amount, float duration, float frequency) {
    float next = 0;
    for (float time = 0; time < duration; time += Clock::RealDelta()) {
        // Jolts come at most once a frame and weaken towards the end: an amount of 0.2 is down to
        // 0.1 at half the duration.
        if (time > next) {
            shakeTran->SetLocalPosition(Random::InSphere() * (amount * (1 - time / duration)));
            next += 1 / frequency;
        }
        co_await NextFrame();
    }
    shakeTran->SetLocalPosition({0, 0, 0});
}

// ---- The ground of skills ----

void BattleCamera::PlayShowBattleCamera(const ShowDataBattleCamera& data, float speedModeTimeScale) {
    _groundTween.Cancel();
    // Coming from the match layers, the new colour is there at once; from other layers it blends
    // from the present ground.
    bool wasInHall = std::exchange(mainCamera->Layers, data.LayerMask) == MatchCameraLayers;
    Color32 ground = data.BackColor;
    Color to{ground.r / 255.0f, ground.g / 255.0f, ground.b / 255.0f, 1},
        from = wasInHall ? to : mainCamera->Background.value_or(_background.Above);
    if (data.ColorTime <= 0) {
        mainCamera->Background = to;
        return;
    }
    // At a speed of 2, a ColorTime of 0.6 takes 0.3 real seconds.
    _groundTween = TweenValue(GetObject(), 0, 1, data.ColorTime / speedModeTimeScale,
                              [=, this](float part) { mainCamera->Background = from + (to - from) * part; })
                       .Ease(data.EaseType)
                       .RealTime();
}

void BattleCamera::ResetDefaultLayer() {
    // A tween still running would paint over the colour set next.
    _groundTween.Cancel();
    mainCamera->Background = _background.Above;
    mainCamera->Layers = MatchCameraLayers;
}

// ---- Touches ----

BattleUnit* BattleCamera::GetTouchedUnit() const {
    constexpr float farthest = 100;
    // Just the first touch counts, and the mask lets the ray pass whatever is not on the unit
    // layer.
    if (Input::Touches().empty()) return nullptr;
    Ray ray = mainCamera->RayThrough(glm::vec3(Input::Touches().front().Position, 0));
    RayHit hit = RayHit::Cast(ray, farthest, LayerBit(CameraLayer::BattleUnit));
    return hit ? hit.Target->GetComponent<BattleUnit>() : nullptr;
}

}  // namespace vyr
