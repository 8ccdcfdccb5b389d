// The story, act by act: a row of stages, the hidden one beside it, and the player's leader at the chosen
// one. After a match it shows what the match has opened.
#pragma once
#include "lobby/shell/LobbyScene.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {

class ActInfo;
class CommonUnitAnimator;
class LobbyGameStoryDifficultyBtn;
class LobbyGameStoryOpenActObj;
class LobbyGameStoryStageHiddenObj;
class LobbyGameStoryStageObj;
class StageInfo;

class LobbyGameStoryManager : public LobbyScene {
  public:
    static void DefineScene();

    SceneType Type() const override { return SceneType::LobbyGameStory; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return false; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "STORY MODE"; }
    HelpType GetHelpType() const override { return HelpType::StoryMode; }
    void InitDetail() override;
    void BackDetail() override;

  private:
    Routine CoEnter();
    Routine CoStartOpenEffect(Ref<LobbyGameStoryStageObj> stage);
    Routine CoStartHiddenOpenEffect();
    void ShowFirstAct();

    void ShowActOfStage(int32_t stageClassId);
    void ShowAct(const ActInfo& act);  // with its difficulty, and the stage that comes next
    void UpdateActInfo(const ActInfo& act);
    void UpdateStages();
    void UpdateDifficultyTab(Difficulty difficulty);
    void UpdateActInitSelectStage();
    void SetSelectStage(int32_t stageClassId);  // 0: none
    void SetSelectStageWithMoveScroll(int32_t stageClassId);
    void MoveScrollView(int index);
    void SetDifficultyBtnLock();
    Difficulty HighestDifficulty() const;
    LobbyGameStoryStageObj* FindStageObj(int32_t stageClassId) const;

    void ClickStageObj(LobbyGameStoryStageObj& obj);
    void ClickHiddenStageObj(const StageInfo& stage);
    void ClickDifficultyTab(Difficulty difficulty);
    void ClickPrevActBtn();
    void ClickNextActBtn();
    void ShowPopupStageReady(const StageInfo& stage);

    Difficulty _currentDifficulty{};
    const ActInfo* _currentActInfo = nullptr;
    Rows<LobbyGameStoryStageObj> _stageObjList;

    Child<Object> NAMED(prevActObj, Inside(rootObj));
    Click NAMED(prevActBtn, &LobbyGameStoryManager::ClickPrevActBtn, Inside(prevActObj));
    Child<Object> NAMED(nextActObj, Inside(rootObj));
    Click NAMED(nextActBtn, &LobbyGameStoryManager::ClickNextActBtn, Inside(nextActObj));
    Child<Label> NAMED(actNumLabel, Inside(rootObj));
    Child<Label> NAMED(actNameLabel, Inside(rootObj));
    Child<Widget> NAMED(difficultyBtnObj, Inside(rootObj));
    Children<LobbyGameStoryDifficultyBtn> NAMED(difficultyBtns, 2, Inside(difficultyBtnObj));
    Child<Widget> NAMED(stageRowObj, Inside(rootObj));  // the hidden stage's room is free in acts without one
    Child<ScrollView> NAMED(scrollView, Inside(stageRowObj));
    Child<Grid> NAMED(stageObjGrid, Inside(scrollView));
    Template<LobbyGameStoryStageObj> NAMED(_stageObjPref, Inside(stageObjGrid));
    Child<CommonUnitAnimator> NAMED(_selectStageUnitAnimator, Inside(rootObj), StartsOff);
    Child<LobbyGameStoryStageHiddenObj> NAMED(stageHiddenObj, Inside(stageRowObj));
    Child<LobbyGameStoryOpenActObj> NAMED(openActObj, Inside(rootObj), StartsOff);
};

}  // namespace vyr
