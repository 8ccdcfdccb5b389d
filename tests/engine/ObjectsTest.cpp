#include <gtest/gtest.h>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"

using namespace engine;

namespace {

std::vector<std::string> calls;  // of one test

struct Note : Component {
    void OnWake() override { calls.push_back("wake " + GetObject()->Name()); }
    void OnEnable() override { calls.push_back("enable " + GetObject()->Name()); }
    void OnDisable() override { calls.push_back("disable " + GetObject()->Name()); }
    void OnDestroy() override { calls.push_back("destroy " + GetObject()->Name()); }
};

struct Board : Component {
    Child<Note> NAMED(title);
    Children<Note> NAMED(teams, 2);
    Child<Object> NAMED(box);
    Child<Note> NAMED(inner, Inside(box), Called("Inner Note"));
    Child<Note> NAMED(alarm, StartsOff);
    Click NAMED(openButton, &Board::ClickOpen);
    Clicks NAMED(tabs, 3, &Board::ClickTab);
    void ClickOpen() { calls.push_back("open"); }
    void ClickTab(int index) { calls.push_back("tab " + std::to_string(index)); }
    void OnWake() override { calls.push_back("board sees " + title->GetObject()->Path()); }
};

class Objects : public testing::Test {
  protected:
    Objects() { calls.clear(); }
    Engine program;
};

}  // namespace

COMPONENT(Note)
COMPONENT(Board)

TEST_F(Objects, DeclaredMembersAreBuiltWokenAndWired) {
    Scenes::Define<Board>("Match");
    Scene* scene = Scenes::Load("Match");
    EXPECT_EQ(calls, (std::vector<std::string>{"board sees Board/title", "wake title", "enable title",
                                               "wake teams0", "enable teams0", "wake teams1", "enable teams1",
                                               "wake Inner Note", "enable Inner Note"}));
    calls.clear();
    ASSERT_TRUE(scene->FindPath("Board/box/Inner Note"));
    auto* box = Scenes::FindObject("tabs2")->GetComponent<TouchBox>();
    box->Clicked.Run(*box);
    scene->Find("alarm")->On();
    EXPECT_EQ(calls, (std::vector<std::string>{"tab 2", "wake alarm", "enable alarm"}));
}
