#include "match/hud/BattleScoreShow.h"

COMPONENT(vyr::BattleScoreShow)
