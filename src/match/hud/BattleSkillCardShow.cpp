#include "match/hud/BattleSkillCardShow.h"

COMPONENT(vyr::BattleSkillCardShow)
