// Opens each screen and all that can be opened there, as a player does, and looks for what is wrong with it:
// new screens and popups need no line here. With GALLERY_PICTURES=1 the pictures are kept in TEST_TMPDIR.
#include "Game.h"
#include "app/PlayerPrefs.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "lobby/gacha/show/GachaShowCoachResult.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "match/play/BattleManager.h"
#include "program/GameProgram.h"
#include "tools/DrawScene.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// Each language where there is the least room, and the other shapes once.
struct Edition {
    // Becomes part of the names of tests and pictures, so it must be unique and made of letters,
    // digits or underscores. MatchGalleryTest also finds the place of an edition by it.
    const char* Name;
    LanguageManager::LanguageCode Language;
    int Width, Height;
};
using enum LanguageManager::LanguageCode;
// The order counts: Shapes takes the first two and the last three, and DrawGalleryTest picks the
// entries 0 and 3.
constexpr Edition Editions[] = {{"Wide", Eng, 1280, 720},
                                {"Long", Jpn, 1600, 720},
                                {"NarrowEnglish", Eng, 960, 720},
                                {"NarrowKorean", Kor, 960, 720},
                                {"NarrowJapanese", Jpn, 960, 720}};

// Texts in another language than the player's: whole words of English, or letters of the others.
bool IsForeign(const std::string& text) {
    // In UTF-8 the lead bytes 0xE3 to 0xED begin the characters from U+3000 on, among them kana,
    // Chinese characters and Korean syllables. Bytes inside a character lie below 0xC0 and never
    // match. The cast is needed because char may be signed.
    if (LanguageManager::Code() == Eng)
        return std::ranges::any_of(text,
                                   [](char byte) { return uint8_t(byte) >= 0xE3 && uint8_t(byte) < 0xEE; });
    // Counts words of at least three small letters that follow each other with only blanks
    // between; two of them make the text English. A single word, such as a name or a unit, is let
    // through.
    int words = 0;
    size_t length = 0;
    // The added blank closes the last word, which would otherwise not be counted.
    for (char letter : text + " ") {
        if (letter >= 'a' && letter <= 'z') {
            length++;
        } else {
            // A blank adds a word of three letters or more and passes over shorter ones; anything
            // else, even a capital, starts again at 0. "Buy new items" gives 0 after "Buy", 1
            // after "new" and 2 after "items", while "Big Ball" never gets past 1.
            words = letter != ' ' ? 0 : length >= 3 ? words + 1 : words;
            length = 0;
        }
        if (words == 2) return true;
    }
    return false;
}

// Looks at the texts as they were drawn, so it finds the name of a key shown in place of its text
// as well as text in another language.
std::vector<std::string> FindUntranslated() {
    std::vector<std::string> faults;
    for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
        std::optional<LanguageKey> key = TryParseEnum<LanguageKey>(part.Text);
        // The text must be spelled exactly like the key and have a translation that differs from
        // it. More than one capital is asked for, so that a plain word which is also a key, like
        // "Shop", is not reported.
        bool isKey = key && EnumName(*key) == part.Text && LanguageManager::GetText(*key) != part.Text &&
                     std::ranges::count_if(part.Text, isupper) > 1;
        // What others write, names of clans, and of languages.
        bool isOfOthers = std::ranges::any_of(
            std::array{"Chat", "Clan", "Memo", "Mail", "SettingSelect"},
            [&](const char* place) { return part.Subject.find(place) != std::string::npos; });
        // The places of others are excused from the test for foreign words only; the bare name of
        // a key is a fault there, too.
        if (!part.Letters.empty() && (isKey || (!isOfOthers && IsForeign(part.Text))))
            faults.push_back(part.Subject + " \"" + part.Text + "\" is not translated");
    }
    return faults;
}

// Begin starts the game in one edition, LookAround lets an Explorer walk through it, and at each
// stop Look gathers the faults and errors. What was reported is remembered in _known, so that one
// fault seen from many places fails only once in an edition.
class GalleryTest : public GameTest {
  protected:
    GalleryTest() : GameTest(EngineOptions()) {
        // Look still reads the lines of the log and reports the errors itself.
        Log::SetQuiet(true);
        Log::Clear();
    }

