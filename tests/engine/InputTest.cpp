/*
 * Feeds presses, moves, keys and typed text into Input and checks what reaches the touches, the
 * boxes and the device keyboard. What is fed in becomes visible only with the next frame, so the
 * tests alternate between input and engine.Frame(). Boxes made by the fixture write what happens
 * to them into one shared record, and Heard() hands it over and empties it, so each check sees
 * only what came since the last one.
 */
#include "engine/input/Input.h"

#include <gmock/gmock.h>

#include "Stage.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct InputTest : Stage {
    Input& input = Engine::Get<Input>();
    std::vector<std::string> heard;

    TouchBox* Box(const char* name, glm::vec2 place, int depth = 0, Object* parent = nullptr) {
        Widget* widget = Make<Widget>(name, parent, place);
        widget->SetDepth(depth);
        TouchBox* box = widget->GetObject()->AddComponent<TouchBox>();
        // Captured by value, since the handlers outlive this call. The name is kept as a bare
        // pointer, which is enough for the literals passed here.
        auto note = [this, name](const char* what) { heard.push_back(std::string(name) + what); };
        box->Pressed.Add([note](TouchBox&, bool isPressed) { note(isPressed ? " down" : " up"); });
        box->Clicked.Add([note](TouchBox&) { note(" click"); });
        return box;
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

TEST_F(InputTest, TouchesHaveOnePhaseAFrame) {
    input.Press(0, {10, 20});
    input.Move(0, {30, 25});
    // All three calls come before the first frame, yet none is lost: they are spread over three
    // frames, and the fourth finds no touch.
    input.Release(0);
    std::vector<TouchPhase> phases;
    std::vector<glm::vec2> movements;
    for (int i = 0; i < 4; i++) {
        engine.Frame(0.1f);
        if (const Touch* touch = Input::FindTouch(0))
            phases.push_back(touch->Phase), movements.push_back(touch->Movement);
    }
    EXPECT_THAT(phases, ElementsAre(TouchPhase::Began, TouchPhase::Moved, TouchPhase::Ended));
    EXPECT_EQ(movements[1], glm::vec2(20, 5));
    EXPECT_TRUE(Input::Touches().empty());

    // Fingers stand in the order in which they came; one that rests is told apart from one that moves.
    input.Press(7, {1, 1});
    input.Press(3, {2, 2});
    engine.Frame(0.1f);
    input.Move(3, {5, 2});
    engine.Frame(0.1f);
    EXPECT_EQ(Input::Touches()[0].Finger, 7);
    EXPECT_EQ(Input::Touches()[0].Phase, TouchPhase::Stationary);
    EXPECT_EQ(Input::Touches()[1].Phase, TouchPhase::Moved);
}

TEST_F(InputTest, ClicksGoToTheTopmostBoxThatIsShown) {
    Panel* upper = Make<Panel>("upper");
    upper->SetDepth(1);
    // Its depth of 9 doesn't help against the boxes on the upper panel: the depth of the panel
    // counts before that of the widget.
    Box("low", {0, 0}, 9);
    TouchBox* middle = Box("middle", {0, 0}, 1, upper->GetObject());
    TouchBox* high = Box("high", {0, 0}, 5, upper->GetObject());
    Tap("high");
    EXPECT_THAT(Heard(), ElementsAre("high down", "high up", "high click"));

    high->SetEnabled(false);
    Tap("middle");
    EXPECT_THAT(Heard(), ElementsAre("middle down", "middle up", "middle click"));

    // This shows x from 250 to 350 only, so both boxes of the panel at 0 are clipped away and the
    // touch falls through to the low one. Tap() throws for a box that can't be reached.
    upper->SetClipRegion({300, 0}, {100, 100});
    Tap("low");
    EXPECT_THAT(Heard(), ElementsAre("low down", "low up", "low click"));
    EXPECT_THROW(Tap(*middle), ArgumentError);

    upper->SetClipping(false);
    high->SetEnabled(true);
    // Every layer but 1 is shown. The high box is enabled again but moves to layer 1, so the one
    // below it gets the tap.
    camera->Layers = ~2u;
    high->GetObject()->SetLayer(1);
    Tap("middle");
    EXPECT_EQ(Heard().size(), 3u);
}

TEST_F(InputTest, SmallButtonsTakeTouchesCloseToThem) {
    // Taps at x from the middle of the screen and returns the last thing heard, or an empty text
    // if no box heard anything.
    auto tapAt = [&](float x) {
        input.Press(0, {640 + x, 360});
        engine.Frame(0.1f);
        input.Release(0);
        engine.Frame(0.1f);
        std::vector<std::string> all = Heard();
        return all.empty() ? "" : all.back();
    };
    Object* panel = Make<Panel>("panel")->GetObject();
    TouchBox* ground = Box("ground", {0, 0}, 0, panel);
    // Without a handler for clicks the ground can be pressed but not clicked, so a button close by
    // may take the touch.
    ground->Clicked.Clear();
    ground->SetArea({0, 0}, {400, 100});
    Box("plus", {0, 0}, 1, panel)->SetArea({0, 0}, {20, 20});
    Box("row", {-120, 0}, 1, panel)->SetArea({0, 0}, {200, 40});
    // The button ends at 10. A touch 12 beyond its rim still counts for it, one 16 beyond goes to
    // the ground.
    EXPECT_EQ(tapAt(22), "plus click");
    EXPECT_EQ(tapAt(26), "ground up");
    // The row reaches from -220 to -20 and can be clicked itself, so it keeps a touch that is also
    // only 12 away from the button.
    EXPECT_EQ(tapAt(-22), "row click") << "what can be clicked there needs no neighbour";
    ground->GetComponent<Widget>()->SetDepth(2);
    EXPECT_EQ(tapAt(22), "ground up") << "the button lies below";
}

TEST_F(InputTest, TheReleaseGoesToWhatWasPressed) {
    Box("button", {0, 0});
    Box("other", {300, 0});
    input.Press(0, {640, 360});
    engine.Frame(0.1f);
    input.Move(0, {940, 360});
    engine.Frame(0.1f);
    input.Release(0);
    engine.Frame(0.1f);
    // The button hears the release although the finger is over the other box by then, but gets no
    // click for it.
    EXPECT_THAT(Heard(), ElementsAre("button down", "button up"));
}

TEST_F(InputTest, DraggedThingsAreDroppedOnOthers) {
    TouchBox* card = Box("card", {0, 0});
    TouchBox* slot = Box("slot", {300, 0});
    glm::vec2 way{0.0f};
    std::string dropped;
    card->Dragged.Add([&](TouchBox&, glm::vec2 movement) { way += movement; });
    slot->Dropped.Add([&](TouchBox&, TouchBox& what) { dropped = what.GetObject()->Name(); });
    Drag("card", {290, 10});
    // The movements of all frames add up to the whole way, with nothing lost at the start of the
    // drag.
    EXPECT_EQ(way, glm::vec2(290, 10));
    EXPECT_EQ(dropped, "card");
    EXPECT_THAT(Heard(), ElementsAre("card down", "card up"));
}

TEST_F(InputTest, BlockedWidgetsHearNothingButTouchesCanBeRead) {
    Box("button", {0, 0});
    input.Press(0, {640, 360});
    engine.Frame(0.1f);
    Input::BlockWidgets(true);
    engine.Frame(0.1f);
    // Blocking releases the pressed button at once and without a click; the finger itself is still
    // down.
    EXPECT_THAT(Heard(), ElementsAre("button down", "button up"));
    EXPECT_TRUE(Input::FindTouch(0));
    input.Release(0);
    engine.Frame(0.1f);
    // The finger was lifted while widgets were blocked, so nothing is left to be delivered now.
    Input::BlockWidgets(false);
    engine.Frame(0.1f);
    EXPECT_TRUE(Heard().empty());
}

TEST_F(InputTest, HandlersMayThrowAndDestroyTheirBox) {
    TouchBox* box = Box("button", {0, 0});
    box->Pressed.Add([](TouchBox&, bool) { throw DataError("nothing works"); });
    Log::SetQuiet(true);
    Tap("button");
    Log::SetQuiet(false);
    EXPECT_TRUE(Log::Contains("button: nothing works"));
    // The error of one handler ends up in the log under the box's name and doesn't keep the click
    // from coming.
    EXPECT_EQ(Heard().back(), "button click");
    box->Pressed.Clear();
    // Clear() took the fixture's record of presses away as well, but the one for clicks is still
    // there. That nothing is heard shows that a box destroyed on being pressed gets no click.
    box->Pressed.Add([](TouchBox& sender, bool) { sender.GetObject()->Destroy(); });
    Tap("button");
    EXPECT_TRUE(Heard().empty());
    EXPECT_THROW(Tap("button"), ArgumentError);
}

TEST_F(InputTest, Keys) {
    input.PressKey(Key::F2);
    engine.Frame(0.1f);
    EXPECT_TRUE(Input::WasPressed(Key::F2) && Input::IsDown(Key::F2));
    // A repeat of a key held down: it counts as typed, but not as pressed anew.
    input.PressKey(Key::F2, true);
    input.TurnWheel(2);
    engine.Frame(0.1f);
    EXPECT_FALSE(Input::WasPressed(Key::F2));
    EXPECT_TRUE(Input::TimesTyped(Key::F2) && Input::IsDown(Key::F2));
    EXPECT_EQ(Input::Wheel(), 2);
    input.ReleaseKey(Key::F2);
    engine.Frame(0.1f);
    EXPECT_TRUE(Input::WasReleased(Key::F2) && !Input::IsDown(Key::F2));
    EXPECT_EQ(Input::Wheel(), 0);
}

TEST_F(InputTest, DeviceKeyboardAsksForAText) {
    DeviceKeyboard::Open("", true);
    DeviceKeyboard::SetLimit(4);
    input.TypeText("배구 match");
    engine.Frame(0.1f);
    EXPECT_TRUE(DeviceKeyboard::IsVisible());
    // The limit counts characters, not bytes: these four take eight bytes in UTF-8.
    EXPECT_EQ(DeviceKeyboard::Text(), "배구 m");
    input.PressKey(Key::Backspace);
    engine.Frame(0.1f);
    input.PressKey(Key::LeftControl);
    input.PressKey(Key::Enter);
    engine.Frame(0.1f);
    EXPECT_EQ(DeviceKeyboard::Status(), KeyboardStatus::Done);
    EXPECT_EQ(DeviceKeyboard::Text(), "배구 ");
    DeviceKeyboard::Open("x");
    input.PressKey(Key::Escape);
    engine.Frame(0.1f);
    EXPECT_EQ(DeviceKeyboard::Status(), KeyboardStatus::Canceled);
}

}  // namespace
