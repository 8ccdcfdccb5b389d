// What a match has brought the player himself: experience and gold, which count up.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
struct BattleOutcome;

class BattleResultPlayer : public Component {
  public:
    void Set(const BattleOutcome& outcome);  // as before the match
    Routine CoCountExp();
    Routine CoCountGold();
    void PlayBonusEffect();

  private:
    void ShowExp(float gained);
    void ShowGold(int32_t gained);

    int32_t _expBefore = 0, _gainedExp = 0, _gainedGold = 0;
    Ref<CommonEffect> _goldBonusEffect;

    Child<Label> NAMED(playerLevelLabel);
    Child<Label> NAMED(playerExpPlusLabel);
    Child<ProgressBar> NAMED(playerExpProgressBar);
    Child<Label> NAMED(goldLabel);
    Child<Label> NAMED(goldPlusLabel);
};

}  // namespace vyr
