// Switches automatic play on and off.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleAutoButton : public Component {
  public:
    CLASS_ENUM(LockType, int32_t, Unlock, NotOpen, UnableStage)

    void SetAuto(bool isAuto) { _isAuto = isAuto; }
    void SetLock(LockType lockType) { _lockType = lockType; }
    bool IsAuto() const { return _isAuto; }
    bool IsLock() const { return _lockType != LockType::Unlock; }

  private:
    bool _isAuto = false;
    LockType _lockType{};
};

}  // namespace vyr
