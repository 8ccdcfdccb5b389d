#include "match/hud/BattleAssistSkillContainer.h"

COMPONENT(vyr::BattleAssistSkillContainer)
