#include "match/hud/BattleStageAutoRepeat.h"

COMPONENT(vyr::BattleStageAutoRepeat)
