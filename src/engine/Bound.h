// Callbacks for screens that may be gone when the answer comes:
//
//   net.RequestToServer(order, Bound(this, [this](const ResponseStageEnter& answer) { Show(answer); }));
//   list->Init(Bound(this, &UnitList::ClickUnit));
//
// They do nothing once the component is destroyed. Only the screen's part belongs in them: what must happen
// in any case (the player's state, locks) does not.
#pragma once
#include <type_traits>
#include <utility>

#include "engine/Ref.h"

namespace engine {

template <class T, class Action>
auto Bound(T* life, Action action) {
    return [life = Ref<T>(life), action = std::move(action)](auto&&... values) {
        T* target = life.Get();
        if (!target) return;
        if constexpr (std::is_member_function_pointer_v<Action>)
            (target->*action)(std::forward<decltype(values)>(values)...);
        else
            action(std::forward<decltype(values)>(values)...);
    };
}

}  // namespace engine
