#include "ui/front/BackKey.h"

#include <vector>

#include "engine/Component.h"
#include "engine/Engine.h"

namespace vyr {

namespace {

struct Listener {
    Ref<Component> Life;
    BackKeyOrder Order;
    std::function<bool()> Handler;
};

struct Listeners : Service {
    std::vector<Listener> All;
};

}  // namespace

void BackKey::Add(Component* component, BackKeyOrder order, std::function<bool()> handler) {
    std::vector<Listener>& all = Engine::Get<Listeners>().All;
    std::erase_if(all, [](const Listener& listener) { return !listener.Life; });
    all.push_back({component, order, std::move(handler)});
}

// Those added last come first. A handler may add others, so it is called on a copy.
bool BackKey::Ask(BackKeyOrder order) {
    std::vector<Listener> all = Engine::Get<Listeners>().All;
    for (size_t i = all.size(); i-- > 0;) {
        const Listener& listener = all[i];
        if (listener.Order == order && listener.Life && listener.Life->IsActive() && listener.Handler())
            return true;
    }
    return false;
}

}  // namespace vyr
