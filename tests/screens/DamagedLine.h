// Lies between the game and its server, and changes one byte of what the server says next.
//
//   DamagedLine line(server);
//   GoToLobby();
//   line.Damage(place);     // 0: the first byte of the next frame
#pragma once
#include "app/GameShell.h"
#include "core/common/Socket.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"
#include "server/WebService.h"

namespace vyr {

// Stands between a game and its server as a small proxy. The game learns the proxy's port from the
// altered web answer and connects to it; each step of the server then passes on what has arrived
// in both directions. The callbacks hold this object's address, so it must outlive their use, and
// it has to exist before the game asks for the way.
class DamagedLine {
  public:
    explicit DamagedLine(std::shared_ptr<LocalServer> server) : _localServer(server) {
        // Games ask the web service for the way.
        server->OnWeb("/api/values", [this](const std::string& text) {
            std::string answer = _localServer->Web().Answer(text);
            std::string port = std::to_string(_localServer->GamePort());
            size_t place = answer.find(port);
            if (place != std::string::npos)
                answer.replace(place, port.size(), std::to_string(_listener.LocalPort()));
            return answer;
        });
        LocalServerPort port = PortTo(server, 0.002);
        // Passing on before the step gives the server the game's requests; passing on after it
        // brings the answers back in the same step.
        port.Step = [this, step = port.Step](DateTime now) {
            PassOn();
            step(now);
            PassOn();
        };
        Engine::Get<GameShell>().UseServer(std::move(port));
    }

    bool IsOpen() const { return _game.IsOpen(); }
    void Damage(size_t place) { _damaged = place; }
    bool HasDamaged() const { return !_damaged; }

  private:
    void PassOn() {
        // A new connection replaces the old pair, so a game can connect again.
        if (Socket game = _listener.Accept(); game.IsOpen()) {
            _game = std::move(game);
            _server = Socket::Connect(NetAddress::Loopback(_localServer->GamePort()));
        }
        if (IsOpen()) PassOn(_game, _server, false);
        if (IsOpen()) PassOn(_server, _game, true);
    }
    void PassOn(Socket& from, Socket& to, bool isAnswer) {
        std::vector<uint8_t> bytes(1 << 16);
        std::optional<size_t> count = from.Receive(bytes);
        Waiter waiter;
        if (count) bytes.resize(*count);
        // Exchange hands over the place and clears it, so a single byte is changed. A place beyond
        // the bytes received stays pending.
        if (count && isAnswer && _damaged && *_damaged < bytes.size())
            bytes[*std::exchange(_damaged, std::nullopt)] ^= 0x15;
        // If either side fails, both are closed and the game sees a lost connection.
        if (count && waiter.SendAll(to, bytes, waiter.Now() + 10)) return;
        _game.Close();
        _server.Close();
    }

    std::shared_ptr<LocalServer> _localServer;
    Socket _listener = Socket::Listen(NetAddress::Loopback(0)), _game, _server;
    std::optional<size_t> _damaged;
};

}  // namespace vyr
