// A tester who talks to the local server as the game does: packets over one connection, web messages beside
// it.
#pragma once
#include "ServerFixture.h"
#include "data/enums/WebPacketResult.h"
#include "data/tables/ServerInfo.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "server/account/TestAccount.h"

namespace vyr {

class TesterFixture : public ServerFixture {
  protected:
    // The order matters: UseFor comes before the host name is read from ServerInfo, and the login
    // needs a connection that stands. Not until the reply is here are the host and the web side
    // told who is playing.
    TesterFixture() {
        server->UseFor(InfoManager::ServerInfo());
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        net.Connect(InfoManager::ServerInfo().GameServer.HostName, server->GamePort());
        Until([&] { return net.State() == SocketState::Connected; });
        bool isHere = false;
        net.RequestToServer(LoginOrder({created.Id, created.IdKey}),
                            [&](const ResponseAccountLogin&) { isHere = true; });
        Until([&] { return isHere; });
        host.IsLoggedIn = true;
        http.SetPlayerId(created.Id);
        me = server->Accounts().Get(created.Id, now);
    }
    // Server, connection and web messages are all moved on from this loop, in small steps on the
    // test's own thread. A condition that depends on a callback can come true only while it turns.
    template <class Condition>
    void Until(Condition isSo) {
        Waiter waiter;
        for (double limit = TestLimit(waiter); !isSo() && waiter.Now() < limit;) {
            Step();
            net.Update(0.01f);
            http.Update(0.01f);
        }
        ASSERT_TRUE(isSo());
    }
    template <class Reply, class Message>
    Reply Ask(const Message& message, WebPacketResult expected = {}) {
        // Empty until the answer comes, so it also tells Until when to stop. With no expected
        // result given, the code must be 0.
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
    template <class Reply, class Order>
    Reply AskGame(const Order& order, ResultCode expected = ResultCode::Success) {
        std::optional<ResultCode> result;
        Reply reply;
        // One of the two callbacks fills result, and that ends the waiting. After a refusal the
        // reply stays as it was made, so a test that expects an error has nothing to read in it.
        net.RequestToServer(
            order,
            [&](const Reply& answer) {
                result = ResultCode::Success;
                reply = answer;
            },
            [&](ResultCode code) { result = code; });
        Until([&] { return result.has_value(); });
        EXPECT_EQ(result, expected);
        return reply;
    }

    // Stands before http and net, which are built with it, and so outlives them when the fixture
    // is destroyed.
    TestHost host;
    HttpManager http{host};
    NetworkManager net{host};
    std::shared_ptr<PlayerAccount> me;
};

}  // namespace vyr
