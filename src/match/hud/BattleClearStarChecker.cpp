#include "match/hud/BattleClearStarChecker.h"

COMPONENT(vyr::BattleClearStarChecker)
