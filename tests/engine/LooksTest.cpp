/*
 * Checks that the name of a sprite decides how it is drawn. Some tests ask Looks what it makes of
 * a name. The others put widgets on the stage, take a picture and compare pixels, because a state
 * that is known but not drawn would help nobody. Points given to At count from the middle of the
 * screen with y upwards, while GetBlock and Press take screen pixels, where that middle is 640,
 * 360.
 */
#include "engine/widgets/Looks.h"

#include <fstream>

#include "Stage.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/look/LookArtist.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"

using namespace engine;

namespace {

struct LooksTest : Stage {
    Looks& looks = Engine::Get<Looks>();

    // The name goes to the sprite, not to its object, which is called "sprite" throughout. So what
    // is drawn comes from this name alone.
    Sprite* Show(const char* name, glm::vec2 place = {0, 0}, glm::vec2 size = {120, 60}) {
        Sprite* sprite = Make<Sprite>("sprite", nullptr, place);
        sprite->SetName(name);
        sprite->SetSize(size.x, size.y);
        return sprite;
    }
    std::vector<Texture::Pixel> PixelsOf(const std::string& name) {
        return PictureOf(name, 90, 60)->GetBlock(0, 0, 90, 60);
    }
};

TEST_F(LooksTest, TheFirstRuleThatFitsTellsStyleAndState) {
    struct Case {
        const char* Name;
        LookStyle Style;
        LookTint Tint;
        LookState State;
    };
    // The names show that endings are not simply cut off and read: "collection_bg_on" stays Plain
    // although it ends in "_on", while "SelectButtonBox" is On without any such ending. A rule
    // that fits earlier decides, so reordering rules can change these results.
    for (const Case& c :
         {Case{"ButtonCase04_Off", LookStyle::Button, LookTint::Sun, LookState::Off},
          Case{"BT_YELLOW", LookStyle::Button, LookTint::Sun, LookState::Plain},
          Case{"bt_on", LookStyle::Button, LookTint::Sun, LookState::On},
          Case{"SelectButtonBox", LookStyle::Row, LookTint::None, LookState::On},
          Case{"collection_bg_on", LookStyle::Row, LookTint::None, LookState::Plain},
          Case{"Button_Cam2", LookStyle::Square, LookTint::None, LookState::Plain},
          Case{"icon_option", LookStyle::Disc, LookTint::None, LookState::Plain},
          Case{"kit/disc:mint plus/F415", LookStyle::Disc, LookTint::Mint, LookState::Plain}}) {
        const SpriteLook& look = looks.Of(c.Name);
        EXPECT_EQ(look.Style, c.Style) << c.Name;
        EXPECT_EQ(look.Tint, c.Tint) << c.Name;
        EXPECT_EQ(look.State, c.State) << c.Name;
    }
    EXPECT_EQ(looks.Of("icon_ruby").Emoji, (Emoji{0x1F48E, 150}));
    EXPECT_EQ(looks.Of("Lock_on").Sign, U'\uF33E');
    // Text is taken out of the name: the number at the end, or the part before "_on". A name that
    // no rule knows shows its first two letters as capitals, here "SO".
    EXPECT_EQ(looks.Of("Icon_Condition_3").Text, "3");
    EXPECT_EQ(looks.Of("position_WS_on").Text, "WS");
    EXPECT_EQ(looks.Of("somethingUnknown").Text, "SO");
    EXPECT_EQ(looks.Of("").Text, "");
}

// Code shows states by names alone, so each must be seen.
TEST_F(LooksTest, StatesInNamesLookDifferent) {
    for (const char* name :
         {"ButtonCase04", "tab", "bt_01", "collection_container", "Favorite", "cha_rank_star", "auto_tex",
          "dot", "gold", "tex_storymode_bg", "CooltimeReward", "btn_time"}) {
        std::vector<Texture::Pixel> on = PixelsOf(std::string(name) + "_on"),
                                    off = PixelsOf(std::string(name) + "_off");
        EXPECT_NE(on, off) << name;
    }
    // Names from the kit tell their state by a tint after the colon or by the word after the
    // slash, and both have to change pixels too.
    EXPECT_NE(PixelsOf("kit/good people/team"), PixelsOf("kit/good:grey people/team"));
    EXPECT_NE(PixelsOf("kit/good people/team"), PixelsOf("kit/good people/rivals"));
}

TEST_F(LooksTest, BadLinesAreLoggedAndTheOthersCount) {
    std::string path = testing::TempDir() + "looks.txt";
    // The first three lines each hold one word that is not known: a style, a tint and a sign. The
    // fourth is good and must still be read after them.
    std::ofstream(path) << "a* ladder -\nb* disc:pink -\nc* good people/nobody\nzz_* word @Greeting\n";
    Log::Clear();
    Log::SetQuiet(true);
    // An instance of its own, so that these rules do not reach the Looks that other tests share.
    Looks own;
    own.Read(path);
    own.Of("kit/nothing");
    Log::SetQuiet(false);
    EXPECT_TRUE(Log::Contains(path + ":1: ") && Log::Contains(path + ":2: ") &&
                Log::Contains(path + ":3: ") && Log::Contains("kit/nothing"));
    // Three bad lines and the unknown kit name make four. A fifth would mean that the good line
    // was refused as well.
    EXPECT_EQ(Log::Count(LogLevel::Error), 4u);
    EXPECT_TRUE(own.Of("zz_1").IsTextKey || own.Of("zz_1").IsGuess);  // an older rule fits everything
}

TEST_F(LooksTest, NamesOfObjectsAreNotShown) {
    // A block of 280 by 120 around the middle of the screen, wide enough for the 200 by 60 sprite
    // below.
    auto middle = [] { return Engine::Get<Display>().TakePicture()->GetBlock(500, 300, 280, 120); };
    std::vector<Texture::Pixel> empty = middle();
    Make<Sprite>("rewardHolder")->SetSize(200, 60);
    Make<Label>("captionLabel");
    EXPECT_EQ(middle(), empty);
    // But they may tell what something is.
    Make<Sprite>("closeButton")->SetSize(60, 60);
    EXPECT_NE(middle(), empty);
}

TEST_F(LooksTest, ButtonsShowThatTheyArePressedOrTakeNoTouches) {
    Sprite* button = Show("kit/button:sun", {0, 0}, {200, 80});
    Label* caption = Make<Label>("caption", button->GetObject());
    Dress(*caption, *FindStyle("main button"));
    caption->SetText("OK");
    TouchBox* box = button->GetObject()->AddComponent<TouchBox>();
    engine.Frame(0);
    // The button is 80 high, so y = 39 lies just inside its upper edge. The point 60, 20 is on its
    // face, beside the caption. Both are read before the press to have something to compare with.
    Color edge = At(0, 39), plain = At(60, 20);

    Input& input = Engine::Get<Input>();
    input.Press(1, {640, 360});
    engine.Frame(0);
    EXPECT_EQ(At(0, 39 - 6), edge);  // it has gone down
    // The button has sunk by 6, so its old top row now shows the black behind it.
    EXPECT_EQ(At(0, 39), (Color{0, 0, 0}));
    input.Release(1);
    engine.Frame(0);
    EXPECT_EQ(At(0, 39), edge);

    box->SetEnabled(false);
    Color grey = At(60, 20);
    EXPECT_NE(grey, plain);
    // Yellow has much more red than blue, so a small difference between the two means that the
    // colour has gone.
    EXPECT_LT(std::abs(grey.r - grey.b), 0.2f);
    box->SetEnabled(true);
    EXPECT_EQ(At(60, 20), plain);
}

TEST_F(LooksTest, GreyTakesTheColoursFromAllBelow) {
    Sprite* ground = Show("kit/paper:sun", {0, 0}, {300, 200});
    Sprite* coin = Make<Sprite>("coin", ground->GetObject());
    coin->SetName("gold");
    coin->SetSize(100, 100);
    ground->SetGrey(true);
    // The coin reaches 50 to each side of the middle. The first point therefore lies on the ground
    // beside it, and the other two lie on the coin, which was never set to grey itself.
    for (glm::vec2 place : {glm::vec2(-120, 0), glm::vec2(20, 30), glm::vec2(0, 0)}) {
        Color color = At(place.x, place.y);
        // Black would pass the two comparisons below as well, so something must be visible first.
        EXPECT_GT(color.g, 0.1f);
        EXPECT_NEAR(color.r, color.b, 0.02f);
        EXPECT_NEAR(color.r, color.g, 0.02f);
    }
}

// Code swaps the ground alone: what was white on blue must be read on yellow.
TEST_F(LooksTest, LettersFollowTheirGround) {
    Sprite* row = Show("BlankButtonBox", {0, 0}, {300, 80});
    Label* name = Make<Label>("name", row->GetObject());
    name->SetDepth(1);
    name->SetSize(200, 60);
    Dress(*name, *FindStyle("name"));
    // Upright strokes, so that a single row of pixels is sure to cross both letters and ground.
    name->SetText("||||||||");
    // The darkest and the brightest red of a line through the letters.
    auto reds = [&] {
        std::vector<Texture::Pixel> line = Engine::Get<Display>().TakePicture()->GetBlock(610, 360, 60, 1);
        auto red = [](Texture::Pixel pixel) { return pixel >> 16 & 255; };
        // The smallest and largest are chosen by red but come back as whole pixels, hence red is
        // applied to them once more.
        auto [least, most] = std::ranges::minmax(line, {}, red);
        return std::pair(red(least), red(most));
    };
    EXPECT_GT(reds().second, 230u);
    // The label is not touched here. Its letters turn from light to dark only because the sprite
    // below it got another name.
    row->SetName("SelectButtonBox");
    EXPECT_LT(reds().first, 70u);
    name->SetColor({1, 0, 0});  // what code decides stays
    // Red letters on yellow leave no pixel with little red. Had the dark letters stayed, the least
    // would still be below 70.
    EXPECT_GT(reds().first, 230u);
}

// Beside the window, and only where there is more than it shows.
TEST_F(LooksTest, ListsHaveABar) {
    Object* list = Object::Create("list");
    list->AddComponent<Panel>()->SetClipRegion({0, 0}, {200, 200});
    ScrollView* view = list->AddComponent<ScrollView>();
    for (int i = 0; i < 4; i++) {
        // The rows lie at 50, -50, -150 and -250, each 100 high. The first two fill the window
        // from 100 to -100 exactly, so there is no bar until the others are switched on.
        Sprite* row = Make<Sprite>("row", list, {0, 50 - 100 * float(i)});
        row->SetName("kit/row");
        row->SetSize(200, 100);
        row->SetActive(i < 2);
    }
    engine.Frame(0);
    EXPECT_EQ(At(106, 50), (Color{0, 0, 0}));
    for (Object* row : list->Children()) row->SetActive(true);
    // At x = 106 we are just right of the window. Four rows are twice what it shows, so the thumb
    // takes half of the track: the upper half now, the lower one after moving by 200.
    Color thumb = At(106, 50), track = At(106, -50);
    EXPECT_GT(thumb.b, track.b + 0.3f);
    view->MoveBy({0, 200, 0});
    EXPECT_EQ(At(106, -50), thumb);
    EXPECT_EQ(At(106, 50), track);
}

TEST_F(LooksTest, StylesHaveNames) {
    EXPECT_EQ(FindStyle("main button")->Ground, "kit/button:sun");
    EXPECT_EQ(FindStyle("button big mint")->Ground, "kit/button:big:mint");
    EXPECT_EQ(FindStyle("popup head")->Ground, "kit/popuphead");
    EXPECT_EQ(FindStyle("text soft")->Ground, "");
    // One unknown word makes the whole name fail; it is not skipped.
    EXPECT_EQ(FindStyle("button wet"), std::nullopt);
    EXPECT_EQ(FindStyle(""), std::nullopt);
    for (const char* name :
         {"tool",   "close",   "tab chosen", "pill",  "row off", "card",      "panel",    "popup",
          "header", "menu",    "glass",      "paper", "well",    "tag coral", "new",      "count",
          "toast",  "tooltip", "field",      "tile",  "slot",    "check on",  "currency", "stripe",
          "line",   "scroll",  "gym",        "dim",   "speech",  "pager"}) {
        std::optional<Style> style = FindStyle(name);
        ASSERT_TRUE(style) << name;
        // A guess would mean that the style names a ground for which there is no rule.
        EXPECT_FALSE(looks.Of(style->Ground).IsGuess) << name;
    }
}

}  // namespace
