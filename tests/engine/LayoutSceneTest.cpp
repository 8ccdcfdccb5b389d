/*
 * Loads a scene laid out from a file on screens of several widths and checks that its parts stay
 * on the screen and its buttons can be tapped. A second test builds a scene from a layout file
 * alone and checks what stands in for its members. Both clear the log first and expect no errors
 * in it at the end.
 */
#include "engine/widgets/LayoutScene.h"

#include <gtest/gtest.h>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/input/Finger.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutDraft.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

using namespace engine;

// One file fits every shape that phones have.
class LayoutSceneTest : public testing::TestWithParam<int> {};
// With a height of 720 these are the shapes 4:3, 16:9 and 20:9.
INSTANTIATE_TEST_SUITE_P(Widths, LayoutSceneTest, testing::Values(960, 1280, 1600));

TEST_P(LayoutSceneTest, EverythingStandsWhereItCanBeTouched) {
    Log::Clear();
    Engine engine({.Width = GetParam()});
    DefineLayoutScene();
    Scene* scene = Scenes::Load("layouts");
    engine.Frames(2);
    Rect screen{0, 0, float(GetParam()), 720};
    for (const DrawnPart& part : Engine::Get<Display>().ListDrawn())
        EXPECT_EQ(Intersect(part.Area, screen), part.Area) << part.Subject;

    const Object* list = scene->Find("list");
    Rect window = list->GetComponent<Panel>()->Area();
    // The screen is 1080 units high at any width, so 1280 pixels are 1920 units. The list leaves
    // 60 free on both sides, which makes 1800.
    float screenUnits = 1080.0f * float(GetParam()) / 720;
    EXPECT_NEAR(window.width, screenUnits - 2 * 60, 1);
    EXPECT_NEAR(list->Children()[0]->GetComponent<Widget>()->Width(), window.width, 0.1f);

    for (const char* path : {"tabs2", "backButton", "claimAllButton"}) EXPECT_NO_THROW(Tap(path)) << path;
    Object* popup = scene->Find("popup");
    EXPECT_NEAR(popup->Position().x, 0, 0.1f);
    Tap("popup/closeButton");
    EXPECT_FALSE(popup->IsActive());
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

// A file can be seen before its class is written.
TEST(LayoutDraft, ShowsMembersAsWhatTheirNamesTell) {
    Log::Clear();
    Engine engine;
    EXPECT_THROW(LayoutDraft::DefineScene("nothing"), ArgumentError);
    LayoutDraft::DefineScene("ExamplePopup");
    Scene* scene = Scenes::Load("draft");
    engine.Frame(0.1f);
    // Tap() throws if there is nothing to touch, so this shows that the member was made as a
    // button.
    EXPECT_NO_THROW(Tap("okButton"));
    EXPECT_EQ(scene->Find("questionLabel")->GetComponent<Label>()->GetText(), "Text");
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}
