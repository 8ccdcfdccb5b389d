// A shot that circles a unit while the match stands still.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleCourt;
class UnitAnimator;
struct ShowDataCameraMoving;

class BattleRotateCamera : public Component {
  public:
    void Init(BattleCourt& manager) {}
    void Play(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {}
};

}  // namespace vyr
