/*
 * Drives the game from its title screen into the lobby and back, and checks what is stored of the
 * account, what the title shows, how a lost connection heals and how lobby screens stack. A test
 * acts through Tap or a direct call and then waits with Until, because the result comes only some
 * frames later. The server is an object within the test's reach, so a test can have it refuse a
 * packet, close a connection or delete an account and watch how the client copes. What the client
 * has stored outlives StartProgram and RestartGame, and that decides whether the title offers
 * signIn or startButton.
 */
#include "Game.h"
#include "app/Account.h"
#include "app/PlayerPrefs.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "core/common/Socket.h"
#include "data/enums/LanguageKey.h"
#include "data/records/NoticeInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextInput.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/packets/ServerPackets.h"
#include "program/GameProgram.h"
#include "server/WebService.h"
#include "tools/Explorer.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

class StartTest : public GameTest {
  protected:
    // Neither lookup is checked, so the object must exist and carry a TextInput. Callers therefore
    // wait for the popup before they write.
    static void Write(std::string_view path, std::string_view text) {
        Scenes::FindObject(path)->GetComponent<TextInput>()->SetValue(text);
    }
    // Needs a title that offers signIn, so no account may be stored yet. It returns only once the
    // lobby is the current scene, so callers can use MyPlayer at once.
    void SignInAsGuest(const std::string& name) {
        GoToTitle();
        Tap("StartManager/signIn/agreeToggle");
        Tap("StartManager/signIn/guestButton");
        Until([] { return IsShown("PopupCreateAccount"); });
        Frames(200);  // it has opened
        Write("PopupCreateAccount/nameInput", name);
        Tap("PopupCreateAccount/okButton");
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
};

TEST_F(StartTest, AGuestSignsInOnceAndIsKnownAfterwards) {
    SignInAsGuest("Mina");
    uint32_t id = GameManager::MyPlayerId();
    EXPECT_EQ(GameManager::MyPlayer()->Name, "Mina");

    // The second start must offer startButton instead of signIn, and the equal id shows that no
    // second account was made.
    StartProgram();
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(GameManager::MyPlayerId(), id);
}

// Its only key would be lost.
TEST_F(StartTest, AnAccountThatCannotBeStoredIsNotBegun) {
    GoToTitle();
    Tap("StartManager/signIn/agreeToggle");
    Tap("StartManager/signIn/guestButton");
    Until([] { return IsShown("PopupCreateAccount"); });
    Frames(200);
    Write("PopupCreateAccount/nameInput", "Mina");
    // A file cannot be written where a directory of the same name stands, and the child inside
    // keeps a plain remove from clearing it, since that takes only empty directories.
    std::filesystem::create_directories(folder / "settings.new" / "in the way");
    Tap("PopupCreateAccount/okButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    EXPECT_EQ(Account::Stored().Id, 0u);
    // The obstacle goes before the second try. The name is not written again, so the popup has to
    // keep it through the failure.
    std::filesystem::remove_all(folder / "settings.new");
    Frames(200);
    Tap("PopupMessage/okButton");
    Until([] { return CanTap("PopupCreateAccount/okButton"); });
    Tap("PopupCreateAccount/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(StartTest, IsSilentWhileItIsMinimised) {
    // The volume must be above zero here, or the last check could not tell sound that came back
    // from sound that stayed off.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::SettingSfx, 0.5f);
    Input& input = Engine::Get<Input>();
    input.BackgroundChanged.Run(true);
    EXPECT_EQ(SoundManager::FinalSfxVolume(), 0);
    input.BackgroundChanged.Run(false);
    EXPECT_GT(SoundManager::FinalSfxVolume(), 0);
}

TEST_F(StartTest, TheGameCanRestartFromAnyScreenAgainAndAgain) {
    GoToLobby();
    for (int i = 0; i < 10; i++) {
        // Even rounds restart from the lobby's home, odd ones with LobbyFriend on top, five of
        // each. LobbyManager is fetched anew each time because a restart leaves no instance
        // behind.
        if (i % 2) {
            LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
            Until([] { return IsCurrent(SceneType::LobbyFriend); });
        }
        GameManager::RestartGame();
        engine->Frame(1);  // whatever the screens do each second is due
        Until([] { return IsShown("StartManager/startButton"); });
        EXPECT_EQ(GameManager::MyPlayer(), nullptr);
        EXPECT_EQ(LobbyManager::GetInstance(), nullptr);
        Tap("StartManager/startButton");
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
}

TEST_F(StartTest, AnAccountThatIsGoneLeavesAWayToStartAnew) {
    GoToLobby();
    // Only the server forgets the account. The client still has its id, so the title offers
    // startButton as usual and the loss shows only after that tap.
    server->Accounts().Delete(GameManager::MyPlayerId());
    GameManager::RestartGame();
    Until([] { return IsShown("StartManager/startButton"); });
    Tap("StartManager/startButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(200);
    Tap("PopupMessage/okButton");
    Until([] { return IsShown("StartManager/signIn"); });
    EXPECT_EQ(Account::Stored().Id, 0u);
}

// The schedule is known from the last visit; the first frame is yet to come.
TEST_F(StartTest, ASeasonsFirstWeekHasATitlePictureOfItsOwn) {
    ResponseTitleImageSchedule schedule;
    schedule.Schedules.push_back(std::make_shared<TitleImageScheduleInstance>());
    TitleImageScheduleInstance& week = *schedule.Schedules.back();
    week.TitleImageId = 1;
    week.StartDate = DateTime(2026, 3, 1);
    week.EndDate = DateTime(2026, 3, 8);
    for (bool isNow : {true, false}) {
        // The test's clock has to stand between the two end dates: with the 8th the week still
        // runs, with the 3rd it is over. The schedule holds a pointer to the same week, so the new
        // date is in the next ToJson.
        if (!isNow) week.EndDate = DateTime(2026, 3, 3);
        GameManager::SetLocalValue(PlayerPrefKey::TitleImgList, ToJson(schedule));
        StartProgram();
        GoToTitle();
        EXPECT_EQ(IsShown("StartManager/titleImage"), isNow);
        EXPECT_EQ(IsShown("StartManager/paper"), !isNow) << "the picture has petals";
    }
}

// Whatever kind they are of.
TEST_F(StartTest, TheTitleShowsTheNoticesThatThereAre) {
    GoToTitle();
    auto all = GameManager::NoticeList();
    for (int8_t category : {1, 2}) {
        // Each round filters a fresh copy, so the second category is not lost with the first. The
        // list needs at least one notice of either category, as front() is read below.
        auto some = all;
        std::erase_if(some, [=](const auto& notice) { return notice->Category != category; });
        GameManager::SetNotice(some);
        Tap("StartManager/noticeButton");
        Until([] { return CanTap("PopupNotice/closeButton"); });
        Frames(200);  // it has opened
        EXPECT_EQ(TextOf("PopupNotice/detailObj/detailTitleLabel"), some.front()->Title);
        Tap("PopupNotice/closeButton");
        // The popup must be gone before the next round, or its CanTap could be met by the old one.
        Until([] { return !IsShown("PopupNotice"); });
    }
}

// It has no second way to the game.
TEST_F(StartTest, WhatComesWithTheLoginIsAskedForAgain) {
    // One refusal only. The extras can be there in the lobby only if the client asked a second
    // time.
    server->RefuseNext(PacketType::AccountLoginGetExtra, ResultCode::TimeError);
    GoToLobby();
    EXPECT_TRUE(GameManager::MyPlayer()->IsLoginGetExtra);
    EXPECT_FALSE(GameManager::MyPlayer()->ActEventScheduleList.empty());
}

TEST_F(StartTest, TheExplorerGoesRoundATitleThatCantGoOn) {
    SignInTester(*server);
    server->RefuseNext(PacketType::AccountLogin, ResultCode::StateError);
    EXPECT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
}

// ---- the connection ----

TEST_F(StartTest, WhileTheGameIsClosedTheTitleTellsUntilWhen) {
    DateTime now = Clock::UtcNow().ToLocalTime();
    // The closure spans the present moment: at 14:20 it runs from 13:20 to 15:20, and the message
    // must contain 15:20 in local time.
    server->Web().CloseGame(now.AddHours(-1), now.AddHours(1));
    Scenes::Load("Start");
    Until([] { return CanTap("PopupMessage/okButton"); });
    EXPECT_NE(TextOf("PopupMessage/textLabel").find(now.AddHours(1).Format("HH:mm")), std::string::npos);
    // Empty dates open the game again. This comes before the tap on okButton, so the next attempt
    // gets through to signIn.
    server->Web().CloseGame({}, {});
    Frames(60);
    Tap("PopupMessage/okButton");
    Until([] { return IsShown("StartManager/signIn"); });
}

TEST_F(StartTest, ALostConnectionComesBackUnderTheOpenScreen) {
    GoToLobby();
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    // Kept for its address only and never read through, since the new login puts another player
    // object in its place.
    const ClientPlayerInstance* before = GameManager::MyPlayer();
    server->FindPeer(GameManager::MyPlayerId())->Close();
    // The loss has to be seen first. Without this wait the next one would pass at once on the
    // login that is still complete.
    Until([] { return !SignManager::IsLoginComplete(); });
    Until([] { return SignManager::IsLoginComplete(); });
    EXPECT_NE(GameManager::MyPlayer(), before);
    EXPECT_TRUE(IsCurrent(SceneType::LobbyFriend));
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    Frames(50);
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(StartTest, WithoutANetworkThereIsAlwaysAButton) {
    GoToLobby();
    Device& device = Engine::Get<Device>();
    device.SetOnline(false);
    server->FindPeer(GameManager::MyPlayerId())->Close();
    for (int i = 0; i < 3; i++) {  // each restart ends in the next message
        Until([] { return IsShown("PopupMessage/okButton"); }, LongFrame);
        Frames(200);
        // Rounds 0 and 1 stay offline and lead to another message. In the last round the network
        // is back just before the tap, so that restart reaches the title.
        if (i == 2) device.SetOnline(true);
        Tap("PopupMessage/okButton");
        Until([] { return !IsShown("PopupMessage/okButton"); });
    }
    Until([] { return IsShown("StartManager/startButton"); });
    Tap("StartManager/startButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

// It hangs up where the greeting should be answered.
TEST_F(StartTest, AServerOfAnotherVersionAsksForAnUpdate) {
    Socket other = Socket::Listen(NetAddress::Loopback(0));
    // Port 0 lets the system pick a free port for the other socket. The usual web answer is kept
    // except that the game port's first occurrence becomes that port, which sends the client to
    // the wrong listener; an answer without the port passes unchanged.
    server->OnWeb("/api/values", [&](const std::string& text) {
        std::string answer = server->Web().Answer(text), port = std::to_string(server->GamePort());
        size_t place = answer.find(port);
        if (place != std::string::npos) answer.replace(place, port.size(), std::to_string(other.LocalPort()));
        return answer;
    });
    SignInTester(*server);
    GoToTitle();
    Tap("StartManager/startButton");
    // The client may connect at any frame, so each poll tries to accept before it looks for the
    // message.
    Until([&] {
        other.Accept();  // and closes at once
        return IsShown("PopupMessage/okButton");
    });
    EXPECT_EQ(TextOf("PopupMessage/textLabel"), LanguageManager::GetText(LanguageKey::CompulsoryUpdate));
}

// ---- the lobby's screens ----

TEST_F(StartTest, ScreensLieOnEachOtherAndGoAgain) {
    GoToLobby();
    LobbyManager& lobby = *LobbyManager::GetInstance();
    using Scenes = std::vector<SceneType>;
    int refreshed = 0;

    // The callback outlives the screen it was given with: replacing LobbyFriend runs it once, and
    // going back from its successor runs it again, hence 1 and then 2. The depth counts the
    // screens above the lowest, so two open screens give 1.
    lobby.AddLobbyScene(SceneType::LobbyFriend, {}, [&] { refreshed++; });
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    EXPECT_EQ(lobby.OpenScenes(), (Scenes{SceneType::LobbyHome, SceneType::LobbyFriend}));
    EXPECT_EQ(GameManager::CurrentSceneDepth(), 1);

    lobby.ReplaceLobbyScene(SceneType::LobbyLevelReward);
    Until([] { return IsCurrent(SceneType::LobbyLevelReward); });
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(lobby.OpenScenes(), (Scenes{SceneType::LobbyHome, SceneType::LobbyLevelReward}));

    lobby.ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(refreshed, 2);
    EXPECT_EQ(lobby.OpenScenes(), Scenes{SceneType::LobbyHome});
    EXPECT_EQ(GameManager::CurrentSceneDepth(), 0);
}

TEST_F(StartTest, AScreenThatIsOpenAlreadyBecomesTheTopOne) {
    GoToLobby();
    LobbyManager& lobby = *LobbyManager::GetInstance();
    for (SceneType scene : {SceneType::LobbyFriend, SceneType::LobbyLevelReward, SceneType::LobbyFriend}) {
        lobby.AddLobbyScene(scene);
        Until([scene] { return IsCurrent(scene); });
    }
    // Home, Friend, LevelReward are open when Friend is added again. It moves to the top instead
    // of opening twice, and Home is no longer in the list.
    EXPECT_EQ(lobby.OpenScenes(), (std::vector{SceneType::LobbyLevelReward, SceneType::LobbyFriend}));
    lobby.ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyLevelReward); });
    lobby.ClickBackBtn();  // nothing lies below it any more
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

}  // namespace
}  // namespace vyr
