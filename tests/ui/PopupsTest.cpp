/*
 * Checks the order in which PopupManager opens, stacks, replaces and closes popups. Three popup
 * classes write every step of their life into one shared list, which the tests read and empty
 * between actions. A popup is initialised once, then given its values and shown, and reports
 * completion some frames later; closing likewise ends only after frames have passed. One of the
 * classes holds back its opening until the test answers, which brings out what happens while a
 * popup is still waiting. Others cover touches during the animations, window sizes, and popups
 * tied to a scene.
 */
#include "ui/popup/PopupManager.h"

#include <gmock/gmock.h>
#include "Interface.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/popup/PopupBlind.h"

using namespace vyr;

namespace vyr {

// What happens to all popups of these tests, in its order.
static std::vector<std::string> happened;

// Records each hook that the manager calls and serves as base for the other two. The class names
// match values of PopupType, so the tests can also ask for the popups by type.
class PopupWildSkillBuyConfirm : public PopupBase {
  public:
    struct Values {
        std::string text;
        std::function<void()> closed;
    };
    void SetDetail(const Values& values) {
        Note("set " + values.text);
        _closed = values.closed;
        textLabel->SetText(values.text);
    }
    void InitDetail() override { Note("init"); }
    void ShowDetail() override { Note("show"); }
    void ShowCompleteDetail() override { Note("complete"); }
    void CloseDetail() override { Note("close"); }
    void AfterCloseDetail() override {
        Note("gone");
        // The callback is taken out of the member before it runs, because it may show this very
        // popup again. That calls SetDetail, which stores a new callback, and clearing the member
        // afterwards would wipe it out.
        if (std::function<void()> closed = std::exchange(_closed, nullptr)) closed();
    }

  private:
    void Note(const std::string& what) const {
        // Cuts the five letters of "Popup" off the name of the actual class, so PopupChat writes
        // "Chat: show" through the inherited hooks.
        happened.push_back(std::string(GetType().Name.substr(5)) + ": " + what);
    }
    std::function<void()> _closed;
    Child<Label> NAMED(textLabel);
    Click NAMED(closeButton, &PopupWildSkillBuyConfirm::Close);
};
class PopupChat : public PopupWildSkillBuyConfirm {
  public:
    bool IsShowBlind() const override { return false; }
};
// Has to fetch something first.
class PopupWatchingList : public PopupWildSkillBuyConfirm {
  public:
    // Static because the manager creates the popup and the test has no instance to ask. A later
    // check overwrites the one before it.
    static inline std::function<void(bool)> end;
    // Neither answers nor refuses, so the popup stays waiting until the test calls end: true lets
    // it open, false gives it up.
    void CheckSteps(std::function<void(bool)> checked) override { end = std::move(checked); }
};

}  // namespace vyr
COMPONENT(vyr::PopupWildSkillBuyConfirm)
COMPONENT(vyr::PopupChat)
COMPONENT(vyr::PopupWatchingList)

namespace {

using testing::ElementsAre;

struct PopupsTest : InterfaceTest {
    PopupsTest() {
        // Some tests provoke errors on purpose, and these need not fill the output.
        Log::SetQuiet(true);
        happened.clear();
        PopupWatchingList::end = nullptr;
    }
    // The callback belongs to the manager of this test. It is dropped here, before the base
    // fixture is torn down, so that it does not linger into the next test.
    ~PopupsTest() override { PopupWatchingList::end = nullptr; }
    std::vector<std::string> Happened() { return std::exchange(happened, {}); }
};

TEST_F(PopupsTest, ShowsInsideTheCallAndIsKept) {
    // The first three steps happen inside the call, before a single frame has passed. Only
    // completion waits for the animation.
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: init", "WildSkillBuyConfirm: set a",
                                        "WildSkillBuyConfirm: show"));
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::WildSkillBuyConfirm));
    engine.Frames(30);
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: complete"));

    Tap("PopupWildSkillBuyConfirm/closeButton");
    engine.Frames(30);
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: close", "WildSkillBuyConfirm: gone"));
    EXPECT_FALSE(PopupManager::IsShowPopup());

    PopupWildSkillBuyConfirm* kept = PopupManager::GetPopup<PopupWildSkillBuyConfirm>();
    // The closed popup was kept, so the second show reuses the same object and "init" is missing
    // from the list.
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "b"});
    EXPECT_EQ(PopupManager::GetPopup<PopupWildSkillBuyConfirm>(), kept);
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: set b", "WildSkillBuyConfirm: show"));
}

