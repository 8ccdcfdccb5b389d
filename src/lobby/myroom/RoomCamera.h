// Looks down on the rooms from far above. One finger drags it, two change how much it sees; it stays where
// there is something to see.
#pragma once
#include <functional>

#include "data/enums/CameraLayer.h"
#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class RoomManager;

class RoomCamera : public Component {
  public:
    static constexpr float Depth = -10;                         // among the cameras: below the interface
    static constexpr int Layer = int(CameraLayer::BattleUnit);  // of all that stands in the room

    void Init(RoomManager& manager);
    void TouchStart(int touchId);
    void StopAction();
    void Zoom(float spread);  // as far as fingers that have moved apart so much, in screens

    void SetPosition(float x, float z);  // within its limits
    float GetLimitX(float x) const;
    float GetLimitZ(float z) const;
    void SetCameraSize(float size);  // half the height of what it sees
    float CameraSize() const;
    float GetCameraScaleRate() const;  // 1 at the start, above it nearer
    // Told the rate whenever it changes.
    void SetCameraScaleAction(std::function<void(float)> action) { _cameraScaleAction = std::move(action); }
    void RefreshCenter();  // another room has the focus
    void RefreshLimit();
    void PutOver(Component& piece, glm::vec3 place, float down = 0) const;  // a piece of the interface

    void OnLateStep() override;

    Child<Camera> NAMED(camera);

  private:
    struct Reach {
        float Left, Right, Bottom, Up;
    };
    Routine CoMove(int touchId);
    Routine CoScale();

    Ref<RoomManager> _manager;
    float _centerX = 0, _centerZ = 0;
    Reach _length{};
    float _limitMinX = 0, _limitMaxX = 0, _limitMinZ = 0, _limitMaxZ = 0;
    std::function<void(float)> _cameraScaleAction;
    RoutineHandle _coAction;
};

}  // namespace vyr
