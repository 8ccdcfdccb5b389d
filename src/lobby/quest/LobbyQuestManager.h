// The missions of the day, of the week, and those that go on.
#pragma once
#include "lobby/quest/QuestRow.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class CommonUnitAnimator;
class Countdown;
class RowList;
class TabRow;

class LobbyQuestManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyQuest; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "MISSIONS"; }
    HelpType GetHelpType() const override { return HelpType::Quest; }
    void InitDetail() override;
    void SetBaseDetail() override;

  private:
    using Quest = QuestRow::Quest;

    void Refresh();
    void ShowTab(int tab);
    void StartResetTime();
    void ShowList(bool refreshPosition);
    void ShowAllClear();
    void Take(const Quest& quest);
    void ClickAllClear();
    void ClickTakeAll();

    std::vector<Quest> _quests;  // of the tab
    Quest _allClear;             // the one for all others of the day or week
    std::vector<Ref<CommonItemIcon>> _allClearIcons;

    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<RowList> NAMED(questList, Inside(rootObj));
    Child<Object> NAMED(resetObj, Inside(rootObj));
    Child<Countdown> NAMED(resetTime, Inside(resetObj));
    Click NAMED(takeAllButton, &LobbyQuestManager::ClickTakeAll, Inside(rootObj));

    Child<Object> NAMED(leaderObj, Inside(rootObj));  // stands where there is no reward for all
    Child<CommonUnitAnimator> NAMED(leaderUnit, Inside(leaderObj));
    Child<Object> NAMED(allClearObj, Inside(rootObj));
    Child<Label> NAMED(allClearLabel, Inside(allClearObj));
    Child<Label> NAMED(allClearTextLabel, Inside(allClearObj));  // how many of them are asked for
    Child<Label> NAMED(allClearProgressLabel, Inside(allClearObj));
    Child<ProgressBar> NAMED(allClearProgress, Inside(allClearObj));
    Children<Object> NAMED(allClearIconObjs, 3, Inside(allClearObj));
    Click NAMED(allClearButton, &LobbyQuestManager::ClickAllClear, Inside(allClearObj));
    Child<Label> NAMED(allClearButtonLabel, Inside(allClearButton));
};

}  // namespace vyr
