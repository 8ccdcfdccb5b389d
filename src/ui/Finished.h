// Lets a routine wait for something that ends in a callback. The steps of an entry chain become plain lines:
//
//     Routine LobbyHome::CoEnter() {
//         co_await Finished([](auto end) { FrontUiManager::ShowHelpPopup(HelpType::Home, 0, end); });
//         if (IsNewDay()) co_await Finished([this](auto end) { ShowAttendance(end); });
//         RefreshBadges();
//     }
//
// A callback that is dropped without having run counts as the end, too: the chain goes on.
#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "engine/Routine.h"

namespace vyr {
using namespace engine;

template <class Start>
Wait Finished(Start&& start) {
    auto hasEnded = std::make_shared<bool>(false);
    std::weak_ptr<bool> watched = hasEnded;
    std::forward<Start>(start)(std::function<void()>([hasEnded = std::move(hasEnded)] { *hasEnded = true; }));
    return Until([watched] {
        std::shared_ptr<bool> left = watched.lock();
        return !left || *left;
    });
}

}  // namespace vyr
