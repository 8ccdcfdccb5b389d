#include "match/hud/BattleAutoButton.h"

COMPONENT(vyr::BattleAutoButton)
