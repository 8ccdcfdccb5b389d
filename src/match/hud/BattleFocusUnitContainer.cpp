#include "match/hud/BattleFocusUnitContainer.h"

COMPONENT(vyr::BattleFocusUnitContainer)
