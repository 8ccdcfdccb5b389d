/*
 * Adds up the clan's donation records into one entry for each member who gave, sorted by how
 * often.
 */
#include "lobby/clan/donations/ClanDonors.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ClanDonationInfo.h"

namespace vyr {

std::vector<ClanDonor> FindClanDonors() {
    Dict<uint32_t, ClanDonor> donors(Present);
    for (const auto& donation : MyPlayer()->ClanDonationList) {
        const ClanDonationInfo* info = InfoManager::ClanDonationInfos().Find(donation->DonationClassId);
        // Leaves out unknown kinds, empty records and givers who are no longer members, so their
        // clan gold is not counted either.
        if (!info || donation->Count == 0 || !MyPlayer()->GetClanMember(donation->PlayerId)) continue;
        ClanDonor& donor = donors.GetOrAdd(donation->PlayerId);
        donor.PlayerId = donation->PlayerId;
        // A player may have several records; they add up here. Whatever is not paid in Gold counts
        // as Ruby.
        donor.Count += donation->Count;
        (info->PriceType == PropertyType::Gold ? donor.GoldCount : donor.RubyCount) += donation->Count;
        donor.ClanGold +=
            donation->Count * RewardDisplay::GetRewardValue(info->Rewards, GoodType::ClanProperty,
                                                            static_cast<int32_t>(ClanPropertyType::ClanGold));
    }
    std::vector<ClanDonor> sorted = donors.Values();
    // Stable: members with equal counts keep the order they had in Values().
    std::ranges::stable_sort(sorted, std::greater(), &ClanDonor::Count);
    return sorted;
}

}  // namespace vyr
