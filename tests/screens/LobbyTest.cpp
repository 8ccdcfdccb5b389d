/*
 * Runs the lobby and checks the shell around its screens: the stack of open screens and the
 * callbacks waiting for their end, the menus, the quest boards, the display of gains and level
 * ups, and the change of day. A change of screen is spread over many frames, so the tests ask for
 * one, wait with Until for it to be current, and only then read the stack or the texts. Some tests
 * write to the player directly and then announce it through PlayerNews or ShowGetProperty, so that
 * the interface takes notice.
 */
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/PropertyInstance.h"
#include "data/records/QuestInstance.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Camera.h"
#include "lobby/shell/LobbyGetProperty.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyMainMenuBtn.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyPropertyBar.h"
#include "lobby/shell/LobbyScene.h"
#include "net/NetworkManager.h"
#include "story/player/DialogueManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

class LobbyTest : public GameTest {
  protected:
    using List = std::vector<SceneType>;

    static LobbyManager& Lobby() { return *LobbyManager::GetInstance(); }
    // Puts the screen on top of those already open, so two calls in a row leave the first one
    // beneath the second.
    void Open(SceneType scene) {
        Lobby().AddLobbyScene(scene);
        Until([scene] { return IsCurrent(scene); });
        Frames(100);  // the cover has gone
    }
    // A screen can be current while the cover of the change still hides it or the lock still
    // holds. Both must be gone before a tap can count on reaching it.
    static bool IsFree() {
        return !FrontUiManager::IsScreenLocked() && !FrontUiManager::GetInstance()->sceneChange->IsShow();
    }
    static std::string GoldText() { return Lobby().propertyBar->goldLabel->GetText(); }
};

// ---- the stack of screens ----

