// The mascot beside the game modes. It moves now and then, and answers a touch.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyGameMirel : public Component {
  public:
    void OnEnable() override;

  private:
    enum class Move { Nod, Sway, Jump, Spin };

    Routine CoRandomMove();
    void Play(Move move);
    void TouchMirel();

    bool _waitsForTouch = Authored("waitsForTouch", false);  // it is quiet until somebody touches it
    RoutineHandle _coRandomMove;

    Child<Object> NAMED(bodyObj);
    Click NAMED(touchButton, &LobbyGameMirel::TouchMirel);
};

}  // namespace vyr
