// The player's room behind the lobby's screens: other screens hide it, a match ends it.
#pragma once
#include "engine/Engine.h"
#include "engine/Ref.h"
#include "ui/ports/CourtPorts.h"

namespace vyr {
using namespace engine;

class LobbyMyRoom;

class MyRoomWorld : public Service, public MyRoomPort {
  public:
    MyRoomWorld();

    // None before its screen was open.
    static LobbyMyRoom* Room() {
        return Engine::Get<MyRoomWorld>()._room;
    }
    static LobbyMyRoom& GetOrMake();

    void LobbyMyRoomObjShow(bool isShown) override;
    void LobbyMyRoomObjDestroySelf() override;
    void Reload() override;

  private:
    Ref<LobbyMyRoom> _room;
};

}  // namespace vyr
