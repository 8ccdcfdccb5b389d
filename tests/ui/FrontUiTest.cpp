/*
 * Drives the popups, touch sounds, locks, back key, scene cover, sleep mode and top line of the
 * front UI, while the tests advance the engine frame by frame. Actions built by Note write into
 * the shared list happened, so a test can check which answers came and in what order. Popups get
 * some frames between being shown and being tapped, while expectations with no frames before them
 * check what takes effect at once. The last test drives a routine that waits on Finished until its
 * callback is called or dropped.
 */
#include "ui/front/FrontUiManager.h"

#include <gmock/gmock.h>

#include "Interface.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/media/Media.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "ui/Finished.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/front/FrontUiTopSlide.h"

using namespace vyr;
using testing::ElementsAre;

namespace {

struct FrontUiTest : InterfaceTest {
    std::vector<std::string> happened;

    FrontUiTest() { Log::SetQuiet(true); }
    // The action keeps its own copy of the text but only a pointer to the fixture, so it may run
    // several times but not after the test has ended.
    std::function<void()> Note(std::string what) {
        return [this, what = std::move(what)] { happened.push_back(what); };
    }
    // The key stays down over one frame, so that a frame gets to see it, and the 20 frames after
    // the release let the answer take effect before anything is checked.
    void PressBack() {
        Engine::Get<Input>().PressKey(Key::Escape);
        engine.Frames(1);
        Engine::Get<Input>().ReleaseKey(Key::Escape);
        engine.Frames(20);
    }
    // Neither result is checked for null, so the path must name an object that exists at this
    // moment and bears a Label.
    static std::string TextOf(const char* path) {
        return Scenes::FindObject(path)->GetComponent<Label>()->GetText();
    }
};

TEST_F(FrontUiTest, ACommonPopupYieldsOnlyToWhatIsAsImportant) {
    FrontUiManager::ShowCommonPopup("", "first", Note("first"), 1);
    FrontUiManager::ShowCommonPopup("", "lower", Note("lower"), 0);
    engine.Frames(20);
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), "first");
    // Equal importance, 1 against 1, is enough to come in front of the open popup. The first one
    // is kept and returns once this one is answered.
    FrontUiManager::ShowCommonPopup("", "second", Note("second"), Note("cancel"), 1);
    engine.Frames(20);
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), "second");
    // The text is the same as that of the popup already waiting, so both share one. That is why
    // three taps below run four actions, the last tap giving "lower" and "lower again".
    FrontUiManager::ShowCommonPopup("", "lower", Note("lower again"), 0);
    for (const char* next : {"second", "first", "lower"}) {
        EXPECT_EQ(TextOf("PopupMessage/textLabel"), next) << "each is read before it acts";
        Tap("PopupMessage/okButton");
        engine.Frames(20);
    }
    EXPECT_THAT(happened, ElementsAre("second", "first", "lower", "lower again"));
    EXPECT_THROW(Tap("PopupMessage/okButton"), ArgumentError);
}

TEST_F(FrontUiTest, AnActionMayAskTheNextQuestion) {
    // The second popup is requested while the first is still being answered, so closing the first
    // must not take the new one along.
    FrontUiManager::ShowCommonPopup("", "one",
                                    [&] { FrontUiManager::ShowCommonPopup("", "two", nullptr, Note("no")); });
    engine.Frames(20);
    Tap("PopupMessage/okButton");
    engine.Frames(20);
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), "two");
    Tap("PopupMessage/cancelButton");
    EXPECT_THAT(happened, ElementsAre("no"));
}

TEST_F(FrontUiTest, EveryTouchAnswersOnce) {
    const StartLog& started = Engine::Get<Media>().GetStartLog();
    auto make = [](const char* name, float size) {
        Object* object = Object::Create(name);
        object->AddComponent<Widget>()->SetSize(size, size);
        return object->AddComponent<TouchBox>();
    };
    // The result is not needed. The call brings up the manager before the first touch, since no
    // other call to it comes earlier here.
    FrontUiManager::GetInstance();
    make("silent", 100)->Clicked.Add([](TouchBox&) {});
    Tap("silent");
    engine.Frames(2, 0.1f);
    EXPECT_EQ(started.Count(StartKind::Sound, "tap"), 1);
    make("refused", 110)->Clicked.Add([](TouchBox&) { FrontUiManager::ShowToast("no"); });
    Tap("refused");
    engine.Frames(2, 0.1f);
    EXPECT_EQ(started.Count(StartKind::Sound, "error"), 1);
    make("everything", 4000)->Clicked.Add([](TouchBox&) {});
    Tap("everything");
    engine.Frames(2, 0.1f);
    // The counts add up over the whole test, so a count that is still 1 means that neither
    // "refused" nor "everything" added a tap sound to the one from "silent".
    EXPECT_EQ(started.Count(StartKind::Sound, "tap"), 1)
        << "a sound of its own is enough, and who touches all of the screen only wants to go on";
    Object* object = Object::Create("switch");
    object->AddComponent<Toggle>()->SetSize(120, 120);
    // The same switch is tapped twice: the first tap turns it on and the second off, so each sound
    // has started once when it is checked.
    for (const char* sound : {"toggle_on", "toggle_off"}) {
        Tap("switch");
        engine.Frames(2, 0.1f);
        EXPECT_EQ(started.Count(StartKind::Sound, sound), 1);
    }
}

