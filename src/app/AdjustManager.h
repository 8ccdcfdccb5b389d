// Tells the measurement service what a player has reached, each thing once. Here it is a line in the log, for
// developers.
#pragma once
#include "data/tables/NationInfo.h"

namespace vyr {

class AdjustManager {
  public:
    static void AdjustCheck(NationInfo::AdjustEventType type);
};

}  // namespace vyr
