/*
 * Plays through what happens after the line to the game server breaks, with local peers in the
 * place of the game and entrance servers. Reconnection first asks the entrance server whether and
 * where to connect, then opens a new line, logs in and sends back the temporary squad that a login
 * loses. Only then does it report that it is done. The tests break this path at its various steps
 * and check whether the game goes on, asks the player or ends in a restart. Two plain functions,
 * for the screen to return to and the nearest server, are tested at the end.
 */
#include "app/Reconnection.h"

#include <gmock/gmock.h>

#include "Interface.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/records/DeckInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/Records.h"
#include "data/records/ScheduleInstances.h"
#include "net/NetFixture.h"
#include "net/ServerChecks.h"
#include "net/WebPeer.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/web/AccountMessages.h"
#include "tables/LoadTables.h"
#include "ui/ports/ChatPort.h"
#include "ui/ports/LobbyPort.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Without files to fetch, and with a login that makes a new player.
class TestReconnection : public Reconnection {
  public:
    using Reconnection::Reconnection;
    // Filled before the outcome is known, so failed logins are listed too.
    std::vector<std::string> Logins;
    std::optional<ResultCode> LoginFailure;
    // Has to be set before a login succeeds, since calling an empty std::function throws. The
    // fixture does so in its constructor.
    std::function<void()> LogIn;
    int64_t PatchSize = 0;

  protected:
    // Answers inside the call. Anything above 0 stands for files that have yet to be fetched.
    void GetPatchFileSize(std::function<void(int64_t)> result) override { result(PatchSize); }
    // The new player is put in place before success is called, because the steps that follow work
    // on it. A failure leaves the old player untouched.
    void Login(LoginType type, Action success, std::function<void(ResultCode)> fail) override {
        Logins.push_back(EnumName(type));
        if (LoginFailure) return fail(*LoginFailure);
        LogIn();
        success();
    }
};

// Reports whatever scenes a test lists as open and only remembers where it is sent, without
// changing the list.
class TestLobby : public LobbyPort {
  public:
    TestLobby() { Open(); }
    std::vector<SceneType> OpenScenes() const override { return Scenes; }
    void ChangeLobbyScene(SceneType scene, ISceneArg) override { Next = scene; }
    std::vector<SceneType> Scenes;
    SceneType Next{};
};

// Keeps the end of each chat reconnection until the test calls it. This holds Reconnection between
// the login and the return of the squad, where a second loss of the line can be tried.
class SlowChat : public ChatPort {
  public:
    SlowChat() { Open(); }
    void ReconnectChannels(Action end) override { Ends.push_back(std::move(end)); }
    std::vector<Action> Ends;
};

class ReconnectionTest : public InterfaceTest, protected NetWorld {
  protected:
    ReconnectionTest() {
        host.WhenDisconnected = [this] { back.NoteDisconnect(); };
        // Passes on whether a request was still unanswered, since that decides between a new
        // attempt and a restart.
        host.WhenLost = [this](ResultCode code, bool wasAsking) { back.Start(code, wasAsking); };
        InfoManager::ServerInfo().EntranceServer.SetAddress(entrance.Address());
        InfoManager::ServerInfo().WebServer.SetAddress(entrance.Address());
        // The answer of the entrance server in the good case. Tests change it before Drop, which
        // hands it over.
        open.ServerOpen = true;
        open.ServerList = std::make_shared<EntranceServer::ServerListInstance>();
        open.ServerList->GameServer = "127.0.0.1";
        open.ServerList->GameServerTcpPort = peer.Port();
        open.ServerList->AccountServer = "http://127.0.0.1";
        open.ServerList->AccountPort = 81;
        back.LogIn = [this] { LogIn(); };
        done = net.SetReconnectCompleteAction([this] { isDone = true; });
        // The old player has to exist before the connection, as a reconnection compares and
        // carries over what that player had.
        LogIn();
        SignManager::SetLoginComplete(true);
        Connect();
    }
    // The body runs before the members are destroyed, so the global pointer is cleared while the
    // player still exists.
    ~ReconnectionTest() override { SetMyPlayer(nullptr); }

