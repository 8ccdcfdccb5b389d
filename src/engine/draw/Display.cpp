/*
 * Composes the picture of the moment and hands it to the window or to a caller. TakePicture and
 * ListDrawn both go through Draw, with a painter that has a texture or one that only lists. The
 * painter with the texture is made when first needed and dropped by SetSize.
 */
#include "engine/draw/Display.h"

#include <SDL.h>

#include <algorithm>

#include "core/common/Errors.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/widgets/ButtonStates.h"
#include "engine/widgets/Panels.h"
#include "engine/world/Camera.h"

namespace engine {

int Screen::Width() { return Engine::Get<Display>()._width; }
int Screen::Height() { return Engine::Get<Display>()._height; }
Rect Screen::SafeArea() { return {0, 0, float(Width()), float(Height())}; }

Display::Display() {
    const EngineOptions& options = Engine::GetInstance()->Options();
    SetSize(options.Width, options.Height);
}

Display::~Display() = default;

void Display::OpenWindow() {
    _window = std::make_unique<Window>(Engine::GetInstance()->Options().Title, _width, _height);
}

void Display::SetSize(int width, int height) {
    if (width <= 0 || height <= 0)
        throw ArgumentError("a screen of " + std::to_string(width) + " x " + std::to_string(height));
    _width = width;
    _height = height;
    // Its texture has the old size; the next TakePicture makes a new one.
    _painter = nullptr;
}

// Panels and button states are brought up to date before the cameras draw, and the keyboard comes
// last so that it lies on top.
void Display::Draw(Painter& painter) {
    Engine::Get<Panels>().OnDraw();  // somebody may have moved things since the frame
    Engine::Get<ButtonStates>().Refresh();
    DrawCameras(painter);
    Engine::Get<DeviceKeyboard>().Draw(painter);
}

const std::shared_ptr<Texture>& Display::TakePicture() {
    if (!_painter) _painter = std::make_unique<Painter>(std::make_shared<Texture>(_width, _height));
    Draw(*_painter);
    return _painter->Target();
}

std::vector<DrawnPart> Display::ListDrawn() {
    Painter list(nullptr);
    list.SetListing(true);
    Draw(list);
    return list.Drawn();
}

void Display::OnDraw() {
    // A window that is not seen costs no drawing.
    if (_window && _window->IsSeen()) _window->Show(*TakePicture());
}

void Display::ReadDevices() {
    if (_window) _window->ReadDevices();
}

}  // namespace engine
