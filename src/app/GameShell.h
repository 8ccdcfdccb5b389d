// The program around the game, from its start to its end: what the network, the player's state and the tables
// ask of it, and what has to be done once a frame.
//
//   GameShell::Start({.UseFor = …, .Step = …});   // once, before the first scene
#pragma once
#include <functional>
#include <memory>

#include "core/common/DateTime.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;

class ServerInfo;

// The server that the game plays against when no other is set. It belongs to a layer that this one does not
// know. Without the two, the game goes to the servers of its settings.
struct LocalServerPort {
    std::function<void(ServerInfo& servers)> UseFor;  // sends the game there, each time that it connects
    std::function<void(DateTime now)> Step;           // once a frame
};

class GameShell : public Service {
  public:
    GameShell();
    ~GameShell() override;

    // Sets everything by which lower layers call higher ones. Needs the data folder.
    static void Start(LocalServerPort server);

    void UseServer(LocalServerPort server) { _server = std::move(server); }  // in place of the one before
    void FindServer() const;  // it may have started anew, with other ports
    void RestartSoon() { _isRestarting = true; }
    void OnTouches() override;  // the beginning of a frame

    static bool IsWaitingForAnswer();

  private:
    void Restart();

    struct Network;
    std::unique_ptr<Network> _network;
    LocalServerPort _server;
    bool _isRestarting = false;
};

}  // namespace vyr
