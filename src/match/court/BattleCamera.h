// The camera of a match: it follows the play, zooms, shakes, and tells which unit is touched.
#pragma once
#include "engine/Component.h"
#include "match/court/BattleBackgroundData.h"
#include "match/court/BattleCameraData.h"

namespace engine {
class Camera;
}

namespace vyr {

class BattleUnit;
struct ShowDataBattleCamera;

class BattleCamera : public Component {
  public:
    Child<Object> NAMED(rotateTran);                     // follows the play
    Child<Object> NAMED(shakeTran, Inside(rotateTran));  // carries the shake
    Child<engine::Camera> NAMED(mainCamera, Inside(shakeTran), Called("Main Camera"));

    void Init(const BattleBackgroundData& background, const BattleCameraData& preset);
    void SetHudTargetCamera(engine::Camera& camera) {}
    void SetBattleCamera(const BattleCameraData& preset);
    void SetBloom(const BattleBackgroundData& background) {}
    void SetBloom(bool isOn) {}
    void SetPause(bool isPause) {}

    void Follow(Object* target, bool ignoreTimeScale) {}
    void StopFollow() {}
    Object* FollowTarget() const { return nullptr; }
    void PlayZoom(float scale) {}  // and stays so
    void PlayZoom(float scale, float zoomTime) {}
    void ResetZoom() {}
    void PlayShake(float amount, float duration, float frequency) {}
    void PlayShowBattleCamera(const ShowDataBattleCamera& data, float speedModeTimeScale) {}
    void ResetDefaultLayer() {}
    bool IsPlayingSkillDirection() const { return false; }
    BattleUnit* GetTouchedUnit() const { return nullptr; }  // or none
};

}  // namespace vyr