    // Makes a player without squads, as a real login would, and frees the one before. The reset
    // date is the current day and the contents are those of the fixture, so by default nothing
    // differs from the old player.
    void LogIn() {
        player = std::make_unique<ClientPlayerInstance>();
        player->ResetDate = InfoManager::Now();
        player->SetContentOpen(contents);
        SetMyPlayer(player.get());
    }
    // The server is gone, and the game has noticed.
    void Drop() {
        entrance.Will(open);
        // Compared with the count before, so that a test may drop the line more than once.
        int before = host.LostConnections;
        peer.Close();
        StepUntil([&] { return host.LostConnections > before; });
    }
    void StepUntilPopup() {
        // Returns at once if an earlier popup is still listed. Tests with a second round clear the
        // list first.
        StepUntil([&] { return !host.Popups.empty(); }, 0.1f);
    }
    void ExpectRestart(const std::string& text) {
        StepUntilPopup();
        EXPECT_EQ(LastPopup(), text);
        EXPECT_EQ(host.Popups.back().Order, 2);
        // Drops the earlier calls, so that the restart can only come from the button.
        host.Calls.clear();
        host.Popups.back().Ok();
        EXPECT_THAT(host.Calls, ElementsAre("restart"));
    }
    void StepUntilDone() {
        // Nothing sets the flag back, so this can wait for only one reconnection in a test.
        StepUntil([&] { return isDone; }, 0.1f);
    }

    TestReconnection back{net, host};
    WebPeer entrance;
    EntranceServer::WebResponseServerOpenCheck open;
    ListenerHandle done;
    bool isDone = false;
    std::shared_ptr<ContentsOpenInstance> contents = std::make_shared<ContentsOpenInstance>();
    std::unique_ptr<ClientPlayerInstance> player;
};

}  // namespace

TEST_F(ReconnectionTest, BringsTheConnectionBackWithWhatALoginLoses) {
    int seen = 0;
    ListenerHandle screen = net.SetListener([&](const PacketPtr&) { seen++; });
    auto squad = std::make_shared<DeckInstance>();
    // A squad of this type lives only in the player object and the session. The login replaces the
    // player, so Reconnection has to save the squad and send it again.
    squad->DeckType = DeckType::Temp;
    player->AddDeckList(squad);
    Drop();
    EXPECT_FALSE(SignManager::IsLoginComplete());
    TakeConnection();
    StepUntil([&] { return peer.HasReceived(); }, 0.1f);
    RequestPacket request = peer.ReceiveRequest();
    EXPECT_EQ(dynamic_cast<RequestDeckEdit&>(*request.Data).Deck->DeckType, DeckType::Temp);
    peer.Send({ResultCode::Success, request.PacketId, std::make_shared<ResponseDeckEdit>()});
    StepUntilDone();
    EXPECT_THAT(back.Logins, ElementsAre("ReconnectLogin"));
    EXPECT_EQ(LastPopup(), "");
    EXPECT_TRUE(SignManager::IsLoginComplete());
    EXPECT_FALSE(host.IsLoading);
    // Host and port come from the server list in the answer and replace the address the test began
    // with.
    EXPECT_EQ(InfoManager::ServerInfo().WebServer.HttpAddress, "http://127.0.0.1:81");
    // This is already the new player, who got the squad back once the server had accepted it.
    EXPECT_TRUE(player->IsExistDeck(DeckType::Temp));

    // The packet id 0 belongs to no request, so it goes to the listeners. The one set before the
    // loss must still work on the new line.
    peer.Send({ResultCode::Success, 0, std::make_shared<ResponseAccountDelete>()});
    StepUntil([&] { return seen == 1; });
}

// Somebody in it has left the team.
TEST_F(ReconnectionTest, GoesOnWithoutASquadThatIsRefused) {
    auto squad = std::make_shared<DeckInstance>();
    squad->DeckType = DeckType::Temp;
    player->AddDeckList(squad);
    Drop();
    TakeConnection();
    StepUntil([&] { return peer.HasReceived(); }, 0.1f);
    // The refusal concerns only the squad. The login stands, no popup appears, and the new player
    // simply goes without it.
    peer.Send({ResultCode::DeckUnitIdError, peer.ReceiveRequest().PacketId, nullptr});
    StepUntilDone();
    EXPECT_THAT(host.Popups, IsEmpty());
    EXPECT_TRUE(SignManager::IsLoginComplete());
    EXPECT_FALSE(player->IsExistDeck(DeckType::Temp));
}

TEST_F(ReconnectionTest, LogsInOnceWhenTheNewLineIsLostBeforeThat) {
    Drop();
    TakeConnection();
    // Without this step the line would be lost before the game had seen it open, which is a
    // different case.
    Step();  // now the game knows that it is connected
    Drop();
    EXPECT_THAT(back.Logins, IsEmpty());
    // The attempt is under way but not accepted, so it must not be taken for a connection and
    // start a login.
    for (int i = 0; i < 5; i++) Step(0.3f);  // nobody has taken the next one yet
    EXPECT_THAT(back.Logins, IsEmpty());
    TakeConnection();
    StepUntilDone();
    EXPECT_THAT(back.Logins, ElementsAre("ReconnectLogin"));
    EXPECT_THAT(host.Popups, IsEmpty());
}

