// What the stores sell, for what price, and how often.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class StoreInfo : public CommonInfo {
  public:
    static constexpr int32_t MostAtOnce = 99;  // in one purchase: each may bring something else, and the answer holds all

    int32_t Priority = 0;
    StoreTabType TabType{};
    int32_t GroupId = 0;           // above 0: listed only when the server has picked it out of its group
    int32_t OnAirSeasonCheck = 0;  // from this season of the broadcast league on
    vyr::ResetType ResetType{};
    int32_t LimitTier = 0;   // for players who have a unit of this tier
    int32_t LimitCount = 0;  // purchases until the reset; 0 for any number
    GoodType PriceType{};
    int32_t PriceTypeValue = 0;
    int32_t PriceTypeValue2 = 0;
    int32_t PriceCount = 0;
    std::vector<RewardGoodFixed> Rewards;

    // Who sees a row; drawn goods are for everybody.
    bool IsForTier(int32_t highestTier) const;  // of the player's units
    bool IsOfSeason(uint32_t onAirSeasonId) const;
    // Emoticons, outlines and chat boxes: nobody has use for two.
    static bool IsOnlyOnce(const RewardGoodFixed& good);
    static bool IsEverybodys(const RewardGoodFixed& good);  // one of these, and nobody needs to buy it

    // A price that rises with the level of a broadcast unit.
    static int32_t GetVyrTvPropertyPriceCount(int32_t basicCount, int32_t vyrTvUnitLevel);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
