// The large pictures of units.
#pragma once
#include "data/tables/DetailImgBackInfo.h"

namespace vyr {

class UnitBackInfo : public DetailImgBackInfo {};

}  // namespace vyr
