/*
 * Feeds SDL events to a window and checks what the engine makes of them. Events are pushed into
 * SDL's queue, ReadDevices takes them out, and the next frame makes them visible to the input
 * classes. SDL counts y from the top of the window, the engine from the bottom.
 */
#include <SDL.h>

#include "Stage.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"

using namespace engine;

namespace {

// With the dummy driver a window is there for the program, and for nobody else.
TEST_F(Stage, AWindowShowsPicturesAndHearsDevices) {
    Display& display = Engine::Get<Display>();
    display.OpenWindow();
    engine.Frame(0.1f);

    // SDL copies an event when it is pushed, so one variable serves for all. It is cleared in
    // between because the kinds of event share their memory in a union.
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = 100, event.button.y = 20;
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_FINGERDOWN;
    // Too large for 32 bits; the engine gives fingers small numbers of its own, 1 for this one, as
    // the mouse is 0.
    event.tfinger.fingerId = 123456789012;
    event.tfinger.x = 0.5f, event.tfinger.y = 0.25f;
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_KEYDOWN;
    event.key.keysym.scancode = SDL_SCANCODE_C;
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_TEXTINPUT;
    SDL_strlcpy(event.text.text, "c", sizeof event.text.text);
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
    display.ReadDevices();
    engine.Frame(0.1f);

    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].Finger, 0);
    // 20 from the top of 720 is 700 from below. The finger comes in shares of the window: 0.5 x
    // 1280 = 640 and 0.75 x 720 = 540.
    EXPECT_EQ(Input::Touches()[0].Position, glm::vec2(100, 700));
    EXPECT_EQ(Input::Touches()[1].Finger, 1);
    EXPECT_EQ(Input::Touches()[1].Position, glm::vec2(640, 540));
    EXPECT_TRUE(Input::WasPressed(Key::C));
    EXPECT_EQ(Input::TypedText(), "c");
    EXPECT_TRUE(engine.IsQuitting());

    event = {};
    event.type = SDL_TEXTEDITING;
    SDL_strlcpy(event.edit.text, "ㄱ", sizeof event.edit.text);
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&event);
    display.ReadDevices();
    engine.Frame(0.1f);
    EXPECT_EQ(InputMethod::Composed(), "ㄱ");
    EXPECT_EQ(Input::FindTouch(0)->Phase, TouchPhase::Cancelled) << "nobody hears where the mouse lets go";
}

TEST_F(Stage, AWindowThatIsTooHighHasBarsAboveAndBelow) {
    Display& display = Engine::Get<Display>();
    display.OpenWindow();
    SDL_Window* window = nullptr;
    for (uint32_t id = 1; !window && id < 100; id++) window = SDL_GetWindowFromID(id);
    SDL_SetWindowSize(window, 600, 720);
    display.ReadDevices();
    EXPECT_EQ(Screen::Width(), 600);
    // The picture keeps 4 to 3, so a width of 600 gives 450, and the other 270 are split into two
    // bars of 135.
    EXPECT_EQ(Screen::Height(), 450);
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    // Fifty below the upper bar, which is 450 - 50 = 400 in the picture.
    event.button.x = 300, event.button.y = 135 + 50;
    SDL_PushEvent(&event);
    display.ReadDevices();
    engine.Frame(0.1f);
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_NEAR(Input::Touches()[0].Position.x, 300, 0.01f);
    EXPECT_NEAR(Input::Touches()[0].Position.y, 400, 0.01f);
}

}  // namespace
