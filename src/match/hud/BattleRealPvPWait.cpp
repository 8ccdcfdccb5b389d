#include "match/hud/BattleRealPvPWait.h"

COMPONENT(vyr::BattleRealPvPWait)
