// Sockets that never block, and the one place in which a worker thread waits: for its sockets, for a
// wake-up from another thread, or for a moment.
#pragma once
#include <sys/socket.h>

#include <atomic>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace engine {

// An internet address with a port, of either family.
class NetAddress {
  public:
    NetAddress() = default;
    NetAddress(const sockaddr* address, socklen_t size);
    static std::optional<NetAddress> Parse(const std::string& numbers, uint16_t port);  // "127.0.0.1", "::1"
    static NetAddress Loopback(uint16_t port);
    static NetAddress AnyLocal(uint16_t port);

    bool IsV6() const { return _storage.ss_family == AF_INET6; }
    uint16_t Port() const;
    std::string ToString() const;        // without the port
    std::vector<uint8_t> Bytes() const;  // 4, or 16
    const sockaddr* Raw() const { return reinterpret_cast<const sockaddr*>(&_storage); }
    socklen_t Size() const { return _size; }

  private:
    sockaddr_storage _storage{};
    socklen_t _size = 0;
};

class Socket {
  public:
    Socket() = default;
    explicit Socket(int handle) : _handle(handle) {}
    Socket(Socket&& other) noexcept : _handle(std::exchange(other._handle, -1)) {}
    Socket& operator=(Socket&& other) noexcept;
    ~Socket() { Close(); }

    // These answer a closed socket when the system refuses.
    static Socket Connect(const NetAddress& address);  // begins; it can be written to once it is decided
    static Socket Listen(const NetAddress& address);   // port 0: the system chooses one
    static Socket Datagrams(const NetAddress& address);

    bool IsOpen() const { return _handle >= 0; }
    int Handle() const { return _handle; }
    uint16_t LocalPort() const;
    bool IsConnected() const;                         // of a begun connect that is decided
    Socket Accept(NetAddress* from = nullptr) const;  // a closed one when nobody waits

    // The number of bytes moved, 0 when it would have to wait; none when the connection has ended.
    std::optional<size_t> Send(std::span<const uint8_t> bytes) const;
    std::optional<size_t> Receive(std::span<uint8_t> buffer) const;
    std::optional<size_t> SendTo(std::span<const uint8_t> bytes, const NetAddress& to) const;
    std::optional<size_t> ReceiveFrom(std::span<uint8_t> buffer, NetAddress& from) const;

    void Shutdown() const;  // ends the connection for both sides; may be called while another thread uses it
    void Close();

  private:
    int _handle = -1;
};

// Time as worker threads see it, in seconds. A test drives its own by hand.
class WorkerClock {
  public:
    static const WorkerClock& Real();
    static constexpr double Never = 1e18;

    WorkerClock() = default;
    explicit WorkerClock(double seconds) : _byHand(seconds) {}
    void Advance(double seconds) { _byHand = _byHand + seconds; }
    double Seconds() const;
    bool IsByHand() const { return _byHand >= 0; }

  private:
    std::atomic<double> _byHand{-1};
};

// Where one worker thread waits. Only Wake and Stop may be called from others.
class Waiter {
  public:
    struct Event {
        uint64_t Key;
        bool CanRead;  // also when the connection has ended
        bool CanWrite;
    };

    explicit Waiter(const WorkerClock& clock = WorkerClock::Real());
    ~Waiter();
    Waiter(const Waiter&) = delete;

    void Wake();  // ends the present wait, or the next one
    void Stop();  // ends it and all later ones
    void Restart() { _isStopped = false; }
    bool IsStopped() const { return _isStopped; }
    double Now() const { return _clock.Seconds(); }

    void Watch(const Socket& socket, uint64_t key = 0, bool forWriting = false);  // again: changes it
    void Forget(const Socket& socket);

    // None when it was woken, stopped, or the moment has come.
    std::span<const Event> Wait(double until = WorkerClock::Never);

    // The plain steps of a conversation with one peer. They answer none, or false, when the time is over,
    // the waiter was stopped or the peer is gone; a wake-up alone does not end them.
    std::optional<NetAddress> LookUp(const std::string& host, uint16_t port, double until);
    Socket Connect(const NetAddress& address, double until);
    bool SendAll(const Socket& socket, std::span<const uint8_t> bytes, double until);
    std::optional<size_t> ReceiveSome(const Socket& socket, std::span<uint8_t> buffer, double until);

  private:
    bool WaitFor(const Socket& socket, bool forWriting, double until);

    const WorkerClock& _clock;
    int _poll = -1;
    int _wake = -1;
    std::atomic<bool> _isStopped = false;
    std::vector<Event> _events;
};

// A thread that waits in one place and ends when it is asked to.
class Worker {
  public:
    explicit Worker(const WorkerClock& clock = WorkerClock::Real()) : _waiter(clock) {}
    ~Worker() { Stop(); }

    void Start(std::function<void(Waiter&)> work);  // ends what it did before
    void Wake() { _waiter.Wake(); }
    void Stop();  // and waits for its end, unless the worker itself calls it
    bool IsCurrent() const { return _current == std::this_thread::get_id(); }

  private:
    Waiter _waiter;
    std::atomic<std::thread::id> _current;
    std::thread _thread;
};

}  // namespace engine
