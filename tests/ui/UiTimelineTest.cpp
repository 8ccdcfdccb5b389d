/*
 * Plays the timelines of screens and of their parts against a small table and a lengths file
 * written for the test. The fixture hands the folder with that file to the engine, then loads the
 * table whose rows tie timelines to objects by path. Tests start a timeline through
 * UiTimelineDirector, step the engine by frames, and look at the screen lock, the final places and
 * how often the end callback ran. The last test covers touch hints, which use the same objects but
 * no timeline.
 */
#include <filesystem>
#include <fstream>

#include "Interface.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Timeline.h"
#include "tables/LoadTables.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"
#include "ui/timeline/UiTimelineDirector.h"

using namespace vyr;

namespace {

// Assets with two timelines: of a second, and of two.
std::string MakeAssets() {
    std::string folder = testing::TempDir() + "timelines";
    std::filesystem::create_directories(folder + "/lengths");
    // Each entry gives a length in seconds, then a part with its keys as time, x, y, z: "1 10 0 0"
    // puts Title at x 10 after one second. The stream is a temporary, so the file is written and
    // closed when the statement ends.
    std::ofstream(folder + "/lengths/timelines.txt") << "LobbyStore = 1\n"
                                                        "    Title: position 0 0 0 0, 1 10 0 0\n"
                                                        "LobbyStore2 = 2\n"
                                                        "    Title: position 0 0 0 0, 2 10 0 0\n"
                                                        "entrance = 0.5\n"
                                                        "TournamentWin = 1\n"
                                                        "    Cup: position 0 0 0 0, 1 0 5 0\n";
    return folder;
}

// Members are built in the order they stand, after the base: the tables first, then store, then
// title, which needs store as its parent.
struct UiTimelineTest : InterfaceTest {
    // CustomId 2 leads to "LobbyStore2", and its EndTime of 0.5 lies well before that timeline's 2
    // seconds. LobbySquad and DailyRanking have no tracks and no length under their own names, yet
    // they still play. A scene's ObjectPlace starts at the root, a custom one at the object given
    // to MakeCustomDirector.
    LoadTables tables{{"effect", "effecttext"}, {{"uitimeline", R"(
        <UiTimeline SceneType="LobbyStore"><Track TrackName="Title" ObjectPlace="Store/title"/></UiTimeline>
        <UiTimeline SceneType="LobbyStore" CustomId="2" EndTime="0.5">
            <Track TrackName="Title" ObjectPlace="Store/title"/>
        </UiTimeline>
        <UiTimeline SceneType="LobbySquad" EndTime="0.01"/>
        <CustomTimeline CustomType="TournamentWin"><Track TrackName="Cup" ObjectPlace="cup"/></CustomTimeline>
        <CustomTimeline CustomType="DailyRanking"/>
    )"}}};
    Object* store = Object::Create("Store");
    Object* title = Object::Create("title", store);
    // Counts the calls of the end callback over the whole test, across all timelines started in
    // it.
    int ended = 0;

    // MakeAssets runs before the base and the members are constructed, so the file exists when the
    // engine gets its folder.
    UiTimelineTest() : InterfaceTest({.Assets = MakeAssets()}) {}
    static Widget* MakePart(Object* screen, const char* name, glm::vec3 place) {
        Widget* widget = Object::Create(name, screen)->AddComponent<Widget>();
        widget->GetObject()->SetLocalPosition(place);
        return widget;
    }
    // GetInstance comes first, as the camera looked up next belongs to that manager. The frame run
    // here also moves on whatever is already playing, which counts when one entrance interrupts
    // another.
    bool PlayEntrance() {
        FrontUiManager::GetInstance();
        Scenes::FindObject("FrontUiManager/_camera")->Off();  // without its layout it sees every screen
        engine.Frames(1);
        return UiTimelineDirector::Play(SceneType::LobbySquad, 0, [this] { ended++; });
    }
    bool Play(int customId, bool isForceLock = false) {
        return UiTimelineDirector::Play(
            SceneType::LobbyStore, customId, [this] { ended++; }, isForceLock);
    }
};

TEST_F(UiTimelineTest, LocksTheScreenUpToItsEnd) {
    int started = 0;
    UiTimelineDirector::Started().Add([&] { started++; });
    ASSERT_TRUE(Play(0));
    // Fifty frames stay inside the one-second timeline; the twenty after them go past its end.
    engine.Frames(50);
    EXPECT_TRUE(UiTimelineDirector::IsPlaying());
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    EXPECT_EQ(ended, 0);
    engine.Frames(20);
    EXPECT_FALSE(UiTimelineDirector::IsPlaying());
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(started, 1);
    EXPECT_FLOAT_EQ(title->LocalPosition().x, 10);
}

// Forty frames pass the table's EndTime of 0.5 but not the timeline's 2 seconds, so the screen is
// free while the parts still move.
TEST_F(UiTimelineTest, TheTableMayFreeTheScreenEarlier) {
    ASSERT_TRUE(Play(2));
    engine.Frames(40);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_TRUE(UiTimelineDirector::IsPlaying());
    ASSERT_TRUE(Play(2, true));  // the one before ends at once
    EXPECT_EQ(ended, 1);
    // The same forty frames leave the screen locked this time, because the forced lock overrides
    // EndTime.
    engine.Frames(40);
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());

    // Finishing this way puts the parts at their last key and frees the screen, but doesn't call
    // the callback: ended stays at the 1 from the first timeline.
    UiTimelineDirector::FinishCheck(true);
    engine.Frames(1);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_EQ(ended, 1);
    EXPECT_FLOAT_EQ(title->LocalPosition().x, 10);
}

// No row has CustomId 7, and LobbyHome and PassMission have none at all. Play then returns false
// without locking or calling back, so a caller must go on by itself.
TEST_F(UiTimelineTest, WithoutATimelineNothingHappens) {
    EXPECT_FALSE(Play(7));
    EXPECT_FALSE(UiTimelineDirector::Play(SceneType::LobbyHome, 0, [this] { ended++; }));
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_EQ(UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::PassMission, store),
              nullptr);
    EXPECT_EQ(ended, 0);
}

TEST_F(UiTimelineTest, PartsOfAScreenHaveTheirOwn) {
    Object* cup = Object::Create("cup", store);
    Timeline* timeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::TournamentWin, store);
    ASSERT_TRUE(timeline);
    // A custom timeline doesn't start by itself; whoever made it has to call Play.
    engine.Frames(10);
    EXPECT_FALSE(timeline->IsPlaying());
    timeline->Play();
    engine.Frames(70);
    EXPECT_FLOAT_EQ(cup->LocalPosition().y, 5);
}

