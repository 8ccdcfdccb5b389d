/*
 * Opens an SDL window, shows finished pictures in it and hands SDL's events to Input, InputMethod
 * and Display. The constructor makes sure of a display, then tries a renderer on the graphics card
 * and falls back to SDL's software one. Show fits a picture to the window's width, and ToPicture
 * and ServeInputMethod reckon with the same bars through HeightIn. ReadDevices also paces the
 * program: it waits out the frame while handling events, empties the queue and only then serves
 * the input method.
 */
#include "engine/draw/Window.h"

#include <SDL.h>

#include <algorithm>
#include <filesystem>

#include "core/common/Errors.h"
#include "engine/draw/Display.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"

namespace engine {

// Allows 1000 / 16 = 62.5 rounds a second, just above 60, so this wait doesn't slow a 60 Hz screen
// that Show waits for already.
static constexpr uint64_t FrameMilliseconds = 16;

// An empty reason means that video is running; otherwise this throws.
static void FindDisplay() {
    std::string reason = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 ? "" : SDL_GetError();
    // Without a display SDL may draw for nobody, which is only right when it was told to.
    if (reason.empty() && !SDL_getenv("SDL_VIDEODRIVER") &&
        std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
        reason = "none was found";
        // The exception leaves the constructor, so no destructor will do this later.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    if (reason.empty()) return;
    throw Error("there is no display to open a window on (" + reason +
                "). Without one: ./play --headless --seconds 10 --screenshot picture.png");
}

// Looks for a render node such as /dev/dri/renderD128. With the error_code a missing directory
// gives an empty range instead of an exception, and that counts as no card.
static bool HasGraphicsCard() {
    std::error_code missing;
    return std::ranges::any_of(
        std::filesystem::directory_iterator("/dev/dri", missing),
        [](const auto& device) { return device.path().filename().string().starts_with("render"); });
}

// The processor then draws for OpenGL what is a finished picture already.
static bool IsDrawnByProcessor() {
    constexpr unsigned rendererName = 0x1F01;
    using GetString = const char* (*)(unsigned name);
    auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    // OpenGL answers only with a current context. Without one the name stays empty, nothing
    // matches, and the renderer is kept.
    const char* answer = getString && SDL_GL_GetCurrentContext() ? getString(rendererName) : nullptr;
    std::string_view name = answer ? answer : "";
    return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "swrast", "SWR", "Software"},
                               [&](const char* part) { return name.find(part) != std::string_view::npos; });
}

Window::Window(const std::string& title, int width, int height) {
    // Handle serves mouse and fingers separately. If SDL also reported a finger as a mouse, or the
    // mouse as a finger, one touch would press twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // whole sentences are composed in Japanese
    FindDisplay();
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_RESIZABLE);
    if (_window && HasGraphicsCard()) _renderer = SDL_CreateRenderer(_window, -1, SDL_RENDERER_PRESENTVSYNC);
    // The exchange leaves _renderer null, which leads into the software branch below.
    if (_renderer && IsDrawnByProcessor()) SDL_DestroyRenderer(std::exchange(_renderer, nullptr));
    if (_window && !_renderer) {
        // Keeps SDL from bringing the software renderer's picture to the window through OpenGL
        // after all.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        _renderer = SDL_CreateRenderer(_window, -1, SDL_RENDERER_SOFTWARE);
    }
    if (!_renderer) {
        // Read before Close, whose SDL calls may replace the message. Close is called by hand
        // because a constructor that throws gets no destructor.
        std::string reason = SDL_GetError();
        Close();
        throw Error("the window can't be opened: " + reason);
    }
    if (SDL_InitSubSystem(SDL_INIT_SENSOR) == 0) {
        for (int i = 0; i < SDL_NumSensors(); i++) {
            // Only an open sensor sends the SDL_SENSORUPDATE that Handle passes on. Without
            // sensors the window works all the same.
            if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_GYRO) SDL_SensorOpen(i);
        }
    }
}

Window::~Window() { Close(); }

// Goes from the inside out: the texture belongs to the renderer, the renderer to the window. Null
// pointers are skipped, so a half-built window can be closed, too. The pointers are not cleared,
// so this may run only once for a window.
void Window::Close() {
    if (_shown) SDL_DestroyTexture(_shown);
    if (_renderer) SDL_DestroyRenderer(_renderer);
    if (_window) SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_SENSOR);
}

// The picture is as wide as the window. Where that is too high, there are bars above and below.
static float HeightIn(int width) { return float(width) * float(Screen::Height()) / float(Screen::Width()); }

