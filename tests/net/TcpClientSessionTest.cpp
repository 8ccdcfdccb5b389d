/*
 * Runs client sessions against a peer in the same process and checks how frames are cut and
 * joined, how requests are numbered, what happens when buffers are full and how a connection ends.
 * The session reports through callbacks, which note packet ids under a mutex, count the ends and
 * wake a Waiter; the test's thread sleeps on that Waiter until its condition holds or the time is
 * up. The session's clock is moved by hand, so its time limits pass without real waiting.
 * FrameReader is also tested alone, without a socket.
 */
#include "net/TcpClientSession.h"

#include <gmock/gmock.h>

#include "LoopbackPeer.h"
#include "net/BufferPool.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;
using ::testing::ElementsAre;

namespace {

// Borrows an existing packet type and gives it a body whose size a test can choose to the byte.
struct RequestBlob : Request<PacketType::CheatGoods> {
    Array<uint8_t> Blob;
    FIELDS(Blob)
};

struct RequestPairs : Request<PacketType::CheatGoods> {
    List<std::pair<int32_t, int32_t>> Pairs;  // must not be absent
    FIELDS(Pairs)
};

class TcpClientSessionTest : public ::testing::Test {
  protected:
    // The constants come first, since the pool takes its buffer size from them. The pool has 20
    // buffers, a number that the test of refused requests relies on.
    TcpClientSessionTest() {
        CommonConsts::Init();
        BufferPool::Init(CommonConsts::PacketSize, 20);
        session = MakeSession();
    }

    // The first callback counts an end, the second just wakes the waiting test, the third notes a
    // packet. Assigning the result to session destroys the former session after the new one is
    // made, so the old one can't report later than that.
    std::unique_ptr<TcpClientSession> MakeSession() {
        return std::make_unique<TcpClientSession>(
            TcpClientSession::Callbacks{[this] { disconnects++, waiter.Wake(); }, [this] { waiter.Wake(); },
                                        [this](ConstBytes body) { return Take(body); }},
            clock);
    }

    bool Take(ConstBytes body) {
        int32_t index = 0;
        ResponsePacket packet = ResponsePacket::Deserialize(body, index);
        std::lock_guard lock(mutex);
        received.push_back(packet.AnswerPacketId);
        waiter.Wake();
        return true;
    }

    template <class Condition>
    void WaitUntil(Condition isSo) {
        // A wake says that something has happened, not what, so the condition is checked anew
        // after each one. The last check decides, also when the limit has passed.
        double limit = TestLimit(waiter);
        while (!isSo() && waiter.Now() < limit) waiter.Wait(limit);
        ASSERT_TRUE(isSo());
    }
    void WaitForState(SocketState state) {
        // For a state other than Connected the callback must have come too, so that a test may
        // read the count right afterwards. A count left from an earlier session would satisfy this
        // too soon; tests with several sessions set it back to 0.
        WaitUntil(
            [&] { return session->State() == state && (state == SocketState::Connected || disconnects); });
    }
    std::vector<uint32_t> WaitForPackets(size_t count) {
        WaitUntil([&] {
            std::lock_guard lock(mutex);
            return received.size() >= count;
        });
        std::lock_guard lock(mutex);
        // Empties the list, so the next call counts from zero. It can return more than count
        // packets if more have come by then.
        return std::exchange(received, {});
    }

    void Connect(uint8_t key = 0x5A, int32_t term = 0) {
        // Connect returns before the connection stands, because the peer's greeting is sent from
        // this same thread in the next line.
        session->Connect("127.0.0.1", peer.Port(), term);
        peer.Welcome(key);
        WaitForState(SocketState::Connected);
    }