// An entrance brings parts in from aside and from transparent. What other code sets meanwhile
// wins: the moved part stays at x 300 and the hidden one at alpha 0.
TEST_F(UiTimelineTest, PartsComeInAndEndWhereTheyBelongWhoeverMovesThemMeanwhile) {
    Object* screen = Object::Create("Squad");
    Widget *atEdge = MakePart(screen, "atEdge", {-880, 0, 0}),
           *moved = MakePart(screen, "moved", {0, 100, 0}),
           *hidden = MakePart(screen, "hidden", {0, -100, 0});
    ASSERT_TRUE(PlayEntrance());
    // With an EndTime of 0.01 the screen isn't locked even right after Play.
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    engine.Frames(8);
    EXPECT_LT(atEdge->GetObject()->LocalPosition().x, -880);
    EXPECT_LT(atEdge->Alpha(), 1);
    moved->GetObject()->SetLocalPosition({300, 100, 0});
    hidden->SetAlpha(0);
    engine.Frames(30);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(atEdge->GetObject()->LocalPosition(), glm::vec3(-880, 0, 0));
    EXPECT_EQ(atEdge->Alpha(), 1);
    EXPECT_EQ(moved->GetObject()->LocalPosition(), glm::vec3(300, 100, 0));
    EXPECT_EQ(hidden->Alpha(), 0);

    // The second entrance starts while the part is still on its way. It must aim for -880, not for
    // the spot reached so far, or the part would shift with each interruption.
    ASSERT_TRUE(PlayEntrance());
    engine.Frames(4);
    ASSERT_TRUE(PlayEntrance());  // the one before is at its end at once
    engine.Frames(40);
    EXPECT_EQ(atEdge->GetObject()->LocalPosition(), glm::vec3(-880, 0, 0));
}

// The panel's own timeline and the screen's entrance move the same widget, since the panel lies
// inside the screen. The own one starts shortly before the other, by a few more frames in the
// second round.
TEST_F(UiTimelineTest, APartThatComesInWithItsScreenEndsWhereItBelongs) {
    Object *screen = Object::Create("Squad"), *panel = Object::Create("panel", screen);
    Widget* atEdge = MakePart(panel, "atEdge", {-880, 0, 0});
    Timeline* own = UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::DailyRanking, panel);
    ASSERT_TRUE(own);
    for (int framesBefore : {0, 3}) {
        // The second round reuses the timeline that the first one played, so it is set back to its
        // start.
        own->SetTime(0);
        own->Play();
        engine.Frames(framesBefore);
        ASSERT_TRUE(PlayEntrance());
        engine.Frames(60);
        EXPECT_EQ(atEdge->GetObject()->LocalPosition(), glm::vec3(-880, 0, 0));
        EXPECT_EQ(atEdge->Alpha(), 1);
    }
}

TEST_F(UiTimelineTest, HintsWaitForTheNextScreenAndGoWithATouch) {
    using Hint = UiQuestMoveSceneEffect;
    // The effect is looked for beneath title, the object named by the second hint.
    auto isShown = [&] { return title->GetComponentInChildren<CommonEffect>() != nullptr; };
    // SetEffect only stores the hints; PlayEffect shows them. The first path leads to no object
    // and must not keep the second from showing.
    Hint::SetEffect({{"Store/missing", {}, {1, 1}}, {"Store/title", {10, 0}, {1, 1}}});
    EXPECT_FALSE(isShown());
    Hint::PlayEffect();
    EXPECT_TRUE(isShown());
    engine.Frames(10);
    EXPECT_TRUE(isShown());
    // A touch anywhere will do: this one isn't aimed at the hint, and the effect is gone within
    // two frames.
    Engine::Get<Input>().Press(0, {5, 5});
    engine.Frames(2);
    EXPECT_FALSE(isShown());
    Hint::PlayEffect();  // used up
    EXPECT_FALSE(isShown());
}

}  // namespace
