// What the developers' tools set up before they begin. The program has loaded the tables.
#pragma once
#include <memory>

namespace vyr {

class ClientPlayerInstance;

void SpeakKorean();  // the tools do, and the names beside their texts

// Somebody without anything, for screens that ask for the player while nobody is signed in.
class ToolPlayer {
  public:
    ToolPlayer();
    ~ToolPlayer();

  private:
    std::unique_ptr<ClientPlayerInstance> _player;
};

}  // namespace vyr
