// The missions that lead a new player through the first days.
#pragma once
#include "lobby/quest/DayQuestScreen.h"

namespace vyr {

struct Gains;

class LobbyGuideQuestManager : public DayQuestScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyGuideQuest; }
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override { return HelpType::GuideQuest; }

  protected:
    const Days& GetDays() const override;
    int32_t DayProgress() const override;
    bool IsFinished() const override;
    Quest FindQuest(int32_t classId) const override;
    const std::vector<RewardGoodFixed>& FinalRewards() const override;
    int32_t ChosenReward() const override;
    void TakeFinalReward() override;
    void ChangeReward() override;

  private:
    void ResultFinish(const Gains& gains);
};

}  // namespace vyr