TEST_F(LobbyTest, TheCurrentScreenAddedOnceMoreTakesItsOwnPlace) {
    GoToLobby();
    // Expected to reach 2 although it is handed over once: the end of the first screen and the end
    // of its replacement both count, and the replacement is added without a callback of its own.
    int back = 0;
    Lobby().AddLobbyScene(SceneType::LobbyFriend, {}, [&] { back++; });
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    // The Ref turns false when its screen is gone. The scene type is the same before and after, so
    // waiting for the type alone would be satisfied at once by the old screen.
    Ref<LobbyScene> first = Lobby().GetCurrentLobbyScene();

    Lobby().AddLobbyScene(SceneType::LobbyFriend);
    Until([&] { return !first && IsCurrent(SceneType::LobbyFriend); });
    EXPECT_EQ(Lobby().OpenScenes(), (List{SceneType::LobbyHome, SceneType::LobbyFriend}));
    // The depth counts the screens above home. It stays at 1, so a single tap on the back button
    // leads home.
    EXPECT_EQ(GameManager::CurrentSceneDepth(), 1);
    Frames(100);
    Tap("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(back, 2);
}

// Whoever opened the screen hears of its end, whatever was opened and closed on it meanwhile.
TEST_F(LobbyTest, AReplacedScreenHandsOnWhoWaitsForItsEnd) {
    GoToLobby();
    // One counter for whoever waits for the friend screen and one for whoever waits for the
    // inventory opened on top of it.
    int home = 0, friends = 0;
    Lobby().AddLobbyScene(SceneType::LobbyFriend, {}, [&] { home++; });
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    Lobby().AddLobbyScene(SceneType::LobbyMyInven, {}, [&] { friends++; });
    Until([] { return IsCurrent(SceneType::LobbyMyInven); });
    Lobby().LeaveLobbyScene(SceneType::LobbyMyInven);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    EXPECT_EQ(friends, 1);

    Lobby().ReplaceLobbyScene(SceneType::LobbyQuest);
    Until([] { return IsCurrent(SceneType::LobbyQuest); });
    EXPECT_EQ(Lobby().OpenScenes(), (List{SceneType::LobbyHome, SceneType::LobbyQuest}));
    // The replacement itself may already have called the callback, so only the further call when
    // the quest screen ends is counted.
    int before = home;
    Lobby().LeaveLobbyScene(SceneType::LobbyQuest);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(home, before + 1);
    // The inventory's end was reported when it closed, and the later changes beneath it must not
    // report it again.
    EXPECT_EQ(friends, 1);
}

TEST_F(LobbyTest, AScreenThatOpensBehindAShowHasItsRoom) {
    GoToLobby();
    auto* camera = Scenes::FindObject("LobbyManager/interfaceCamera")->GetComponent<Camera>();
    // The interface camera is switched off while the screen opens, as when a show hides the lobby.
    // Nothing is compared afterwards: the test is that Open gets through in that state.
    camera->SetEnabled(false);
    Open(SceneType::LobbyCharacterFanClub);
    camera->SetEnabled(true);
}

TEST_F(LobbyTest, InAWiderWindowTheHallStandsBesideAGround) {
    GoToLobby();
    Open(SceneType::LobbyGameTournament);
    const Panel& hall = *Scenes::FindObject("LobbyManager/hallPanel")->GetComponent<Panel>();
    EXPECT_TRUE(hall.IsClipping());  // nobody would see it
    // At 480 by 180 the window is about 2.67 times as wide as it is high. The hall has to follow
    // the new size within the one frame that is run next.
    Engine::Get<Display>().SetSize(480, 180);
    Frames(1);
    EXPECT_FALSE(hall.IsClipping());
}

TEST_F(LobbyTest, ARefusedChangeLeavesTheScreenAsItWas) {
    GoToLobby();
    // The refusal applies to the next packet of this type, so it is set before the clan screen is
    // asked for.
    server->RefuseNext(PacketType::ClanGetMine, ResultCode::DbError);
    Lobby().AddLobbyScene(SceneType::LobbyClan);
    Until([] { return IsShown("PopupMessage/okButton"); });
    // The lock and the cover belong to the change and must go with it when it fails, or the player
    // would be left in front of a screen he cannot touch.
    EXPECT_TRUE(IsFree());
    EXPECT_EQ(Lobby().OpenScenes(), List{SceneType::LobbyHome});
    EXPECT_TRUE(IsCurrent(SceneType::LobbyHome));
}

// ---- the main menu ----

// What a screen needs is fetched once a login, and the player of the last one is gone by then.
TEST_F(LobbyTest, AScreenThatIsOpenedWhileALostLineComesBackHasWhatItNeeds) {
    GoToLobby();
    NetworkManager& net = *NetworkManager::GetInstance();
    // The screen is asked for at two moments after the line is back: once while no answer is being
    // waited for, and once while one is.
    for (bool isLoggingIn : {false, true}) {
        // The second pass must not cut a line that is still busy with the first, or the states
        // waited for below could not be told apart.
        Until([&] { return IsFree() && !net.IsWaiting(); });
        net.Disconnect(DisconnectType::Normal);
        Until([&] { return net.State() == SocketState::Connected && net.IsWaiting() == isLoggingIn; });
        Lobby().AddLobbyScene(SceneType::LobbyGameDailyStage);
        Until([] { return IsCurrent(SceneType::LobbyGameDailyStage); });
        EXPECT_FALSE(IsShown("PopupMessage"));
        Until(IsFree);
        // The screen is taken off again so that the second pass really opens it and does not find
        // it on the stack.
        Lobby().RemoveLobbyScene(SceneType::LobbyGameDailyStage);
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
}

TEST_F(LobbyTest, EveryButtonOfTheMainMenuLeadsToItsScreen) {
    GoToLobby();
    Open(SceneType::LobbyFriend);
    for (LobbyMainMenuBtn& button : Lobby().mainMenu->mainMenuBtns) {
        if (!button.IsActive()) continue;
        SceneType scene = button.SceneType;
        // The home button leaves the test at home. The friend screen is opened again then, so that
        // each button is pressed from a screen other than home.
        if (Lobby().IsCurrent(SceneType::LobbyHome)) Open(SceneType::LobbyFriend);
        // Away from home the menu closes by itself after a while. It is opened here and its timer
        // stopped, so that the button is still there when the tap comes.
        Lobby().mainMenu->SetMenuOn(true, false);
        Lobby().mainMenu->StopDelayMenuOnOff();
        Tap(button.GetObject()->Path() + "/touchButton");
        Until([scene] { return IsCurrent(scene) && IsFree(); });
        // A screen chosen in the main menu takes the place of the whole stack, and not even home
        // remains beneath it.
        EXPECT_EQ(Lobby().OpenScenes(), List{scene});
        Frames(100);
    }
}

TEST_F(LobbyTest, TheMenuClosesByItselfAndOpensByItsHandle) {
    GoToLobby();
    const std::string handle = "LobbyManager/rootPanel/mainMenu/bottomMenuObj/menuOnOffButton";
    const std::string home =
        "LobbyManager/rootPanel/mainMenu/bottomMenuObj/menuBtnRow/mainMenuBtns0/touchButton";
    Open(SceneType::LobbyCharacterInven);
    // Together the two frames let 3.5 seconds pass without a touch, by which time the menu must
    // have closed.
    engine->Frame(2.5f);
    engine->Frame(1);
    // Tap throws when its target cannot be touched, and this is how the closed menu is recognised.
    // The same tap succeeds below once the handle has opened it.
    EXPECT_THROW(Tap(home), Error);
    Tap(handle);
    engine->Frame(0.5f);
    Tap(home);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(LobbyTest, AScreenThatOpensLaterCanBeTouchedNowAndTellsItsLevel) {
    GoToLobby();
    GameManager::MyPlayer()->SetTotalExp(0);
    // The locks of the menu go by the player's level, so they are worked out again after the
    // experience has been set to 0.
    Lobby().LockMainMenu();
    Lobby().mainMenu->ClickMainMenuBtn(SceneType::LobbyClan);
    Frames(10);
    EXPECT_TRUE(IsCurrent(SceneType::LobbyHome));
    EXPECT_TRUE(IsShown("FrontUiManager/toast/ground"));
}

TEST_F(LobbyTest, AMessageGoesWithItsScreenUnlessItHasJustCome) {
    GoToLobby();
    // A tenth of a second counts as just come, and a whole second, ten frames of 0.1, does not.
    // Each case leads to a different screen, so that the second click is a change of screen too.
    for (auto [isNew, scene] : {std::pair{false, SceneType::LobbySquad}, {true, SceneType::LobbyStore}}) {
        FrontUiManager::ShowToast("Opens at team level 30.");
        engine->Frames(isNew ? 1 : 10, 0.1f);
        Lobby().mainMenu->ClickMainMenuBtn(scene);
        Until([=] { return IsCurrent(scene); });
        EXPECT_EQ(IsShown("FrontUiManager/toast/ground"), isNew);
    }
}

// ---- the system menu ----

TEST_F(LobbyTest, DetailsGoWithTheirScreen) {
    GoToLobby();
    FrontUiManager::ShowItemDetailPopup(GoodType::Property, int32_t(PropertyType::Gold), 0);
    EXPECT_TRUE(IsShown("PopupItemDetail"));
    Open(SceneType::LobbyFriend);
    EXPECT_FALSE(IsShown("PopupItemDetail"));
}

TEST_F(LobbyTest, TheInventoryOpensWhenTheMenuHasGoneAndLeadsBack) {
    GoToLobby();
    Frames(100);
    Tap("LobbyManager/rootPanel/menuObj/systemButton");
    Frames(100);
    Tap("PopupLobbyMenu/myInvenButton");
    Until([] { return IsCurrent(SceneType::LobbyMyInven); });
    EXPECT_FALSE(PopupManager::IsShowPopup());
    Lobby().ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(LobbyTest, TheHelpComesBackToItsList) {
    GoToLobby();
    Frames(100);
    Tap("LobbyManager/rootPanel/menuObj/systemButton");
    Frames(100);
    Tap("PopupLobbyMenu/helpButton");
    Until([] { return IsShown("PopupHelpList"); });
    Frames(100);
    Tap("PopupHelpList/scrollView/objGrid/objPref0/button");
    Until([] { return IsShown("PopupHelp"); });
    // The list is hidden while the help is open, so closing the help has to bring it back and not
    // merely uncover it.
    EXPECT_FALSE(IsShown("PopupHelpList"));
    Frames(100);
    Tap("PopupHelp/closeButton");
    Until([] { return IsShown("PopupHelpList"); });
}

// ---- the board of missions ----

TEST_F(LobbyTest, TheBoardCountsMissionsAndThenTheTimeToTheNext) {
    GoToLobby();
    const std::string row = "LobbyManager/rootPanel/questBoard/dailyButton";
    EXPECT_TRUE(IsShown(row + "/dailyObj/progressLabel"));

    for (const auto& [classId, quest] : GameManager::MyPlayer()->DailyQuestList)
        quest->State = QuestState::EndReward;
    // The states were written straight into the quests. The note tells the board that they have
    // changed, and it is given two frames to catch up.
    PlayerNews::Note(PlayerPart::Quests);
    Frames(2);
    EXPECT_FALSE(IsShown(row + "/dailyObj/progressLabel"));
    std::string before = TextOf(row + "/dailyObj/questText");
    // With no mission left the text holds the remaining time. One and a half seconds are enough
    // for it to change by at least one second, wherever in a second the count began.
    for (int i = 0; i < 15; i++) engine->Frame(0.1f);
    EXPECT_NE(TextOf(row + "/dailyObj/questText"), before);

    Tap(row);
    Until([] { return IsCurrent(SceneType::LobbyQuest); });
    EXPECT_EQ(GetSceneArg<SceneLobbyQuestArg>()->InitTabType, QuestTabType::Daily);
}

TEST_F(LobbyTest, BothBoardsNameTheSameMission) {
    // The mission furthest along is named: at 0 against 1 it is gear, and with equip at 8 it is
    // equip. A finished one goes before those still being played, so gear is named again although
    // its 5 is less than 8. As equip has the lower id and is heard of first, neither of these can
    // be what decides.
    constexpr int32_t gear = 352, equip = 351;
    GoToLobby();
    auto hear = [](int32_t classId, QuestState state, int32_t progress) {
        auto quest = std::make_shared<QuestInstance>();
        quest->ClassId = classId;
        quest->State = state;
        quest->Progress = progress;
        GameManager::MyPlayer()->SetQuest(quest);
    };
    // Goes to both screens each time, so either board has to keep up with changes made while the
    // other was on show.
    auto expectShown = [&](int32_t classId) {
        for (auto [screen, board] : {std::pair{SceneType::LobbyHome, "questBoard"},
                                     {SceneType::LobbyGameStory, "stageQuestBoard"}}) {
            Lobby().ChangeLobbyScene(screen);
            Until([=] { return IsCurrent(screen); });
            Frames(5);
            EXPECT_EQ(
                TextOf("LobbyManager/rootPanel/" + std::string(board) + "/normalButton/normalObj/questText"),
                GameTexts::GetQuestText(*InfoManager::QuestInfos().At(classId), false));
        }
    };
    // The player's own missions are removed, as one of them might be further along than the two of
    // this test.
    GameManager::MyPlayer()->NormalQuestList.Clear();
    hear(equip, QuestState::Playing, 0);
    hear(gear, QuestState::Playing, 1);
    expectShown(gear);
    hear(equip, QuestState::Playing, 8);
    expectShown(equip);
    hear(gear, QuestState::Finish, 5);  // its reward waits
    expectShown(gear);
}

// ---- what was gained ----

TEST_F(LobbyTest, GainedGoldCountsUpAndSpentGoldIsGoneAtOnce) {
    GoToLobby();
    ClientPlayerInstance& player = *GameManager::MyPlayer();
    int32_t before = player.Gold();
    // The player has the new sum before the show begins. The bar works back from it by the gain,
    // before + 1000 - 1000, and so starts at the old sum.
    player.Property->SetProperty(PropertyType::Gold, before + 1000);
    Lobby().ShowGetProperty(1000, 0, 0);
    Frames(10);
    EXPECT_EQ(Lobby().propertyBar->Gold(), before);
    for (int i = 0; i < 20; i++) engine->Frame(0.1f);
    EXPECT_EQ(Lobby().propertyBar->Gold(), before + 1000);

    player.Property->SetProperty(PropertyType::Gold, 12'345);
    // Without a ShowGetProperty there is no counting: a note about the purse puts the bar at the
    // player's sum within two frames.
    PlayerNews::Note(PlayerPart::Purse);
    Frames(2);
    EXPECT_EQ(GoldText(), "12,345");
}

TEST_F(LobbyTest, ALevelUpLocksTheScreenOnlyWhileItIsShown) {
    GoToLobby();
    ClientPlayerInstance& player = *GameManager::MyPlayer();
    auto levelUp = [&] {
        // Brings the displayed experience up to date first, so that the show starts from the
        // present level and not from that of an earlier call.
        Lobby().getProperty->UpdateExp();
        // Experience is added in steps of 100 until the level changes, and the whole gain goes
        // into the show. With 250 missing, three steps are made and 300 is shown.
        int32_t level = player.Level(), exp = player.TotalExp;
        while (player.Level() == level) player.SetTotalExp(player.TotalExp + 100);
        Lobby().ShowGetProperty(0, 0, player.TotalExp - exp);
        Frames(5);
        EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    };
    levelUp();
    // Hiding the show halfway must release its lock, since the show will not reach the end at
    // which it would do so itself.
    Lobby().getProperty->Hide();  // a change of screen
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());

    levelUp();
    // Two and a half seconds let the show run to its end, which frees the screen and brings up the
    // popup.
    for (int i = 0; i < 25; i++) engine->Frame(0.1f);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    EXPECT_TRUE(IsShown("PopupPlayerLevelUp"));
    // One tap may not be enough to close it, so the tapping goes on until the button is gone.
    Tap("PopupPlayerLevelUp/okButton");
    while (IsShown("PopupPlayerLevelUp/okButton")) Tap("PopupPlayerLevelUp/okButton");

    // Whoever raises it without a show of his own has one when nothing else is open.
    PopupManager::Show(PopupType::LobbyHomeMail);
    Frames(60);
    // The total for two levels further is a level up for certain. The mail popup is still open, so
    // nothing may appear during the frames that follow.
    player.SetTotalExp(PlayerInstance::ExpTable().LevelToTotalExp(player.Level() + 2));
    Frames(120);
    EXPECT_FALSE(IsShown("PopupPlayerLevelUp"));
    PopupManager::Show(PopupType::PlayerProfile);  // closes the other first, and in between none is open
    Until([] { return IsShown("PopupPlayerProfile"); });
    Frames(60);
    EXPECT_FALSE(IsShown("PopupPlayerLevelUp"));
    PopupManager::CloseTop();
    Until([] { return IsShown("PopupPlayerLevelUp"); });
    while (IsShown("PopupPlayerLevelUp/okButton")) Tap("PopupPlayerLevelUp/okButton");
    Frames(200);
    EXPECT_FALSE(IsShown("PopupPlayerLevelUp"));  // once
}

// ---- the next day ----

TEST_F(LobbyTest, ANewDayLeadsHomeFromScreensThatCannotGoOn) {
    GoToLobby();
    // Two screens lie above home, so that the return at the end has to clear the whole stack and
    // not just the top one.
    Open(SceneType::LobbyStore);
    Open(SceneType::LobbyFriend);
    constexpr int32_t prologue = 9;
    FrontUiManager::ShowDialogue(prologue, nullptr);
    DateTime before = GameManager::MyPlayer()->ResetDate;
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    // A changed ResetDate shows that the new day has reached the player, even while the story is
    // still running. Only the message about it is held back.
    Until([&] { return GameManager::MyPlayer()->ResetDate != before; });
    Frames(100);
    EXPECT_FALSE(IsShown("PopupMessage")) << "a story is read to its end";
    DialogueManager::GetInstance()->Finish();
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(100);
    Tap("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(Lobby().OpenScenes(), List{SceneType::LobbyHome});
}

TEST_F(LobbyTest, AFailedNewDayIsTriedAgainAMinuteLater) {
    GoToLobby();
    Open(SceneType::LobbyStore);
    DateTime before = GameManager::MyPlayer()->ResetDate;
    // Only the next reset is refused, so the second attempt goes through without the test having
    // to lift anything.
    server->RefuseNext(PacketType::PlayerResetDaily, ResultCode::TimeError);
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    Until([] { return IsShown("PopupMessage/okButton"); });  // the refusal
    Frames(100);
    Tap("PopupMessage/okButton");
    Frames(400);
    // The date is unchanged some time after the message was closed, so closing it does not by
    // itself set off another attempt.
    EXPECT_EQ(GameManager::MyPlayer()->ResetDate, before);
    // 700 frames of a tenth of a second are 70 seconds, just past the minute that the game waits.
    for (int i = 0; i < 700; i++) engine->Frame(0.1f);
    Until([&] { return GameManager::MyPlayer()->ResetDate != before; });
}

}  // namespace
}  // namespace vyr
