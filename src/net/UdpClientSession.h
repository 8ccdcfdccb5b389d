// Packets between peers as datagrams: neither scrambled nor with a length. A datagram may hold several.
#pragma once
#include <mutex>

#include "core/common/Socket.h"
#include "net/Frames.h"

namespace vyr {

struct ClientUdpPacket {
    uint32_t SenderId = 0;
    bool IsRequest = false;
    PacketPtr Data;

    void Serialize(Bytes buffer, int32_t& index) const;
    static ClientUdpPacket Deserialize(ConstBytes buffer, int32_t& index);
    std::string ToString() const;
};

class UdpClientSession {
  public:
    using ReceiveCallback = std::function<void(const NetAddress& from, const ClientUdpPacket& packet)>;

    // The callback comes from the session's own thread.
    UdpClientSession(ReceiveCallback received, int32_t bufferSize,
                     const WorkerClock& clock = WorkerClock::Real());
    ~UdpClientSession() { Disconnect(); }

    // A port that is taken is tried again every 3 seconds, 5 times in all. 0: the system chooses.
    void Start(int32_t port);
    void Disconnect();
    bool IsDisconnected() const { return _port == 0; }
    int32_t Port() const { return _port; }  // 0 until it is bound

    void SendResponseToOtherClient(const ClientUdpPacket& packet, const NetAddress& to) {
        SendResponseToOtherClients(packet, {to});
    }
    void SendResponseToOtherClients(const ClientUdpPacket& packet, const std::vector<NetAddress>& to);
    void SendPacketToOtherClient(ConstBytes bytes, const NetAddress& to);

    // ---- nobody uses these so far ----

    void SendRequestToServer(const PacketPtr& data, const NetAddress& server);

  private:
    void Bind(int32_t port);
    void Run(Waiter& waiter, int32_t port);
    void Read(ConstBytes datagram, const NetAddress& from);

    ReceiveCallback _received;
    int32_t _bufferSize;
    std::mutex _sendLock;  // so that the socket is not closed while it sends
    Socket _socket;
    std::atomic<int32_t> _port = 0;
    Worker _worker;
};

}  // namespace vyr