TEST_F(ReconnectionTest, KeepsWhatALoginLosesWhenTheNewLineIsLostBeforeItIsBack) {
    SlowChat chat;
    auto squad = std::make_shared<DeckInstance>();
    squad->DeckType = DeckType::Temp;
    player->AddDeckList(squad);
    // The first round logs in and waits for the chat, the second loses that line again. By then
    // the player has been replaced and no longer has the squad, so it must come from what was
    // saved at the first loss.
    for (size_t line = 1; line <= 2; line++) {
        Drop();
        // A late answer from the abandoned round. It must not complete the login of the current
        // one.
        if (line == 2) chat.Ends[0]();  // of the line before
        EXPECT_FALSE(SignManager::IsLoginComplete());
        TakeConnection();
        StepUntil([&] { return chat.Ends.size() == line; }, 0.1f);
    }
    chat.Ends[1]();
    RequestPacket request = NextRequest();
    EXPECT_EQ(dynamic_cast<RequestDeckEdit&>(*request.Data).Deck->DeckType, DeckType::Temp);
    peer.Send({ResultCode::Success, request.PacketId, std::make_shared<ResponseDeckEdit>()});
    StepUntilDone();
}

TEST_F(ReconnectionTest, EndsInARestartWhenARequestWasWaiting) {
    // The server may or may not have carried out a request that was never answered. The game
    // therefore restarts and does not even ask the entrance server.
    net.RequestToServer(RequestAccountDelete(), [](const ResponseAccountDelete&) {});
    Drop();
    ExpectRestart("DisconnectNetwork");
    EXPECT_THAT(entrance.Received(), IsEmpty());
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheDayHasChanged) {
    // A player last reset on another day holds outdated data, so the connection is not resumed.
    player->ResetDate = DateTime(2024, 3, 4);
    Drop();
    ExpectRestart("DisconnectNetwork");
}

TEST_F(ReconnectionTest, TellsThatSomebodyElseHasLoggedIn) {
    // The reason arrives just before the line closes and has to win over it: the popup names the
    // other login, and no new attempt is made.
    peer.Send({ResultCode::DuplicateLoginNew, 0, nullptr});
    peer.Close();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "DuplicateLoginNew");
    EXPECT_THAT(entrance.Received(), IsEmpty());
}

TEST_F(ReconnectionTest, DoesNotTryFromTheStartScreen) {
    host.Scene = SceneType::Start;
    Drop();
    ExpectRestart("CheckNetwork");
    EXPECT_THAT(entrance.Received(), IsEmpty());
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheGameIsClosedOrHasNewFiles) {
    open.ServerOpen = false;
    Drop();
    ExpectRestart("ServerCheckTime");

    open.ServerOpen = true;
    // The server is open again, and now the 5 bytes of new files are what prevents going on.
    back.PatchSize = 5;
    host.Popups.clear();
    // The restart is only recorded by the host, so the test has to connect by itself for the
    // second round.
    Connect();
    Drop();
    ExpectRestart("NeedResourceUpdate");
}

TEST_F(ReconnectionTest, AsksForAnUpdate) {
    // Higher than the version of the game, so an update is offered but can be put off. Cancel lets
    // the reconnection continue.
    open.ServerList->LatestVersion = 1 << 30;
    Drop();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "EncourageUpdate");
    host.Popups[0].Cancel();  // later
    TakeConnection();
    StepUntilDone();

    // An answer without a server list leaves nowhere to connect to, so the update is no longer a
    // choice.
    open.ServerList = nullptr;  // too old
    host.Popups.clear();
    Drop();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "CompulsoryUpdate");
}

TEST_F(ReconnectionTest, EndsInOneRestartWhenNobodyListensOrHangsUpAtOnce) {
    ClosedPort closed;
    open.ServerList->GameServerTcpPort = closed.Number();
    Drop();
    ExpectRestart("CheckNetwork");
    // Keeps the game running to see that the failed attempt brings neither a second popup nor
    // another reported loss.
    for (int i = 0; i < 10; i++) Step(1);
    EXPECT_EQ(host.Popups.size(), 1u);
    EXPECT_EQ(host.LostConnections, 1);

    open.ServerList->GameServerTcpPort = peer.Port();
    host.Popups.clear();
    Connect();
    Drop();
    // The line has to be accepted first, so that it breaks after opening and not as a refused
    // attempt.
    StepUntil([&] { return peer.HasVisitor(); });
    peer.Welcome(0x5A);
    peer.Close();
    Waiter waiter;  // within one frame of the game
    double limit = TestLimit(waiter);
    // Waits on the socket without a step of the game, so that opening and closing are both noticed
    // in the next step. The limit keeps a stuck socket from hanging the test.
    while (net.State() != SocketState::Disconnected && waiter.Now() < limit)
        waiter.Wait(waiter.Now() + 0.0005);
    ExpectRestart("CheckNetwork");
    for (int i = 0; i < 10; i++) Step(1);
    EXPECT_EQ(host.Popups.size(), 1u);
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheLoginFailsOrContentsDiffer) {
    back.LoginFailure = ResultCode::DbError;
    Drop();
    TakeConnection();
    ExpectRestart("CheckNetwork");

    back.LoginFailure.reset();
    host.Popups.clear();
    Drop();
    // A new object instead of a change to the old one, which the earlier player was given. Only so
    // do the contents of the two players differ, which the login has to notice.
    contents = std::make_shared<ContentsOpenInstance>();
    contents->ContentsOpens.Set(static_cast<uint8_t>(SystemContent::Clan), true);
    TakeConnection();
    ExpectRestart("CheckNetwork");
}

