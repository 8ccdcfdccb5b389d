#include "match/hud/BattleScoreBoard.h"

COMPONENT(vyr::BattleScoreBoard)
