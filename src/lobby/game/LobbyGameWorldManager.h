// The map of acts: the player picks one and goes on to its stages. What it shows depends on how it was
// entered: see WorldEntrance.h.
#pragma once
#include "lobby/game/WorldEntrance.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {

class ActRoad;
class Countdown;
class LobbyGameStoryDifficultyBtn;
class LobbyGameWorldActObj;
class TabRow;

// Wraps one WorldEntrance in a lobby scene. The sub title and both help getters are passed
// straight through to it, so a difference between the ways in belongs in a WorldEntrance class
// rather than in a branch here.
class LobbyGameWorldManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGameWorld; }
    bool IsHideBottomMenu() const override { return true; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return Entrance().SubTitle(); }
    HelpType GetHelpType() const override { return Entrance().GetHelpType(); }
    int32_t GetHelpId() const override { return Entrance().GetHelpId(); }
    void InitDetail() override;
    // Renews the event gold and nothing else; acts, tabs and selection are left as they are.
    void CurrentRefresh() override { RefreshActEventGold(); }
    void DailyReset() override;
    void TimeLineEndAction() override;
    void BackDetail() override;

  private:
    // Const because const getters such as BackSubText and GetHelpType call it, and any of them may
    // be the first to need the entrance.
    WorldEntrance& Entrance() const;  // made at its first use
    void ShowSurroundings();
    void Refresh();
    void ShowTabs();
    void ShowSelected();
    void ScrollToSelected();
    void RefreshActEventGold();
    // Returned by value: the entrances build their acts anew at each Acts() call, so a reference
    // into that list would dangle.
    WorldAct FindAct(int32_t id) const;
    Routine CoShowTimes();

    void ClickActObj(LobbyGameWorldActObj& obj);
    void ClickTab(int index);
    void ClickDifficultyTab(Difficulty difficulty);
    void ClickNextBtn();
    void ClickBuffCondition();
    void ClickActEventStoreBtn();
    void ClickArrow(int index);

    // Mutable so that the const Entrance() can fill it. It is null until then, so reach it through
    // Entrance() and not directly.
    mutable std::unique_ptr<WorldEntrance> _entrance;
    Rows<LobbyGameWorldActObj> _actObjList;

    // Members are initialised in the order they are declared, and each parent below stands above
    // the children that name it in Inside. Keep to that order when adding a widget.
    Child<ActRoad> NAMED(actRoad, Inside(rootObj));
    Child<Object> NAMED(infoObj, Inside(rootObj));
    Child<Label> NAMED(infoLabel, Inside(infoObj));
    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<Widget> NAMED(difficultyBtnObj, Inside(rootObj));
    Children<LobbyGameStoryDifficultyBtn> NAMED(difficultyBtns, 2, Inside(difficultyBtnObj));
    Child<Object> NAMED(buffCharacterObj, Inside(rootObj));
    Click NAMED(buffCharacterButton, &LobbyGameWorldManager::ClickBuffCondition, Inside(buffCharacterObj));
    Child<Countdown> NAMED(buffCharacterResetTimeLabel, Inside(buffCharacterObj));
    Child<ScrollView> NAMED(scroll, Inside(rootObj));
    Child<Grid> NAMED(actObjGrid, Inside(scroll));
    Template<LobbyGameWorldActObj> NAMED(_actObjPref, Inside(actObjGrid));
    Child<Object> NAMED(arrowObj, Inside(rootObj));
    // Both arrows share ClickArrow, whose index tells which one was pressed.
    Clicks NAMED(arrows, 2, &LobbyGameWorldManager::ClickArrow, Inside(arrowObj));
    Child<Widget> NAMED(bottomObj, Inside(rootObj));
    // Off from the start, and the gold label and store button sit inside it, so they stay hidden
    // until it is turned on.
    Child<Object> NAMED(actEventStoreObj, Inside(bottomObj), StartsOff);
    Child<Label> NAMED(actEventGoldLabel, Inside(actEventStoreObj));
    Click NAMED(storeButton, &LobbyGameWorldManager::ClickActEventStoreBtn, Inside(actEventStoreObj));
    Child<Object> NAMED(hintObj, Inside(bottomObj));
    Child<Label> NAMED(hintLabel, Inside(hintObj));
    Click NAMED(nextBtn, &LobbyGameWorldManager::ClickNextBtn, Inside(rootObj));
};

}  // namespace vyr
