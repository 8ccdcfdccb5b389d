/*
 * Sets the camera's viewport once on waking, so that a screen of too different a shape gets bars
 * on two opposite sides.
 */
#include "core/client/QzCameraFix.h"

#include "engine/draw/Screen.h"
#include "engine/world/Camera.h"

COMPONENT(vyr::CameraSizeFix)
COMPONENT(vyr::QzCameraFix)

namespace vyr {

void CameraSizeFix::OnWake() {
    float design = height / width;
    float screen = static_cast<float>(Screen::Height()) / static_cast<float>(Screen::Width());
    if (design < screen) {
        // For 720 by 1280 on a screen of 1080 by 2400 this is 1.778 / 2.222 = 0.8, which leaves a
        // tenth above and below.
        float part = design / screen;
        _camera->Viewport = {0, (1 - part) * 0.5f, 1, part};
    } else if (design > screen) {
        float part = screen / design;
        _camera->Viewport = {(1 - part) * 0.5f, 0, part, 1};
    }
}

void QzCameraFix::OnWake() {
    constexpr float widest = 2.2222223f, tallest = 0.5625f;
    Rect safe = Screen::SafeArea();
    float wide = safe.width / safe.height, tall = safe.height / safe.width;
    // The bars take half of what is too much.
    if (wide > widest) {
        // At 2.4 to 1 this is (1.08 - 1) / 2 = 0.04, so 0.02 on each side.
        float bars = (wide / widest - 1) * 0.5f;
        _camera->Viewport = {bars * 0.5f, 0, 1 - bars, 1};
    } else if (tall > tallest) {
        float bars = (tall / tallest - 1) * 0.5f;
        _camera->Viewport = {0, bars * 0.5f, 1, 1 - bars};
    } else {
        _camera->Viewport = {0, 0, 1, 1};
    }
}

}  // namespace vyr
