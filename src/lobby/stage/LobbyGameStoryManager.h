// The story, act by act: a row of stages, the hidden one beside it, and the player's leader at the chosen
// one. After a match it shows what the match has opened.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class ActInfo;
class LobbyGameStoryDifficultyBtn;
class LobbyGameStoryOpenActObj;
class LobbyGameStoryStageHiddenObj;
class LobbyGameStoryStageObj;
class ActRoad;
class StageInfo;
class StageRow;

class LobbyGameStoryManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGameStory; }
    bool IsHideBottomMenu() const override { return true; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "STORY MODE"; }
    HelpType GetHelpType() const override { return HelpType::StoryMode; }
    void InitDetail() override;
    void BackDetail() override;

  private:
    Routine CoEnter();
    Routine CoAnnounceAct(int32_t openedStage);
    Routine CoStartHiddenOpenEffect();
    void ShowFirstAct();

    void ShowActOfStage(int32_t stageClassId);
    void ShowAct(const ActInfo& act);  // with its difficulty, and the stage that comes next
    void UpdateActInfo(const ActInfo& act);
    void UpdateStages();
    void UpdateDifficultyTab(Difficulty difficulty);
    void SetSelectStage(int32_t stageClassId);  // 0: none
    void SetSelectStageWithMoveScroll(int32_t stageClassId);
    void SelectHidden(int32_t stageClassId);
    void SetDifficultyBtnLock();
    Difficulty HighestDifficulty() const;

    void ClickStageObj(LobbyGameStoryStageObj& obj);
    void ClickHiddenStageObj(const StageInfo& stage);
    void ClickDifficultyTab(Difficulty difficulty);
    void ClickPrevActBtn();
    void ClickNextActBtn();
    void ShowPopupStageReady(const StageInfo& stage);

    Difficulty _currentDifficulty{};
    const ActInfo* _currentActInfo = nullptr;

    Child<ActRoad> NAMED(actRoad, Inside(rootObj));
    Child<Object> NAMED(prevActObj, Inside(rootObj));
    Click NAMED(prevActBtn, &LobbyGameStoryManager::ClickPrevActBtn, Inside(prevActObj));
    Child<Object> NAMED(nextActObj, Inside(rootObj));
    Click NAMED(nextActBtn, &LobbyGameStoryManager::ClickNextActBtn, Inside(nextActObj));
    Child<Label> NAMED(actNumLabel, Inside(rootObj));
    Child<Label> NAMED(actNameLabel, Inside(rootObj));
    Child<Widget> NAMED(difficultyBtnObj, Inside(rootObj));
    Children<LobbyGameStoryDifficultyBtn> NAMED(difficultyBtns, 2, Inside(difficultyBtnObj));
    Child<Widget> NAMED(stageRowObj, Inside(rootObj));  // the hidden stage's room is free in acts without one
    Child<StageRow> NAMED(stageRow, Inside(stageRowObj));
    Child<LobbyGameStoryStageHiddenObj> NAMED(stageHiddenObj, Inside(stageRowObj));
    Child<LobbyGameStoryOpenActObj> NAMED(openActObj, Inside(rootObj), StartsOff);
};

}  // namespace vyr
