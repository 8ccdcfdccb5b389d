// Fans that one of the player's own units has gained in a match, until they are shown.
#pragma once
#include "match/rules/VyrBattleAction.h"

namespace vyr {

struct BattleAddFanCoinData {
    VyrBattleActionResultAddFanCoin Data;
    int32_t AddFan = 0;    // more than it had before
    bool IsFever = false;  // while the fans had the fever
};

}  // namespace vyr
