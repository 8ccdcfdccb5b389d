/*
 * Drives a real NetworkManager over a loopback connection, with the test playing the server by
 * hand. A test asks through the Ask helpers, takes the request from the peer, sends back an answer
 * or a push, and steps frames until the callbacks have left their names in events. Since that list
 * keeps the order of arrival, comparing it as a whole shows both who was called and that nobody
 * was called twice. Nothing the peer sends reaches a callback without a step, so checks made
 * before stepping show what happens outside of Update.
 */
#include "net/NetworkManager.h"

#include <gmock/gmock.h>

#include "NetFixture.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class NetworkManagerTest : public NetFixture {
  protected:
    // The tests begin with an open connection and, by the host's defaults, a player who is logged
    // in.
    NetworkManagerTest() { Connect(); }

    // Leaves one entry per request in events: the bare name after a success, the name and the code
    // after a failure, such as "time ExpiredSession". The name is copied into both callbacks
    // because they run long after this method has returned.
    template <class Order, class Answer>
    void Ask(std::string name) {
        net.RequestToServer(
            Order(), [this, name](const Answer&) { events.push_back(name); },
            [this, name](ResultCode code) { events.push_back(name + " " + EnumName(code)); });
    }
    void AskTime() { Ask<RequestServerTimeGet, ResponseServerTimeGet>("time"); }
    void AskCode() { Ask<RequestAccountMakePlayerCode, ResponseAccountMakePlayerCode>("code"); }
    void AskDelete() { Ask<RequestAccountDelete, ResponseAccountDelete>("delete"); }

    // Takes the PacketId of the request, by which the answer finds its callback. A success carries
    // an empty packet of the type that was asked for, a failure carries no data at all.
    void Answer(const RequestPacket& request, ResultCode code = ResultCode::Success) {
        PacketPtr data =
            code == ResultCode::Success ? Packet::MakeResponsePacket(request.Data->DataType()) : nullptr;
        peer.Send({code, request.PacketId, data});
    }
    // 9999 is the id of no request that waits here, so the packet counts as sent unasked.
    void Push(PacketPtr packet) { peer.Send({ResultCode::Success, 9999, std::move(packet)}); }
    // The count is that of the whole test so far, not of what is new since the last wait.
    void StepUntilEvents(size_t count) {
        StepUntil([&] { return events.size() >= count; });
    }

    std::vector<std::string> events;
};

}  // namespace

TEST_F(NetworkManagerTest, SendsOneRequestAfterAnother) {
    AskTime();
    AskCode();
    AskDelete();
    // Without a callback a request is not queued. It goes out now or the call returns false.
    EXPECT_FALSE(net.RequestToServer(RequestServerTimeGet(), nullptr));  // the first one is being answered
    EXPECT_TRUE(host.IsLoading);

    // Nothing has stepped the game yet, so the first request must have left within AskTime itself.
    RequestPacket first = peer.ReceiveRequest();
    EXPECT_EQ(first.Data->DataType(), PacketType::ServerTimeGet);
    // Must neither be taken for the answer nor let the second request go out early.
    Push(std::make_shared<ResponseHeartbeat>());  // between request and answer
    Answer(first);
    RequestPacket second = NextRequest();
    EXPECT_TRUE(host.IsLoading);
    EXPECT_EQ(second.Data->DataType(), PacketType::AccountMakePlayerCode);
    // A failure makes room for the next request just as a success does. Its callback takes the
    // code, which is why no popup follows at the end.
    Answer(second, ResultCode::StateError);
    Answer(NextRequest());
    StepUntilEvents(3);
    EXPECT_THAT(events, ElementsAre("time", "code StateError", "delete"));
    EXPECT_FALSE(host.IsLoading);
    EXPECT_EQ(LastPopup(), "");
}

