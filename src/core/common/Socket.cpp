/*
 * Puts deadlines and wake-ups on top of sockets that return at once. The socket calls turn a
 * system answer into bytes moved, nothing yet, or the end, and the waiter's steps loop on that:
 * try first, and wait in epoll only when nothing moved. An eventfd sits in the same epoll set, so
 * another thread or the detached look-up can end a wait. The stop flag is read in each loop and
 * stays set until Restart, which is why a worker joins its old thread first and clears the flag
 * afterwards.
 */
#include "core/common/Socket.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/epoll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cmath>
#include <cstring>
#include <mutex>

#include "core/common/Errors.h"

namespace engine {

// ---- addresses ----

NetAddress::NetAddress(const sockaddr* address, socklen_t size)
    : _size(std::min<socklen_t>(size, sizeof(_storage))) {
    // The size was cut to the storage, so a longer address is truncated instead of written past
    // the end; what a shorter one leaves over stays zero.
    std::memcpy(&_storage, address, _size);
}

// Tries IPv4 before IPv6. inet_pton asks no name server, so a host name gives nothing here, and
// LookUp uses that to tell names from numbers.
std::optional<NetAddress> NetAddress::Parse(const std::string& numbers, uint16_t port) {
    sockaddr_in v4{};
    v4.sin_family = AF_INET;
    v4.sin_port = htons(port);
    if (inet_pton(AF_INET, numbers.c_str(), &v4.sin_addr) == 1)
        return NetAddress(reinterpret_cast<sockaddr*>(&v4), sizeof(v4));
    sockaddr_in6 v6{};
    v6.sin6_family = AF_INET6;
    v6.sin6_port = htons(port);
    if (inet_pton(AF_INET6, numbers.c_str(), &v6.sin6_addr) == 1)
        return NetAddress(reinterpret_cast<sockaddr*>(&v6), sizeof(v6));
    return std::nullopt;
}

NetAddress NetAddress::Loopback(uint16_t port) { return *Parse("127.0.0.1", port); }
NetAddress NetAddress::AnyLocal(uint16_t port) { return *Parse("0.0.0.0", port); }

// The port is stored in network byte order. A default address has family 0, is read as IPv4 and
// gives port 0.
uint16_t NetAddress::Port() const {
    return ntohs(IsV6() ? reinterpret_cast<const sockaddr_in6*>(&_storage)->sin6_port
                        : reinterpret_cast<const sockaddr_in*>(&_storage)->sin_port);
}

std::vector<uint8_t> NetAddress::Bytes() const {
    const void* from =
        IsV6() ? static_cast<const void*>(&reinterpret_cast<const sockaddr_in6*>(&_storage)->sin6_addr)
               : &reinterpret_cast<const sockaddr_in*>(&_storage)->sin_addr;
    auto* bytes = static_cast<const uint8_t*>(from);
    return {bytes, bytes + (IsV6() ? 16 : 4)};
}

std::string NetAddress::ToString() const {
    char text[INET6_ADDRSTRLEN] = "";
    // For an unset family inet_ntop fails and the text stays empty.
    inet_ntop(_storage.ss_family, Bytes().data(), text, sizeof(text));
    return text;
}

// ---- sockets ----

namespace {

// The flags go into the socket call itself, so there is no moment at which a child process could
// inherit the handle. A refused socket has handle -1; the calls made on it then fail too, and the
// callers answer a closed socket.
Socket Open(int family, int type) {
    Socket socket(::socket(family, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    int on = 1;
    if (type == SOCK_STREAM) setsockopt(socket.Handle(), IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
    return socket;
}

// What a system call on a socket answered: a count, "not now", or the end of the connection.
std::optional<size_t> Moved(ssize_t count) {
    if (count >= 0) return static_cast<size_t>(count);
    // Interrupted calls and full system buffers also count as "not now", so the caller tries
    // again. errno must still be that of the socket call: nothing that may change it can run in
    // between.
    if (errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR || errno == ENOBUFS) return 0;
    return std::nullopt;
}

}  // namespace

Socket& Socket::operator=(Socket&& other) noexcept {
    if (this != &other) {
        Close();
        // Leaves the other with -1, so that one handle is closed only once.
        _handle = std::exchange(other._handle, -1);
    }
    return *this;
}

void Socket::Close() {
    if (_handle >= 0) ::close(_handle);
    _handle = -1;
}

// Keeps the handle open, unlike Close: its number cannot be given to another file while a second
// thread still uses it.
void Socket::Shutdown() const {
    if (_handle >= 0) ::shutdown(_handle, SHUT_RDWR);
}

Socket Socket::Connect(const NetAddress& address) {
    Socket socket = Open(address.Raw()->sa_family, SOCK_STREAM);
    // EINPROGRESS is the usual answer of a socket that does not block; the outcome is known once
    // it becomes writable.
    if (::connect(socket.Handle(), address.Raw(), address.Size()) != 0 && errno != EINPROGRESS)
        return Socket();
    return socket;
}

Socket Socket::Listen(const NetAddress& address) {
    Socket socket = Open(address.Raw()->sa_family, SOCK_STREAM);
    int on = 1;
    // Must come before bind. It lets a restarted listener take its port while old connections on
    // it are still running out.
    setsockopt(socket.Handle(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof(on));
    if (::bind(socket.Handle(), address.Raw(), address.Size()) != 0 ||
        ::listen(socket.Handle(), SOMAXCONN) != 0)
        return Socket();
    return socket;
}

Socket Socket::Datagrams(const NetAddress& address) {
    Socket socket = Open(address.Raw()->sa_family, SOCK_DGRAM);
    if (::bind(socket.Handle(), address.Raw(), address.Size()) != 0) return Socket();
    return socket;
}

uint16_t Socket::LocalPort() const {
    sockaddr_storage storage{};
    socklen_t size = sizeof(storage);
    if (::getsockname(_handle, reinterpret_cast<sockaddr*>(&storage), &size) != 0) return 0;
    return NetAddress(reinterpret_cast<sockaddr*>(&storage), size).Port();
}

bool Socket::IsConnected() const {
    int error = 0;
    socklen_t size = sizeof(error);
    // Reading SO_ERROR also clears it, so ask once, and only after the socket became writable: an
    // undecided connect shows no error either.
    return ::getsockopt(_handle, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
}

Socket Socket::Accept(NetAddress* from) const {
    sockaddr_storage storage{};
    socklen_t size = sizeof(storage);
    // An accepted socket does not take over the listener's non-blocking mode on Linux, so the
    // flags are given again.
    Socket socket(
        ::accept4(_handle, reinterpret_cast<sockaddr*>(&storage), &size, SOCK_NONBLOCK | SOCK_CLOEXEC));
    int on = 1;
    if (socket.IsOpen()) setsockopt(socket.Handle(), IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
    if (socket.IsOpen() && from) *from = NetAddress(reinterpret_cast<sockaddr*>(&storage), size);
    return socket;
}

std::optional<size_t> Socket::Send(std::span<const uint8_t> bytes) const {
    // Without MSG_NOSIGNAL, sending to a peer that has gone would raise SIGPIPE, which by default
    // ends the process.
    return Moved(::send(_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL));
}

std::optional<size_t> Socket::Receive(std::span<uint8_t> buffer) const {
    ssize_t count = ::recv(_handle, buffer.data(), buffer.size(), 0);
    // Zero bytes mean that the peer has finished, but only if there was room for some. Moved alone
    // would report this as "not now", and the caller would wait on.
    if (count == 0 && !buffer.empty()) return std::nullopt;
    return Moved(count);
}

std::optional<size_t> Socket::SendTo(std::span<const uint8_t> bytes, const NetAddress& to) const {
    return Moved(::sendto(_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL, to.Raw(), to.Size()));
}

std::optional<size_t> Socket::ReceiveFrom(std::span<uint8_t> buffer, NetAddress& from) const {
    sockaddr_storage storage{};
    socklen_t size = sizeof(storage);
    ssize_t count =
        ::recvfrom(_handle, buffer.data(), buffer.size(), 0, reinterpret_cast<sockaddr*>(&storage), &size);
    // An empty datagram and an empty queue both answer 0; only the datagram sets the sender.
    if (count >= 0) from = NetAddress(reinterpret_cast<sockaddr*>(&storage), size);
    return Moved(count);
}

// ---- waiting ----

const WorkerClock& WorkerClock::Real() {
    static const WorkerClock clock;
    return clock;
}

double WorkerClock::Seconds() const {
    if (IsByHand()) return _byHand;
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

namespace {

// Reserved: a socket watched under this key would be taken for the wake-up.
constexpr uint64_t WakeKey = ~0ull;

void Signal(int wake) {
    uint64_t one = 1;
    [[maybe_unused]] ssize_t written = ::write(wake, &one, sizeof(one));  // a full counter wakes as well
}

}  // namespace

Waiter::Waiter(const WorkerClock& clock)
    : _clock(clock), _poll(::epoll_create1(EPOLL_CLOEXEC)), _wake(::eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {
    epoll_event event{.events = EPOLLIN, .data = {.u64 = WakeKey}};
    if (_poll < 0 || _wake < 0 || ::epoll_ctl(_poll, EPOLL_CTL_ADD, _wake, &event) != 0) {
        throw Error("the system gives no more files to wait on");
    }
}

Waiter::~Waiter() {
    ::close(_wake);
    ::close(_poll);
}

void Waiter::Wake() { Signal(_wake); }

void Waiter::Stop() {
    // Set before the wake-up, so that the woken thread finds the flag when it looks.
    _isStopped = true;
    Wake();
}

void Waiter::Watch(const Socket& socket, uint64_t key, bool forWriting) {
    epoll_event event{.events = EPOLLIN | EPOLLRDHUP | (forWriting ? EPOLLOUT : 0u), .data = {.u64 = key}};
    // Changes the entry if the socket is already watched, else adds it. Events are
    // level-triggered: data left unread is reported again by the next wait.
    if (::epoll_ctl(_poll, EPOLL_CTL_MOD, socket.Handle(), &event) != 0)
        ::epoll_ctl(_poll, EPOLL_CTL_ADD, socket.Handle(), &event);
}

void Waiter::Forget(const Socket& socket) { ::epoll_ctl(_poll, EPOLL_CTL_DEL, socket.Handle(), nullptr); }

// The span points into _events and holds only until the next call of Wait.
std::span<const Waiter::Event> Waiter::Wait(double until) {
    _events.clear();
    bool isOver = false;
    while (!_isStopped && !isOver && _events.empty()) {
        double left = until - _clock.Seconds();
        // Rounds up, so 0.0004 seconds become 1 millisecond and not a busy loop of zeros. Above a
        // million seconds it waits without limit, which also keeps the product within an int.
        int milliseconds = left <= 0 ? 0 : left > 1e6 ? -1 : static_cast<int>(std::ceil(left * 1000));
        // Looks again soon: its time does not pass by itself
        if (_clock.IsByHand() && milliseconds > 0) milliseconds = 1;
        epoll_event found[64];
        int count = ::epoll_wait(_poll, found, 64, milliseconds);
        // Uses the time taken before the poll, so a moment already past still gets one look at
        // what is ready. A timeout or an interrupted poll goes round again and reckons the rest
        // anew.
        isOver = left <= 0;
        for (int i = 0; i < count; i++) {
            if (found[i].data.u64 != WakeKey) {
                bool canRead = found[i].events & (EPOLLIN | EPOLLRDHUP | EPOLLHUP | EPOLLERR);
                _events.push_back({found[i].data.u64, canRead, (found[i].events & EPOLLOUT) != 0});
                continue;
            }
            uint64_t wakes;
            // Sets the counter back to zero, else the poll would report it again at once. Several
            // wake-ups before this read count as one.
            [[maybe_unused]] ssize_t read = ::read(_wake, &wakes, sizeof(wakes));
            isOver = true;
        }
    }
    return _events;
}

bool Waiter::WaitFor(const Socket& socket, bool forWriting, double until) {
    Watch(socket, 0, forWriting);
    while (!_isStopped && Now() < until) {
        for (const Event& event : Wait(until)) {
            // A refused connect shows up as an error, which counts as readable, so waiting to
            // write ends on that too.
            if (forWriting ? event.CanWrite || event.CanRead : event.CanRead) return true;
        }
    }
    return false;
}

std::optional<NetAddress> Waiter::LookUp(const std::string& host, uint16_t port, double until) {
    if (std::optional<NetAddress> literal = NetAddress::Parse(host, port)) return literal;

    // The system's look-up cannot be broken off, so it runs beside and is left behind when time is over.
    struct Answer {
        std::mutex Mutex;
        bool IsThere = false;
        std::optional<NetAddress> Address;
    };
    // Shared with the thread, so the answer outlives whichever side finishes first.
    auto answer = std::make_shared<Answer>();
    // The thread gets its own copy of the wake handle, because the waiter may be gone before the
    // look-up returns.
    std::thread([answer, host, port, wake = ::dup(_wake)] {
        addrinfo hints{};
        hints.ai_socktype = SOCK_STREAM;
        addrinfo* list = nullptr;
        std::optional<NetAddress> chosen;  // the first of the new family, else the last of the old one
        if (::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &list) == 0) {
            for (addrinfo* at = list; at && !(chosen && chosen->IsV6()); at = at->ai_next)
                chosen = NetAddress(at->ai_addr, at->ai_addrlen);
            ::freeaddrinfo(list);
        }
        {
            // The answer is stored before the signal, so a thread woken by it finds it. IsThere is
            // set even when the look-up failed, which ends the wait early.
            std::lock_guard lock(answer->Mutex);
            answer->Address = chosen;
            answer->IsThere = true;
        }
        Signal(wake);
        ::close(wake);
    }).detach();

    while (!_isStopped && Now() < until) {
        Wait(until);
        std::lock_guard lock(answer->Mutex);
        if (answer->IsThere) return answer->Address;
    }
    return std::nullopt;
}

Socket Waiter::Connect(const NetAddress& address, double until) {
    Socket socket = Socket::Connect(address);
    // A failed connect ends the wait as well, so only IsConnected tells success from refusal.
    if (!socket.IsOpen() || !WaitFor(socket, true, until) || !socket.IsConnected()) return Socket();
    return socket;
}

bool Waiter::SendAll(const Socket& socket, std::span<const uint8_t> bytes, double until) {
    while (!bytes.empty()) {
        std::optional<size_t> sent = socket.Send(bytes);
        if (!sent) return false;
        // If 4 of 10 bytes went out, the other 6 are tried at once; it waits only after a send
        // that took none. On false, part of the bytes may already be sent.
        bytes = bytes.subspan(*sent);
        if (*sent == 0 && !WaitFor(socket, true, until)) return false;
    }
    return true;
}

// The buffer must have room: with an empty one Receive answers 0, and the loop goes on until the
// time is over.
std::optional<size_t> Waiter::ReceiveSome(const Socket& socket, std::span<uint8_t> buffer, double until) {
    while (true) {
        std::optional<size_t> received = socket.Receive(buffer);
        if (!received || *received > 0) return received;
        if (!WaitFor(socket, false, until)) return std::nullopt;
    }
}

// ---- workers ----

void Worker::Start(std::function<void(Waiter&)> work) {
    // The old thread must be joined before Restart clears the flag, or its work could miss the
    // stop. Call Start from outside the work: a thread cannot join itself, and assigning over a
    // joinable one terminates the program.
    if (_thread.joinable()) Stop();
    _waiter.Restart();
    _thread = std::thread([this, work = std::move(work)] {
        _current = std::this_thread::get_id();
        work(_waiter);
    });
}

void Worker::Stop() {
    _waiter.Stop();
    // Called by the work itself, this only sets the flag; a later Stop from another thread, or the
    // destructor, joins.
    if (!IsCurrent() && _thread.joinable()) _thread.join();
}

}  // namespace engine
