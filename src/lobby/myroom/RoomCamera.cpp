/*
 * Moves a camera that looks straight down, within bounds that depend on the focused room and on
 * the zoom. RefreshCenter picks a centre and a reach, RefreshLimit turns them into bounds, and
 * SetPosition clamps to those. The component's own object holds the position, while the camera's
 * object below it carries just a shift onto whole pixels. Touches start a drag or a pinch in one
 * shared routine handle. Init must run first, as it stores the manager that RefreshCenter asks.
 */
#include "lobby/myroom/RoomCamera.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/client/QzInputManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomSpace.h"

COMPONENT(vyr::RoomCamera)

namespace vyr {

namespace {

constexpr float Above = 10000;
constexpr float DragSpeed = 5, SlideEnd = 0.01f, SlideBrake = 0.4f, PinchSpeed = -7.5f;

}  // namespace

void RoomCamera::Init(RoomManager& manager) {
    _manager = &manager;
    Object& eye = *camera->GetObject();
    eye.ResetPlace();
    eye.SetLocalAngles({90, 0, 0});
    camera->IsOrthographic = true;
    camera->Near = 1, camera->Far = 2 * Above;
    camera->Depth = Depth;
    camera->Layers = 1u << Layer;
    // The order matters: the reach must be known before SetCameraSize works out the bounds, and
    // the bounds before SetPosition clamps to them.
    RefreshCenter();
    SetCameraSize(ClientConstantInfo::MyRoom.CameraInitSize);
    if (const RoomSpace* first = manager.GetSpace(1)) {
        glm::vec3 place = first->GetObject()->LocalPosition();
        SetPosition(place.x, place.z);
    }
}

// ---- where it may be ----

void RoomCamera::RefreshCenter() {
    const RoomSpace* space = _manager->GetSpace(_manager->CameraFocusRoomId());
    if (!space) {
        // Without a focused room the camera may roam over a fixed, much wider area.
        _centerX = 0, _centerZ = -4.4f;
        _length = {7.3f, 7.3f, 6, 4.6f};
        return;
    }
    glm::vec3 place = space->GetObject()->LocalPosition();
    _centerX = place.x, _centerZ = place.z;
    _length = {0.5f, 0.5f, 0.5f, space->HasLeftWall() || space->HasRightWall() ? 2.0f : 0.5f};
}

void RoomCamera::RefreshLimit() {
    const auto& sizes = ClientConstantInfo::MyRoom;
    // Runs from 0 when zoomed out fully to 1 when zoomed in fully, and scales the reach. If sizes
    // went from 4 to 10, a size of 7 would give 0.5, and a reach of 0.5 would shrink to 0.25. At
    // the largest size the camera is pinned to the centre.
    float near =
        (sizes.CameraMaxSize - camera->Size) / std::max(sizes.CameraMaxSize - sizes.CameraMinSize, 0.01f);
    _limitMinX = _centerX - _length.Left * near;
    _limitMaxX = _centerX + _length.Right * near;
    _limitMinZ = _centerZ - _length.Bottom * near;
    _limitMaxZ = _centerZ + _length.Up * near;
}

float RoomCamera::GetLimitX(float x) const { return std::clamp(x, _limitMinX, _limitMaxX); }
float RoomCamera::GetLimitZ(float z) const { return std::clamp(z, _limitMinZ, _limitMaxZ); }

void RoomCamera::SetPosition(float x, float z) {
    GetObject()->SetLocalPosition({GetLimitX(x), Above, GetLimitZ(z)});
}

void RoomCamera::SetCameraSize(float size) {
    const auto& sizes = ClientConstantInfo::MyRoom;
    camera->Size = std::clamp(size, sizes.CameraMinSize, sizes.CameraMaxSize);
    // The listener is called before the bounds and the position are renewed, so it still finds the
    // old place.
    if (_cameraScaleAction) _cameraScaleAction(GetCameraScaleRate());
    RefreshLimit();
    glm::vec3 place = GetObject()->LocalPosition();
    SetPosition(place.x, place.z);
}

float RoomCamera::CameraSize() const { return camera->Size; }
float RoomCamera::GetCameraScaleRate() const {
    return ClientConstantInfo::MyRoom.CameraInitSize / camera->Size;
}

void RoomCamera::PutOver(Component& piece, glm::vec3 place, float down) const {
    const Camera* interface = Camera::Drawing(int(CameraLayer::UI));
    if (!interface) return;
    // The viewport is the common ground of both cameras: a place in the room becomes a part of the
    // screen, then a point for the interface.
    glm::vec3 there = interface->FromViewport(camera->ToViewport(place));
    piece.GetObject()->SetPosition({there.x, there.y - down, 0});
}

// The pictures lie on whole pixels. So the room does too: else they would tremble against each other in a
// drag.
void RoomCamera::OnLateStep() {
    // The world length of one screen pixel: a size of 5 on a screen 1000 high gives 0.01.
    float pixel = 2 * camera->Size / float(std::max(Screen::Height(), 1));
    glm::vec3 place = GetObject()->Position();
    auto off = [pixel](float at) { return std::round(at / pixel) * pixel - at; };
    // Shifting the child leaves the logical position alone, so rounding never adds up from step to
    // step.
    camera->GetObject()->SetLocalPosition({off(place.x), 0, off(place.z)});
}

// ---- fingers ----

void RoomCamera::TouchStart(int touchId) {
    // Whatever ran before ends here, a glide included; with three or more fingers nothing new
    // starts.
    StopAction();
    size_t fingers = Input::Touches().size();
    if (fingers == 1) StartRoutine(_coAction, CoMove(touchId));
    if (fingers == 2) StartRoutine(_coAction, CoScale());
}

void RoomCamera::StopAction() { _coAction.Stop(); }

Routine RoomCamera::CoMove(int touchId) {
    glm::vec2 point;
    if (!QzInputManager::GetTouchPosition(touchId, point)) co_return;
    glm::vec2 last = camera->ScreenToViewport({point, 0}), speed(0.0f);
    auto move = [this](glm::vec2 way) {
        glm::vec3 place = GetObject()->LocalPosition();
        // The camera goes against the finger, so the room seems to go with it.
        SetPosition(place.x - way.x, place.z - way.y);
    };
    while (QzInputManager::GetTouchPosition(touchId, point)) {
        glm::vec2 now = camera->ScreenToViewport({point, 0}), way = now - last;
        move(way * DragSpeed);
        // A step without time keeps the last speed, which avoids dividing by zero.
        if (Clock::Delta() > 0) speed = way / Clock::Delta();
        last = now;
        co_await NextFrame();
    }
    // After release the camera glides on, braked once per frame and not by time. A speed of 1
    // falls to 0.4, 0.16 and so on, and stops after six moves.
    for (speed *= DragSpeed; glm::length(speed) > SlideEnd; speed *= SlideBrake) {
        move(speed * Clock::Delta());
        co_await NextFrame();
    }
}

Routine RoomCamera::CoScale() {
    while (Input::Touches().size() == 2) {
        Zoom(QzInputManager::GetSpread());
        co_await NextFrame();
    }
}

void RoomCamera::Zoom(float spread) {
    // The factor is negative: fingers that part by 0.1 take 0.75 off the size, which brings the
    // room nearer.
    if (spread != 0) SetCameraSize(camera->Size + spread * PinchSpeed);
}

}  // namespace vyr
