#include "match/hud/BattleEmoticon.h"

COMPONENT(vyr::BattleEmoticon)
