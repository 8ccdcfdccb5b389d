// Two who meet: the game, and a guest without screens on the same server.
#include "../net/ServerGuest.h"
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextInput.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleManager.h"
#include "net/NetworkManager.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/Peer.h"
#include "server/match/MatchHall.h"

namespace vyr {
namespace {

// Each prefix ends with a slash, so a test appends only the rest of a widget's path. Squad and
// Room lie under the same manager: the squad and the room are two parts of one screen, and a test
// that goes between them waits for a button, not for another scene.
const std::string Friendship = "LobbyRealtimePvpManager/rootObj/realtimePvpFriendship/";
const std::string Squad = "LobbySquadManager/rootObj/squadObj/";
const std::string Room = "LobbySquadManager/rootObj/panel/";

// Joins two clients on one server. The game is driven by touches and judged by its widgets and its
// own record of the room; the guest is driven by packets. A step of one is waited for at the other
// before the next follows, because what is sent needs some frames to arrive.
class BattleRoomScreen : public GameTest {
  protected:
    BattleRoomScreen() {
        GoToLobby();
        guest = LogIn("Juno");
        guestId = server->Accounts().SearchPlayer("Juno");
    }
    // The account is made directly in the server's store, and its Id and IdKey then serve for an
    // ordinary login by packet. The visitor is handed a function that runs one short frame of the
    // engine, so the game can go on while the visitor waits. That function captures the fixture,
    // so a visitor must not be used after it.
    std::unique_ptr<ServerGuest> LogIn(const std::string& name) {
        AccountStore::NewAccount created = *server->Accounts().Create(name);
        auto visitor = std::make_unique<ServerGuest>(*server, [this] { engine->Frame(ShortFrame); });
        RequestAccountLogin login;
        login.PlayerId = created.Id;
        login.IdKey = created.IdKey;
        visitor->Get<ResponseAccountLogin>(login);
        return visitor;
    }

