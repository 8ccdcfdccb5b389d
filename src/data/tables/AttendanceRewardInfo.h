// An attendance board: one reward for each day.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class AttendanceRewardInfo : public CommonInfo {
  public:
    std::vector<RewardGoodFixed> RewardSteps;  // day 1 first

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
