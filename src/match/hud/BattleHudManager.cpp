#include "match/hud/BattleHudManager.h"

COMPONENT(vyr::BattleHudManager)
