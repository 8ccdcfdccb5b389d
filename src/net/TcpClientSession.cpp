/*
 * Runs one game server connection on a worker thread: look up, connect, greet, then receive until
 * an error, silence or a request ends it. Run leads through these steps, and each way out goes
 * through Disconnect, where the first caller decides the final state. Senders on other threads
 * write frames into pooled slots and queue them under _sendLock; they send at once if they can,
 * otherwise the session's thread carries on when the socket takes more.
 */
#include "net/TcpClientSession.h"

#include "core/common/Log.h"
#include "net/BufferPool.h"
#include "net/ProtocolSettings.h"

namespace vyr {

TcpClientSession::TcpClientSession(Callbacks callbacks, const WorkerClock& clock)
    : _clock(clock), _callbacks(std::move(callbacks)), _worker(clock) {}

void TcpClientSession::Connect(std::string hostName, int32_t port, int32_t heartbeatTerm) {
    // Term and state are set before the thread starts, because it reads both, and Open only goes
    // on from TryConnecting.
    _heartbeatTerm = heartbeatTerm;
    _state = SocketState::TryConnecting;
    _worker.Start(
        [this, hostName = std::move(hostName), port](Waiter& waiter) { Run(waiter, hostName, port); });
}

void TcpClientSession::SetHeartbeatTime(int32_t seconds) {
    _heartbeatTerm = seconds;
    // The thread may be asleep until the old deadline; waking it makes it work out the new one.
    _worker.Wake();
}

void TcpClientSession::Disconnect(SocketState errorState) {
    // Later calls return here, so the first state stays and Disconnected is called once. That lets
    // Run end with a plain Disconnect even after a more exact one.
    if (_isClosed.exchange(true)) return;
    _state = errorState;
    // Done before the lock is taken, because the session's thread takes _sendLock too.
    _worker.Stop();
    {
        std::lock_guard lock(_sendLock);
        _socket.Close();
        // Frames not yet sent are given up, but their slots belong to the shared pool and must go
        // back.
        for (const SendBufferData& frame : _sendQueue) BufferPool::ReturnOffset(frame.Offset);
        _sendQueue.clear();
    }
    if (_callbacks.Disconnected) _callbacks.Disconnected();
}

// ---- the session's thread ----

void TcpClientSession::Run(Waiter& waiter, const std::string& hostName, int32_t port) {
    try {
        std::optional<NetAddress> address =
            waiter.LookUp(hostName, static_cast<uint16_t>(port), WorkerClock::Never);
        // A failed look-up gives a closed socket, so it ends in the same state as a failed
        // connect.
        Socket socket = address ? waiter.Connect(*address, WorkerClock::Never) : Socket();
        if (!socket.IsOpen()) return Disconnect(SocketState::FailedConnecting);
        {
            std::lock_guard lock(_sendLock);
            _socket = std::move(socket);
        }
        // The greeting yields _key, so it must be over before Open lets anyone send.
        if (!Greet(waiter)) return Disconnect(SocketState::VersionError);
        PooledBuffer buffer;  // before whoever sends can take them all
        Open();
        ReceiveFrames(waiter, buffer.Get());
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    Disconnect(SocketState::Disconnected);
}

bool TcpClientSession::Greet(Waiter& waiter) {
    // One deadline for sending and receiving together, not one for each.
    double until = waiter.Now() + GreetingLimit;
    uint8_t answer;
    if (!waiter.SendAll(_socket, CommonConsts::InitPacket(), until)) return false;
    if (!waiter.ReceiveSome(_socket, {&answer, 1}, until)) return false;
    // Wraps around within a byte: an answer of 0x10 minus 0x4D gives 0xC3.
    _key = static_cast<uint8_t>(answer - ProtocolSettings::ScrambleOffset);
    return true;
}

void TcpClientSession::Open() {
    // Must come before the state changes: the heartbeat time starts at 0, and the receive loop
    // would take that for a long silence.
    HeartBeat();
    SocketState expected = SocketState::TryConnecting;  // unless it was closed meanwhile
    if (_state.compare_exchange_strong(expected, SocketState::Connected) && _callbacks.Connected)
        _callbacks.Connected();
}

void TcpClientSession::ReceiveFrames(Waiter& waiter, Bytes buffer) {
    // Lives as long as the loop, so a frame may be spread over several chunks.
    FrameReader frames(ResponsePacket::MinBody, ResponsePacket::MaxBody);
    while (_state == SocketState::Connected) {
        bool isSending;
        {
            std::lock_guard lock(_sendLock);
            isSending = !_sendQueue.empty();
        }
        // Writing is watched only while frames are queued; an idle socket can nearly always be
        // written to and would end every wait at once.
        waiter.Watch(_socket, 0, isSending);
        for (const Waiter::Event& event : waiter.Wait(SilentUntil())) {
            if (event.CanRead) ReceiveChunk(buffer, frames);
            if (event.CanWrite) {
                std::lock_guard lock(_sendLock);
                SendQueued();
            }
        }
        // Only the owner's HeartBeat moves this deadline; received data doesn't. Returning lets
        // Run close the session.
        if (waiter.Now() >= SilentUntil()) return;
    }
}

double TcpClientSession::SilentUntil() const {
    // One second of grace: a heartbeat at 100 with a term of 30 lasts until 131.
    return _heartbeatTerm > 0 ? _lastHeartBeat + _heartbeatTerm + 1 : WorkerClock::Never;
}

void TcpClientSession::ReceiveChunk(Bytes buffer, FrameReader& frames) {
    std::optional<size_t> received = _socket.Receive(buffer);
    if (!received) return Disconnect(SocketState::Disconnected);
    Bytes chunk = buffer.first(*received);
    Scramble(chunk, _key);
    frames.Feed(chunk, [this](ConstBytes body) {
        // A chunk can hold several frames. The state is looked at for each, so those after a
        // refused one are not handed on.
        if (_state == SocketState::Connected && !_callbacks.Received(body))
            Disconnect(SocketState::Disconnected);
    });
}

int64_t TcpClientSession::GetServerLatencyTicks(Waiter& waiter, const std::string& hostName, int32_t port) {
    double seconds = 0;
    for (int i = 0; i < 3; i++) {
        double start = waiter.Now();
        std::optional<NetAddress> address =
            waiter.LookUp(hostName, static_cast<uint16_t>(port), WorkerClock::Never);
        // A single failure in the three rounds makes the whole result -1. The look-up is part of
        // the measured time in each round.
        if (!address || !waiter.Connect(*address, WorkerClock::Never).IsOpen()) return -1;
        seconds += waiter.Now() - start;
    }
    return static_cast<int64_t>(seconds / 3 * TimeSpan::TicksPerSecond);
}

// ---- sending ----

std::optional<uint32_t> TcpClientSession::SendPacket(const PacketPtr& data) {
    std::lock_guard lock(_sendLock);
    if (_state != SocketState::Connected || !_socket.IsOpen()) return std::nullopt;
    // The id is only used up at the end, after the frame is queued, so a packet that fails to be
    // written leaves no gap.
    RequestPacket request{_sendPacketId + 1, data};
    int32_t offset = BufferPool::GetFreeOffset();
    try {
        _sendQueue.push_back({offset, WriteFrame(BufferPool::Slot(offset), request, _key)});
    } catch (const Error&) {
        // The frame never got into the queue, so nobody else would give the slot back.
        BufferPool::ReturnOffset(offset);
        throw Error("SendPacket Error : " + request.ToString() + ", (" +
                    std::to_string(12 + ToBytes(*data).size()) + ")");
    }
    // With a length of 1 nothing was waiting, and the caller's thread sends at once. Otherwise
    // earlier frames are still under way and this one goes out after them.
    if (_sendQueue.size() == 1) SendQueued();
    return ++_sendPacketId;
}

void TcpClientSession::SendQueued() {
    while (!_sendQueue.empty()) {
        SendBufferData frame = _sendQueue.front();
        // A frame may leave in pieces: of 100 bytes with 60 sent, the 40 from position 60 on are
        // next. The rest keeps its place at the front, so frames never mix.
        Bytes rest =
            BufferPool::Slot(frame.Offset)
                .subspan(static_cast<size_t>(_sentBytes), static_cast<size_t>(frame.Length - _sentBytes));
        std::optional<size_t> sent = _socket.Send(rest);
        if (!sent) return _socket.Shutdown();  // the session's own thread sees the end and closes
        _sentBytes += static_cast<int32_t>(*sent);
        if (_sentBytes < frame.Length) {
            if (*sent == 0) return _worker.Wake();  // it watches until more can be sent
            continue;
        }
        BufferPool::ReturnOffset(frame.Offset);
        _sendQueue.pop_front();
        _sentBytes = 0;
    }
}

}  // namespace vyr
