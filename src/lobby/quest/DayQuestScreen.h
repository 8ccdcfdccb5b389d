// Missions that open day by day, with a reward for all of them at the end.
#pragma once
#include "data/enums/LanguageKey.h"
#include "lobby/quest/DayQuestCard.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class TabRow;

class DayQuestScreen : public LobbyScene {
  public:
    ShowLobbyContainerType ShowLobbyMenuType() const override;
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
    virtual void ShowFinalReward() = 0;
    virtual void TakeFinalReward() = 0;
    virtual LanguageKey FinalRewardLock() const = 0;  // what is still missing for it

    void Refresh();

  private:
    void ShowTab(int day);
    void ShowProgress();
    bool IsDayDone(size_t day) const;
    bool IsFinalRewardReady() const;
    std::vector<const GuideQuestInfo::QuestData*> SortedQuests(size_t day) const;
    void ClickCard(DayQuestCard& card);
    void ClickFinish();

    std::vector<Ref<DayQuestCard>> _cards;

    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<Label> NAMED(dayLabel, Inside(rootObj));
    Child<Object> NAMED(cardRow, Inside(rootObj));
    Template<DayQuestCard> NAMED(cardPattern);
    Click NAMED(finishButton, &DayQuestScreen::ClickFinish, Inside(rootObj));
    Child<ProgressBar> NAMED(totalProgress, Inside(rootObj));
    Child<Label> NAMED(totalLabel, Inside(rootObj));
};

}  // namespace vyr
