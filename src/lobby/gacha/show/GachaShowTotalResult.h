// The last screen of the show: all that was drawn, and how far the draws have come on their bar.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class GachaShowTotalResult : public Component {
  public:
    // The player's cycle and points in that draw before it is asked for; 0 and 0 for the first one.
    void SetPrevInfo(uint8_t rewardCycle, int32_t mileagePoint) {
        _prevRewardCycle = rewardCycle;
        _prevMileagePoint = mileagePoint;
    }

  private:
    uint8_t _prevRewardCycle = 0;
    int32_t _prevMileagePoint = 0;
};

}  // namespace vyr
