// The music of the screens. Matches and dialogues play theirs by name.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(BgmType, int32_t, None, Title, Lobby, Gacha_1, Gacha_2, MyRoom, MiniGame, Menu, Squad, Store, Clan)

}  // namespace vyr
