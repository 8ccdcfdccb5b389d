/*
 * Circles a second camera round the pelvis of a unit while the court stands still. Play needs the
 * manager from Init and starts the shot as a routine, which places the camera, turns it each frame
 * and switches it off at the end. A StoppedTime held inside that routine freezes the court and
 * later gives back its scale.
 */
#include "match/court/camera/BattleRotateCamera.h"

#include "data/enums/CameraLayer.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/world/Camera.h"
#include "match/court/BattleCourt.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleRotateCamera)

namespace vyr {

namespace {

// The match goes on as before, however the shot ends.
class StoppedTime {
  public:
    explicit StoppedTime(Ref<BattleCourt> court) : _court(std::move(court)), _before(_court->TimeScale()) {
        _court->SetTimeScale(0);
    }
    ~StoppedTime() {
        if (_court) _court->SetTimeScale(_before);
    }
    StoppedTime(const StoppedTime&) = delete;

  private:
    // Declared before _before, which is read through it after the argument has been moved away.
    Ref<BattleCourt> _court;
    float _before;
};

}  // namespace

void BattleRotateCamera::Init(BattleCourt& manager) {
    _manager = &manager;
    cam->Layers = MatchCameraLayers;
    cam->Depth = 1;  // over the match camera
    Off();
}

void BattleRotateCamera::Play(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {
    cam->Background = _manager->BackgroundData.Above;
    On();
    // The old shot ends before the new one starts, so that the court has its scale back; otherwise
    // the new one would store 0 as the scale to restore.
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlayRotation(&targetUnit, &data));
}

// The data is kept by pointer and must outlive the shot.
Routine BattleRotateCamera::CoPlayRotation(Ref<UnitAnimator> targetUnit, const ShowDataCameraMoving* data) {
    {
        StoppedTime stopped(_manager);
        cam->GetObject()->SetLocalPosition({0, data->Height, data->Distance});
        GetObject()->SetAngles(targetUnit->GetObject()->Angles());
        GetObject()->Turn({0, data->StartDeg, 0});
        float passed = 0;
        for (float time = 0; time < data->RotateTime && targetUnit; time += passed) {
            glm::vec3 middle = targetUnit->PelvisTran()->Position();
            GetObject()->SetPosition(middle);
            // In the first round passed is 0, so the shot begins at StartDeg. Later, 90 degrees in
            // 1.5 seconds make 3 for a step of 0.05.
            GetObject()->Turn({0, passed * data->RotateDeg / data->RotateTime, 0});
            cam->GetObject()->LookAt(middle);
            co_await NextFrame();
            // Real time, as the court's own is stopped.
            passed = Clock::RealDelta() * _manager->GetSpeedModeTimeScale();
        }
    }
    Off();
}

}  // namespace vyr
