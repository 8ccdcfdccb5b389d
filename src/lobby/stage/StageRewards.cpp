/*
 * Builds the list of rewards in three blocks: for one star, for all stars and for each match.
 * Append sorts every block by itself before adding it, so a good never moves from one block into
 * another. Add drops doubles within the last block only; the first rewards go in as they are.
 */
#include "lobby/stage/StageRewards.h"

#include <algorithm>

#include "client/rules/RewardDisplay.h"
#include "data/load/InfoManager.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StageInfo.h"

namespace vyr {

namespace {

using RewardList = std::vector<StageReward>;

// The first one counts of those that look the same.
void Add(RewardList& rewards, const RewardGoodFixed& good, bool isCountShown) {
    // Where counts are shown, 5 and 10 of the same good are two entries; where they aren't, they
    // are one. An entry with a count never stands in for one without.
    auto looksTheSame = [&](const StageReward& other) {
        return other.Good.Type == good.Type && other.Good.TypeValue == good.TypeValue &&
               other.Good.TypeValue2 == good.TypeValue2 && other.IsCountShown == isCountShown &&
               (!isCountShown || other.Good.Count == good.Count);
    };
    if (good.Type == GoodType::None || std::ranges::any_of(rewards, looksTheSame)) return;
    rewards.push_back({good, StageClearRewardStarType::Normal, isCountShown});
}

void AddDrops(RewardList& rewards, const StageInfo& stage) {
    const auto* drops = InfoManager::StageDropInfo().DropDatas.Find(stage.ClassId);
    if (!drops) return;
    for (const StageDropInfo::DropGroup& group : *drops) {
        // Only a group that drops at 100 percent shows its counts.
        for (const RewardGoodFixed& good : group.Goods) Add(rewards, good, group.ProbabilityPer == 100);
    }
}

void AddGroups(RewardList& rewards, const StageInfo& stage) {
    std::vector<RewardGoodFixed> goods;
    // All groups are gathered into one list before it is turned into what is shown.
    for (int32_t id : stage.RewardGroups) RewardDisplay::AddToPreview(goods, {GoodType::RewardGroup, id, 0, 0});
    for (const RewardGoodFixed& good : RewardDisplay::GetShowRewardList(goods)) Add(rewards, good, false);
}

// Takes a copy, so sorting leaves the caller's list alone. The sort is stable: goods of equal
// order value keep the order in which they were added.
void Append(RewardList& rewards, RewardList more) {
    std::ranges::stable_sort(more, {}, [](const StageReward& reward) {
        return RewardDisplay::GetRewardOrderValue(reward.Good.Type, reward.Good.TypeValue,
                                                  reward.Good.TypeValue2);
    });
    rewards.insert(rewards.end(), more.begin(), more.end());
}

RewardList FirstRewards(const std::vector<RewardGoodFixed>& goods, StageClearRewardStarType type) {
    RewardList rewards;
    for (const RewardGoodFixed& good : goods) rewards.push_back({good, type, true});
    return rewards;
}

}  // namespace

std::vector<StageReward> RewardsOf(const StageInfo& stage) {
    RewardList rewards, normal;
    Append(rewards, FirstRewards(stage.FirstReward.OneStarRewards, StageClearRewardStarType::OneStar));
    Append(rewards, FirstRewards(stage.FirstReward.AllStarRewards, StageClearRewardStarType::AllStar));
    // The order of drops, gold and groups matters, since Add keeps the first of equal entries and
    // the stable sort keeps it ahead on a tie.
    AddDrops(normal, stage);
    constexpr auto gold = static_cast<int32_t>(PropertyType::Gold);
    if (stage.GoldReward > 0) Add(normal, {GoodType::Property, gold, 0, stage.GoldReward}, true);
    AddGroups(normal, stage);
    Append(rewards, normal);
    return rewards;
}

}  // namespace vyr
