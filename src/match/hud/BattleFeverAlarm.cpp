#include "match/hud/BattleFeverAlarm.h"

COMPONENT(vyr::BattleFeverAlarm)