    // Looked up anew at each call and returned by reference, so a wait sees the newest record and
    // a test can also write into it.
    static ClientBattleRoomInstance& State() { return *GameManager::MyPlayer()->BattleRoom; }
    // For a widget that comes with a server's answer or an animation. Plain Tap is for what is
    // already there.
    void TapSoon(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    // Its entry is over, and the help that shows once is closed.
    void Enter(SceneType screen) {
        Until([=] { return IsCurrent(screen); });
        Frames(200);
        // Asked once after the frames, not waited for: on a later visit the help does not come,
        // and a wait for it would not end well.
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Frames(200);
    }
    void OpenFriendship() {
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyRealtimePvp);
        Enter(SceneType::LobbyRealtimePvp);
        TapSoon("LobbyRealtimePvpManager/rootObj/realtimePvpMain/friendshipButton");
    }
    // Comes back when the search can be cancelled, so a test that begins here has a search under
    // way.
    void OpenSearch() {
        LobbyManager::GetInstance()->ChangeLobbyScene(
            SceneType::LobbySquad, SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
        Enter(SceneType::LobbySquad);
        TapSoon(Squad + "start/startButton");
        Until([] { return CanTap("PopupRealtimePvPLoading/cancelButton"); });
    }
    // The guest has a room, and the game is asked for its code.
    TextInput* OpenRoomJoin() {
        // Also fills code, which the tests read later. The input is returned so that each caller
        // decides what is typed.
        code = guest->OpenRoom().RoomCode;
        OpenFriendship();
        TapSoon(Friendship + "joinButton");
        Until([] { return CanTap("PopupRoomJoin/joinButton"); });
        return Scenes::FindObject("PopupRoomJoin/roomCodeInput")->GetComponent<TextInput>();
    }
    // Brings the game into the guest's room as a player, in seat 1. A wrong code goes first, to
    // show that the popup can be used again after the message.
    void JoinGuest() {
        TextInput* input = OpenRoomJoin();
        input->SetValue("none");
        Tap("PopupRoomJoin/joinButton");
        TapSoon("PopupMessage/okButton");  // there is no such room
        Frames(60);
        // The code is typed in two groups: ABC123 would become "ABC 123". The room must be found
        // in spite of the space.
        input->SetValue(code.Get().substr(0, 3) + " " + code.Get().substr(3));
        TapSoon("PopupRoomJoin/joinButton");
        Enter(SceneType::LobbySquad);
    }

    // Destroyed before the base class, which holds the server and the engine that the guest refers
    // to.
    std::unique_ptr<ServerGuest> guest;
    uint32_t guestId = 0;
    // The code of the guest's room, set by OpenRoomJoin. Where the game makes the room itself, the
    // code comes from State().
    Text code;
};

// Here the room is the game's own, and the guest joins and gets ready by packets.
TEST_F(BattleRoomScreen, AFriendComesAndTheMatchBegins) {
    OpenFriendship();
    TapSoon(Friendship + "makeButton");
    Enter(SceneType::LobbySquad);
    EXPECT_EQ(TextOf(Room + "codeObj/codeObjs0/roomCodeLabels0"), State().RoomCode.substr(0, 1));

    RequestBattleRoomOrderJoin join;
    join.UseDeckType = DeckType::Normal_1;
    join.RoomCode = State().RoomCode;
    guest->Send(join);
    Until([&] { return State().GetPlayerType(guestId) == RoomPlayerType::Player; });
    EXPECT_EQ(TextOf(Room + "friendObj1/playerObj/nameLabel"), "Juno");
    Tap(Room + "buttonObj/startButton");  // he is not ready yet
    // When nothing should happen there is nothing to wait for, so enough frames run for a wrong
    // start to reach the server before its matches are counted.
    Frames(60);
    EXPECT_EQ(server->Matches().Count(), 0u);

    RequestBattleRoomOrderReady ready;
    ready.RoomCode = join.RoomCode;
    ready.IsReady = true;
    guest->Send(ready);
    // The start button goes by what the game knows, so the guest's readiness must have arrived
    // here before the second touch.
    Until([&] { return State().GetPlayer(guestId)->IsReady; });
    Tap(Room + "buttonObj/startButton");
    guest->WaitFor<ResponseBattleRoomInfoStart>();
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
    EXPECT_EQ(server->Matches().FindMatch(GameManager::MyPlayerId()), server->Matches().FindMatch(guestId));
}

TEST_F(BattleRoomScreen, WhoIsReadyTakesItBackToChangeTheSquad) {
    JoinGuest();
    auto isReady = [] { return State().GetPlayer(GameManager::MyPlayerId())->IsReady; };
    Tap(Room + "buttonObj/readyButton");
    Until(isReady);
    LobbyManager::GetInstance()->ClickBackBtn();  // not now
    Frames(60);
    EXPECT_TRUE(IsShown(Room + "buttonObj/readyButton"));
    // Opening the squad while ready must take the readiness back by itself; no touch on the ready
    // button comes in between.
    Tap(Room + "buttonObj/teamSettingButton");
    Until([] { return CanTap(Squad + "unitObjMains0"); });
    EXPECT_FALSE(isReady());

    // One player fewer lowers the attack of the deck. The wait at the end therefore passes only
    // when the room's record has the changed squad, not merely when the room's panel is back.
    int32_t before = State().GetPlayer(GameManager::MyPlayerId())->DeckAtk;
    Frames(60);
    Tap(Squad + "unitObjMains0");
    Tap("LobbySquadManager/rootObj/selectBtnObj/removeButton");
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return CanTap(Room + "buttonObj/readyButton"); });
    Until([&] { return State().GetPlayer(GameManager::MyPlayerId())->DeckAtk < before; });  // all see it
}

TEST_F(BattleRoomScreen, WhoIsSentAwayIsToldAndLeaves) {
    JoinGuest();
    Tap(Room + "watcherObj/watcherJoinButton");
    Until([] { return State().GetPlayerType(GameManager::MyPlayerId()) == RoomPlayerType::Watcher; });
    EXPECT_FALSE(IsShown(Room + "buttonObj/readyButton"));
    Tap(Room + "friendObj1/joinButton");
    Until([] { return State().GetPlayerType(GameManager::MyPlayerId()) == RoomPlayerType::Player; });
    RequestBattleRoomOrderKick kick;
    kick.RoomCode = code;
    kick.PlayerType = RoomPlayerType::Player;
    // A kick names a seat, not a person: index 1 among the players, where the game has just sat
    // down again through friendObj1.
    kick.PlayerIndex = 1;
    guest->Send(kick);
    TapSoon("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyRealtimePvp); });
}

// The guest plays against another one, who comes to the free seat.
TEST_F(BattleRoomScreen, WhoWatchesSeesTheMatch) {
    JoinGuest();
    Tap(Room + "watcherObj/watcherJoinButton");
    // An empty seat keeps its entry in RoomPlayers; only its Player is null. The game has to leave
    // the seat before Sora can take it.
    Until([] { return State().RoomPlayers[1]->Player == nullptr; });
    std::unique_ptr<ServerGuest> sora = LogIn("Sora");
    RequestBattleRoomOrderJoin join;
    join.UseDeckType = DeckType::Normal_1;
    join.RoomCode = code;
    sora->Send(join);
    Until([] { return State().RoomPlayers[1]->Player != nullptr; });
    RequestBattleRoomOrderReady ready;
    ready.RoomCode = code;
    ready.IsReady = true;
    sora->Send(ready);
    // Sora and the guest send over different connections, so the order of their packets is not
    // given. The start is sent only after the readiness has been seen.
    Until([] { return State().RoomPlayers[1]->IsReady; });
    RequestBattleRoomOrderStart start;
    start.RoomCode = code;
    guest->Send(start);
    auto isPlaying = [] {
        // There is no BattleManager until the battle exists, so the pointer is tested first.
        return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying;
    };
    Until(isPlaying, LongFrame);
    EXPECT_TRUE(BattleManager::GetInstance()->IsMeWatching());
}

// Between the question and the answer another one may sit there.
TEST_F(BattleRoomScreen, OnlyWhoWasMeantIsSentAway) {
    OpenFriendship();
    TapSoon(Friendship + "makeButton");
    Enter(SceneType::LobbySquad);
    RequestBattleRoomOrderJoin join;
    join.UseDeckType = DeckType::Normal_1;
    join.RoomCode = State().RoomCode;
    guest->Send(join);
    TapSoon(Room + "friendObj1/kickButton");
    Until([] { return CanTap("PopupMessage/okButton"); });
    // Another occupant is put into the game's own record while the question is open; on the server
    // the guest still sits there. Both objects are copied, because a copied seat still shares its
    // Player: a new Id written there would also change the old seat, to which the question may
    // refer.
    auto other = std::make_shared<RoomPlayerInstance>(*State().RoomPlayers[1]);
    other->Player = std::make_shared<PlayerSimpleInstance>(*other->Player);
    other->Player->Id = guestId + 1;
    State().RoomPlayers[1] = other;
    Tap("PopupMessage/okButton");
    Frames(100);
    // A kick by seat alone would hit the guest, who would then be told to leave. So everything the
    // guest has received is looked through for that packet.
    guest->TakeAll();
    for (const ResponsePacket& packet : guest->Received)
        EXPECT_NE(packet.Data->DataType(), PacketType::BattleRoomInfoLeave);
}

// Three searches in a row: the first ends though the server refuses the cancel, the second ends
// when the game goes to the background, and the third must still find the guest.
TEST_F(BattleRoomScreen, TheSearchForAnOpponentCanBeGivenUpAndBeginsAnew) {
    OpenSearch();
    server->RefuseNext(PacketType::RealPvpStartCancel, ResultCode::StateError);
    Tap("PopupRealtimePvPLoading/cancelButton");
    TapSoon("PopupMessage/okButton");
    Until([] { return !IsShown("PopupRealtimePvPLoading"); });

    TapSoon(Squad + "start/startButton");
    Until([] { return CanTap("PopupRealtimePvPLoading/cancelButton"); });
    // The handlers are run directly, true for going to the background and false for coming back.
    Engine::Get<Input>().BackgroundChanged.Run(true);  // the player looks at something else
    Engine::Get<Input>().BackgroundChanged.Run(false);
    Until([] { return !IsShown("PopupRealtimePvPLoading"); });

    TapSoon(Squad + "start/startButton");
    RequestRealPvpStart start;
    start.DeckType = DeckType::Normal_1;
    guest->Ask(start);
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
    uint32_t match = server->Matches().FindMatch(guestId);
    // FindMatch gives 0 for who has no match. Without this line the next one would also hold if
    // neither of the two had any.
    EXPECT_NE(match, 0u);
    EXPECT_EQ(server->Matches().FindMatch(GameManager::MyPlayerId()), match);
}

// The room is on another server: the game goes there, logs in and comes again.
TEST_F(BattleRoomScreen, TheGameFollowsAFriendToAnotherServer) {
    // The object of a call is evaluated before its arguments, so OpenRoomJoin has filled code by
    // the time it is read here.
    OpenRoomJoin()->SetValue(code.OrEmpty());
    server->RefuseNext(PacketType::BattleRoomOrderJoin, ResultCode::Success);  // it says nothing
    Tap("PopupRoomJoin/joinButton");
    Frames(60);
    ResponseBattleRoomOrderJoin move;
    move.MoveToServerId = 2;
    // Noted before the push, so that a different number afterwards proves a new connection. The
    // refusal holds for one join only; the one that the game sends after the new login is answered
    // as usual.
    uint32_t connection = NetworkManager::GetInstance()->ConnectionId();
    server->FindPeer(GameManager::MyPlayerId())->Push(move);
    Until([] { return IsCurrent(SceneType::LobbySquad); });
    EXPECT_NE(NetworkManager::GetInstance()->ConnectionId(), connection);
    EXPECT_EQ(State().GetPlayerType(GameManager::MyPlayerId()), RoomPlayerType::Player);
}

// What happens in the room while another screen lies over it is seen on the way back.
TEST_F(BattleRoomScreen, AMatchThatBeganMeanwhileIsPlayed) {
    JoinGuest();
    Tap(Room + "buttonObj/readyButton");
    Until([] { return State().GetPlayer(GameManager::MyPlayerId())->IsReady; });
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    RequestBattleRoomOrderStart start;
    start.RoomCode = code;
    guest->Send(start);
    // The guest's packet proves that the match has begun on the server. Only then does it mean
    // something that the game still shows the friends.
    guest->WaitFor<ResponseBattleRoomInfoStart>();
    Frames(60);
    EXPECT_EQ(GameManager::CurrentScene(), SceneType::LobbyFriend);
    LobbyManager::GetInstance()->RemoveLobbyScene(SceneType::LobbyFriend);
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

// Two fingers can open another screen together with the search.
TEST_F(BattleRoomScreen, AnOpponentFoundBehindAnotherScreenWaitsForThePlayer) {
    OpenSearch();
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
    Enter(SceneType::LobbyFriend);
    // The guest does not search in this test; the server has to give the player a match by itself,
    // and longer frames shorten the wait.
    Until([&] { return server->Matches().FindMatch(GameManager::MyPlayerId()) != 0; }, LongFrame);
    Frames(60);
    LobbyManager::GetInstance()->RemoveLobbyScene(SceneType::LobbyFriend);
    Until([] { return GameManager::CurrentScene() == SceneType::Battle; });
}

// A room by itself: leaving is for those who are not ready.
TEST_F(BattleRoomScreen, TheGameRoomShowsTheSameRoom) {
    // What OpenRoom returns is already a request to join that room, so the game sends it as it is,
    // without the popup for the code.
    RequestBattleRoomOrderJoin join = guest->OpenRoom();
    NetworkManager::GetInstance()->RequestToServer(join);
    Until([] { return !State().RoomCode.empty(); });
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameRoom);
    const std::string seats = "LobbyGameRoom/rootObj/playerObjs";
    TapSoon(seats + "1/readyButton");
    Until([] { return State().GetPlayer(GameManager::MyPlayerId())->IsReady; });
    // This touch must not change the game's own readiness: the back button after it still has to
    // be without effect.
    Tap(seats + "0/readyButton");  // his own
    LobbyManager::GetInstance()->ClickBackBtn();
    Frames(60);
    EXPECT_TRUE(IsCurrent(SceneType::LobbyGameRoom));
    Tap(seats + "1/readyButton");
    Until([] { return !State().GetPlayer(GameManager::MyPlayerId())->IsReady; });
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyGame); });
}

// It leaves while it still opens.
TEST_F(BattleRoomScreen, WithoutARoomTheScreenBelowIsThereAgain) {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    lobby.AddLobbyScene(SceneType::LobbyFriend);
    Enter(SceneType::LobbyFriend);
    lobby.AddLobbyScene(SceneType::LobbyGameRoom);
    Frames(400);
    // Asserted, not only expected, because the back button below would otherwise act on another
    // screen. That it then leads to LobbyHome shows that nothing of the room is left between the
    // two.
    ASSERT_TRUE(IsCurrent(SceneType::LobbyFriend));
    lobby.ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

}  // namespace
}  // namespace vyr
