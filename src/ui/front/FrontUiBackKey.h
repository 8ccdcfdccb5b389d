// Brings the device's back key to what lies on top: see BackKey.h.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class FrontUiBackKey : public Component {
  public:
    void SetLock(bool isLocked) { _isLocked = isLocked; }
    void OnStep() override;

  private:
    void Press();
    bool _isLocked = false;
};

}  // namespace vyr
