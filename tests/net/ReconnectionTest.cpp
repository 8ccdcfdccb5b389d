/*
 * Checks what the game does after it loses its server: ask the entrance server where to go,
 * connect, log in and carry on, or else tell the player and restart. One local web peer plays the
 * entrance and the fixture's own peer plays the game server before and after the loss. A test
 * first alters the entrance's answer or the host's state, then drops the connection, and follows
 * the outcome through the host's calls and popups. The remaining tests cover a planned move to
 * another server and the two plain functions that choose the next screen and the nearest server.
 */
#include "net/Reconnection.h"

#include <gmock/gmock.h>

#include "NetFixture.h"
#include "WebPeer.h"
#include "net/ServerChecks.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/web/AccountMessages.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class ReconnectionTest : public NetFixture {
  protected:
    // The entrance's answer leads back to the same test peer. The web address starts out as the
    // entrance's own, so that a test can see it replaced by the one from the answer.
    ReconnectionTest() {
        InfoManager::ServerInfo().EntranceServer.SetAddress(entrance.Address());
        InfoManager::ServerInfo().WebServer.SetAddress(entrance.Address());
        open.ServerOpen = true;
        open.ServerList = std::make_shared<EntranceServer::ServerListInstance>();
        open.ServerList->GameServer = "127.0.0.1";
        open.ServerList->GameServerTcpPort = peer.Port();
        open.ServerList->AccountServer = "http://127.0.0.1";
        open.ServerList->AccountPort = 81;
        done = net.SetReconnectCompleteAction([this] { host.Calls.push_back("done"); });
        Connect();
    }

    // The server is gone, and the game has noticed.
    void Drop() {
        // Queued before the connection closes, so it is ready whenever the game asks. Changes to
        // `open` must therefore come before Drop.
        entrance.Will(open);
        peer.Close();
        StepUntil([&] { return net.State() != SocketState::Connected && !host.Calls.empty(); });
    }
    void StepUntilPopup() {
        StepUntil([&] { return !host.Popups.empty(); }, 0.1f);
    }
    void ExpectRestart(const std::string& text) {
        StepUntilPopup();
        EXPECT_EQ(LastPopup(), text);
        EXPECT_EQ(host.Popups.back().Order, 2);
        // Cleared so that what follows is the work of the button alone: one restart and nothing
        // else.
        host.Calls.clear();
        host.Popups.back().Ok();
        EXPECT_THAT(host.Calls, ElementsAre("restart"));
    }

    WebPeer entrance;
    EntranceServer::WebResponseServerOpenCheck open;
    ListenerHandle done;
};

}  // namespace

TEST_F(ReconnectionTest, BringsTheConnectionBack) {
    int seen = 0;
    // Set before the loss and used after it. It must survive the new connection, and the count of
    // 1 at the end shows that it heard nothing in between.
    ListenerHandle screen = net.SetListener([&](const PacketPtr&) { seen++; });
    Drop();
    TakeConnection();
    StepUntil([&] { return host.Calls.back() == "done"; }, 0.1f);
    EXPECT_THAT(host.Calls, ElementsAre("keep", "login ReconnectLogin", "done"));
    EXPECT_EQ(LastPopup(), "");
    EXPECT_TRUE(host.IsLoggedIn);
    EXPECT_FALSE(host.IsLoading);
    // Put together from the account server's address and port in the entrance's list.
    EXPECT_EQ(InfoManager::ServerInfo().WebServer.HttpAddress, "http://127.0.0.1:81");

    peer.Send({ResultCode::Success, 0, std::make_shared<ResponseHeartbeat>()});
    StepUntil([&] { return seen == 1; });
}

TEST_F(ReconnectionTest, EndsInARestartWhenARequestWasWaiting) {
    // Left without an answer. An open request rules out a quiet return, and the entrance is not
    // even asked.
    net.RequestToServer(RequestServerTimeGet(), [](const ResponseServerTimeGet&) {});
    Drop();
    ExpectRestart("DisconnectNetwork");
    EXPECT_THAT(entrance.Received(), IsEmpty());
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheDayHasChanged) {
    host.LastReset = DateTime(2024, 3, 4);
    Drop();
    ExpectRestart("DisconnectNetwork");
}

