/*
 * Reads a donation row: what is paid, how many times a day, and the rewards for it.
 */
#include "data/tables/ClanDonationInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void ClanDonationInfo::SetData(const XElement& e) {
    PriceType = GetEnum<PropertyType>(e, "PriceType");
    PriceCount = GetInt(e, "PriceCount");
    MaxUseOneDay = GetByte(e, "MaxUseOneDay");
    UseFree = GetBool(e, "UseFree");
    Rewards = ReadChildren<RewardGoodFixed>(e, "Reward");
}

}  // namespace vyr
