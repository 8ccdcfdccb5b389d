// Who hears of the device's back key: the first that is there and has something to close.
//
//     BackKey::Add(this, BackKeyOrder::Lobby, [this] { return ClickBackBtn(), true; });
//
// Popups close by themselves: messages before everything else, those of screens after GachaResult. Nobody
// hears of the key while the screen or the key is locked, something loads, the tutorial is not finished,
// the screen sleeps, or something is being written, which it ends.
#pragma once
#include <functional>

#include "core/common/Enum.h"

namespace engine {
class Component;
}

namespace vyr {
using namespace engine;

ENUM(BackKeyOrder, int32_t, Dialogue, GachaResult, Lobby, Battle, BattleResult)

class BackKey {
  public:
    // Until the component goes. The handler is asked only while the component is active, and says whether it
    // has taken the key: if not, the next one is asked.
    static void Add(Component* component, BackKeyOrder order, std::function<bool()> handler);
    static bool Ask(BackKeyOrder order);
};

}  // namespace vyr
