// One way of making goods out of others.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class GoodsMakeInfo : public CommonInfo {
  public:
    int32_t UseOverall = 0;  // 1 or more: made from units with so much overall power, not from materials
    int32_t UseOverallCount = 0;
    std::vector<RewardGoodFixed> TargetGoods;  // the first one is shown
    std::vector<RewardGoodFixed> Materials;
    int32_t LobbyBannerId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
