// Matches against stored squads: tiers by points, and the daily rewards of each.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class PvpInfo : public CommonInfo {
  public:
    struct RewardStep {
        int32_t NeedPoint;
        RewardGoodFixed Reward;

        explicit RewardStep(const XElement& e) : NeedPoint(GetInt(e, "NeedPoint")), Reward(e) {}
    };

    struct PvpDailyReward {
        std::vector<RewardStep> RewardSteps;

        explicit PvpDailyReward(const XElement& e) : RewardSteps(ReadChildren<RewardStep>(e, "RewardStep")) {}
    };

    struct TierData {
        uint8_t TierIndex;
        int32_t NeedPvpPoint;
        PvpDailyReward DailyReward;

        explicit TierData(const XElement& e)
            : TierIndex(GetByte(e, "TierIndex")),
              NeedPvpPoint(GetInt(e, "NeedPvpPoint")),
              DailyReward(e.Element("DailyReward")) {}
    };

    std::vector<TierData> TierDatas;  // by rising points

    const TierData* GetTierData(uint8_t tierIndex) const;
    const TierData& GetTierDataByPoint(int32_t pvpPoint) const;  // with too few points the first

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
