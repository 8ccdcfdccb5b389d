#include "match/hud/BattleUnitChangeBoard.h"

COMPONENT(vyr::BattleUnitChangeBoard)
