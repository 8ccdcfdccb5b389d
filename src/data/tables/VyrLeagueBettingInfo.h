// Bets on matches of the broadcast league: what one costs, and what it may bring.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class VyrLeagueBettingInfo {
  public:
    struct RateData {
        int32_t BetRatio;  // part of all bets on this side, in 1/10000
        int32_t Prize;     // in percent of the price

        explicit RateData(const XElement& e) : BetRatio(GetInt(e, "BetRatio")), Prize(GetInt(e, "Prize")) {}
    };

    struct RewardData {
        int32_t BettingCount;
        std::vector<RewardGoodFixed> Rewards;

        explicit RewardData(const XElement& e)
            : BettingCount(GetInt(e, "BettingCount")), Rewards(ReadChildren<RewardGoodFixed>(e, "Reward")) {}
    };

    explicit VyrLeagueBettingInfo(const XElement& category);

    List<RateData> WinRates;  // by falling share, here and below
    List<RateData> LoseRates;
    int32_t InitBettingCount = 0;
    int32_t MaxBettingCount = 0;  // on one match day
    int32_t BettingPrice = 0;
    Dict<int32_t, RewardData> WinRewards;  // by the number of bets
    Dict<int32_t, RewardData> LoseRewards;

    // Between two points in a straight line
    static int32_t GetPrize(const List<RateData>& rates, int32_t betRatio);
};

}  // namespace vyr