// Refusals come while a chain still holds the lock.
TEST_F(FrontUiTest, MessagesCanBeAnsweredUnderLockAndLoading) {
    Object* object = Object::Create("button");
    object->AddComponent<Widget>();
    object->AddComponent<TouchBox>();
    // Going through without a throw proves that the button can be reached, which gives the throw
    // expected under the lock its meaning.
    Tap("button");
    FrontUiManager::SetScreenLock(true);
    // Locked twice but released only once further down: this is a switch and not a counter, so a
    // single false undoes both calls.
    FrontUiManager::SetScreenLock(true);
    FrontUiManager::ShowLoading();
    engine.Frames(2);
    EXPECT_THROW(Tap("button"), ArgumentError);
    FrontUiManager::ShowCommonPopup("", "refused", Note("ok"));
    engine.Frames(20);
    Tap("PopupMessage/okButton");
    EXPECT_THAT(happened, ElementsAre("ok"));

    FrontUiManager::CloseLoading();
    {
        ScreenLock lock;
        FrontUiManager::SetScreenLock(false);  // not counted
        EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    }
    FrontUiManager::SetIgnoreLoading(true);
    FrontUiManager::ShowLoading();
    // The tap is itself the check, as it would throw if the screen were still locked or the
    // loading still covered the button.
    Tap("button");
}

// Has no behaviour of its own. It serves as the owner of a back key handler and as the component
// the test scenes are defined with.
struct Listener : Component {};

}  // namespace
COMPONENT(Listener)
namespace {

TEST_F(FrontUiTest, TheBackKeyClosesWhatLiesOnTop) {
    auto* lobby = Object::Create("lobby")->AddComponent<Listener>();
    BackKey::Add(lobby, BackKeyOrder::Lobby, [&] { return Note("lobby")(), true; });
    FrontUiManager::ShowCommonPopup("", "restart", Note("ok"));  // must not be waved away
    engine.Frames(20);
    // One key, three answers: a popup with nothing but an ok takes the press as ok, one with a
    // cancel action takes it as cancel, and with no popup left the press reaches the lobby.
    PressBack();
    FrontUiManager::ShowCommonPopup("", "buy?", Note("ok"), Note("cancel"));
    engine.Frames(20);
    PressBack();
    PressBack();
    EXPECT_THAT(happened, ElementsAre("ok", "cancel", "lobby"));

    FrontUiManager::SetScreenLock(true);
    PressBack();
    FrontUiManager::SetScreenLock(false);
    FrontUiManager::SetEscapeKeyLock(true);
    PressBack();
    FrontUiManager::SetEscapeKeyLock(false);
    EXPECT_EQ(happened.size(), 3u);

    auto* field = Object::Create("field")->AddComponent<TextInput>();
    // A selected field uses up the press to lose its selection, so the lobby does not hear of the
    // same press.
    field->Select();
    PressBack();
    EXPECT_FALSE(field->IsSelected());
    EXPECT_EQ(happened.size(), 3u);

    // The handler is never removed by hand. It goes with its owner, so the next press finds no one
    // to answer it.
    lobby->GetObject()->Destroy();
    PressBack();  // nothing is left but the question whether to leave
    EXPECT_FALSE(engine.IsQuitting());
    Tap("PopupMessage/okButton");
    EXPECT_TRUE(engine.IsQuitting());
}

TEST_F(FrontUiTest, AQuestionGoesWithItsScreenAndAMessageStays) {
    for (const char* name : {"home", "store"}) Scenes::Define<Listener>(name);
    Scenes::Load("store");
    FrontUiManager::ShowCommonPopup("", "news", Note("read"));
    FrontUiManager::ShowCommonPopup("", "buy?", Note("ok"), Note("cancel"));
    engine.Frames(20);
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), "buy?");
    // Leaving the store drops the question without running its ok or its cancel, and the message
    // that waited behind it comes forward.
    Scenes::Load("home");
    engine.Frames(20);
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), "news");
    Tap("PopupMessage/okButton");
    EXPECT_THAT(happened, ElementsAre("read"));
}

