// One side of a match on its result: the school, the name, the points of the last set, and the sets won.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct BattleOutcome;

class BattleResultTeam : public Component {
  public:
    void SetMine(const BattleOutcome& outcome);
    void SetEnemyOfStage(const BattleOutcome& outcome);
    void SetPlayer(const BattleOutcome& outcome, size_t side);

    Child<Picture> NAMED(schoolTexture);

  private:
    void Set(const BattleOutcome& outcome, size_t side, const std::string& name, int32_t schoolId);

    Child<Label> NAMED(scoreLabel);
    Child<Label> NAMED(nameLabel);
    Children<Sprite> NAMED(setSprites, 2);
};

}  // namespace vyr
