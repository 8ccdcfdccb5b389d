/*
 * Loads the rewards of a mini-game and numbers the random goods, so that one can be found through
 * its result or by its id. Both ways lead to the same shared object, so the id set here shows in
 * both.
 */
#include "data/tables/MiniGameInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

MiniGameInfo::ProbabilityGood::ProbabilityGood(const XElement& e)
    : Probability(GetInt(e, "Probability")), LimitCount(GetInt(e, "LimitCount")), Reward(e) {}

MiniGameInfo::ResultReward::ResultReward(const XElement& e) : ResultIndex(GetByte(e, "ResultIndex")) {
    for (XElement child : e.Elements("RandomGood"))
        RandomGoods.push_back(std::make_shared<ProbabilityGood>(child));
    TotalProbability = WeightedPick(RandomGoods, &ProbabilityGood::Probability).Total();
    for (const auto& good : RandomGoods) {
        // Weights of 50 and 20 without a limit and 30 with one give totals of 100 and 70.
        if (good->LimitCount != 0) {
            LimitedGoodsCount++;
        } else {
            UnlimitedRandomGoods.push_back(good);
            TotalUnlimitedProbability += good->Probability;
        }
    }
}

void MiniGameInfo::SetData(const XElement& e) {
    MaxGold = GetInt(e, "MaxGold");
    FinalReward = RewardGoodFixed(e.Element("FinalReward"));
    int32_t id = 0;
    for (XElement child : e.Elements("ResultReward")) {
        ResultReward result(child);
        for (const auto& good : result.RandomGoods) {
            // The count runs on across results: with 3 and 2 goods, the second result gets ids 4
            // and 5.
            good->Id = ++id;
            ProbabilityGoods.Add(id, good);
        }
        uint8_t index = result.ResultIndex;
        ResultRewards.Add(index, std::move(result));
    }
}

}  // namespace vyr
