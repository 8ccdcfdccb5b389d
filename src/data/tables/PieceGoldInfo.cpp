/*
 * Works out what pieces cost when the price climbs with the number already bought. Loading turns
 * the price steps into running totals, and FindStep uses these to tell which step a buyer has
 * reached. The price and count methods build on it and switch to the last price once all steps are
 * used up. The limits also read ConstantInfo::Shop at the time of the call, so the constants must
 * be loaded by then.
 */
#include "data/tables/PieceGoldInfo.h"

#include "data/tables/ConstantInfo.h"

namespace vyr {

PieceGoldInfo::PriceData::PriceData(const XElement& e)
    : UnitType(GetEnum<vyr::UnitType>(e, "UnitType")),
      AddPieceGoldByGacha(GetInt(e, "AddPieceGoldByGacha")),
      NeedPieceForRankUp(GetIntArray(e, "NeedPieceForRankUp")) {
    // Running total of the steps: with 5 pieces at 10 and then 10 pieces at 20, the steps end at 5
    // and 15.
    int32_t total = 0;
    for (XElement child : e.Elements("PriceStep")) {
        int32_t maxBuyCount = GetInt(child, "MaxBuyCount");
        total += maxBuyCount;
        PriceSteps.push_back({GetInt(child, "Price"), maxBuyCount, total});
    }
    // Must come before back(), which is undefined on an empty vector.
    if (PriceSteps.empty()) throw DataError("pieces of " + EnumName(UnitType) + " have no prices");
    LastPrice = PriceSteps.back().Price;
    LastMaxBuyCount = total;
    // A null list is refused, while an empty one passes and leaves the total at 0.
    if (NeedPieceForRankUp.IsNull()) ThrowNull("NeedPieceForRankUp");
    for (int32_t count : NeedPieceForRankUp) {
        if (__builtin_add_overflow(TotalNeedPieceForRankUp, count, &TotalNeedPieceForRankUp)) {
            throw OverflowError("the pieces for all ranks are too many");
        }
    }
}

// The first step whose total is still above the count: with totals 5 and 15, a count of 4 gives
// the first, 5 the second, and 15 none.
const PieceGoldInfo::PriceStep* PieceGoldInfo::PriceData::FindStep(int32_t totalBuyCount) const {
    auto found = std::find_if(PriceSteps.begin(), PriceSteps.end(), [totalBuyCount](const PriceStep& step) {
        return totalBuyCount < step.TotalMaxBuyCount;
    });
    return found == PriceSteps.end() ? nullptr : &*found;
}

int32_t PieceGoldInfo::PriceData::GetCurrentPiecePrice(int32_t totalBuyCount) const {
    if (totalBuyCount >= LastMaxBuyCount) return LastPrice;
    const PriceStep* step = FindStep(totalBuyCount);
    return step ? step->Price : 0;
}

int32_t PieceGoldInfo::PriceData::GetCurrentPossibleBuyPieceCount(int32_t totalBuyCount) const {
    // Past the steps the limit is the shop constant plus the pieces for all ranks: with 100 and
    // 50, a buyer of 20 may get 130 more.
    if (totalBuyCount >= LastMaxBuyCount)
        return ConstantInfo::Shop.MaxRankPieceBuyCount + TotalNeedPieceForRankUp - totalBuyCount;
    const PriceStep* step = FindStep(totalBuyCount);
    return step ? step->TotalMaxBuyCount - totalBuyCount : 0;
}

int32_t PieceGoldInfo::PriceData::GetPrice(int32_t totalBuyCount, int32_t count) const {
    int64_t sum = 0;
    // Adds piece by piece, since a purchase may cross into a dearer step: with 5 at 10 and then 20
    // each, 3 pieces after 4 cost 10 + 20 + 20 = 50. The sum is kept in 64 bits and capped at
    // INT32_MAX; a count of 0 or less costs 0.
    for (int32_t i = 0; i < count; i++) sum += GetCurrentPiecePrice(totalBuyCount + i);
    return static_cast<int32_t>(std::min<int64_t>(sum, INT32_MAX));
}

bool PieceGoldInfo::PriceData::IsForSale(int32_t totalBuyCount, int32_t count) const {
    // The larger of the two limits counts, so the steps can be bought to their end even if the
    // rank limit is lower. Widening before adding keeps the sums from overflowing.
    int64_t most = std::max<int64_t>(LastMaxBuyCount,
                                     int64_t{ConstantInfo::Shop.MaxRankPieceBuyCount} + TotalNeedPieceForRankUp);
    return int64_t{totalBuyCount} + count <= most;
}

PieceGoldInfo::BasicData::BasicData(const XElement& e)
    : Type(GetEnum<RewardInstanceType>(e, "DataType")),
      PriceDatas(ReadChildren<PriceData>(e, "PriceData", &PriceData::UnitType)) {}

PieceGoldInfo::PieceGoldInfo(const XElement& category)
    : _datas(ReadChildren<BasicData>(category, "PieceGold", &BasicData::Type)) {}

}  // namespace vyr