    // The first call uses the program that is already running. Each later one ends it, removes its
    // folder and starts it again, so that nothing stored in one edition reaches the next.
    void Begin(const Edition& edition, bool isTester = true) {
        if (!_edition.empty()) {
            EndProgram();
            std::filesystem::remove_all(folder);
            StartProgram();
            // A fault counts anew in each edition, as it may come from the language or the shape.
            _known.clear();
        }
        _edition = edition.Name;
        Engine::Get<Display>().SetSize(edition.Width, edition.Height);
        if (isTester) SignInTester(*server, true);
        // The language is stored and also set at once, both before the first scene is loaded, so
        // that this scene is already drawn in it.
        PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, static_cast<int32_t>(edition.Language));
        LanguageManager::Init(edition.Language);
        Scenes::Load("Start");
    }
    // Everything that can be seen from a screen, or from where the game is now.
    void LookAround(std::optional<SceneType> screen = std::nullopt) {
        // The callback names the explorer that is still being built here, so it must not be called
        // before the constructor is through.
        Explorer explorer(
            [&](const std::string& popup) {
                Look(popup, explorer.LastTap());
                return false;
            },
            _route);
        screen ? explorer.Explore(*screen) : explorer.Explore();
        // A popup that the explorer could not close is a fault of its own, even if it looks right.
        for (const std::string& popup : explorer.Stuck()) ADD_FAILURE() << popup << " can't be closed";
    }
    // An empty popup means the screen itself. The tap is only there to tell in a failure how the
    // place was reached.
    void Look(const std::string& popup, const std::string& tap) {
        if (IsShown("BattleManager/rootPanel/skillCardShow")) return;  // a band over all else, for a moment
        std::string place =
            _edition + " " + EnumName(GameManager::CurrentScene()) + (popup.empty() ? "" : " " + popup);
        // Each failure below carries the place and the last tap with it.
        SCOPED_TRACE(place + ", after a tap on " + tap);
        std::vector<std::string> faults = NewFaults();
        // A fault counts only if it is seen again at each further look, up to six times with 20
        // frames between. Something that slides in from outside thus drops out, and the loop ends
        // early once nothing is left.
        for (int turn = 0; turn < 6 && !faults.empty(); turn++) {  // it may only move
            engine->Frames(20, LongFrame);
            std::vector<std::string> later = NewFaults();
            std::erase_if(faults,
                          [&](const std::string& fault) { return !std::ranges::count(later, fault); });
        }
        // What lies below a popup was looked at before.
        if (!popup.empty())
            std::erase_if(faults,
                          [](const std::string& fault) { return fault.find("Popup") == std::string::npos; });
        for (const std::string& fault : faults) {
            // Remembered by what PathOfAll makes of the fault, the same form that NewFaults
            // compares with.
            _known.insert(PathOfAll(fault));
            ADD_FAILURE() << fault;
        }
        for (const Log::Line& line : Log::Lines()) {
            if (line.Level == LogLevel::Error) ADD_FAILURE() << line.Text;
        }
        // Emptied at each look, before the early return below, so that an error is charged to the
        // place where it came up and not to later ones as well.
        Log::Clear();
        // One picture is enough for each place, but faults and errors are looked for at every
        // visit.
        if (!_pictures.insert(place).second) return;
        std::shared_ptr<Texture> picture = Engine::Get<Display>().TakePicture();
        for (int wait = 0; wait < 100 && IsBlank(*picture);
             wait++) {  // vector files are drawn beside the game
            // The steps are tiny so that the game hardly moves while the drawing catches up: 100
            // waits of 5 frames at 0.001 seconds are half a second.
            engine->Frames(5, 0.001f);
            picture = Engine::Get<Display>().TakePicture();
        }
        EXPECT_FALSE(IsBlank(*picture)) << "there is nothing to see";
        if (getenv("GALLERY_PICTURES")) picture->SavePng(testing::TempDir() + place + ".png");
    }

  private:
    // One colour, but for a few points.
    static bool IsBlank(const Texture& picture) {
        // Every eighth point in both directions is enough: a picture of 1280 by 720 gives 160 by
        // 90 samples. Two colours still count as blank, so a single shade on a background is not
        // taken for a screen.
        constexpr int Step = 8, Fewest = 3;
        std::set<Texture::Pixel> colours;
        for (int y = 0; y < picture.Height(); y += Step) {
            for (int x = 0; x < picture.Width(); x += Step) colours.insert(picture.Row(y)[x]);
        }
        return int(colours.size()) < Fewest;
    }
    std::vector<std::string> NewFaults() const {
        std::vector<std::string> faults = FindFaults(), untranslated = FindUntranslated();
        faults.insert(faults.end(), untranslated.begin(), untranslated.end());
        // Marks over the rooms leave the picture with them.
        std::erase_if(faults, [](const std::string& fault) {
            // Only the two messages about leaving the picture are dropped for these marks; other
            // faults of theirs still count.
            return fault.find("myRoomUiHud/") != std::string::npos &&
                   (fault.ends_with("runs out of the picture") || fault.ends_with("outside of the screen"));
        });
        std::erase_if(faults, [&](const std::string& fault) { return _known.contains(PathOfAll(fault)); });
        return faults;
    }

    // It lives as long as the test object, and googletest makes a new one for each test, so a
    // route is shared by the editions of one test but not between tests.
    std::shared_ptr<Explorer::Route> _route =
        std::make_shared<Explorer::Route>();  // later editions follow it
    // Empty until the first Begin, which is how Begin knows whether there is a program to start
    // again.
    std::string _edition;
    // The names of pictures begin with the edition and so need no clearing, unlike the known
    // faults.
    std::set<std::string> _known, _pictures;
};

