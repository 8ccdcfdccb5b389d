// The season pass: levels with their rewards, and the missions that bring its points.
#pragma once
#include "lobby/pass/PassStep.h"
#include "lobby/quest/QuestRow.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
// Forward declarations are enough here because these types appear only as template arguments,
// pointers and references; a source file that calls into them includes their headers.
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonEffect;
class Countdown;
class Price;
class RowList;
class StoreInfo;
class TabRow;
class VyrPassInfo;
struct Gains;

class LobbyVyrPassManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyVyrPass; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override { return HelpType::VyrPass; }
    void InitDetail() override;
    void SetBaseDetail() override;
    void CurrentRefresh() override { Refresh(); }

  private:
    using Quest = QuestRow::Quest;

    // Both answer with references, so callers have no null to test for.
    static const VyrPassInstance& Pass();
    static const VyrPassInfo& Info();
    void Refresh();
    void RefreshLists();
    void OpenTab(int tab);
    void ShowTab(int tab);
    float WayToStep(size_t index) const;  // from the first one
    void ScrollToNextStep();
    void MakeSteps();
    void ShowSteps();
    void ShowQuests(bool refreshPosition);
    void ShowTakeAll(bool isReady);

    // Takes the points as an argument, so a level can be worked out for the total on display as
    // well as for the player's own.
    static int32_t StepAt(int32_t point);
    void ShowPoints(int32_t point);
    void GainPoints(glm::vec3 from);
    // The position is passed by value because a coroutine goes on after the call that started it;
    // a reference could dangle once it is suspended.
    Routine CoGainPoints(glm::vec3 from);
    Routine CoCountPoints();
    void CountTo(int32_t point);

    // Has the shape of the callback that PassStep::Init asks for: the index counts from 0, so the
    // level labelled LV. 1 is 0, and false leaves the tap to the icon, which shows the details of
    // the good.
    bool TakeStep(int32_t index, PassStep::Track track);
    void ClickTakeAll();
    void RequestTake(int32_t free, int32_t paid);
    void ResultTake(const Gains& gains);
    // A null result is a normal answer, so test it before use.
    static const StoreInfo* PaidPassSale();  // or none
    void ClickActivate();
    void BuyPaidPass();
    void ResultBuy();
    Routine CoUnlockPaidTrack();
    Routine CoSweep(float delay);
    void TakeQuests(const std::vector<Quest>& quests, glm::vec3 from);
    void TakeExtraGold();

    std::vector<Ref<PassStep>> _steps;
    size_t _shownSteps = 0;
    std::vector<Quest> _quests;
    int32_t _shownPoint = 0;  // behind the player's until those that were gained have flown in
    bool _hasPointArrived = false;
    Ref<CommonEffect> _levelUpEffect, _boughtEffect;
    RoutineHandle _sweep;

    // Widgets name the object they lie in. Members are initialised in the order of their
    // declaration, so keep a parent above its children: rewardObj, then paidTrackObj, then
    // activateButton, then price.
    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<Countdown> NAMED(leftTime, Inside(rootObj));
    Child<Sprite> NAMED(pointIcon, Inside(rootObj));
    Child<Sprite> NAMED(pointGlow, Inside(rootObj));
    Child<Label> NAMED(levelLabel, Inside(rootObj));
    Child<ProgressBar> NAMED(pointProgress, Inside(rootObj));
    Child<Label> NAMED(pointLabel, Inside(rootObj));
    Child<Label> NAMED(totalLabel, Inside(rootObj));

    Child<Object> NAMED(rewardObj, Inside(rootObj));
    Child<Object> NAMED(paidTrackObj, Inside(rewardObj));
    Click NAMED(activateButton, &LobbyVyrPassManager::ClickActivate, Inside(paidTrackObj));
    Child<Price> NAMED(price, Inside(activateButton));
    Child<ScrollView> NAMED(scrollView, Inside(rewardObj));
    Child<Grid> NAMED(stepGrid, Inside(scrollView));
    Template<PassStep> NAMED(stepPattern);
    Child<Label> NAMED(bonusLabel, Inside(rewardObj));  // gold for the points beyond the last level

    Child<RowList> NAMED(questList, Inside(rootObj));
    Click NAMED(takeAllButton, &LobbyVyrPassManager::ClickTakeAll, Inside(rootObj));
};

}  // namespace vyr
