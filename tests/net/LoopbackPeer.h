// The other end of a game-server connection, byte by byte, for tests of what a damaged or odd server does.
#pragma once
#include <gtest/gtest.h>

#include "core/common/Socket.h"
#include "net/Frames.h"
#include "net/ProtocolSettings.h"

namespace vyr {

// Far longer than anything here takes; only a fault reaches it.
inline double TestLimit(const Waiter& waiter) { return waiter.Now() + 30; }

// Nobody listens there. It belongs to a connection, so that no other program gets it meanwhile.
class ClosedPort {
  public:
    // The port is the near end of an established connection, so it is taken but has no listener of
    // its own.
    uint16_t Number() const { return _line.LocalPort(); }

  private:
    // Must be declared before _line, whose initializer asks it for its port. Port 0 lets the
    // system choose a free one. The connection is made without an accept, since the system
    // completes it for a listening socket.
    Socket _listener = Socket::Listen(NetAddress::Loopback(0));
    Socket _line = Socket::Connect(NetAddress::Loopback(_listener.LocalPort()));
};

// Plays the server for one connection at a time: Accept or Welcome comes first, then the calls
// that send and receive.
class LoopbackPeer {
  public:
    LoopbackPeer() : _listener(Socket::Listen(NetAddress::Loopback(0))) {}
    uint16_t Port() const { return _listener.LocalPort(); }

    // Drops any earlier connection, so that one peer can take several in turn. The loop waits
    // again when the listener was ready but gave no open socket. It returns void because
    // ASSERT_FALSE needs that.
    void Accept() {
        _connection.Close();
        Waiter waiter;
        waiter.Watch(_listener);
        while (!_connection.IsOpen()) {
            ASSERT_FALSE(waiter.Wait(TestLimit(waiter)).empty());
            _connection = _listener.Accept();
        }
    }

    // Takes the greeting and answers it, so that frames are scrambled with the key.
    void Welcome(uint8_t key) {
        Accept();
        std::vector<uint8_t> greeting = Receive(8);
        EXPECT_TRUE(std::equal(greeting.begin(), greeting.end(), CommonConsts::InitPacket().begin()));
        _key = key;
        // The cast keeps the sum within a byte, so it wraps past 255.
        uint8_t answer = static_cast<uint8_t>(key + ProtocolSettings::ScrambleOffset);
        SendRaw({&answer, 1});
    }

    // Gathers exactly count bytes, as a stream may deliver them in pieces: of 8, a first 3 leave
    // room for 5. It returns nothing at all if the connection ends early.
    std::vector<uint8_t> Receive(size_t count) {
        std::vector<uint8_t> bytes(count);
        Waiter waiter;
        for (size_t have = 0; have < count;) {
            auto got = waiter.ReceiveSome(_connection, std::span(bytes).subspan(have), TestLimit(waiter));
            if (!got) {
                ADD_FAILURE() << "the game closed the connection";
                return {};
            }
            have += *got;
        }
        return bytes;
    }

    bool HasVisitor() const { return IsReady(_listener); }
    bool HasReceived() const { return IsReady(_connection); }

    // The four bytes of the head give the length of the body. Head and body are unscrambled
    // separately, and index starts at 0 again because it counts within the body.
    RequestPacket ReceiveRequest() {
        std::vector<uint8_t> head = Receive(4);
        Scramble(head, _key);
        int32_t index = 0, length = 0;
        SerializeData::Deserialize(head, index, length);
        std::vector<uint8_t> body = Receive(static_cast<size_t>(length));
        Scramble(body, _key);
        index = 0;
        RequestPacket request = RequestPacket::Deserialize(body, index);
        // The request must use up its whole body, with no bytes left over.
        EXPECT_EQ(index, length);
        return request;
    }

    // Makes room for the largest packet and its head, then cuts the buffer to the length that
    // WriteFrame reports. A test can alter these bytes before it passes them to SendRaw.
    std::vector<uint8_t> Frame(const ResponsePacket& packet) const {
        std::vector<uint8_t> frame(CommonConsts::PacketSize + 4);
        frame.resize(static_cast<size_t>(WriteFrame(frame, packet, _key)));
        return frame;
    }
    void Send(const ResponsePacket& packet) { SendRaw(Frame(packet)); }
    void SendRaw(std::span<const uint8_t> bytes) {
        Waiter waiter;
        waiter.SendAll(_connection, bytes, TestLimit(waiter));
    }

    // Waits for the end of the connection; a byte that arrives instead is consumed and gives
    // false.
    bool IsClosedByGame() {
        Waiter waiter;
        uint8_t byte;
        return !waiter.ReceiveSome(_connection, {&byte, 1}, TestLimit(waiter)).has_value();
    }
    void Close() { _connection.Close(); }

  private:
    // A limit of 0 in place of TestLimit makes this a look at the socket, not a wait.
    static bool IsReady(const Socket& socket) {
        Waiter waiter;
        waiter.Watch(socket);
        return !waiter.Wait(0).empty();
    }

    Socket _listener;
    Socket _connection;
    // Stays 0 until Welcome sets it; Accept alone leaves it as it was.
    uint8_t _key = 0;
};

}  // namespace vyr