struct Shape {
    const char* Name;
    std::span<const Edition> Editions;
};
// "Wide" covers the editions Wide and Long, and "Narrow" the three of 960 by 720.
constexpr Shape Shapes[] = {{"Wide", std::span(Editions).first(2)}, {"Narrow", std::span(Editions).last(3)}};

class ScreenGalleryTest : public GalleryTest,
                          public testing::WithParamInterface<std::tuple<SceneType, Shape>> {};

// The editions of a shape run inside one test, so that the later ones can follow the route found
// by the first.
TEST_P(ScreenGalleryTest, HasNoFaults) {
    const auto& [screen, shape] = GetParam();
    for (const Edition& edition : shape.Editions) {
        Begin(edition);
        LookAround(screen);
    }
}

class TitleGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

TEST_P(TitleGalleryTest, HasNoFaultsForSomebodyNew) {
    // Without the tester's account, the title is seen by a player whom nothing has been prepared
    // for.
    Begin(GetParam(), false);
    ASSERT_TRUE(Explorer::GoTo(SceneType::Start));
    LookAround();
}
INSTANTIATE_TEST_SUITE_P(Title, TitleGalleryTest, testing::ValuesIn(Editions),
                         [](const auto& test) { return std::string(test.param.Name); });

class MatchGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

