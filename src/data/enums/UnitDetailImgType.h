// The screens that show the large picture of a unit, each with a place of its own.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(UnitDetailImgType, int32_t, None, Upgrade, GachaResult, UnitBook, GachaPickUp, MileageShop, GoodMake,
     GuideQuest, ActEvent)

}  // namespace vyr
