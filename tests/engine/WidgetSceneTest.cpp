/*
 * Loads the widget scene and works it as a user would, with taps, drags and typed text, then looks
 * at what it draws. Each step finds its target by path and checks the effect on a label, a figure,
 * the clipboard or a position. The steps of the long test build on each other, so their order
 * matters.
 */
#include "engine/widgets/WidgetScene.h"

#include "Stage.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/Clipboard.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "engine/world/Animator.h"

using namespace engine;

namespace {

// Works all that the scene offers, with fingers and keys.
struct WidgetSceneTest : testing::Test {
    Engine engine;
    Input& input = Engine::Get<Input>();

    // The scene must be defined before it is loaded. The log is cleared first, so that the errors
    // counted at the end include any from loading.
    WidgetSceneTest() {
        Log::Clear();
        DefineWidgetScene();
        Scenes::Load("engine");
        engine.Frames(10);
    }
    template <class T>
    T& Find(const char* path) {
        // The path must lead to an object with a T on or below it, as both pointers are used
        // unchecked.
        return *Scenes::FindObject(path)->GetComponentInChildren<T>(true);
    }
    std::string TextOf(const char* path) { return Find<Label>(path).GetText(); }
};

TEST_F(WidgetSceneTest, EveryControlWorks) {
    Tap("WidgetScene/tabs2");
    EXPECT_EQ(TextOf("WidgetScene/title"), "tab 2");

    Tap("WidgetScene/openButton");
    engine.Frames(30);
    EXPECT_THROW(Tap("WidgetScene/controls/isShown"), ArgumentError);  // the popup lies over it
    Tap("WidgetScene/popup/closeButton");

    Animator& player = Find<Animator>("WidgetScene/court/figures/player");
    // The first tap opens the list, and only then can its item be tapped.
    Tap("controls/move");
    Tap("controls/move/list/item3");
    EXPECT_EQ(player.State(), "c_Block");
    Drag("controls/speed", {60, 0});
    EXPECT_GT(player.Speed, 1.2f);
    Tap("controls/isShown");
    EXPECT_FALSE(player.IsActive());
    // The two views exclude each other, so choosing one switches the other off.
    Tap("controls/viewFromAbove");
    EXPECT_FALSE(Find<Toggle>("controls/viewFromSide").Value());

    Tap("controls/nameInput");
    // Typed text goes to the input that was tapped last, and a frame passes before it is copied.
    input.TypeText("배구");
    engine.Frame(0.1f);
    Tap("controls/copyButton");
    EXPECT_EQ(Clipboard::Get(), "배구");
    Tap("controls/keyboardButton");
    input.TypeText("hi");
    input.PressKey(Key::Enter);
    engine.Frames(2);
    EXPECT_EQ(TextOf("controls/lastInput"), "typed hi");

    // Drag takes a way and not a goal, so the distance from ball to basket is worked out first.
    glm::vec2 way = PointOn(Find<TouchBox>("controls/basket")) - PointOn(Find<TouchBox>("controls/ball"));
    Drag("controls/ball", way);
    EXPECT_EQ(TextOf("controls/lastInput"), "released");

    glm::vec3 before = Scenes::FindObject("WidgetScene/cards")->LocalPosition();
    // The drag begins on a control inside a card, yet it must move the whole list. Of the 100
    // units, up to 10 may be lost.
    Drag("WidgetScene/cards/pattern0/isPicked", {0, 100});
    EXPECT_GT(Scenes::FindObject("WidgetScene/cards")->LocalPosition().y, before.y + 90);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(WidgetSceneTest, ShowsEverythingInThePicture) {
    std::string drawn;
    for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) drawn += part.Subject + "\n";
    for (const char* part : {"texts/markup", "motion/progress", "controls/speed", "cards/pattern0/number",
                             "pages/page0", "table/lays out", "view"}) {
        EXPECT_NE(drawn.find(part), std::string::npos) << part;
    }
    // The figures stand behind the widgets, in the lower half.
    const Texture& picture = *Engine::Get<Display>().TakePicture();
    // Row 501 begins where row 500 ends, so the set gets the colours of just one row. More than
    // five mean that something is drawn there besides a plain background.
    std::set<Texture::Pixel> colors(picture.Row(500), picture.Row(501));
    EXPECT_GT(colors.size(), 5u);
}

}  // namespace
