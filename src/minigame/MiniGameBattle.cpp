/*
 * Only registers the component, as its behaviour is all inline in the header.
 */
#include "minigame/MiniGameBattle.h"

COMPONENT(vyr::MiniGameBattle)
