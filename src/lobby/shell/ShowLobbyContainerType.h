// The parts of the lobby around its screens, as a set.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// Currencies, main menu, bottom bar, the player's badge, the board of missions.
ENUM(ShowLobbyContainerType, int32_t, None, Property, Menu, Bottom = 4, Profile = 8, Quest = 16, All = 31)
constexpr ShowLobbyContainerType operator|(ShowLobbyContainerType a, ShowLobbyContainerType b) {
    return static_cast<ShowLobbyContainerType>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool Contains(ShowLobbyContainerType set, ShowLobbyContainerType part) {
    return (static_cast<int32_t>(set) & static_cast<int32_t>(part)) == static_cast<int32_t>(part);
}

}  // namespace vyr