TEST_F(ReconnectionTest, LeavesAScreenThatCannotGoOn) {
    TestLobby lobby;
    // The tournament is last and thus the screen in front. It cannot go on after a reconnection,
    // so the player is led to LobbyHome, past LobbyOnAir.
    lobby.Scenes = {SceneType::LobbyHome, SceneType::LobbyOnAir, SceneType::LobbyGameTournament};
    Drop();
    TakeConnection();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "DisconnectNetwork");
    // The connection is back, but the login counts as complete only after the player has confirmed
    // leaving the screen.
    EXPECT_FALSE(SignManager::IsLoginComplete());
    host.Popups[0].Ok();
    EXPECT_TRUE(SignManager::IsLoginComplete());
    EXPECT_EQ(lobby.Next, SceneType::LobbyHome);
}

TEST(SceneAfterReconnect, KnowsWhichScreensCannotGoOn) {
    engine::Engine engine;
    // Only dungeon 1 exists, open on Monday and Tuesday. On the Tuesday below it may go on, while
    // dungeon 2 is not in the table and leads back to LobbyGame.
    LoadTables tables({}, {{"daydungeon", "<DayDungeon ClassId='1' OpenDays='Monday,Tuesday'/>"}});
    DateTime now(2024, 3, 5);  // a Tuesday
    // The days are relative to now: -1 gives an event that ended yesterday, 1 one that runs until
    // tomorrow.
    auto event = [&](int32_t days) {
        auto schedule = std::make_shared<ActEventScheduleInstance>();
        schedule->EndDate = now.AddDays(days);
        SceneLobbyGameEventArg arg;
        arg.Schedule = schedule;
        return arg;
    };
    auto squad = [](BattleType type) {
        SceneLobbySquadArg arg;
        arg.InitBattleType = type;
        return arg;
    };
    SceneLobbyGameWorldArg miniGame, world;
    miniGame.EntranceData = SceneLobbyGameWorldArg::MiniGachaGame();
    // Each case holds the open screen, its argument and the screen to go to instead. An empty last
    // value means that the player may stay.
    const std::tuple<SceneType, ISceneArg, std::optional<SceneType>> cases[] = {
        {SceneType::LobbyHome, {}, std::nullopt},
        {SceneType::LobbySquad, squad(BattleType::Story), std::nullopt},
        {SceneType::LobbySquad, squad(BattleType::FriendPvp), SceneType::LobbyRealtimePvp},
        {SceneType::LobbySquad, squad(BattleType::Pvp), SceneType::LobbyGame},
        {SceneType::LobbyRealtimePvp, {}, SceneType::LobbyGame},
        {SceneType::LobbyGameEvent, event(-1), SceneType::LobbyGame},
        {SceneType::LobbyGameEvent, event(1), std::nullopt},
        {SceneType::LobbyGameWorld, world, std::nullopt},
        {SceneType::LobbyGameWorld, miniGame, SceneType::LobbyHome},
        {SceneType::LobbyGameDayDungeon, SceneLobbyGameDayDungeon{1}, std::nullopt},
        {SceneType::LobbyGameDayDungeon, SceneLobbyGameDayDungeon{2}, SceneType::LobbyGame},
    };
    for (const auto& [open, arg, next] : cases) {
        // The function takes the argument from here and not as a parameter. Empty ones are set
        // too, so that no case sees that of the one before.
        SetSceneArg(open, arg);
        EXPECT_EQ(SceneAfterReconnect(open, now), next) << EnumName(open);
    }
}

TEST(NearestServer, KeepsTheFirstOfEquals) {
    // An entry of -1 is passed over as no result. Of the two 20s the one at index 2 wins, as only
    // a smaller value replaces the best so far; with no usable entry the result is -1.
    EXPECT_EQ(NearestServer({-1, 30, 20, 20, -1}), 2);
    EXPECT_EQ(NearestServer({-1, -1}), -1);
    EXPECT_EQ(NearestServer({}), -1);
}