TEST_F(NetworkManagerTest, KeepsOneRequestOnTheWayWhenACallbackAsksAgain) {
    // While this callback runs, "code" is already waiting. What it asks for has to queue behind
    // that: sent at once, it would put two requests on the way, and the order would be "delete",
    // "code".
    net.RequestToServer(RequestServerTimeGet(), [this](const ResponseServerTimeGet&) { AskDelete(); });
    AskCode();
    Answer(peer.ReceiveRequest());
    RequestPacket next = NextRequest();
    EXPECT_EQ(next.Data->DataType(), PacketType::AccountMakePlayerCode);
    Answer(next);
    Answer(NextRequest());
    StepUntilEvents(2);
    EXPECT_THAT(events, ElementsAre("code", "delete"));
}

TEST_F(NetworkManagerTest, GoesOnAfterAFailureThatAnswersNobody) {
    AskTime();
    AskCode();
    RequestPacket first = peer.ReceiveRequest();
    // A failure with an id that nobody waits for. It is shown to the player but must not end the
    // request that is still open.
    peer.Send({ResultCode::NotFoundDeck, 9999, nullptr});
    StepUntil([&] { return !host.Popups.empty(); });
    EXPECT_EQ(LastPopup(), "NotFoundDeck");
    EXPECT_TRUE(host.IsLoading);  // the request goes on
    Answer(first);
    Answer(NextRequest());
    StepUntilEvents(2);
    EXPECT_THAT(events, ElementsAre("time", "code"));

    // The handle has to be held, as the listener lasts only as long as it does.
    ListenerHandle listener =
        net.SetErrorListener([this](ResultCode code) { events.push_back("listener " + EnumName(code)); });
    // No name belongs to this code, so EnumName gives the number itself. A newer server may send
    // codes the game does not know.
    peer.Send({static_cast<ResultCode>(12345), 9999, nullptr});
    StepUntilEvents(3);
    EXPECT_EQ(events.back(), "listener 12345");
}

TEST_F(NetworkManagerTest, AnUnansweredFailureWithoutACallbackShowsAPopup) {
    net.RequestToServer(RequestServerTimeGet(), [](const ResponseServerTimeGet&) {});
    Answer(peer.ReceiveRequest(), ResultCode::TimeError);
    StepUntil([&] { return !host.Popups.empty(); });
    EXPECT_EQ(LastPopup(), "TimeError");
    // The popup for a lost session in the next test has the order 2, so the two can be told apart.
    EXPECT_EQ(host.Popups[0].Order, 1);
}

TEST_F(NetworkManagerTest, RestartsWhenTheSessionOnTheServerIsGone) {
    AskTime();
    Answer(peer.ReceiveRequest(), ResultCode::ExpiredSession);
    StepUntil([&] { return !host.Popups.empty(); });
    EXPECT_EQ(host.Popups[0].Order, 2);
    EXPECT_TRUE(peer.IsClosedByGame());
    // Ten seconds of game time, in which an attempt to reconnect would show itself.
    for (int i = 0; i < 10; i++) Step(1);
    EXPECT_EQ(host.LostConnections, 0) << "it would come back and send the new device away";
    // The restart hangs on the button of the popup, so the test has to press it.
    host.Popups[0].Ok();
    EXPECT_THAT(host.Calls, Contains("restart"));
    EXPECT_THAT(events, ElementsAre("time ExpiredSession"));
}

