// A small web server for this machine alone: it answers one whole request after another.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "core/common/Socket.h"

namespace engine {

class WebListener {
  public:
    struct Request {
        std::string Method;
        std::string Path;
        std::string Body;

        std::string FormField(std::string_view name) const;  // decoded; empty when there is none
    };
    struct Answer {
        int32_t Status = 200;
        std::string Body;
        std::string Type = "application/json";
    };
    using Handler = std::function<Answer(const Request&)>;  // called on the listener's thread

    explicit WebListener(Handler handler, uint16_t port = 0);  // 0: the system chooses one
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
    uint16_t Port() const { return _port; }

  private:
    struct Connection {
        engine::Socket Socket;
        std::string Received;
        std::string ToSend;
    };

    void Run(Waiter& waiter);
    bool Serve(Connection& connection);  // false: it has ended
    std::string AnswerTo(std::string_view received);

    Handler _handler;
    Socket _socket;
    uint16_t _port;
    std::map<uint64_t, Connection> _connections;
    Worker _worker;  // the last member: its thread uses the others
};

}  // namespace engine