TEST_F(ReconnectionTest, TellsThatSomebodyElseHasLoggedIn) {
    // The reason arrives ahead of the loss and has to be kept, since it forbids logging in again.
    // Drop is not used because no answer of the entrance is wanted.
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

TEST_F(ReconnectionTest, EndsInARestartWhenTheGameIsClosed) {
    open.ServerOpen = false;
    Drop();
    ExpectRestart("ServerCheckTime");
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheEntranceFails) {
    // Takes the place of Drop, which would queue a good answer. Two popups follow: the
    // reconnection's own with order 2 comes first, and that of the web message with order 1 after
    // it.
    entrance.Will(200, R"({"ErrorCode":101})");
    peer.Close();
    StepUntil(
        [&] { return !host.Popups.empty() && host.Popups.back().Order == 1; });  // the web message's own one
    EXPECT_EQ(host.Popups[0].Text, "EntranceServerError");
    EXPECT_EQ(host.Popups[0].Order, 2);
}

TEST_F(ReconnectionTest, AsksForAnUpdate) {
    // 2 to the power of 30, far above the game's own version, while the list itself is still
    // there: the update is offered and not forced.
    open.ServerList->LatestVersion = 1 << 30;
    Drop();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "EncourageUpdate");
    // Opens the market without settling the matter; it is the Cancel after it that lets the
    // reconnection go on.
    host.Popups[0].Ok();
    host.Popups[0].Cancel();  // later
    TakeConnection();
    StepUntil([&] { return host.Calls.back() == "done"; }, 0.1f);
    EXPECT_THAT(host.Calls, ElementsAre("keep", "market", "login ReconnectLogin", "done"));
}

TEST_F(ReconnectionTest, StopsWhenTheGameIsTooOld) {
    // An open game that names no servers means that this version may not go on, unlike a closed
    // one, which ends in a restart.
    open.ServerList = nullptr;
    Drop();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "CompulsoryUpdate");
}

TEST_F(ReconnectionTest, EndsInARestartWhenFilesAreNew) {
    host.PatchSize = 5;
    Drop();
    ExpectRestart("NeedResourceUpdate");
}

TEST_F(ReconnectionTest, EndsInOneRestartWhenNobodyListens) {
    // The listening socket is gone by the end of the statement, which leaves a port that was free
    // a moment ago and has nobody behind it.
    open.ServerList->GameServerTcpPort = Socket::Listen(NetAddress::Loopback(0)).LocalPort();
    Drop();
    ExpectRestart("CheckNetwork");
    // Time for a second popup or another try, neither of which may come.
    for (int i = 0; i < 10; i++) Step(1);
    EXPECT_EQ(host.Popups.size(), 1u);
    EXPECT_EQ(entrance.Received().size(), 1u);
}

TEST_F(ReconnectionTest, EndsInOneRestartWhenTheServerHangsUpAtOnce) {
    Drop();
    StepUntil([&] { return peer.HasVisitor(); });
    // Done by hand instead of through TakeConnection, to hang up right after the greeting.
    peer.Welcome(0x5A);
    peer.Close();
    Waiter waiter;  // within one frame of the game
    double limit = TestLimit(waiter);
    // Watches the state without stepping the game, so that connecting and losing the connection
    // both fall between two frames. The limit keeps a failure from hanging the test.
    while (net.State() != SocketState::Disconnected && waiter.Now() < limit)
        waiter.Wait(waiter.Now() + 0.0005);
    ExpectRestart("CheckNetwork");
    for (int i = 0; i < 10; i++) Step(1);
    EXPECT_EQ(host.Popups.size(), 1u);
    EXPECT_EQ(host.LostConnections, 1);
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheSquadIsRefused) {
    // An edit of the squad that is still to be sent. It goes out after the connection is back, and
    // its refusal is what the popup names.
    host.TempSquad = std::make_shared<RequestDeckEdit>();
    Drop();
    TakeConnection();
    StepUntil([&] { return peer.HasReceived(); }, 0.1f);
    peer.Send({ResultCode::DeckUnitIdError, peer.ReceiveRequest().PacketId, nullptr});
    ExpectRestart("DeckUnitIdError");
}

TEST_F(ReconnectionTest, EndsInARestartWhenTheLoginFailsOrContentsDiffer) {
    host.LoginFailure = ResultCode::DbError;
    Drop();
    TakeConnection();
    ExpectRestart("CheckNetwork");

    host.LoginFailure.reset();
    host.HasSameContents = false;
    // Otherwise the popup of the first part would be found at once and taken for the second one's.
    host.Popups.clear();
    Drop();
    TakeConnection();
    ExpectRestart("CheckNetwork");
}

