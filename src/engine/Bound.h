// Callbacks for screens that may be gone when the answer comes:
//
//   net.RequestToServer(order, Bound(this, [this](const ResponseStageEnter& answer) { Show(answer); }));
//   list->Init(Bound(this, &UnitList::ClickUnit));
//
// They do nothing once the component is destroyed. Only the screen's part belongs in them: what must happen
// in any case (the player's state, locks) does not.
#pragma once
#include <functional>
#include <utility>

#include "engine/Ref.h"

namespace engine {

template <class T, class R, class... Args>
std::function<void(Args...)> BoundFunction(T* life, std::function<R(Args...)> action) {
    return [life = Ref<T>(life), action = std::move(action)](Args... values) {
        if (life.Get()) action(std::forward<Args>(values)...);
    };
}

template <class T, class Action>
auto Bound(T* life, Action action) {
    return BoundFunction(life, std::function(std::move(action)));
}
template <class T, class Owner, class... Args>
std::function<void(Args...)> Bound(T* life, void (Owner::*action)(Args...)) {
    return [life = Ref<T>(life), action](Args... values) {
        if (T* target = life.Get()) (target->*action)(std::forward<Args>(values)...);
    };
}
template <class T, class Owner, class... Args>
std::function<void(Args...)> Bound(T* life, void (Owner::*action)(Args...) const) {
    return [life = Ref<T>(life), action](Args... values) {
        if (T* target = life.Get()) (target->*action)(std::forward<Args>(values)...);
    };
}

}  // namespace engine