TEST_F(NetworkManagerTest, EndsAllRequestsOfALostConnection) {
    AskTime();
    AskCode();
    peer.ReceiveRequest();
    peer.Close();
    StepUntilEvents(2);
    // The second request had never left the queue, yet it ends with the same code as the one that
    // was on the way.
    EXPECT_THAT(events, ElementsAre("time ExpiredSession", "code ExpiredSession"));
    // Success stands for the latest error here: the line broke without the server having sent a
    // code.
    EXPECT_THAT(host.Calls, ElementsAre("disconnected", "reconnect Success, somebody asked"));
    EXPECT_EQ(LastPopup(), "");  // whoever brings the connection back tells it

    Connect();
    AskTime();
    net.Disconnect(DisconnectType::Force);  // the game restarts: nobody is called any more
    for (int i = 0; i < 3; i++) Step();
    // Still the two entries from before. A forced end drops the open request without calling it
    // back.
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(NetworkManagerTest, ShowsNobodyThePlacesWithoutARecord) {
    size_t count = 0;
    // The 10 makes even an empty list count as arrived, since the wait below ends at anything but
    // 0. Of the three places one has a record, so 1 + 10 = 11. With the empty ones left in it
    // would be 13.
    net.AddPushHandler(
        [&](const ResponseRealPvpGetMyTimeBox& push) { count = push.TimeBoxList.size() + 10; });
    auto push = std::make_shared<ResponseRealPvpGetMyTimeBox>();
    push->TimeBoxList = {nullptr, std::make_shared<TimeBoxSlotInstance>(), nullptr};
    Push(push);
    StepUntil([&] { return count != 0; });
    EXPECT_EQ(count, 11u);
}

TEST_F(NetworkManagerTest, HandsPushesToTheirHandlerOrToTheListener) {
    net.AddPushHandler([this](const ResponseDeckEdit&) { events.push_back("handler"); });
    {
        // This listener goes with its handle at the closing brace, so "old" must not appear in
        // events.
        ListenerHandle old = net.SetListener([this](const PacketPtr&) { events.push_back("old"); });
    }
    ListenerHandle listener =
        net.SetListener([this](const PacketPtr& packet) { events.push_back(packet->Name()); });
    Push(std::make_shared<ResponseDeckEdit>());
    Push(std::make_shared<ResponseHeartbeat>());
    StepUntilEvents(2);
    // From here on the handler is passed over, and the same packet that gave "handler" before goes
    // to the listener as "DeckEdit".
    net.SetIsIgnoreUniquePacket(true);
    Push(std::make_shared<ResponseDeckEdit>());
    StepUntilEvents(3);
    EXPECT_THAT(events, ElementsAre("handler", "Heartbeat", "DeckEdit"));
    // The first DeckEdit is missing because its handler took it. The battle room sees only what
    // goes past the handlers.
    EXPECT_THAT(host.Calls, ElementsAre("room sees Heartbeat", "room sees DeckEdit"));

    listener.reset();
    Push(std::make_shared<ResponseHeartbeat>());
    // The room's line proves that the packet has been dealt with. Only then does an unchanged
    // number of events mean that the listener is really gone.
    StepUntil([&] { return host.Calls.size() == 3; });
    EXPECT_EQ(events.size(), 3u);
}

TEST_F(NetworkManagerTest, OutlivesTheMistakesOfScreensAndServers) {
    net.RequestToServer(RequestServerTimeGet(),
                        [](const ResponseServerTimeGet&) { throw DataError("a mistake"); });
    AskCode();
    Answer(peer.ReceiveRequest());
    RequestPacket second = NextRequest();
    // No answer to that
    peer.Send({ResultCode::Success, second.PacketId, std::make_shared<ResponseHeartbeat>()});
    StepUntilEvents(1);
    // The id fits but the type does not, so the callback gets an error and not a packet it cannot
    // read.
    EXPECT_THAT(events, ElementsAre("code FatalError"));

    std::vector<uint8_t> damaged =
        peer.Frame({ResultCode::Success, 9999, std::make_shared<ResponseServerQuit>()});
    // One changed bit is enough. After a frame that cannot be read there is no telling where the
    // next one begins, so the connection ends.
    damaged[12] ^= 0x40;  // the type
    peer.SendRaw(damaged);
    StepUntil([&] { return net.State() == SocketState::Disconnected; });
}

TEST_F(NetworkManagerTest, ClosesWhenTheGameFallsTooFarBehind) {
    // This loop and the next lie on both sides of the limit: 199 packets may wait for a frame, 200
    // may not. The wait in between empties the queue, so the second loop counts from zero.
    for (int i = 0; i < 199; i++) Push(std::make_shared<ResponseHeartbeat>());
    StepUntil([&] { return host.Calls.size() == 199; });
    EXPECT_EQ(net.State(), SocketState::Connected);

    // Nobody looks meanwhile.
    for (int i = 0; i < 200; i++) Push(std::make_shared<ResponseHeartbeat>());
    // No step has run since the packets were sent, so the closing does not depend on Update.
    EXPECT_TRUE(peer.IsClosedByGame());
    EXPECT_EQ(net.State(), SocketState::Disconnected);
}

TEST_F(NetworkManagerTest, FailsRequestsThatCannotBeSent) {
    peer.Close();
    StepUntil([&] { return net.State() == SocketState::Disconnected; });
    host.Popups.clear();
    host.Player = 0;  // no login will follow
    AskTime();
    // A request that cannot go out fails in the next step and not within the call, so a caller
    // never meets its own callback while it is still asking.
    EXPECT_THAT(events, IsEmpty());
    Step();
    EXPECT_THAT(events, ElementsAre("time StateError"));
    EXPECT_FALSE(host.IsLoading);
    // Once the connection's thread has ended
    StepUntil([] { return BufferPool::GetUsedBufferCount() == 0; });
}

// The player touches something before the game knows of it.
TEST_F(NetworkManagerTest, WhatIsAskedInTheFrameInWhichTheLineEndsWaitsForTheNewOne) {
    peer.Close();
    Waiter waiter;
    // Waits without Step on purpose. The state changes by itself, but the host hears of it only in
    // a frame, and the test needs the moment between the two.
    for (double limit = TestLimit(waiter); net.State() == SocketState::Connected && waiter.Now() < limit;)
        waiter.Wait(waiter.Now() + 0.0005);
    AskTime();
    net.RequestPages(
        std::make_shared<RequestPlayerGetCharm>(),
        [](const PacketPtr&) { return NetworkManager::Page::Last; },
        [this](ResultCode code) { events.push_back("pages " + EnumName(code)); });
    // A failure would be told within these frames, as in the test above. Here a login can follow,
    // so both requests are kept.
    for (int i = 0; i < 3; i++) Step();
    EXPECT_THAT(events, IsEmpty());
    Connect();
    // NoteDisconnect has taken the login away, and without it the requests would go on waiting on
    // the new connection.
    host.IsLoggedIn = true;
    Answer(NextRequest());
    StepUntilEvents(1);
    EXPECT_THAT(events, ElementsAre("time"));
}

TEST_F(NetworkManagerTest, ClosesASilentConnectionWhenTheGameComesBack) {
    // 20 seconds after the last sign of the server are still borne, 21 are not. The clock stood at
    // 12:00:00 when the connection was made.
    InfoManager::SetNow(DateTime(2024, 3, 5, 12, 0, 20));
    net.OnApplicationPause(false);
    EXPECT_EQ(net.State(), SocketState::Connected);
    InfoManager::SetNow(DateTime(2024, 3, 5, 12, 0, 21));
    // With the lock on, the same 21 seconds close nothing.
    net.SetPauseDisconnectCheckLock(true);
    net.OnApplicationPause(false);
    EXPECT_EQ(net.State(), SocketState::Connected);

    net.SetPauseDisconnectCheckLock(false);
    // Nobody reports a pause this time. The last argument makes the request itself look at how
    // long the line has been silent.
    net.RequestToServer(
        RequestServerTimeGet(), [](const ResponseServerTimeGet&) {}, {}, true);
    EXPECT_EQ(net.State(), SocketState::Disconnected);
    EXPECT_FALSE(host.IsLoggedIn);  // at once, so the request waits for the next login
}

TEST_F(NetworkManagerTest, GivesUpAnAnswerThatNeverComes) {
    AskTime();
    // The clock stands still here, so the waiting is counted by the deltas alone. After 29 seconds
    // the connection holds, and by 32 it must be gone.
    for (int i = 0; i < 29; i++) Step(1);
    EXPECT_EQ(net.State(), SocketState::Connected);
    for (int i = 0; i < 3; i++) Step(1);
    EXPECT_EQ(net.State(), SocketState::Disconnected);
    EXPECT_THAT(host.Calls, Contains("reconnect Success, somebody asked"));
}

// Those of the login itself go first, and so does what follows from them.
TEST_F(NetworkManagerTest, HoldsARequestUntilThePlayerIsLoggedIn) {
    host.IsLoggedIn = false;
    // Would leave an entry if a refused or held request were reported as an error. The last line
    // shows that it never does.
    ListenerHandle login = net.SetErrorListener([this](ResultCode) { events.push_back("the login fails"); });
    AskTime();
    net.RequestToServer(RequestAccountDelete(), [](const ResponseAccountDelete&) {});
    net.RequestToServer(RequestAccountDelete());  // told, not asked: refused like on a lost line
    Step();
    EXPECT_FALSE(peer.HasReceived());
    {
        // What is asked while this object lives belongs to the login and overtakes the requests
        // that are held.
        LoginWork login;
        net.RequestToServer(RequestServerTimeGet(), [this](const ResponseServerTimeGet&) {
            // Asked when the LoginWork is long gone, as the callback runs later. It still goes
            // ahead, because it follows from an answer to the login. Otherwise a login of several
            // steps would wait for its own end.
            net.RequestToServer(RequestAccountMakePlayerCode(), [](const ResponseAccountMakePlayerCode&) {});
        });
    }
    Answer(NextRequest());
    RequestPacket next = NextRequest();
    EXPECT_EQ(next.Data->DataType(), PacketType::AccountMakePlayerCode);
    Answer(next);
    // Now the held requests leave in the order they were asked: the time first, then the deletion.
    host.IsLoggedIn = true;
    RequestPacket first = NextRequest();
    EXPECT_EQ(first.Data->DataType(), PacketType::ServerTimeGet);
    Answer(first);
    EXPECT_EQ(NextRequest().Data->DataType(), PacketType::AccountDelete);
    EXPECT_THAT(events, ElementsAre("time"));
}

TEST_F(NetworkManagerTest, SetsTheClockByTheServer) {
    bool isDone = false;
    net.RequestServerTimeGet([&] { isDone = true; });
    auto answer = std::make_shared<ResponseServerTimeGet>();
    answer->ServerTime = DateTime(2025, 1, 1);
    peer.Send({ResultCode::Success, peer.ReceiveRequest().PacketId, answer});
    StepUntil([&] { return isDone; });
    // No step comes between the callback and this line, so the clock must be set by the time the
    // callback has run.
    EXPECT_EQ(InfoManager::Now(), DateTime(2025, 1, 1));
}

TEST_F(NetworkManagerTest, TellsOfAShutdownMoreOftenAsItComesNearer) {
    auto quit = std::make_shared<ResponseServerQuit>();
    quit->QuitDate = DateTime(2024, 3, 5, 13);
    Push(quit);
    // Packets are taken in their order. Once the room has seen this one, the shutdown before it is
    // known as well.
    Push(std::make_shared<ResponseHeartbeat>());
    StepUntil([&] { return !host.Calls.empty(); });
    // Moves the clock and the frames together, second by second, as the warnings would be missed
    // by a leap. It returns the number of slides since the start of the test, not since the last
    // call.
    auto stepTo = [&](int32_t minute) {
        for (DateTime now = InfoManager::Now(); now < DateTime(2024, 3, 5, 12, minute);
             InfoManager::SetNow(now)) {
            now = now.AddSeconds(1);
            Step(1);
        }
        return host.TopSlides;
    };
    EXPECT_EQ(stepTo(30), 0);
    // One a minute: 20 minutes, 20 slides. The tolerance leaves room for the one at the border.
    EXPECT_NEAR(stepTo(50), 20, 1);
    // Two a minute from here: 10 more in 5 minutes, which makes 30 in all.
    EXPECT_NEAR(stepTo(55), 30, 2);
    EXPECT_EQ(host.TopSlide, "");
    stepTo(59);
    // Near the end the text no longer comes and goes but stays, so TopSlide holds it.
    EXPECT_EQ(host.TopSlide, "ServerQuitRemainTime");
    EXPECT_EQ(net.State(), SocketState::Connected);

    InfoManager::SetNow(quit->QuitDate);
    Step(1);
    EXPECT_EQ(net.State(), SocketState::Disconnected);
    EXPECT_EQ(LastPopup(), "ServerQuit");
    EXPECT_EQ(host.TopSlide, "");
    Step(1);
    EXPECT_EQ(host.Popups.size(), 1u);  // closed for good: nothing brings it back
}
