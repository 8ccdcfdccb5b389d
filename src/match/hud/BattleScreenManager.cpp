#include "match/hud/BattleScreenManager.h"

COMPONENT(vyr::BattleScreenManager)