TEST_F(ReconnectionTest, LeavesAScreenThatCannotGoOn) {
    host.OpenScenes = {{SceneType::LobbyHome}, {SceneType::LobbyOnAir}, {SceneType::LobbyGameTournament}};
    Drop();
    TakeConnection();
    StepUntilPopup();
    EXPECT_EQ(LastPopup(), "DisconnectNetwork");
    // The player does not count as logged in until the popup is confirmed; the button does that
    // and changes the screen.
    EXPECT_FALSE(host.IsLoggedIn);
    host.Calls.clear();
    host.Popups[0].Ok();
    EXPECT_TRUE(host.IsLoggedIn);
    EXPECT_THAT(host.Calls, ElementsAre("go to LobbyHome"));
}

TEST_F(ReconnectionTest, MovesToAnotherServer) {
    entrance.Will(WebResponseServerGetAddress{"127.0.0.1"});
    // The entrance gives an address without a port here, so the port has to come from the
    // settings.
    InfoManager::ServerInfo().GameServer.SetTcpPort(peer.Port());
    net.MoveServerLogin(
        5, [this] { host.Calls.push_back("moved"); }, [this] { host.Calls.push_back("failed"); });
    RequestPacket request = peer.ReceiveRequest();
    EXPECT_EQ(dynamic_cast<RequestAccountMoveServer&>(*request.Data).NextServerId, 5);
    peer.Send({ResultCode::Success, request.PacketId, std::make_shared<ResponseAccountMoveServer>()});
    // The old connection must be down before the next one is taken, since the same peer plays both
    // servers.
    StepUntil([&] { return net.State() != SocketState::Connected; });
    TakeConnection();
    StepUntil([&] { return host.Calls.back() == "moved"; });
    EXPECT_EQ(LastPopup(), "");
}

TEST(SceneAfterReconnect, KnowsWhichScreensCannotGoOn) {
    DateTime now(2024, 3, 5);  // a Tuesday
    auto past = now.AddDays(-1), future = now.AddDays(1);
    // Each row holds an open screen and where to go instead, with nullopt for staying. After the
    // scene come the battle type, the end of its event, a flag and the days it is open. A world
    // that ended yesterday leads to LobbyGame, and one without an end may stay. A day dungeon
    // stays when Tuesday is among its days, while Monday alone, or no days at all, leads away.
    const std::tuple<OpenLobbyScene, std::optional<SceneType>> cases[] = {
        {{SceneType::LobbyHome}, std::nullopt},
        {{SceneType::LobbySquad, BattleType::Story}, std::nullopt},
        {{SceneType::LobbySquad, BattleType::FriendPvp}, SceneType::LobbyRealtimePvp},
        {{SceneType::LobbySquad, BattleType::Pvp}, SceneType::LobbyGame},
        {{SceneType::LobbyRealtimePvp}, SceneType::LobbyGame},
        {{SceneType::LobbyGameEvent, {}, past}, SceneType::LobbyGame},
        {{SceneType::LobbyGameEventStage, {}, future}, std::nullopt},
        {{SceneType::LobbyGameWorld}, std::nullopt},
        {{SceneType::LobbyGameWorld, {}, past}, SceneType::LobbyGame},
        {{SceneType::LobbyGameWorld, {}, {}, true}, SceneType::LobbyHome},
        {{SceneType::LobbyGameDayDungeon, {}, {}, false, {DayOfWeek::Monday, DayOfWeek::Tuesday}},
         std::nullopt},
        {{SceneType::LobbyGameDayDungeon, {}, {}, false, {DayOfWeek::Monday}}, SceneType::LobbyGame},
        {{SceneType::LobbyGameDayDungeon}, SceneType::LobbyGame},
    };
    for (const auto& [open, next] : cases)
        EXPECT_EQ(SceneAfterReconnect(open, now), next) << EnumName(open.Scene);
}

TEST(NearestServer, KeepsTheFirstOfEquals) {
    // The result is a place in the list and not a time. -1 marks a server that does not count, and
    // of the two 20s at 2 and 3 the first wins. With no usable entry, or none at all, the result
    // is -1.
    EXPECT_EQ(NearestServer({-1, 30, 20, 20, -1}), 2);
    EXPECT_EQ(NearestServer({-1, -1}), -1);
    EXPECT_EQ(NearestServer({}), -1);
}