    Waiter waiter;
    WorkerClock clock{0.0};
    LoopbackPeer peer;
    std::mutex mutex;
    std::vector<uint32_t> received;
    std::atomic<int> disconnects = 0;
    // Declared last and so destroyed first: its callbacks use the waiter, the mutex and the list
    // above, which must still be there until it has ended.
    std::unique_ptr<TcpClientSession> session;
};

ResponsePacket Push(uint32_t id) { return {ResultCode::Success, id, std::make_shared<ResponseServerQuit>()}; }

std::vector<uint8_t> Join(std::vector<uint8_t> a, const std::vector<uint8_t>& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

}  // namespace

TEST_F(TcpClientSessionTest, PutsFramesTogetherHoweverTheyAreCut) {
    Connect();
    std::vector<uint8_t> stream =
        Join(Join(peer.Frame(Push(1)), peer.Frame({ResultCode::Ban, 2, nullptr})), peer.Frame(Push(3)));
    peer.SendRaw(stream);
    EXPECT_THAT(WaitForPackets(3), ElementsAre(1, 2, 3));

    // Cuts at 1 and 3 split the four bytes of the length, 4 falls right behind them and 5 leaves a
    // single byte of the body in the first part. The others fall further on.
    for (size_t cut : {1u, 3u, 4u, 5u, 16u, 27u, 29u}) {
        peer.SendRaw(std::span(stream).first(cut));
        peer.SendRaw(std::span(stream).subspan(cut));
        EXPECT_THAT(WaitForPackets(3), ElementsAre(1, 2, 3));
    }
}

TEST(FrameReader, YieldsTheSameFramesForEveryCut) {
    std::vector<uint8_t> stream(200);
    int32_t index = 0;
    // Three frames of 4 + 12, 4 + 20 and 4 + 13 bytes make 57. The body of 12 counts up from 12,
    // the one of 20 from 20, so a byte that is lost or put into the wrong frame shows.
    for (int32_t length : {12, 20, 13}) {
        SerializeData::Serialize(stream, index, length);
        for (int32_t i = 0; i < length; i++)
            SerializeData::Serialize(stream, index, static_cast<uint8_t>(length + i));
    }
    stream.resize(static_cast<size_t>(index));

    // Three pieces with both cuts at every place from 0 to 57, which gives 1711 pairs. Equal cuts
    // and cuts at the ends also feed empty pieces, which must change nothing.
    for (size_t first = 0; first <= stream.size(); first++) {
        for (size_t second = first; second <= stream.size(); second++) {
            FrameReader reader(12, 20);
            std::vector<size_t> lengths;
            auto take = [&](ConstBytes body) {
                lengths.push_back(body.size());
                for (size_t i = 0; i < body.size(); i++) ASSERT_EQ(body[i], body.size() + i);
            };
            reader.Feed(ConstBytes(stream).first(first), take);
            reader.Feed(ConstBytes(stream).subspan(first, second - first), take);
            reader.Feed(ConstBytes(stream).subspan(second), take);
            ASSERT_THAT(lengths, ElementsAre(12, 20, 13)) << "cut at " << first << " and " << second;
        }
    }
}

TEST_F(TcpClientSessionTest, NumbersItsRequestsAnewOnEachConnection) {
    for (uint8_t key : {0x00, 0xC3}) {  // with key 0 the bytes stay as they are
        Connect(key);
        for (uint32_t id : {1u, 2u}) {
            EXPECT_EQ(session->SendPacket(std::make_shared<RequestServerTimeGet>()), id);
            RequestPacket request = peer.ReceiveRequest();
            EXPECT_EQ(request.PacketId, id);
            EXPECT_EQ(request.Data->DataType(), PacketType::ServerTimeGet);
        }
        session->Disconnect(SocketState::Disconnected);
        EXPECT_TRUE(peer.IsClosedByGame());
        // The count begins at 1 again because this is a new session with a new connection.
        session = MakeSession();
    }
}

TEST_F(TcpClientSessionTest, SendsAFrameOfExactlyTheFullSizeAndRefusesALongerOne) {
    Connect();
    auto packet = std::make_shared<RequestBlob>();
    // The blob gets what the 4 + 8 + 4 other bytes leave of 4096, that is 4080. One byte more,
    // below, makes the 4097 that the error names.
    packet->Blob = Array<uint8_t>(4096 - 4 - 8 - 4);
    EXPECT_EQ(session->SendPacket(packet), 1u);
    EXPECT_EQ(peer.Receive(4096).size(), 4096u);

    packet->Blob.push_back(0);
    try {
        session->SendPacket(packet);
        FAIL();
    } catch (const Error& error) {
        EXPECT_THAT(error.what(), ::testing::HasSubstr("SendPacket Error"));
        EXPECT_THAT(error.what(), ::testing::HasSubstr("(4097)"));
    }
    // Their absent list makes these fail while being written. There are as many failures as the
    // pool has buffers: if a failure kept its buffer, the next request would find none. Nor does a
    // failure use up a number, as the next one is 2.
    for (int i = 0; i < 20; i++) EXPECT_THROW(session->SendPacket(std::make_shared<RequestPairs>()), Error);
    EXPECT_EQ(session->SendPacket(std::make_shared<RequestServerTimeGet>()), 2u);  // the next one goes on
    EXPECT_EQ(peer.ReceiveRequest().PacketId, 2u);
}

TEST_F(TcpClientSessionTest, KeepsTheOrderWhenThePeerReadsSlowly) {
    Connect();
    auto packet = std::make_shared<RequestBlob>();
    packet->Blob = Array<uint8_t>(4000);
    uint32_t sent = 0;
    try {
        while (true) sent = *session->SendPacket(packet);  // until the system's buffers and ours are full
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "GetFreeOffset Error");
    }
    ASSERT_GT(sent, 20u);
    // Reading the 4016 bytes of each frame makes room again. The refused request has taken no
    // number, so the next one is sent + 1.
    for (uint32_t i = 0; i < sent; i++) peer.Receive(4 + 8 + 4 + 4000);
    EXPECT_EQ(session->SendPacket(std::make_shared<RequestServerTimeGet>()), sent + 1);
    EXPECT_EQ(peer.ReceiveRequest().PacketId, sent + 1);
}