TEST_F(FrontUiTest, TheCoverTellsWhenTheSceneIsHidden) {
    FrontUiSceneChange& cover = *FrontUiManager::GetInstance()->sceneChange;
    cover.Show(SceneChangeType::Type1, Note("a"));
    // The second call does not replace the first action. Both wait until the cover is closed and
    // then run in the order they were given.
    cover.Show(SceneChangeType::Type1, Note("b"));  // while it still comes
    EXPECT_THAT(happened, ElementsAre());
    engine.Frames(30);
    EXPECT_THAT(happened, ElementsAre("a", "b"));
    cover.Show(SceneChangeType::Type1, Note("c"));
    // The cover already hides the scene, so the action runs inside Show and needs no frame.
    EXPECT_THAT(happened, ElementsAre("a", "b", "c"));

    cover.SetLock(true);
    cover.Hide();
    EXPECT_TRUE(cover.IsShow());
    cover.SetLock(false);
    cover.Hide();
    EXPECT_FALSE(cover.IsShow());
    cover.SetLock(true);
    // A locked cover stays away, yet the action still runs, so that whoever waits for the cover
    // can go on.
    cover.Show(SceneChangeType::Type2, Note("d"));
    EXPECT_FALSE(cover.IsShow());
    EXPECT_EQ(happened.back(), "d");
}

TEST_F(FrontUiTest, SleepRestsTheCamerasThatWereOn) {
    FrontUiSleepMode& sleep = *FrontUiManager::GetInstance()->sleepMode;
    Camera* off = MakeCamera();
    off->SetEnabled(false);
    // Before Show this leaves the camera on, so it has to be added again once sleep has begun.
    sleep.AddOffCamera(camera);
    EXPECT_TRUE(camera->IsEnabled());
    sleep.Show();
    sleep.AddOffCamera(camera);
    // This camera was off before sleep, so waking must not turn it on: only what sleep itself
    // turned off comes back.
    sleep.AddOffCamera(off);
    EXPECT_FALSE(camera->IsEnabled());
    engine.Frames(2);
    Tap("sleepMode/wakeButton");
    EXPECT_FALSE(sleep.IsShow());
    EXPECT_TRUE(camera->IsEnabled());
    EXPECT_FALSE(off->IsEnabled());
}

TEST_F(FrontUiTest, AnInfiniteLineStaysUntilItIsHidden) {
    FrontUiTopSlide& slide = *FrontUiManager::GetInstance()->topSlide;
    FrontUiManager::ShowTopSlide("short", false);
    engine.Frames(60 * 6);
    EXPECT_FALSE(slide.IsPlaying());
    FrontUiManager::ShowTopSlide("long", true);
    // These 1200 frames are more than three times the 360 after which the short line had ended.
    engine.Frames(60 * 20);
    FrontUiManager::RefreshTopSlideInfiniteText("longer");
    EXPECT_TRUE(slide.IsPlaying());
    slide.Hide();
    engine.Frames(60);
    EXPECT_FALSE(slide.IsPlaying());
}

struct Chain : Component {
    std::function<void(std::function<void()>)> step;
    bool hasEnded = false;
    Routine CoEnter() {
        co_await Finished(step);
        hasEnded = true;
    }
};

}  // namespace
COMPONENT(Chain)
namespace {

TEST_F(FrontUiTest, AChainGoesOnEvenIfItsCallbackIsDropped) {
    auto* chain = Object::Create("chain")->AddComponent<Chain>();
    std::function<void()> kept;
    // Moves the only callback out of the step, so the routine stays suspended for as long as kept
    // holds it.
    chain->step = [&](std::function<void()> end) { kept = std::move(end); };
    chain->StartRoutine(chain->CoEnter());
    engine.Frames(10);
    EXPECT_FALSE(chain->hasEnded);
    kept = nullptr;
    engine.Frames(1);
    EXPECT_TRUE(chain->hasEnded);

    chain->hasEnded = false;
    // Ends within the step itself, so the routine runs to its end inside StartRoutine without a
    // single frame.
    chain->step = [](const std::function<void()>& end) { end(); };
    chain->StartRoutine(chain->CoEnter());
    EXPECT_TRUE(chain->hasEnded);
}

}  // namespace
