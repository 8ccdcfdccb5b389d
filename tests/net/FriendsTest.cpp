// Friends and visits on the local server, through web messages as a game sends them.
#include "ServerFixture.h"
#include "data/enums/WebPacketResult.h"
#include "data/tables/ServerInfo.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "net/packets/MyRoomPackets.h"
#include "net/web/FriendMessages.h"
#include "net/web/MyRoomMessages.h"
#include "server/Neighbours.h"
#include "server/TestAccount.h"

using namespace vyr;

namespace {

// A game's web and game connections both run here against the local server, and the tests check
// friends, invitations and likes from the player's side and in the accounts. The constructor
// connects, logs in and only then gives the web side its player id, since web messages are sent in
// that player's name. Ask and like send one message and wait in Until, which drives the server and
// both connections until the answer is there.
class FriendsTest : public ServerFixture {
  protected:
    FriendsTest() {
        server->UseFor(InfoManager::ServerInfo());
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        net.Connect(InfoManager::ServerInfo().GameServer.HostName, server->GamePort());
        Until([&] { return net.State() == SocketState::Connected; });
        bool isHere = false;
        // The reply handler only sets a flag, and Until must see it before the account counts as
        // logged in.
        net.RequestToServer(LoginOrder({created.Id, created.IdKey}),
                            [&](const ResponseAccountLogin&) { isHere = true; });
        Until([&] { return isHere; });
        host.IsLoggedIn = true;
        http.SetPlayerId(created.Id);
        me = server->Accounts().Get(created.Id, now);
    }
    template <class Condition>
    void Until(Condition isSo) {
        Waiter waiter;
        // Nothing runs in the background for the test, so each round steps the server and then
        // both managers. The limit ends a wait for something that never comes.
        for (double limit = TestLimit(waiter); !isSo() && waiter.Now() < limit;) {
            Step();
            net.Update(0.01f);
            http.Update(0.01f);
        }
        ASSERT_TRUE(isSo());
    }
    template <class Reply, class Message>
    Reply Ask(const Message& message, WebPacketResult expected = {}) {
        // The empty error means that no answer has come yet. A plain 0 could not tell this from
        // success.
        std::optional<int32_t> error;
        Reply reply;
        http.RequestToWebServer(
            message,
            [&](int32_t code, const Reply& answer) {
                error = code;
                reply = answer;
            },
            false);
        Until([&] { return error.has_value(); });
        EXPECT_EQ(error, static_cast<int32_t>(expected));
        return reply;
    }
    std::vector<std::string> FriendNames() {
        std::vector<std::string> names;
        for (const auto& one : Ask<WebResponseFriendGetList>(WebRequestFriendGetList()).FriendList)
            names.push_back(one->Name.Get());
        return names;
    }

    TestHost host;
    HttpManager http{host};
    NetworkManager net{host};
    std::shared_ptr<PlayerAccount> me;
};

TEST_F(FriendsTest, AreFoundAskedAcceptedAndLeft) {
    // A new test account starts with five friends and one open request. The counts below follow
    // from that: six after accepting, seven with CoachJiho, and six again after the removal.
    EXPECT_EQ(FriendNames().size(), 5U);
    auto requests = Ask<WebResponseFriendGetRequest>(WebRequestFriendGetRequest()).RequestList;
    ASSERT_EQ(requests.size(), 1U);
    Ask<WebResponseFriendAccept>(WebRequestFriendAccept{requests[0]->Seq, requests[0]->PlayerId, true});
    EXPECT_EQ(FriendNames().size(), 6U);

    // A neighbour says yes at once, another player when he likes.
    auto found = Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"CoachJiho"}).Friend;
    ASSERT_TRUE(found);
    EXPECT_GT(found->DeckAtk, 0);
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{found->PlayerId});
    EXPECT_EQ(FriendNames().back(), "CoachJiho");
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{found->PlayerId}, WebPacketResult::FriendAlready);
    Login mina = MakeAccount("Mina");
    // Mina is no neighbour, so the number of friends stays at seven and the request waits in her
    // own account.
    Ask<WebResponseFriendRequest>(WebRequestFriendRequest{mina.Id});
    EXPECT_EQ(FriendNames().size(), 7U);
    EXPECT_TRUE(server->Accounts().Get(mina.Id, now)->Known->FindRequest(me->Player->Id));

    Ask<WebResponseFriendRemove>(WebRequestFriendRemove{me->Known->FindFriend(found->PlayerId)->Seq});
    EXPECT_EQ(FriendNames().size(), 6U);
    // Removing works on both sides: the other account must have lost the player too.
    EXPECT_FALSE(server->Accounts().Get(found->PlayerId, now)->Known->FindFriend(me->Player->Id));
    Ask<WebResponseFriendSearch>(WebRequestFriendSearch{"Nobody"}, WebPacketResult::FriendNotFound);
}

TEST_F(FriendsTest, ComeByInvitation) {
    std::string mine = Ask<WebResponseFriendGetToken>(WebRequestFriendGetToken()).Token.Get();
    Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{mine}, WebPacketResult::FriendTokenIsMine);
    Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{"7-x"}, WebPacketResult::FriendTokenWrong);
    Login mina = MakeAccount("Mina");
    Circle& circle = *server->Accounts().Get(mina.Id, now)->Known;
    // A token starts with the id of the player who invites, followed by a dash and a secret. It is
    // written straight into Mina's account, with a date one day ahead so that it has not run out.
    circle.Token = std::to_string(mina.Id) + "-secret";
    circle.TokenDate = now.AddDays(1);
    EXPECT_EQ(Ask<WebResponseFriendAcceptToken>(WebRequestFriendAcceptToken{circle.Token}).NewFriend->Name,
              "Mina");
}

TEST_F(FriendsTest, AreVisitedAndLiked) {
    std::vector<uint32_t> neighbours = Neighbours::Ids(server->Accounts());
    ASSERT_EQ(neighbours.size(), 8U);
    auto room = Ask<WebResponseMyRoomGetFriendInfo>(WebRequestMyRoomGetFriendInfo{neighbours[0]});
    EXPECT_FALSE(room.MyRoomObjects.empty());
    EXPECT_EQ(room.MyRooms.size(), 1U);

    auto like = [&](uint32_t id) {
        RequestMyRoomGiveLike order;
        order.PlayerId = id;
        // A good reply carries no code, so its handler notes Success, while a refusal arrives
        // through the second handler. Either one ends the wait.
        std::optional<ResultCode> result;
        net.RequestToServer(
            order, [&](const ResponseMyRoomGiveLike&) { result = ResultCode::Success; },
            [&](ResultCode code) { result = code; });
        Until([&] { return result.has_value(); });
        return *result;
    };
    EXPECT_EQ(like(neighbours[0]), ResultCode::Success);
    EXPECT_EQ(like(neighbours[0]), ResultCode::MyRoomAlreadyLikePlayer);
    EXPECT_EQ(like(me->Player->Id), ResultCode::MyRoomGiveLikeSelf);
    // The same player may be liked again on the next day.
    now = now.AddDays(1);
    EXPECT_EQ(like(neighbours[0]), ResultCode::Success);
    // Two of the three likes for this neighbour were accepted, so the refused one must not have
    // been added.
    EXPECT_EQ(server->Accounts().Get(neighbours[0], now)->Home->Property->SumLikeCnt, 2U);
}

}  // namespace
