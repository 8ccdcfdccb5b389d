// The missions that lead a new player through the first days.
#pragma once
#include "lobby/quest/DayQuestScreen.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonUnitAnimatorIcon;
struct Gains;

class LobbyGuideQuestManager : public DayQuestScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyGuideQuest; }
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override { return HelpType::GuideQuest; }
    void InitDetail() override;

  protected:
    const Days& GetDays() const override;
    int32_t DayProgress() const override;
    bool IsFinished() const override;
    // Gives an empty Quest for a mission the player does not have; the base class counts on that
    // and tests before use.
    Quest FindQuest(int32_t classId) const override;
    // Runs on each redraw of the screen, on the day tabs too, so it has to bear being repeated.
    void ShowFinalReward() override;
    void TakeFinalReward() override;
    LanguageKey FinalRewardLock() const override;

  private:
    // Gets the answer to TakeFinalReward, and its Refresh is what brings the button and signs up
    // to date.
    void ResultFinish(const Gains& gains);
    void ClickDetail();
    // Opens the choice among the rewards; the popup gets ShowFinalReward to call back.
    void ClickChange();

    Child<CommonUnitAnimatorIcon> NAMED(rewardFigure, Inside(rootObj));
    Child<Picture> NAMED(schoolTexture, Inside(rootObj));
    Child<Label> NAMED(rewardLabel, Inside(rootObj));
    Click NAMED(detailButton, &LobbyGuideQuestManager::ClickDetail, Inside(rootObj));
    Click NAMED(changeButton, &LobbyGuideQuestManager::ClickChange, Inside(rootObj));
};

}  // namespace vyr
