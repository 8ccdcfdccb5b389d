#include "ui/popup/PopupManager.h"

#include <gmock/gmock.h>
#include "Interface.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/popup/PopupBlind.h"

using namespace vyr;

namespace vyr {

// What happens to all popups of these tests, in its order.
static std::vector<std::string> happened;

class PopupNotice : public PopupBase {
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
        if (std::function<void()> closed = std::exchange(_closed, nullptr)) closed();
    }

  private:
    void Note(const std::string& what) const {
        happened.push_back(std::string(GetType().Name.substr(5)) + ": " + what);
    }
    std::function<void()> _closed;
    Child<Label> NAMED(textLabel);
    Click NAMED(closeButton, &PopupNotice::Close);
};
class PopupChat : public PopupNotice {
  public:
    bool IsShowBlind() const override { return false; }
};
// Has to fetch something first.
class PopupItemGet : public PopupNotice {
  public:
    static inline std::function<void(bool)> end;
    void CheckSteps(std::function<void(bool)> checked) override { end = std::move(checked); }
};

}  // namespace vyr
COMPONENT(vyr::PopupNotice)
COMPONENT(vyr::PopupChat)
COMPONENT(vyr::PopupItemGet)

namespace {

using testing::ElementsAre;

struct PopupsTest : InterfaceTest {
    PopupsTest() {
        Log::SetQuiet(true);
        happened.clear();
        PopupItemGet::end = nullptr;
    }
    ~PopupsTest() override { PopupItemGet::end = nullptr; }
    std::vector<std::string> Happened() { return std::exchange(happened, {}); }
};

TEST_F(PopupsTest, ShowsInsideTheCallAndIsKept) {
    PopupManager::Show<PopupNotice>({.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre("Notice: init", "Notice: set a", "Notice: show"));
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::Notice));
    engine.Frames(30);
    EXPECT_THAT(Happened(), ElementsAre("Notice: complete"));

    Tap("PopupNotice/closeButton");
    engine.Frames(30);
    EXPECT_THAT(Happened(), ElementsAre("Notice: close", "Notice: gone"));
    EXPECT_FALSE(PopupManager::IsShowPopup());

    PopupNotice* kept = PopupManager::GetPopup<PopupNotice>();
    PopupManager::Show<PopupNotice>({.text = "b"});
    EXPECT_EQ(PopupManager::GetPopup<PopupNotice>(), kept);
    EXPECT_THAT(Happened(), ElementsAre("Notice: set b", "Notice: show"));
}

TEST_F(PopupsTest, OpensOneAfterTheOther) {
    PopupManager::Show<PopupNotice>({.text = "a"});
    PopupManager::ShowAddPopup<PopupChat>({.text = "b"});
    engine.Frames(30);
    Happened();
    PopupManager::Show<PopupItemGet>({.text = "c"});
    EXPECT_THAT(Happened(), ElementsAre("ItemGet: init"));
    PopupItemGet::end(true);
    engine.Frames(60);
    EXPECT_THAT(Happened(), ElementsAre("Chat: close", "Chat: gone", "Notice: close", "Notice: gone",
                                        "ItemGet: set c", "ItemGet: show", "ItemGet: complete"));

    PopupManager::Show<PopupChat>({.text = "d"});
    PopupManager::Show<PopupNotice>({.text = "e"});
    engine.Frames(90);
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::Notice));
    EXPECT_FALSE(PopupManager::IsShowPopup(PopupType::Chat));
}

TEST_F(PopupsTest, StaysClosedWhenItsStepsFail) {
    PopupManager::Show<PopupItemGet>({.text = "a"});
    PopupItemGet::end(false);
    engine.Frames(10);
    EXPECT_FALSE(PopupManager::IsShowPopup());

    PopupManager::Show<PopupItemGet>({.text = "b"});
    PopupItemGet::end = nullptr;  // whoever fetched it has gone
    engine.Frames(10);
    EXPECT_FALSE(PopupManager::IsShowPopup());
}

TEST_F(PopupsTest, ATouchBesideClosesOnlyTheTopmost) {
    PopupManager::Show<PopupNotice>({.text = "a"});
    PopupManager::ShowAddPopup<PopupItemGet>({.text = "b"});
    PopupItemGet::end(true);
    engine.Frames(30);
    EXPECT_THROW(Tap("PopupNotice/closeButton"), ArgumentError);
    Tap("PopupItemGetBlind");
    engine.Frames(30);
    EXPECT_FALSE(PopupManager::IsShowPopup(PopupType::ItemGet));
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::Notice));
    Tap("PopupNotice/closeButton");
}

// As the banners of the home screen do.
TEST_F(PopupsTest, MayShowItselfAgainWhenItHasGone) {
    PopupManager::Show<PopupNotice>(
        {.text = "first", .closed = [] { PopupManager::Show<PopupNotice>({.text = "second"}); }});
    engine.Frames(30);
    Happened();
    Tap("PopupNotice/closeButton");
    engine.Frames(60);
    EXPECT_THAT(Happened(), ElementsAre("Notice: close", "Notice: gone", "Notice: set second", "Notice: show",
                                        "Notice: complete"));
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
    camera->GetObject()->KeepAcrossScenes();
    Scenes::Load("first");
    PopupManager::Show<PopupNotice>({.text = "a"});
    engine.Frames(30);
    Scenes::LoadOnTop("second");
    engine.Frames(2);
    EXPECT_EQ(PopupManager::GetPopup<PopupNotice>(), nullptr);
    Happened();
    Tap("Screen/button");
    EXPECT_THAT(Happened(), ElementsAre("button"));

    Scenes::Unload("second");
    engine.Frames(10);
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::Notice));
    Tap("PopupNotice/closeButton");
    PopupManager::ClearPopupCache();
    EXPECT_EQ(PopupManager::GetPopup<PopupNotice>(), nullptr);
}

TEST_F(PopupsTest, OpensByItsTypeForThoseWhoCannotIncludeIt) {
    PopupManager::Show(PopupType::Notice, PopupNotice::Values{.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre());
    PopupManager::Provide<PopupNotice>();
    Log::Clear();
    PopupManager::Show(PopupType::Notice, 5);  // values of another popup
    EXPECT_FALSE(PopupManager::IsShowPopup());
    EXPECT_EQ(Log::Count(LogLevel::Error), 1u);
    Happened();
    PopupManager::Show(PopupType::Notice, PopupNotice::Values{.text = "a"});
    EXPECT_THAT(Happened(), ElementsAre("Notice: set a", "Notice: show"));
}

}  // namespace
