// A shot that circles a unit while the match stands still.
#pragma once
#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class BattleCourt;
class UnitAnimator;
struct ShowDataCameraMoving;

class BattleRotateCamera : public Component {
  public:
    Child<engine::Camera> NAMED(cam);

    void Init(BattleCourt& manager);
    void Play(UnitAnimator& targetUnit, const ShowDataCameraMoving& data);  // in place of a running one

  private:
    Routine CoPlayRotation(Ref<UnitAnimator> targetUnit, const ShowDataCameraMoving* data);

    Ref<BattleCourt> _manager;
    RoutineHandle _coPlay;
};

}  // namespace vyr
