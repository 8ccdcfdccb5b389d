/*
 * Exchanges datagrams with the server and other clients over one local port. Start binds the port
 * and starts a thread, which tries again if the binding failed, then reads datagrams and hands
 * each packet in them to the callback with its sender's address. Sending happens on the caller's
 * thread, through SendPacketToOtherClient, which closes the session when a send fails.
 * ClientUdpPacket gives the layout of packets between clients, while requests to the server use
 * RequestPacket.
 */
#include "net/UdpClientSession.h"

#include "core/common/Log.h"

namespace vyr {

void ClientUdpPacket::Serialize(Bytes buffer, int32_t& index) const {
    // Deserialize reads these fields in the same order, so both must change together. The type
    // goes before the body, because the reader needs it to create the right packet.
    WriteFields(buffer, index, SenderId, IsRequest, static_cast<int32_t>(Data->DataType()));
    Data->Serialize(buffer, index);
}

ClientUdpPacket ClientUdpPacket::Deserialize(ConstBytes buffer, int32_t& index) {
    ClientUdpPacket packet;
    int32_t type;
    ReadFields(buffer, index, packet.SenderId, packet.IsRequest, type);
    // The type alone doesn't settle the class: the flag decides whether the request or the
    // response of that type is made.
    auto make = packet.IsRequest ? Packet::MakeRequestPacket : Packet::MakeResponsePacket;
    packet.Data = make(static_cast<PacketType>(type));
    // Without a packet to read the body, its length is unknown and nothing after it could be found
    // either.
    if (!packet.Data) throw DataError("there is no packet " + std::to_string(type));
    packet.Data->Deserialize(buffer, index);
    return packet;
}

std::string ClientUdpPacket::ToString() const {
    return "SenderId:" + std::to_string(SenderId) + ", IsRequest:" + (IsRequest ? "true" : "false") + ", " +
           Data->Name() + " : " + Data->ToString();
}

UdpClientSession::UdpClientSession(ReceiveCallback received, int32_t bufferSize, const WorkerClock& clock)
    : _received(std::move(received)), _bufferSize(bufferSize), _worker(clock) {}

void UdpClientSession::Start(int32_t port) {
    if (!IsDisconnected()) return;
    // Tried here first, so that a free port is bound by the time Start returns; if it fails, the
    // thread goes on trying.
    Bind(port);
    _worker.Start([this, port](Waiter& waiter) { Run(waiter, port); });
}

void UdpClientSession::Disconnect() {
    // The thread reads from the socket, so it is stopped before the socket is closed.
    _worker.Stop();
    _port = 0;
    std::lock_guard lock(_sendLock);
    _socket.Close();
}

void UdpClientSession::Bind(int32_t port) {
    _socket = Socket::Datagrams(NetAddress::AnyLocal(static_cast<uint16_t>(port)));
    // The port is asked back from the socket, since a requested port of 0 lets the system choose
    // one.
    if (_socket.IsOpen()) _port = _socket.LocalPort();
}

void UdpClientSession::Run(Waiter& waiter, int32_t port) {
    // Start made the first attempt; here follow numbers 2 to 5, each after a wait of three
    // seconds, so about 12 seconds in all.
    for (int attempt = 2; IsDisconnected() && attempt <= 5; attempt++) {
        // A wait can end early, hence the loop until the time is up; a stop ends it at once.
        for (double until = waiter.Now() + 3; waiter.Now() < until && !waiter.IsStopped();)
            waiter.Wait(until);
        if (!waiter.IsStopped()) Bind(port);
    }
    if (IsDisconnected()) return;
    std::vector<uint8_t> buffer(static_cast<size_t>(_bufferSize));
    waiter.Watch(_socket);
    while (!waiter.IsStopped()) {
        waiter.Wait();
        NetAddress from;
        std::optional<size_t> size = _socket.ReceiveFrom(buffer, from);
        if (!size) break;
        Read(ConstBytes(buffer).first(*size), from);
    }
    _port = 0;
}

void UdpClientSession::Read(ConstBytes datagram, const NetAddress& from) {
    try {
        // A datagram may carry several packets, and Deserialize moves index to the start of the
        // next. If one can't be read, the rest of the datagram is dropped, but those before it
        // have been delivered.
        for (int32_t index = 0; static_cast<size_t>(index) < datagram.size();)
            _received(from, ClientUdpPacket::Deserialize(datagram, index));
    } catch (const Error& error) {
        Log::Warning(std::string("a datagram from ") + from.ToString() + " cannot be read: " + error.what());
    }
}

void UdpClientSession::SendRequestToServer(const PacketPtr& data, const NetAddress& server) {
    std::vector<uint8_t> buffer(static_cast<size_t>(_bufferSize));
    int32_t index = 0;
    // Requests sent this way all carry the id 0; they take none from a running count.
    RequestPacket{0, data}.Serialize(buffer, index);
    // Only the written part of the buffer is sent, not its whole size.
    SendPacketToOtherClient(ConstBytes(buffer).first(static_cast<size_t>(index)), server);
}

void UdpClientSession::SendResponseToOtherClients(const ClientUdpPacket& packet,
                                                  const std::vector<NetAddress>& to) {
    std::vector<uint8_t> buffer(static_cast<size_t>(_bufferSize));
    int32_t index = 0;
    // Written once, then the same bytes go to each address.
    packet.Serialize(buffer, index);
    for (const NetAddress& address : to)
        SendPacketToOtherClient(ConstBytes(buffer).first(static_cast<size_t>(index)), address);
}

void UdpClientSession::SendPacketToOtherClient(ConstBytes bytes, const NetAddress& to) {
    bool isSent;
    {
        std::lock_guard lock(_sendLock);
        // Checked again for each address, under the lock that Disconnect takes to close the
        // socket.
        if (IsDisconnected()) return;
        isSent = _socket.SendTo(bytes, to).has_value();
    }
    // Called after the lock is released, because Disconnect takes _sendLock itself.
    if (!isSent) Disconnect();
}

}  // namespace vyr
