/*
 * Holds just the component's macro; its methods stand in the header.
 */
#include "match/court/BattleRotateCamera.h"

COMPONENT(vyr::BattleRotateCamera)