TEST_F(PopupsTest, OpensOneAfterTheOther) {
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    PopupManager::ShowAddPopup<PopupChat>({.text = "b"});
    engine.Frames(30);
    Happened();
    // Show replaces everything that is open, but not before the new popup has passed its steps.
    // Until then it is only initialised, and the two below stay up.
    PopupManager::Show<PopupWatchingList>({.text = "c"});
    EXPECT_THAT(Happened(), ElementsAre("WatchingList: init"));
    // Now the open ones go from the top down, the chat before the popup under it, and only then
    // does the new one get its values.
    PopupWatchingList::end(true);
    engine.Frames(60);
    EXPECT_THAT(Happened(), ElementsAre("Chat: close", "Chat: gone", "WildSkillBuyConfirm: close",
                                        "WildSkillBuyConfirm: gone", "WatchingList: set c",
                                        "WatchingList: show", "WatchingList: complete"));

    PopupManager::Show<PopupChat>({.text = "d"});
    // Asked for while the chat before it is still on its way, and the last request wins.
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "e"});
    engine.Frames(90);
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::WildSkillBuyConfirm));
    EXPECT_FALSE(PopupManager::IsShowPopup(PopupType::Chat));
}

TEST_F(PopupsTest, StaysClosedWhenItsStepsFail) {
    PopupManager::Show<PopupWatchingList>({.text = "a"});
    PopupWatchingList::end(false);
    engine.Frames(10);
    EXPECT_FALSE(PopupManager::IsShowPopup());

    PopupManager::Show<PopupWatchingList>({.text = "b"});
    // Destroys the callback without a call. The popup must then not hang in between and count as
    // shown.
    PopupWatchingList::end = nullptr;  // whoever fetched it has gone
    engine.Frames(10);
    EXPECT_FALSE(PopupManager::IsShowPopup());
}

TEST_F(PopupsTest, ATouchBesideClosesOnlyTheTopmost) {
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    PopupManager::ShowAddPopup<PopupWatchingList>({.text = "b"});
    PopupWatchingList::end(true);
    engine.Frames(30);
    // The blind of the upper popup covers the lower one, so its button cannot be reached.
    EXPECT_THROW(Tap("PopupWildSkillBuyConfirm/closeButton"), ArgumentError);
    Tap("PopupWatchingListBlind");
    engine.Frames(30);
    EXPECT_FALSE(PopupManager::IsShowPopup(PopupType::WatchingList));
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::WildSkillBuyConfirm));
    // Tap throws if the button is still covered, so this also proves that the lower popup can be
    // used again.
    Tap("PopupWildSkillBuyConfirm/closeButton");
}

TEST_F(PopupsTest, ASecondTapReachesNothingThatHasJustCome) {
    const char *lower = "PopupWildSkillBuyConfirm/closeButton", *upper = "PopupWatchingList/closeButton";
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    // A popup takes no touch while it comes in, and its blind does not either. It is still closed
    // to touch after 15 frames and open after 25.
    EXPECT_FALSE(CanTap(lower));
    EXPECT_FALSE(CanTap("PopupWildSkillBuyConfirmBlind"));
    engine.Frames(15);
    EXPECT_FALSE(CanTap(lower));
    engine.Frames(10);
    EXPECT_TRUE(CanTap(lower));

    PopupManager::ShowAddPopup<PopupWatchingList>({.text = "b"});
    PopupWatchingList::end(true);
    engine.Frames(30);
    Tap(upper);
    // A quick second tap on the close button must not fall through to the popup below. For 15
    // frames after the first tap neither button may react.
    for (int frame = 0; frame < 15; frame++) {
        EXPECT_FALSE(CanTap(upper) || CanTap(lower)) << frame;
        engine.Frames(1);
    }
    engine.Frames(20);
    EXPECT_TRUE(CanTap(lower));
}

