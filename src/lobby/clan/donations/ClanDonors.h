// Who of the members has donated today, and how often.
#pragma once
#include <cstdint>
#include <vector>

namespace vyr {

struct ClanDonor {
    uint32_t PlayerId = 0;
    int32_t Count = 0, GoldCount = 0, RubyCount = 0;  // all, and those paid in each
    int32_t ClanGold = 0;                             // that they brought
};
std::vector<ClanDonor> FindClanDonors();  // those who gave most often first

}  // namespace vyr
