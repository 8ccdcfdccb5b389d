/*
 * Reads the training steps and scales earnings by stage stars. Without a Training element the
 * members keep their defaults.
 */
#include "data/tables/TrainingInfo.h"

#include "core/common/Numbers.h"

namespace vyr {

TrainingInfo::StepData::StepData(const XElement& e)
    : Minutes(GetInt(e, "Minutes")),
      GoldPerMinute(GetFloat(e, "GoldPerMinute")),
      RewardGroupId(GetInt(e, "RewardGroupId")),
      AddRewardCountPerMinute(GetFloat(e, "AddRewardCountPerMinute")),
      AddExpPerMinute(GetFloat(e, "AddExpPerMinute")) {}

TrainingInfo::TrainingInfo(const XElement& category) {
    XElement e = category.Element("Training");
    if (!e) return;
    MinRewardMinutes = GetInt(e, "MinRewardMinutes");
    TenStageStarFactor = GetFloat(e, "TenStageStarFactor");
    StepDatas = ReadChildren<StepData>(e, "StepData");
    // Each step gets the sum of minutes up to its own end: steps of 10, 20 and 30 add up to 10, 30
    // and 60 on top of the starting value.
    for (StepData& step : StepDatas) step.TotalMinutes = MaxTotalMinutes = Sum(MaxTotalMinutes, step.Minutes);
}

// Ten stars add the factor once: at 0.5, 20 stars turn 100 into 200. Fractions are cut off.
int32_t TrainingInfo::WithStars(int32_t earned, int32_t stageStars) const {
    return static_cast<int32_t>(static_cast<float>(earned) *
                                (TenStageStarFactor * static_cast<float>(stageStars) / 10 + 1));
}

}  // namespace vyr