TEST_F(TcpClientSessionTest, ClosesOnFramesThatCannotBe) {
    // 4097 is one above the longest frame and 11 one below the shortest. No body follows: the
    // session must close on the length alone. Key 0 lets these raw bytes arrive as they are.
    for (int32_t length : {4097, 11, 0, -1}) {
        Connect(0);
        std::vector<uint8_t> bytes(4);
        int32_t index = 0;
        SerializeData::Serialize(bytes, index, length);
        peer.SendRaw(bytes);
        WaitForState(SocketState::Disconnected);
        EXPECT_TRUE(peer.IsClosedByGame());
        session = MakeSession();
        // Read after the old session is gone, so an end reported once more by its destruction
        // would count here as well. The exchange sets the count to 0 for the next round.
        EXPECT_EQ(disconnects.exchange(0), 1) << length;
    }
    EXPECT_EQ(BufferPool::GetUsedBufferCount(), 0);
}

TEST_F(TcpClientSessionTest, TellsWhyThereIsNoConnection) {
    ClosedPort closed;
    session->Connect("127.0.0.1", closed.Number(), 0);
    WaitForState(SocketState::FailedConnecting);

    // The greeting is answered with the end of the connection, then not at all.
    for (bool isSilent : {false, true}) {
        session = MakeSession();
        disconnects = 0;
        session->Connect("127.0.0.1", peer.Port(), 0);
        peer.Accept();
        // Waits for the greeting's eight bytes, so that what follows meets a session that has sent
        // them and now waits for the answer.
        peer.Receive(8);
        if (isSilent)
            clock.Advance(10);
        else
            peer.Close();
        WaitForState(SocketState::VersionError);
        // Without a connection sending gives no number, and it doesn't throw.
        EXPECT_EQ(session->SendPacket(std::make_shared<RequestServerTimeGet>()), std::nullopt);
    }
    EXPECT_EQ(BufferPool::GetUsedBufferCount(), 0);
}

TEST_F(TcpClientSessionTest, ClosesWhenItsOwnerGivesNoSignOfLife) {
    Connect(0x11, 120);
    clock.Advance(100);
    session->HeartBeat();
    // The last sign of life was at 100 and the clock is at 220: exactly 120 later the session
    // still lives, at 221 it ends. The packet from the peer in between doesn't count as a sign of
    // life.
    clock.Advance(120);
    peer.Send(Push(7));
    EXPECT_THAT(WaitForPackets(1), ElementsAre(7));
    EXPECT_EQ(session->State(), SocketState::Connected);
    clock.Advance(1);
    WaitForState(SocketState::Disconnected);

    session = MakeSession();
    disconnects = 0;
    Connect(0x11, 120);
    // The shorter term holds at once: 6 is past the new limit of 5, though far within the 120 it
    // was connected with.
    session->SetHeartbeatTime(5);
    clock.Advance(6);
    WaitForState(SocketState::Disconnected);
}

TEST_F(TcpClientSessionTest, EndsOnceWhenSeveralThreadsCloseIt) {
    Connect();
    std::thread other([this] { session->Disconnect(SocketState::Disconnected); });
    session->Disconnect(SocketState::Disconnected);
    other.join();
    // Read without waiting: when both calls have returned, the one report must already have come.
    EXPECT_EQ(disconnects, 1);
}

TEST_F(TcpClientSessionTest, MeasuresHowFarAServerIs) {
    // Measuring needs a clock that runs by itself; the fixture's stands still until a test moves
    // it.
    WorkerClock real;
    Waiter own(real);
    EXPECT_GE(TcpClientSession::GetServerLatencyTicks(own, "127.0.0.1", peer.Port()), 0);
    ClosedPort closed;
    EXPECT_EQ(TcpClientSession::GetServerLatencyTicks(own, "127.0.0.1", closed.Number()), -1);
}
