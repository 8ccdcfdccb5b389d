/*
 * Gives the main camera its layers and background colour, then applies a preset: position and
 * angles go to the outer rotateTran, the field of view to the camera itself.
 */
#include "match/court/BattleCamera.h"

#include "data/enums/CameraLayer.h"
#include "engine/world/Camera.h"

COMPONENT(vyr::BattleCamera)

namespace vyr {

void BattleCamera::Init(const BattleBackgroundData&, const BattleCameraData& preset) {
    mainCamera->Layers = MatchCameraLayers;
    mainCamera->Background = Color{0.12f, 0.14f, 0.2f};
    SetBattleCamera(preset);
}

void BattleCamera::SetBattleCamera(const BattleCameraData& preset) {
    rotateTran->SetLocalPosition(preset.DefaultPos);
    rotateTran->SetLocalAngles(preset.DefaultRotation);
    mainCamera->FieldOfView = preset.DefaultCameraFov;
}

}  // namespace vyr
