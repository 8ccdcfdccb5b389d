// What the victory in one round of a tournament brings.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class TournamentInfo;

class LobbyGameTournamentMatchRewardObj : public Component {
  public:
    void Set(const TournamentInfo& info, int index, int32_t wonRounds);

  private:
    Routine CoShowEffect();

    RoutineHandle _coEffect;
    Ref<CommonEffect> _twinkleEffect;

    Child<Sprite> NAMED(imgSprite);
    Child<Sprite> NAMED(checkSprite);
    Child<Label> NAMED(nameLabel);
};

}  // namespace vyr
