#include "core/common/WebListener.h"

#include <charconv>

#include "core/common/Errors.h"
#include "core/common/Numbers.h"

namespace engine {

namespace {

constexpr size_t MaxHead = 16 << 10;
constexpr size_t MaxBody = 1 << 20;

// The value of a head line, its name in any letter case; empty without one.
std::string_view HeadLine(std::string_view head, std::string_view name) {
    while (!head.empty()) {
        std::string_view line = head.substr(0, head.find("\r\n"));
        head.remove_prefix(std::min(head.size(), line.size() + 2));
        size_t colon = line.find(':');
        if (colon != name.size()) continue;
        bool isSame = std::equal(name.begin(), name.end(), line.begin(),
                                 [](char a, char b) { return a == (b | 0x20); });
        if (isSame) return Trim(line.substr(colon + 1));
    }
    return {};
}

std::string Decode(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); i++) {
        uint8_t value;
        const char* digits = text.data() + i + 1;
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, value, 16).ptr == digits + 2) {
            out += static_cast<char>(value);
            i += 2;
        } else {
            out += text[i] == '+' ? ' ' : text[i];
        }
    }
    return out;
}

std::string_view TakeUntil(std::string_view& text, char mark) {
    size_t end = text.find(mark);
    std::string_view part = text.substr(0, end);
    text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
    return part;
}

// The length of the first request with its body; 0 while some of it is missing.
size_t WholeRequest(std::string_view received) {
    size_t headEnd = received.find("\r\n\r\n");
    if (headEnd == std::string_view::npos) {
        if (received.size() > MaxHead) throw FormatError("a web request without an end");
        return 0;
    }
    std::string_view length = HeadLine(received.substr(0, headEnd), "content-length");
    size_t bodySize = length.empty() ? 0 : ParseInteger<uint32_t>(length);
    if (bodySize > MaxBody) throw FormatError("a web request with too long a body");
    size_t size = headEnd + 4 + bodySize;
    return received.size() < size ? 0 : size;
}

}  // namespace

std::string WebListener::Request::FormField(std::string_view name) const {
    for (std::string_view rest = Body; !rest.empty();) {
        std::string_view field = TakeUntil(rest, '&');
        if (Decode(TakeUntil(field, '=')) == name) return Decode(field);
    }
    return "";
}

WebListener::WebListener(Handler handler, uint16_t port)
    : _handler(std::move(handler)),
      _socket(Socket::Listen(NetAddress::Loopback(port))),
      _port(_socket.LocalPort()) {
    if (!_socket.IsOpen()) throw Error("port " + std::to_string(port) + " is taken");
    _worker.Start([this](Waiter& waiter) { Run(waiter); });
}

void WebListener::Run(Waiter& waiter) {
    uint64_t last = 0;
    waiter.Watch(_socket);
    while (!waiter.IsStopped()) {
        for (const Waiter::Event& event : waiter.Wait()) {
            if (event.Key == 0) {
                Socket socket = _socket.Accept();
                if (!socket.IsOpen()) continue;
                waiter.Watch(socket, ++last);
                _connections[last].Socket = std::move(socket);
                continue;
            }
            Connection& connection = _connections[event.Key];
            if (Serve(connection))
                waiter.Watch(connection.Socket, event.Key, !connection.ToSend.empty());
            else
                _connections.erase(event.Key);
        }
    }
}

bool WebListener::Serve(Connection& connection) {
    uint8_t buffer[4096];
    std::optional<size_t> received = connection.Socket.Receive(buffer);
    if (!received) return false;
    connection.Received.append(reinterpret_cast<char*>(buffer), *received);
    try {
        while (size_t size = WholeRequest(connection.Received)) {
            connection.ToSend += AnswerTo(std::string_view(connection.Received).substr(0, size));
            connection.Received.erase(0, size);
        }
    } catch (const Error&) {
        return false;
    }
    std::string& rest = connection.ToSend;
    std::optional<size_t> sent =
        connection.Socket.Send({reinterpret_cast<const uint8_t*>(rest.data()), rest.size()});
    if (sent) rest.erase(0, *sent);
    return sent.has_value();
}

std::string WebListener::AnswerTo(std::string_view received) {
    Request request;
    request.Body = received.substr(received.find("\r\n\r\n") + 4);
    request.Method = TakeUntil(received, ' ');
    request.Path = TakeUntil(received, ' ');
    Answer answer = _handler(request);
    return "HTTP/1.1 " + std::to_string(answer.Status) + " -\r\nContent-Type: " + answer.Type +
           "\r\nContent-Length: " + std::to_string(answer.Body.size()) + "\r\n\r\n" + answer.Body;
}

}  // namespace engine
