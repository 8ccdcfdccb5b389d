/*
 * Helpers for the tools' screens: they set a camera to draw an interface over the picture, read
 * numbers from inputs and tell whether one has the keyboard.
 */
#include "tools/ToolInterface.h"

#include <algorithm>
#include <cmath>

#include "app/GameManager.h"
#include "core/common/Numbers.h"
#include "engine/widgets/TextInput.h"
#include "ui/InterfaceCamera.h"

namespace vyr {

void ShowOverWorld(InterfaceCamera& camera, Object& interface) {
    camera.Background.reset();
    camera.Depth = 1;
    camera.Layers = LayerBit(CameraLayer::UI);
    interface.SetLayerOfAll(GameManager::GetLayer(CameraLayer::UI));
}

int32_t IntIn(const TextInput& input) { return TryParseInteger<int32_t>(input.Value()).value_or(0); }
float FloatIn(const TextInput& input) {
    float value = TryParseFloat<float>(input.Value()).value_or(0);
    // A parse that yields infinity or NaN counts as no number too.
    return std::isfinite(value) ? value : 0;
}

bool IsTyping(const Object& interface) {
    return std::ranges::any_of(interface.GetComponentsInChildren<TextInput>(),
                               [](const TextInput* input) { return input->IsSelected(); });
}

}  // namespace vyr
