/*
 * Reads the tiers and finds one by its index or by a player's points.
 */
#include "data/tables/PvpInfo.h"

namespace vyr {

void PvpInfo::SetData(const XElement& e) { TierDatas = ReadChildren<TierData>(e, "TierData"); }

const PvpInfo::TierData* PvpInfo::GetTierData(uint8_t tierIndex) const {
    auto found = std::find_if(TierDatas.begin(), TierDatas.end(),
                              [tierIndex](const TierData& tier) { return tier.TierIndex == tierIndex; });
    return found == TierDatas.end() ? nullptr : &*found;
}

// Goes from the last tier down to the first affordable one, so it needs rising points: with 0, 100
// and 200 needed, 150 gives the second. An empty table throws, since front() needs an element.
const PvpInfo::TierData& PvpInfo::GetTierDataByPoint(int32_t pvpPoint) const {
    if (TierDatas.empty()) ThrowIndex(0, 0);
    auto found = std::find_if(TierDatas.rbegin(), TierDatas.rend(),
                              [pvpPoint](const TierData& tier) { return pvpPoint >= tier.NeedPvpPoint; });
    return found == TierDatas.rend() ? TierDatas.front() : *found;
}

}  // namespace vyr
