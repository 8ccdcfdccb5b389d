#include "match/hud/BattleDeuceAlarm.h"

COMPONENT(vyr::BattleDeuceAlarm)
