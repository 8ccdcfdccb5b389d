/*
 * Reads prices, limits, rates and rewards of league betting, and works out a prize from a bet
 * ratio. ReadRates sorts the rates from the highest ratio down, and GetPrize relies on that order.
 */
#include "data/tables/VyrLeagueBettingInfo.h"

#include "core/common/Numbers.h"
#include "core/common/QzMath.h"

namespace vyr {

namespace {

using Info = VyrLeagueBettingInfo;

std::vector<Info::RateData> ReadRates(const XElement& e, const char* name) {
    std::vector<Info::RateData> rates = ReadChildren<Info::RateData>(e, name);
    std::ranges::stable_sort(rates, std::greater(), &Info::RateData::BetRatio);
    return rates;
}

}  // namespace

VyrLeagueBettingInfo::VyrLeagueBettingInfo(const XElement& category) {
    XElement e = category.Element("VyrLeagueBetting");
    if (!e) return;
    XElement rate = e.Element("Rate");
    WinRates = ReadRates(rate, "WinRate");
    LoseRates = ReadRates(rate, "LoseRate");
    InitBettingCount = GetInt(e, "InitBettingCount");
    MaxBettingCount = GetInt(e, "MaxBettingCount");
    BettingPrice = GetInt(e, "BettingPrice");
    WinRewards = ReadChildren<RewardData>(e, "WinReward", &RewardData::BettingCount);
    LoseRewards = ReadChildren<RewardData>(e, "LoseReward", &RewardData::BettingCount);
}

// Needs at least one rate. With 200 paying 50 and 100 paying 30, a ratio of 150 gives t = 0.5 and
// a prize of 40; ratios beyond either end get the prize of that end.
int32_t VyrLeagueBettingInfo::GetPrize(const List<RateData>& rates, int32_t betRatio) {
    if (betRatio >= rates[0].BetRatio) return rates[0].Prize;
    for (int32_t i = 1; i < rates.Count(); i++) {
        const RateData& lo = rates[i];
        const RateData& hi = rates[i - 1];
        if (lo.BetRatio > betRatio) continue;
        // Here hi is above betRatio and lo is not, so the divisor cannot be 0, even with equal
        // ratios in the table.
        float t = static_cast<float>(betRatio - lo.BetRatio) / static_cast<float>(hi.BetRatio - lo.BetRatio);
        return Truncate(QzMath::Lerp(static_cast<float>(lo.Prize), static_cast<float>(hi.Prize), t));
    }
    return rates.back().Prize;
}

}  // namespace vyr
