// The club's fan coins on a result, with what the match has added, and the way to the list of all fans.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct BattleOutcome;

class BattleResultFanCoins : public Component {
  public:
    // As before the match; it is off where the kind of match brings none.
    void Set(const BattleOutcome& outcome);
    Routine CoCountUp();
    void ShowAll() { Show(_gained); }  // at once
    void Lock(bool isLocked);

  private:
    void Show(int32_t gained);
    void ClickFanBtn();

    const BattleOutcome* _outcome = nullptr;
    int32_t _gained = 0;

    Child<Sprite> NAMED(coinSprite);
    Child<Label> NAMED(totalLabel);
    Child<Label> NAMED(plusLabel);
    Click NAMED(fanButton, &BattleResultFanCoins::ClickFanBtn);
};

}  // namespace vyr
