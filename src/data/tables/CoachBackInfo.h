// The large pictures of coaches.
#pragma once
#include "data/tables/DetailImgBackInfo.h"

namespace vyr {

class CoachBackInfo : public DetailImgBackInfo {};

}  // namespace vyr
