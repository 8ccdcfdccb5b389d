// Training: what the squad earns by the minute while the player is away.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

class TrainingInfo {
  public:
    struct StepData {
        int32_t Minutes;
        float GoldPerMinute;
        int32_t RewardGroupId;
        float AddRewardCountPerMinute;
        float AddExpPerMinute;
        int32_t TotalMinutes = 0;  // with all steps before it

        explicit StepData(const XElement& e);
    };

    explicit TrainingInfo(const XElement& category);

    int32_t WithStars(int32_t earned, int32_t stageStars) const;  // experience or gold

    int32_t MinRewardMinutes = 0;  // less earns nothing
    float TenStageStarFactor = 0;  // bonus for every ten stars of stages
    List<StepData> StepDatas;
    int32_t MaxTotalMinutes = 0;
};

}  // namespace vyr
