// Rewards of a mini-game by how well it went.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class MiniGameInfo : public CommonInfo {
  public:
    struct ProbabilityGood {
        int32_t Id = 0;  // from 1, through all results of the row
        int32_t Probability;
        int32_t LimitCount;  // 0: as often as one likes
        RewardGoodFixed Reward;

        explicit ProbabilityGood(const XElement& e);
    };

    struct ResultReward {
        uint8_t ResultIndex;
        std::vector<std::shared_ptr<ProbabilityGood>> RandomGoods;  // the likely ones first
        std::vector<std::shared_ptr<ProbabilityGood>> UnlimitedRandomGoods;
        int32_t LimitedGoodsCount = 0;
        int32_t TotalProbability = 0;
        int32_t TotalUnlimitedProbability = 0;

        explicit ResultReward(const XElement& e);
    };

    int32_t MaxGold = 0;
    RewardGoodFixed FinalReward;
    Dict<uint8_t, ResultReward> ResultRewards{Present};
    Dict<int32_t, std::shared_ptr<ProbabilityGood>> ProbabilityGoods{Present};  // by their id

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
