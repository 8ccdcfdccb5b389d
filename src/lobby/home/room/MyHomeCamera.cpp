/*
 * Runs the home's camera: the opening move, the drag with its slide, and the pinch. Init places a
 * tilted rig, and the eye then moves inside it in the rig's own units. StartMoving stops whatever
 * is running and picks a routine by the number of fingers. Drags and pinches both end in MoveTo,
 * which keeps the eye within bounds that depend on _size. PlaceOf and UnitsPerLine tie the hall's
 * pictures to the default view.
 */
#include "lobby/home/room/MyHomeCamera.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/client/QzInputManager.h"
#include "core/common/QzRange.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/TagType.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "lobby/home/room/MyHomeShapes.h"
#include "lobby/home/room/MyHomeUnit.h"

COMPONENT(vyr::MyHomeCamera)

namespace vyr {

namespace {

// The size is half the height of the view, as UnitsPerLine shows by doubling it.
constexpr float InitMoveTime = 1.14f, DefaultSize = 5.88f;
constexpr glm::vec3 DefaultPos(-2.19f, 0, 0);
const QzRangeFloat RangeSize(3, 7);
// How far it may go, where it sees least and where it sees most.
const QzRangeFloat RangePosMinX(-5, -3.8f), RangePosMaxX(0, -1), RangePosMinY(-2.7f, -1),
    RangePosMaxY(2.2f, 0.5f);

// The numbers above are in units of the camera; the court has more of its own in each.
constexpr float CourtUnits = 1.6f;
constexpr glm::vec3 Middle(-1.2f, 0, 3.95f), Angles(30, -45, 0);
constexpr float Distance = 40;

constexpr float DragSpeed = 10, SlideEnd = 0.01f, SlideBrake = 0.8f, PinchSpeed = -7.5f;

}  // namespace

void MyHomeCamera::Init() {
    Object& rig = *GetObject();
    rig.SetLocalScale(glm::vec3(CourtUnits));
    rig.SetLocalAngles(Angles);
    // Steps back 40 from the middle along the line of sight, so the rig looks straight at it.
    rig.SetLocalPosition(Middle - rig.Forward() * Distance);
    camera->IsOrthographic = true;
    camera->Near = 1, camera->Far = 2 * Distance;
    camera->Depth = -10;  // below the interface
    camera->Layers = LayerBit(CameraLayer::BattleMap) | LayerBit(CameraLayer::BattleUnit) |
                     LayerBit(CameraLayer::BattleBall) | LayerBit(CameraLayer::BattleNet) |
                     LayerBit(CameraLayer::Effect) | LayerBit(CameraLayer::FrontEffect);
    camera->Background = Color::Hex(0x3D70BE);
    _sky->Mesh = MyHomeShapes::MakeSky();
    _sky->GetObject()->SetLayer(int(CameraLayer::BattleMap));
    // That is 79 of the court's units, one short of the far plane at 80, so the sky lies behind
    // the rest and is still drawn.
    _sky->GetObject()->SetLocalPosition({0, 0, (2 * Distance - 1) / CourtUnits});

    SetOrthoSize(RangeSize.Max);
    Object* eye = camera->GetObject();
    eye->ResetPlace();
    // Both tweens hang on the eye, so one CancelAll on it ends them when a finger takes over.
    TweenPosition(eye, DefaultPos, InitMoveTime).Ease(EaseType::easeOutCubic);
    TweenValue(eye, RangeSize.Max, DefaultSize, InitMoveTime, [this](float size) {
        SetOrthoSize(size);
    }).Ease(EaseType::easeOutCubic);
}

// 11.76 units over 1080 lines, about 0.0109 each.
float MyHomeCamera::UnitsPerLine() { return 2 * DefaultSize / 1080; }
// The point {0, 0} is the middle of the settled view. For example, {-76, -374} comes out near
// -3.02 and -4.07.
glm::vec3 MyHomeCamera::PlaceOf(glm::vec2 point) { return DefaultPos + glm::vec3(point * UnitsPerLine(), 0); }

void MyHomeCamera::SetOrthoSize(float size) {
    _size = size;
    // Narrow screens see as much from side to side as the usual one, and more: menus cover more of it there.
    constexpr float UsualShape = 16.0f / 9, Covered = 1.5f;
    float shape = float(Screen::Width()) / float(std::max(Screen::Height(), 1));
    // At 16:9 or wider, size 5.88 becomes 9.41. At 4:3 the ratio is 1.33, its power 1.54, and the
    // size about 14.5.
    camera->Size = size * CourtUnits * std::pow(std::max(UsualShape / shape, 1.0f), Covered);
    // The sky grows with the view, or its edges would show when zooming out.
    _sky->GetObject()->SetLocalScale({camera->Size / CourtUnits, camera->Size / CourtUnits, 1});
}

void MyHomeCamera::Zoom(float spread) {
    // Fingers that hold their distance change nothing and leave running tweens alone.
    if (spread == 0) return;
    Tween::CancelAll(camera->GetObject());
    // Fingers moving apart make the size smaller, which brings the court closer: a spread of 0.1
    // takes 5.88 to 5.13.
    SetOrthoSize(std::clamp(_size + spread * PinchSpeed, RangeSize.Min, RangeSize.Max));
    // The new size has new bounds, so the old position is clamped again.
    MoveTo(camera->GetObject()->LocalPosition());
}

void MyHomeCamera::MoveTo(glm::vec3 position) {
    camera->GetObject()->SetLocalPosition(ClampPosition(position));
}

Rect MyHomeCamera::GetPosRect() const {
    // From 0 at size 3 to 1 at size 7. The default 5.88 gives 0.72, and x may then run from about
    // -4.14 to -0.72. The wider the view, the less room to move.
    float part = (_size - RangeSize.Min) / (RangeSize.Max - RangeSize.Min);
    float x = RangePosMinX.Lerp(part), y = RangePosMinY.Lerp(part);
    return {x, y, RangePosMaxX.Lerp(part) - x, RangePosMaxY.Lerp(part) - y};
}

glm::vec3 MyHomeCamera::ClampPosition(glm::vec3 position) const {
    Rect range = GetPosRect();
    return {std::clamp(position.x, range.x, range.Right()), std::clamp(position.y, range.y, range.Top()),
            position.z};
}

// ---- fingers ----

void MyHomeCamera::StartMoving(int touchId) {
    // Both routines and the opening tweens move the same eye, so they must stop before a new one
    // starts.
    _coPlayMoving.Stop();
    _coPlayScaling.Stop();
    Tween::CancelAll(camera->GetObject());
    // A negative id just stops the movement. Three or more fingers do the same, as neither case
    // below fits.
    if (touchId < 0) return;
    size_t fingers = Input::Touches().size();
    if (fingers == 1) StartRoutine(_coPlayMoving, CoPlayMoving(touchId));
    if (fingers == 2) StartRoutine(_coPlayScaling, CoPlayScaling());
}

static MyHomeUnit* FindUnit(const Camera& camera, glm::vec2 point) {
    constexpr float Reach = 100;
    RayHit hit = RayHit::Cast(camera.RayThrough({point, 0}), Reach, camera.Layers);
    return hit && hit.Target->Tag() == EnumName(TagType::MyHomeUnit) ? hit.Target->GetComponent<MyHomeUnit>()
                                                                     : nullptr;
}

Routine MyHomeCamera::CoPlayMoving(int touchId) {
    glm::vec2 point;
    if (!QzInputManager::GetTouchPosition(touchId, point)) co_return;
    // A finger that lands on a unit clicks it and doesn't drag the view.
    if (MyHomeUnit* unit = FindUnit(*camera, point)) {
        unit->ClickUnit();
        co_return;
    }
    Object* eye = camera->GetObject();
    glm::vec2 last = camera->ScreenToViewport({point, 0}), speed(0.0f);
    while (QzInputManager::GetTouchPosition(touchId, point)) {
        glm::vec2 now = camera->ScreenToViewport({point, 0}), way = now - last;
        // The eye goes against the finger, so the court seems to follow it. A tenth of the screen
        // moves it by one unit.
        MoveTo(eye->LocalPosition() - glm::vec3(way * DragSpeed, 0));
        // Skips frames without time, which would divide by zero. A finger that rests before it
        // lifts leaves no speed and so no slide.
        if (Clock::Delta() > 0) speed = way / Clock::Delta();
        last = now;
        co_await NextFrame();
    }
    // The speed turns from screens into units per second and loses a fifth each frame: from 5 it
    // takes 28 frames to fall below 0.01. MoveTo still holds the slide at the bounds.
    for (speed *= DragSpeed; glm::length(speed) > SlideEnd; speed *= SlideBrake) {
        MoveTo(eye->LocalPosition() - glm::vec3(speed * Clock::Delta(), 0));
        co_await NextFrame();
    }
}

Routine MyHomeCamera::CoPlayScaling() {
    // Ends as soon as a finger lifts or a third one lands. The finger that is left drags nothing
    // until StartMoving is called again.
    while (Input::Touches().size() == 2) {
        Zoom(QzInputManager::GetSpread());
        co_await NextFrame();
    }
}

}  // namespace vyr
