/*
 * Puts up a black screen with the time and keeps cameras off while it stands. AddOffCamera takes
 * cameras only in that time, and Hide switches them on again before it switches off its own
 * object.
 */
#include "ui/front/FrontUiSleepMode.h"

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/world/Camera.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::FrontUiSleepMode)

namespace vyr {

void FrontUiSleepMode::Show() {
    On();
    _ground->SetColor({0, 0, 0});
    textLabel->SetText(LanguageManager::GetText(LanguageKey::SleepModeText));
}

void FrontUiSleepMode::Hide() {
    if (!IsShow()) return;
    for (Camera* camera : _offCameras) {
        if (camera) camera->SetEnabled(true);
    }
    _offCameras.clear();
    Off();
}

void FrontUiSleepMode::AddOffCamera(Camera* camera) {
    // A camera that is already off is not noted, or Hide would switch on what somebody else had
    // switched off.
    if (!IsShow() || !camera || !camera->IsEnabled()) return;
    camera->SetEnabled(false);
    _offCameras.push_back(camera);
}

void FrontUiSleepMode::OnStep() { timeLabel->SetText(InfoManager::Now().Format("HH:mm")); }

}  // namespace vyr
