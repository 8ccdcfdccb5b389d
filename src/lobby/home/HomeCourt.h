// What goes on behind the lobby's screens: the training match, which lasts as long as the player is in the
// lobby, and the room of the home screen while that is open.
#pragma once
#include "engine/Engine.h"
#include "engine/Ref.h"
#include "ui/ports/CourtPorts.h"

namespace vyr {
using namespace engine;

// People stand out in the small room: they are so many times as tall as on a real court.
constexpr float HomeFigureSize = 1.6f;

class LobbyHomeBattle;
class LobbyHomeManager;

class HomeCourt : public Service, public HomeCourtPort {
  public:
    HomeCourt();
    ~HomeCourt() override;

    Ref<LobbyHomeBattle> CurrentLobbyHomeBattle;
    Ref<LobbyHomeManager> Home;

    void LobbyHomeBattleShow(bool isShown) override;
    void LobbyHomeBattleDestroySelf() override;
    void ShowBackdrop(bool isShown) override;
};

}  // namespace vyr