bool Window::IsSeen() const {
    return !(SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

void Window::Show(const Texture& picture) {
    // The SDL texture is kept between calls and made anew only when the picture's size changes.
    if (!_shown || picture.Width() != _shownWidth || picture.Height() != _shownHeight) {
        if (_shown) SDL_DestroyTexture(_shown);
        _shownWidth = picture.Width(), _shownHeight = picture.Height();
        _shown = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                   _shownWidth, _shownHeight);
        // Pixels are copied as they are; blending would multiply them by their opacity a second
        // time.
        SDL_SetTextureBlendMode(_shown, SDL_BLENDMODE_NONE);
    }
    SDL_UpdateTexture(_shown, nullptr, picture.Pixels(), picture.Width() * 4);
    int width = 1, height = 1;
    SDL_GetRendererOutputSize(_renderer, &width, &height);
    int shownHeight = int(HeightIn(width));
    // With a screen of 1920 x 1080 and a window of 1000 x 800 the picture is 562 high and starts
    // at (800 - 562) / 2 = 119. In a window that is too flat the start is negative, and the
    // picture loses as much above as below.
    SDL_Rect place{0, (height - shownHeight) / 2, width, shownHeight};
    SDL_RenderClear(_renderer);
    SDL_RenderCopy(_renderer, _shown, nullptr, &place);
    SDL_RenderPresent(_renderer);
}

// --- devices

void Window::ReadDevices() {
    SDL_Event event;
    // Some windows don't wait for the screen: then this does, with an ear for events.
    for (uint64_t now = SDL_GetTicks64(); now < _nextFrame; now = SDL_GetTicks64()) {
        // Waits at most for the rest of the frame. An event ends the wait early, and the loop
        // works out anew what is left. Since now is below _nextFrame here, the unsigned difference
        // can't wrap.
        if (SDL_WaitEventTimeout(&event, int(_nextFrame - now))) Handle(event);
    }
    // Counted from now, not from the old _nextFrame, so a slow frame is not followed by a rush of
    // short ones.
    _nextFrame = SDL_GetTicks64() + FrameMilliseconds;
    while (SDL_PollEvent(&event)) Handle(event);
    ServeInputMethod();
}

// After all events: starting it anew drops those that still wait.
void Window::ServeInputMethod() {
    InputMethod& method = Engine::Get<InputMethod>();
    if (method.TakeReset()) {
        SDL_StopTextInput();
        SDL_StartTextInput();
    }
    // SDL hears of the caret only when it has changed.
    if (method.Caret() == _caret) return;
    _caret = method.Caret();
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    float scale = float(width) / float(Screen::Width()), above = (float(height) - HeightIn(width)) / 2;
    // The caret is measured from the upper left of the picture, unlike what ToPicture returns.
    // With a screen of 1920 x 1080 in a window of 960 x 640 the scale is 0.5 and the upper bar 50,
    // so y = 200 lands at 150.
    SDL_Rect place{int(_caret.x * scale), int(_caret.y * scale + above), int(_caret.width * scale),
                   int(_caret.height * scale)};
    SDL_SetTextInputRect(&place);
}

// Takes parts from 0 to 1 and returns screen pixels with y counted from the bottom. Points on the
// bars are not clamped: with a 1920 x 1080 screen in a 960 x 640 window, y = 0 gives (1 + 50 /
// 540) * 1080 = 1180, above the upper edge.
glm::vec2 Window::ToPicture(float x, float y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    float shown = HeightIn(width), above = (float(height) - shown) / 2;
    return {x * float(Screen::Width()), (1 - (y * float(height) - above) / shown) * float(Screen::Height())};
}

// A finger keeps its slot until SDL_FINGERUP writes -1 there, and a new one takes the first free
// slot. With slots {7, -1, 9} device 9 is finger 3, and a new device 5 becomes finger 2.
int Window::FingerOf(int64_t device) {
    auto free = std::find(_fingers.begin(), _fingers.end(), -1),
         known = std::find(_fingers.begin(), _fingers.end(), device);
    if (known != _fingers.end()) return int(known - _fingers.begin()) + 1;
    // Inserting may move the vector's memory, so free has to be taken from the result.
    if (free == _fingers.end()) free = _fingers.insert(free, device);
    *free = device;
    return int(free - _fingers.begin()) + 1;
}

// Scancodes name places on the keyboard, not the letters printed there. Runs are mapped by
// distance: SDL_SCANCODE_C lies 2 behind A and gives Key::A + 2, so Key must keep letters, digits
// 1 to 9 and F1 to F12 in SDL's order.
static Key KeyOf(SDL_Scancode code) {
    auto in = [&](SDL_Scancode first, SDL_Scancode last, Key key) {
        return code >= first && code <= last ? Key(int(key) + code - first) : Key::None;
    };
    for (Key key :
         {in(SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::A), in(SDL_SCANCODE_1, SDL_SCANCODE_9, Key::Digit1),
          in(SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::F1)}) {
        if (key != Key::None) return key;
    }
    switch (code) {
        // SDL puts 0 behind 9, so it can't be part of the run from 1.
        case SDL_SCANCODE_0: return Key::Digit0;
        case SDL_SCANCODE_LEFT: return Key::Left;
        case SDL_SCANCODE_RIGHT: return Key::Right;
        case SDL_SCANCODE_UP: return Key::Up;
        case SDL_SCANCODE_DOWN: return Key::Down;
        case SDL_SCANCODE_SPACE: return Key::Space;
        case SDL_SCANCODE_RETURN:
        case SDL_SCANCODE_KP_ENTER: return Key::Enter;
        case SDL_SCANCODE_ESCAPE:
        case SDL_SCANCODE_AC_BACK: return Key::Escape;
        case SDL_SCANCODE_BACKSPACE: return Key::Backspace;
        case SDL_SCANCODE_DELETE: return Key::Delete;
        case SDL_SCANCODE_TAB: return Key::Tab;
        case SDL_SCANCODE_HOME: return Key::Home;
        case SDL_SCANCODE_END: return Key::End;
        case SDL_SCANCODE_PAGEUP: return Key::PageUp;
        case SDL_SCANCODE_PAGEDOWN: return Key::PageDown;
        case SDL_SCANCODE_LSHIFT: return Key::LeftShift;
        case SDL_SCANCODE_RSHIFT: return Key::RightShift;
        case SDL_SCANCODE_LCTRL: return Key::LeftControl;
        case SDL_SCANCODE_RCTRL: return Key::RightControl;
        case SDL_SCANCODE_LALT: return Key::LeftAlt;
        case SDL_SCANCODE_RALT: return Key::RightAlt;
        case SDL_SCANCODE_EQUALS:
        case SDL_SCANCODE_KP_PLUS: return Key::Plus;
        case SDL_SCANCODE_MINUS:
        case SDL_SCANCODE_KP_MINUS: return Key::Minus;
        case SDL_SCANCODE_COMMA: return Key::Comma;
        case SDL_SCANCODE_PERIOD: return Key::Period;
        default: return Key::None;
    }
}

void Window::Handle(const SDL_Event& event) {
    Input& input = Engine::Get<Input>();
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    // Mouse events come in window units, finger events already as parts of the window.
    auto mouse = [&](int x, int y) { return ToPicture(float(x) / float(width), float(y) / float(height)); };
    switch (event.type) {
        case SDL_QUIT: Engine::GetInstance()->Quit(); break;
        case SDL_MOUSEMOTION:
            input.MoveMouse(mouse(event.motion.x, event.motion.y));
            // The mouse acts as finger 0 only while its left button is down.
            if (event.motion.state & SDL_BUTTON_LMASK) input.Move(0, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) input.Press(0, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) input.Release(0);
            break;
        case SDL_MOUSEWHEEL: input.TurnWheel(event.wheel.preciseY); break;
        case SDL_FINGERDOWN:
            input.Press(FingerOf(event.tfinger.fingerId), ToPicture(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERMOTION:
            input.Move(FingerOf(event.tfinger.fingerId), ToPicture(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERUP: {
            int finger = FingerOf(event.tfinger.fingerId);
            input.Release(finger);
            // Frees the number only after the release, which still needed it.
            _fingers[size_t(finger) - 1] = -1;
            break;
        }
        case SDL_KEYDOWN: input.PressKey(KeyOf(event.key.keysym.scancode), event.key.repeat != 0); break;
        case SDL_KEYUP: input.ReleaseKey(KeyOf(event.key.keysym.scancode)); break;
        case SDL_TEXTINPUT: Engine::Get<InputMethod>().Take(event.text.text); break;
        case SDL_TEXTEDITING: Engine::Get<InputMethod>().Compose(event.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            Engine::Get<InputMethod>().Compose(event.editExt.text);
            // This event's text lies on the heap and belongs to whoever receives the event; the
            // other text events carry theirs inside.
            SDL_free(event.editExt.text);
            break;
        case SDL_SENSORUPDATE:
            input.SetTurnRate({event.sensor.data[0], event.sensor.data[1], event.sensor.data[2]});
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
                Engine::Get<Display>().SetSize(event.window.data1,
                                               Display::HeightFor(event.window.data1, event.window.data2));
            // The button may be let go elsewhere, and nobody would tell.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.Cancel(0);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) input.BackgroundChanged.Run(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) input.BackgroundChanged.Run(false);
            break;
        default: break;
    }
}

}  // namespace engine
