#include "lobby/gacha/show/GachaShowTotalResult.h"

COMPONENT(vyr::GachaShowTotalResult)
