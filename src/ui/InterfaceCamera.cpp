/*
 * Sets up an orthographic camera for an interface, with its lens, layers and background in the
 * constructor and its position on waking.
 */
#include "ui/InterfaceCamera.h"

#include "data/enums/CameraLayer.h"

COMPONENT(vyr::InterfaceCamera)

namespace vyr {

InterfaceCamera::InterfaceCamera() {
    IsOrthographic = true;
    // Half the height: 540 above and 540 below the middle make 1080.
    Size = 540;
    Layers = LayerBit(CameraLayer::Default) | LayerBit(CameraLayer::UI) | LayerBit(CameraLayer::FrontEffect) |
             LayerBit(CameraLayer::Effect);
    Background = Color(0x4F / 255.0f, 0x86 / 255.0f, 0xD6 / 255.0f);
}

void InterfaceCamera::OnWake() { GetObject()->SetLocalPosition({0, 0, -500}); }

}  // namespace vyr
