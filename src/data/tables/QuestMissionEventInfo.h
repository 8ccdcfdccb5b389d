// An event that brings quests day by day, with a choice of rewards at its end.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/GuideQuestInfo.h"

namespace vyr {

class QuestMissionEventInfo : public CommonInfo {
  public:
    std::vector<RewardGoodFixed> SelectRewards;
    std::vector<GuideQuestInfo::DayData> DayDatas;
    int32_t IconId = 0;
    int32_t BgId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
