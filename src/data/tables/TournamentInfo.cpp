/*
 * Reads a tournament level with its opponents and round rewards, and answers how many schools take
 * part and what a round brings. Both answers are worked out from the loaded fields on each call.
 */
#include "data/tables/TournamentInfo.h"

namespace vyr {

TournamentInfo::UnitGroup::UnitGroup(const XElement& e)
    : RotatePosition(GetInt(e, "RotatePosition")),
      UnitClassIds(GetIntArray(e, "UnitClassIds")),
      Level(QzRangeInt::Parse(e, "Level")),
      Rank(QzRangeInt::Parse(e, "Rank")) {}

TournamentInfo::RoundReward::RoundReward(const XElement& e)
    : Round(GetInt(e, "Round")),
      ClearRewardGroups(GetIntArray(e, "ClearRewardGroups", true)),
      RewardType(GetEnum<ShowRewardType>(e, "ShowRewardType")),
      IconIndex(GetInt(e, "IconIndex")) {}

void TournamentInfo::SetData(const XElement& e) {
    DivisionImgId = GetInt(e, "DivisionImgId");
    MapId = GetInt(e, "MapId");
    NeedPlayerLevel = GetInt(e, "NeedPlayerLevel");
    NeedStageClear = GetInt(e, "NeedStageClear");
    SkillCostFactor = GetFloat(e, "SkillCostFactor");
    RoundAddLevel = GetFloat(e, "RoundAddLevel");
    RoundAddRank = GetFloat(e, "RoundAddRank");
    TotalRound = GetByte(e, "TotalRound", 4);
    UnitGroups = ReadChildren<UnitGroup>(e, "UnitGroup");
    RoundRewards = ReadChildren<RoundReward>(e, "RoundReward");
}

// Three rounds read index 2, so 8 schools; more than four rounds count as four. 0 must throw
// first, as 0 - 1 would wrap to a huge index.
int32_t TournamentInfo::GetTotalSchoolCount() const {
    if (TotalRound == 0) ThrowIndex(-1, TotalSchoolCounts.size());
    return TotalSchoolCounts[std::min<size_t>(TotalRound, TotalSchoolCounts.size()) - 1];
}

// Searches from the back for the last entry that has begun: with entries for rounds 1 and 3, round
// 2 gets that of 1. Null before the first entry. The entries must stand by rising round, since
// nothing sorts them here.
const TournamentInfo::RoundReward* TournamentInfo::GetRoundReward(int32_t currentRound) const {
    auto found = std::find_if(RoundRewards.rbegin(), RoundRewards.rend(),
                              [=](const RoundReward& reward) { return reward.Round <= currentRound; });
    return found == RoundRewards.rend() ? nullptr : &*found;
}

}  // namespace vyr
