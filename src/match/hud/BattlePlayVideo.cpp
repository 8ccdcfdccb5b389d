#include "match/hud/BattlePlayVideo.h"

COMPONENT(vyr::BattlePlayVideo)
