// The ways into a screen. Most have one; others show one of several things, or what only a match, another
// player or the time of day brings. An entry may leave a popup open.
//
//   for (const ScreenEntry& entry : EntriesOf(SceneType::LobbySquad)) entry.Enter();
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/enums/SceneType.h"

namespace vyr {

struct ScreenEntry {
    std::string Name;
    std::function<void()> Enter;  // from any screen of the lobby on which nothing is open
    bool HasOnlyPopup = false;    // nothing else there is new
};

std::vector<ScreenEntry> EntriesOf(SceneType screen);  // the usual one first

}  // namespace vyr
