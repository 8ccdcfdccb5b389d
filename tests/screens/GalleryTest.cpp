// Opens each screen and all that can be opened there, as a player does, and looks for what is wrong with it:
// new screens and popups need no line here. The release build saves the pictures.
#include "Game.h"
#include "app/PlayerPrefs.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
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
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleManager.h"
#include "program/GameProgram.h"
#include "tools/DrawScene.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

#if __has_feature(address_sanitizer)
constexpr bool SavesPictures = false;
#else
constexpr bool SavesPictures = true;
#endif

// Each language where there is the least room, and the other shapes once.
struct Edition {
    const char* Name;
    LanguageManager::LanguageCode Language;
    int Width, Height;
};
using enum LanguageManager::LanguageCode;
constexpr Edition Editions[] = {{"Wide", Eng, 1280, 720},
                                {"Long", Kor, 1600, 720},
                                {"NarrowEnglish", Eng, 960, 720},
                                {"NarrowKorean", Kor, 960, 720},
                                {"NarrowJapanese", Jpn, 960, 720}};

class GalleryTest : public GameTest {
  protected:
    GalleryTest() : GameTest(EngineOptions()) {
        Log::SetQuiet(true);
        Log::Clear();
    }

    void Begin(const Edition& edition, bool isTester = true) {
        _edition = edition.Name;
        Engine::Get<Display>().SetSize(edition.Width, edition.Height);
        if (isTester) SignInTester(*server, true);
        PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, static_cast<int32_t>(edition.Language));
        LanguageManager::Init(edition.Language);
        Scenes::Load("Start");
    }
    // Everything that can be seen from where the game is now.
    void LookAround() {
        Explorer explorer([&](const std::string& popup) {
            Look(popup, explorer.LastTap());
            return false;
        });
        explorer.Explore();
    }
    void Look(const std::string& popup, const std::string& tap) {
        if (IsShown("BattleManager/rootPanel/skillCardShow")) return;  // a band over all else, for a moment
        std::string place = EnumName(GameManager::CurrentScene()) + (popup.empty() ? "" : " " + popup);
        SCOPED_TRACE(place + ", after a tap on " + tap);
        std::vector<std::string> faults = NewFaults();
        for (int turn = 0; turn < 6 && !faults.empty(); turn++) {  // it may only move
            engine->Frames(20, LongFrame);
            std::vector<std::string> later = NewFaults();
            std::erase_if(faults,
                          [&](const std::string& fault) { return !std::ranges::count(later, fault); });
        }
        for (const std::string& fault : faults) {
            _known.insert(PathOfAll(fault));
            ADD_FAILURE() << fault;
        }
        for (const Log::Line& line : Log::Lines()) {
            if (line.Level == LogLevel::Error) ADD_FAILURE() << line.Text;
        }
        Log::Clear();
        if (!_pictures.insert(place).second) return;
        std::shared_ptr<Texture> picture = Engine::Get<Display>().TakePicture();
        for (int wait = 0; wait < 100 && IsBlank(*picture);
             wait++) {  // vector files are drawn beside the game
            engine->Frames(5, 0.001f);
            picture = Engine::Get<Display>().TakePicture();
        }
        EXPECT_FALSE(IsBlank(*picture)) << "there is nothing to see";
        if (SavesPictures) picture->SavePng(testing::TempDir() + _edition + " " + place + ".png");
    }

  private:
    // One colour, but for a few points.
    static bool IsBlank(const Texture& picture) {
        constexpr int Step = 8, Fewest = 3;
        std::set<Texture::Pixel> colours;
        for (int y = 0; y < picture.Height(); y += Step) {
            for (int x = 0; x < picture.Width(); x += Step) colours.insert(picture.Row(y)[x]);
        }
        return int(colours.size()) < Fewest;
    }
    std::vector<std::string> NewFaults() const {
        std::vector<std::string> faults = FindFaults();
        std::erase_if(faults, [&](const std::string& fault) { return _known.contains(PathOfAll(fault)); });
        return faults;
    }

    std::string _edition;
    std::set<std::string> _known, _pictures;
};

class ScreenGalleryTest : public GalleryTest,
                          public testing::WithParamInterface<std::tuple<SceneType, Edition>> {};

TEST_P(ScreenGalleryTest, HasNoFaults) {
    const auto& [screen, edition] = GetParam();
    Begin(edition);
    ASSERT_TRUE(Explorer::GoTo(screen));
    LookAround();
}

class TitleGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

