// What a clan member can give, how often a day, and what comes back.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class ClanDonationInfo : public CommonInfo {
  public:
    PropertyType PriceType{};
    int32_t PriceCount = 0;
    uint8_t MaxUseOneDay = 0;
    bool UseFree = false;  // the first one of the day costs nothing
    std::vector<RewardGoodFixed> Rewards;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
