/*
 * Makes BattleMessageAlarm known to the engine as a component.
 */
#include "match/hud/BattleMessageAlarm.h"

COMPONENT(vyr::BattleMessageAlarm)
