// Boxes won in real-time matches. They open when their time has passed.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class TimeBoxInfo : public CommonInfo {
  public:
    int32_t OpenMinutes = 0;
    std::vector<RewardGood> Rewards;
    int32_t IconId = 0;
    int32_t BgId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
