#include "match/hud/BattleMemberChange.h"

COMPONENT(vyr::BattleMemberChange)
