// Who hears of the device's back key: the first that is there and has something to close.
//
//     BackKey::Add(this, BackKeyOrder::Lobby, [this] { return ClickBackBtn(), true; });
//
// The popups and overlays of this folder stand between these by themselves (see FrontUiBackKey.cpp). Nobody
// hears of it while the screen or the key is locked, something loads, or the tutorial is not finished.
#pragma once
#include <functional>

#include "core/common/Enum.h"

namespace engine {
class Component;
}

namespace vyr {
using namespace engine;

ENUM(BackKeyOrder, int32_t, Dialogue, BattleOption, GachaResult, Lobby, Battle, BattleResult)

class BackKey {
  public:
    // Until the component goes. Its handler is asked only while the component is active, and says whether it
    // has done something: if not, the next one is asked.
    static void Add(Component* component, BackKeyOrder order, std::function<bool()> handler);
};

}  // namespace vyr
