// A season of the season pass: its steps, their rewards on both tracks, and the quests that feed it.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class VyrPassInfo : public CommonInfo {
  public:
    int32_t SeasonDay = 0;
    int32_t StepPoint = 0;
    int32_t MaxExtraPoint = 0;  // beyond the last step
    int32_t GoldPerExtraPoint = 0;
    int32_t BuyPoint = 0;  // come with the paid track
    std::vector<RewardGoodFixed> FreeSteps;
    std::vector<RewardGoodFixed> PaidSteps;
    Array<int32_t> DailyQuests;
    Array<int32_t> SeasonQuests;
    int32_t MaxPoint = 0;

    bool IsContainQuestClassId(int32_t questClassId) const {
        return _allQuestClassIds.Contains(questClassId);
    }

  protected:
    void SetData(const XElement& e) override;

  private:
    HashSet<int32_t> _allQuestClassIds;
};

}  // namespace vyr
