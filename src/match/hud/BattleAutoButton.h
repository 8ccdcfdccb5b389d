// Switches automatic play on and off.
#pragma once
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class BattleAutoButton : public Component {
  public:
    CLASS_ENUM(LockType, int32_t, Unlock, NotOpen, UnableStage)

    void SetAuto(bool isAuto);
    void SetLock(LockType lockType);  // a tap then tells why
    bool IsAuto() const { return _isAuto; }
    // Each lock type but Unlock counts, so NotOpen and UnableStage both lock, as would a type
    // added later.
    bool IsLock() const { return _lockType != LockType::Unlock; }

  private:
    void PressSelf();

    Click NAMED(autoButton, &BattleAutoButton::PressSelf);
    Child<Sprite> NAMED(bgImg, Inside(autoButton));
    Child<Sprite> NAMED(lockSprite, StartsOff);
    // Kept apart from the lock: IsAuto doesn't look at _lockType, so code that needs both must ask
    // both.
    bool _isAuto = false;
    LockType _lockType{};
};

}  // namespace vyr
