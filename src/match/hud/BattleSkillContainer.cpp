#include "match/hud/BattleSkillContainer.h"

COMPONENT(vyr::BattleSkillContainer)