TEST_P(TitleGalleryTest, HasNoFaultsForSomebodyNew) {
    Begin(GetParam(), false);
    ASSERT_TRUE(Explorer::GoTo(SceneType::Start));
    LookAround();
    ASSERT_TRUE(Explorer::GoTo(SceneType::Start));
    Tap("StartManager/signIn/agreeToggle");  // without that nobody comes in
    LookAround();
}
INSTANTIATE_TEST_SUITE_P(Title, TitleGalleryTest, testing::ValuesIn(Editions),
                         [](const auto& test) { return std::string(test.param.Name); });

class MatchGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

TEST_P(MatchGalleryTest, HasNoFaultsUpToItsResult) {
    Begin(GetParam());
    ASSERT_TRUE(Explorer::GoTo(SceneType::Battle));
    LookAround();
    ASSERT_TRUE(Explorer::GoTo(SceneType::Battle));
    constexpr int Often = 100, Limit = 12000;
    const std::string autoButton = "BattleManager/rootPanel/autoButton";
    for (int frame = 0; GameManager::CurrentScene() == SceneType::Battle; frame++) {
        ASSERT_LT(frame, Limit);
        const BattleManager* match = BattleManager::GetInstance();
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

// On the way into a stage that can also be played by itself, to opponents, and in a friend's room.
class SquadGalleryTest : public GalleryTest,
                         public testing::WithParamInterface<std::tuple<BattleType, Edition>> {};

TEST_P(SquadGalleryTest, HasNoFaultsBeforeAMatch) {
    constexpr int32_t WonWithAllStars = 110203;
    const auto& [type, edition] = GetParam();
    Begin(edition);
    bool isStage = type == BattleType::Story, isInRoom = type == BattleType::FriendPvp;
    ASSERT_TRUE(Explorer::GoTo(isInRoom ? SceneType::LobbyGameRoom : SceneType::LobbyHome));
    SceneLobbySquadArg arg{.InitBattleType = type,
                           .StageInfoData = isStage ? InfoManager::StageInfos().At(WonWithAllStars) : nullptr};
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, arg);
    Explorer::Settle();
    LookAround();
}
INSTANTIATE_TEST_SUITE_P(Squad, SquadGalleryTest,
                         testing::Combine(testing::Values(BattleType::Story, BattleType::Pvp,
                                                          BattleType::RealPvp, BattleType::FriendPvp),
                                          testing::ValuesIn(Editions)),
                         [](const auto& test) {
                             return EnumName(std::get<0>(test.param)) + std::get<1>(test.param).Name;
                         });

class DrawGalleryTest : public GalleryTest, public testing::WithParamInterface<Edition> {};

TEST_P(DrawGalleryTest, HasNoFaultsFromTheDoorToTheList) {
    DefineDrawScenes();
    Begin(GetParam());
    LanguageManager::UpdateExternalLanguage();
    for (std::string draw : {"draw player", "draw coach", "draw gear", "draw skills"}) {
        Scenes::Load(draw);
        engine->Frames(2);
        GachaShowManager& show = *GachaShowManager::GetInstance();
        for (int second = 1; !show.totalResult->CanClose(); second++) {
            ASSERT_LT(second, 90);
            engine->Frames(10, 0.1f);
            Look(draw + " " + std::to_string(second), "");
            if (show.touchText->IsActive()) Tap(*show.touchArea);
            if (show.unitResult->CanClose) Tap(*show.unitResult->okBtn);
            if (show.coachResult->CanClose) Tap(*show.coachResult->okBtn);
            if (show.currentIndexLabel->GetText() == "9 / 11" && show.skipPanel->IsActive())
                show.skipButton->Clicked.Run(*show.skipButton);  // a ball may just fly over it
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Draw, DrawGalleryTest, testing::Values(Editions[0], Editions[3]),
                         [](const auto& test) { return std::string(test.param.Name); });

std::vector<SceneType> LobbyScreens() {
    std::vector<SceneType> screens;
    for (SceneType screen : EnumMembers<SceneType>()) {
        bool isInLobby = screen > SceneType::Lobby && SceneFlow::IsLobbyScene(screen);
        if (isInLobby || screen == SceneType::MiniGame) screens.push_back(screen);
    }
    return screens;
}
INSTANTIATE_TEST_SUITE_P(Lobby, ScreenGalleryTest,
                         testing::Combine(testing::ValuesIn(LobbyScreens()), testing::ValuesIn(Editions)),
                         [](const auto& test) {
                             return EnumName(std::get<0>(test.param)) + std::get<1>(test.param).Name;
                         });

}  // namespace
}  // namespace vyr
