// One connection to a game server, from the look-up of its address to its end. It is used once; the next
// connection gets a new session. One thread of its own does all the waiting and hands on whole frames.
#pragma once
#include <deque>
#include <mutex>

#include "core/common/Socket.h"
#include "net/Frames.h"
#include "net/SocketState.h"

namespace vyr {

class TcpClientSession {
  public:
    // All may come from the session's own thread.
    struct Callbacks {
        std::function<void()> Disconnected;  // once
        std::function<void()> Connected;
        std::function<bool(ConstBytes body)> Received;  // each ResponsePacket, as it came; false: closes
    };

    explicit TcpClientSession(Callbacks callbacks, const WorkerClock& clock = WorkerClock::Real());
    ~TcpClientSession() { Disconnect(SocketState::Disconnected); }

    // Answers at once; State tells how it goes. After so many seconds without a HeartBeat the session closes
    // itself; 0: never.
    void Connect(std::string hostName, int32_t port, int32_t heartbeatTerm);

    // The id that the request got; none when the session is not connected. A packet that is too long for a
    // frame is an Error. May be called from any thread.
    std::optional<uint32_t> SendPacket(const PacketPtr& data);

    void HeartBeat() { _lastHeartBeat = _clock.Seconds(); }
    void SetHeartbeatTime(int32_t seconds);
    void Disconnect(SocketState errorState);  // the first call counts
    SocketState State() const { return _state; }

    // The mean time of three connects in ticks of 100 nanoseconds, only good to be compared; -1: no
    // connection.
    static int64_t GetServerLatencyTicks(Waiter& waiter, const std::string& hostName, int32_t port);

  private:
    struct SendBufferData {
        int32_t Offset;
        int32_t Length;
    };

    static constexpr double GreetingLimit = 10;

    void Run(Waiter& waiter, const std::string& hostName, int32_t port);
    bool Greet(Waiter& waiter);
    void Open();
    void ReceiveFrames(Waiter& waiter, Bytes buffer);
    void ReceiveChunk(Bytes buffer, FrameReader& frames);
    double SilentUntil() const;  // the owner must give a HeartBeat before
    void SendQueued();           // under the lock

    const WorkerClock& _clock;
    Callbacks _callbacks;
    std::atomic<SocketState> _state = SocketState::None;
    std::atomic<bool> _isClosed = false;
    std::atomic<double> _lastHeartBeat = 0;
    std::atomic<int32_t> _heartbeatTerm = 0;
    uint8_t _key = 0;

    std::mutex _sendLock;  // guards what follows
    Socket _socket;
    std::deque<SendBufferData> _sendQueue;
    int32_t _sentBytes = 0;  // of the first frame in the queue
    uint32_t _sendPacketId = 0;

    Worker _worker;  // the last member: its thread uses the others
};

}  // namespace vyr
