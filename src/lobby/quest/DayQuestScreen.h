// Missions that open day by day, with a reward for all of them at the end.
#pragma once
#include "lobby/quest/DayQuestCard.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class CommonUnitAnimatorIcon;
class RowList;
class TabRow;

class DayQuestScreen : public LobbyScene {
  public:
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return false; }
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;

  protected:
    using Quest = QuestRow::Quest;
    using Days = std::vector<GuideQuestInfo::DayData>;

    // ---- what a screen says ----
    virtual const Days& GetDays() const = 0;
    virtual int32_t DayProgress() const = 0;  // days that are open; one more: the last reward is, too
    virtual bool IsFinished() const = 0;      // that one was taken
    virtual Quest FindQuest(int32_t classId) const = 0;  // none when it has not begun
    virtual uint32_t EventId() const { return 0; }
    virtual const std::vector<RewardGoodFixed>& FinalRewards() const = 0;
    virtual int32_t ChosenReward() const = 0;
    virtual void TakeFinalReward() = 0;
    virtual void ChangeReward() = 0;
    virtual void StartQuest(int32_t classId) {}  // that the player has to begin

    void Refresh();

  private:
    void ShowTab(int day);
    void ShowProgress();
    void ShowFinalReward();
    bool IsDayDone(size_t day) const;
    bool IsFinalRewardReady() const;
    std::vector<const GuideQuestInfo::QuestData*> SortedQuests(size_t day) const;
    void ClickCard(DayQuestCard& card);
    void ClickFinish();
    void ClickDetail();
    void ClickChange() { ChangeReward(); }

    std::vector<Ref<DayQuestCard>> _cards;

    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<Label> NAMED(dayLabel, Inside(rootObj));
    Child<Object> NAMED(cardRow, Inside(rootObj));
    Template<DayQuestCard> NAMED(cardPattern);
    Click NAMED(finishButton, &DayQuestScreen::ClickFinish, Inside(rootObj));
    Child<ProgressBar> NAMED(totalProgress, Inside(rootObj));
    Child<Label> NAMED(totalLabel, Inside(rootObj));

    Child<CommonUnitAnimatorIcon> NAMED(rewardFigure, Inside(rootObj));
    Child<Label> NAMED(rewardLabel, Inside(rootObj));
    Click NAMED(detailButton, &DayQuestScreen::ClickDetail, Inside(rootObj));
    Click NAMED(changeButton, &DayQuestScreen::ClickChange, Inside(rootObj));
};

}  // namespace vyr