TEST_F(PopupsTest, FitTheWindowWhateverItsShapeBecomes) {
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    engine.Frames(30);
    const Object& popup = *Scenes::FindObject("PopupWildSkillBuyConfirm");
    float width = popup.GetComponent<Sprite>()->Width();
    // Makes the window half as wide as the popup would be at a height of 720. A width of 1000
    // gives 1000 / 1080 * 720 / 2, cut to 333, so the popup has to shrink below half its size.
    Engine::Get<Display>().SetSize(int(width / 1080 * 720 / 2), 720);
    engine.Frames(2);
    EXPECT_LT(popup.LocalScale().x, 0.5f);
    Engine::Get<Display>().SetSize(1280, 720);
    engine.Frames(2);
    // Back in a wide window the popup returns to exactly 1 and is not enlarged to fill it.
    EXPECT_EQ(popup.LocalScale().x, 1);
}

// As the banners of the home screen do.
TEST_F(PopupsTest, MayShowItselfAgainWhenItHasGone) {
    // The callback runs inside AfterCloseDetail, while the manager is still busy closing. The
    // second show has to follow "gone" and reuse the popup, hence no second "init".
    PopupManager::Show<PopupWildSkillBuyConfirm>(
        {.text = "first",
         .closed = [] { PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "second"}); }});
    engine.Frames(30);
    Happened();
    Tap("PopupWildSkillBuyConfirm/closeButton");
    engine.Frames(60);
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: close", "WildSkillBuyConfirm: gone",
                                        "WildSkillBuyConfirm: set second", "WildSkillBuyConfirm: show",
                                        "WildSkillBuyConfirm: complete"));
}

struct Screen : Component {
    Click NAMED(button, &Screen::ClickButton);
    void ClickButton() { happened.push_back("button"); }
};

}  // namespace
COMPONENT(Screen)
namespace {

TEST_F(PopupsTest, BelongsToItsScreen) {
    Scenes::Define<Screen>("first");
    Scenes::Define<Screen>("second");
    // Loading a scene would otherwise take the camera of the fixture along with the old one.
    camera->GetObject()->KeepAcrossScenes();
    Scenes::Load("first");
    PopupManager::Show<PopupWildSkillBuyConfirm>({.text = "a"});
    engine.Frames(30);
    Scenes::LoadOnTop("second");
    engine.Frames(2);
    // A popup belongs to the scene it was shown in. With another scene on top it is neither found
    // nor in the way of a tap, and it comes back when that scene is unloaded.
    EXPECT_EQ(PopupManager::GetPopup<PopupWildSkillBuyConfirm>(), nullptr);
    Happened();
    Tap("Screen/button");
    EXPECT_THAT(Happened(), ElementsAre("button"));

    Scenes::Unload("second");
    engine.Frames(10);
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::WildSkillBuyConfirm));
    // Clearing the cache removes even a popup that is on show, together with its blind. The
    // objects are gone after the next frame.
    PopupManager::ClearPopupCache();
    engine.Frames(1);
    EXPECT_EQ(PopupManager::GetPopup<PopupWildSkillBuyConfirm>(), nullptr);
    EXPECT_EQ(Scenes::FindObject("PopupWildSkillBuyConfirmBlind"), nullptr);
}

TEST_F(PopupsTest, OpensByItsTypeForThoseWhoCannotIncludeIt) {
    // Without Provide the manager does not know how to make this type, so nothing happens, not
    // even "init".
    PopupManager::Show(PopupType::WildSkillBuyConfirm, PopupWildSkillBuyConfirm::Values{.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre());
    PopupManager::Provide<PopupWildSkillBuyConfirm>();
    // An int cannot be cast to the popup's Values. The failure is logged and the popup stays
    // closed, instead of the exception reaching the caller.
    PopupManager::Show(PopupType::WildSkillBuyConfirm, 5);  // values of another popup
    EXPECT_FALSE(PopupManager::IsShowPopup());
    EXPECT_TRUE(Log::Contains("any_cast"));
    // Throws away what the failed attempt recorded. The popup it made is used again below, which
    // therefore starts at "set".
    Happened();
    PopupManager::Show(PopupType::WildSkillBuyConfirm, PopupWildSkillBuyConfirm::Values{.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre("WildSkillBuyConfirm: set a", "WildSkillBuyConfirm: show"));
}

}  // namespace