// Each edition in another place.
TEST_P(MatchGalleryTest, HasNoFaultsUpToItsResult) {
    Begin(GetParam());
    const auto& maps = InfoManager::BattleMapInfos();
    // The names are compared as pointers. This works because the parameter is a copy of an entry
    // of Editions and keeps its pointer.
    size_t number = static_cast<size_t>(std::ranges::find(Editions, GetParam().Name, &Edition::Name) - Editions);
    // All stages get the same map, so it doesn't matter which one is played: edition 3 gets the
    // map at index 3, or starts again from the first if there are fewer. This has to be done
    // before the battle is entered.
    for (const auto& [id, stage] : InfoManager::StageInfos())
        const_cast<StageInfo&>(*stage).MapId = std::next(maps.begin(), ptrdiff_t(number % maps.Count()))->first;
    ASSERT_TRUE(Explorer::GoTo(SceneType::Battle));
    // At 0.06 seconds for each frame there is a look about every 6 seconds, and the match has to
    // be over after 720 seconds.
    constexpr int Often = 100, Limit = 12000;
    const std::string autoButton = "BattleManager/rootPanel/autoButton";
    for (int frame = 0; GameManager::CurrentScene() == SceneType::Battle; frame++) {
        ASSERT_LT(frame, Limit);
        const BattleManager* match = BattleManager::GetInstance();
        // Asked in every frame, as the match and its button may not be there yet at the beginning.
        // Without it the match would wait for a player.
        if (match && !match->IsAuto() && CanTap(autoButton)) Tap(autoButton);
        engine->Frame(0.06f);
        if (frame % Often == 0) Look("", "");
    }
    Explorer::Settle();
    EXPECT_EQ(GameManager::CurrentScene(), SceneType::BattleResult);
    LookAround();
}
INSTANTIATE_TEST_SUITE_P(Match, MatchGalleryTest, testing::ValuesIn(Editions),
                         [](const auto& test) { return std::string(test.param.Name); });

class DrawGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

TEST_P(DrawGalleryTest, HasNoFaultsFromTheDoorToTheList) {
    // The scenes loaded by name below must be defined first.
    DefineDrawScenes();
    Begin(GetParam());
    LanguageManager::UpdateExternalLanguage();
    for (std::string draw : {"draw player", "draw coach", "draw gear", "draw skills"}) {
        Scenes::Load(draw);
        engine->Frames(2);
        GachaShowManager& show = *GachaShowManager::GetInstance();
        // Each pass is ten frames of a tenth of a second. Its number goes into the name of the
        // place, so each second of the show gets its own picture.
        for (int second = 1; !show.totalResult->CanClose(); second++) {
            ASSERT_LT(second, 90);
            engine->Frames(10, 0.1f);
            Look(draw + " " + std::to_string(second), "");
            // The same taps as a player's, made only when the show waits for them or a result can
            // be closed.
            if (show.touchText->IsActive()) Tap(*show.touchArea);
            if (show.unitResult->CanClose) Tap(*show.unitResult->okBtn);
            if (show.coachResult->CanClose) Tap(*show.coachResult->okBtn);
            // Calling the handler directly passes over the test of what lies at that point. The
            // skip spares the rest of a long draw.
            if (show.currentIndexLabel->GetText() == "9 / 11" && show.skipPanel->IsActive())
                show.skipButton->Clicked.Run(*show.skipButton);  // a ball may just fly over it
        }
    }
}
// One wide edition in English and one narrow in Korean.
INSTANTIATE_TEST_SUITE_P(Draw, DrawGalleryTest, testing::Values(Editions[0], Editions[3]),
                         [](const auto& test) { return std::string(test.param.Name); });

// Goes through all members of SceneType, so a new lobby screen is tested without being listed
// here.
std::vector<SceneType> LobbyScreens() {
    std::vector<SceneType> screens;
    for (SceneType screen : EnumMembers<SceneType>()) {
        // The comparison follows the order of the enum and leaves out the lobby itself and
        // whatever stands before it.
        bool isInLobby = screen > SceneType::Lobby && SceneFlow::IsLobbyScene(screen);
        bool isGame =
            screen == SceneType::MiniGame || screen == SceneType::Battle || screen == SceneType::BattleResult;
        if (isInLobby || isGame) screens.push_back(screen);
    }
    return screens;
}
INSTANTIATE_TEST_SUITE_P(Lobby, ScreenGalleryTest,
                         testing::Combine(testing::ValuesIn(LobbyScreens()), testing::ValuesIn(Shapes)),
                         [](const auto& test) {
                             // Gives names such as LobbyFriendNarrow. They have to be unique, and
                             // googletest allows no blanks or dashes in them.
                             return EnumName(std::get<0>(test.param)) + std::get<1>(test.param).Name;
                         });

}  // namespace
}  // namespace vyr
