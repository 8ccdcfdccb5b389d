// The base of screens that show stages outside of the story: those of an event or a day dungeon. Their stages
// are grouped by difficulty and act; of each there may be only one.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "data/tables/ActEventInfo.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/stage/StageEntrance.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

enum class LanguageKey : int32_t;
class ActRoad;
class CommonEffect;
class Countdown;
class LobbyGameStoryDifficultyBtn;
class LobbyGameStoryStageObj;
class StageRow;

class StageSetScreen : public LobbyScene {
  public:
    bool IsHideBottomMenu() const override { return true; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    void InitDetail() override;

  protected:
    using Act = std::vector<int32_t>;  // the ids of its stages
    using Acts = std::vector<Act>;

    // ---- what a screen says ----
    virtual StageEntrance Entrance(const StageInfo* stage) const = 0;
    virtual std::vector<Acts> Difficulties() const = 0;  // none: it is over
    virtual std::string SetName() const = 0;
    virtual DateTime EndDate() const = 0;
    virtual LanguageKey InfoText() const = 0;
    virtual WorldEntranceType RowType() const { return WorldEntranceType::DayDungeon; }
    virtual std::string Place() const = 0;  // of its road: see ActRoad
    virtual int32_t TakeOpened() = 0;  // the stage that a match has opened; once
    virtual int32_t TakeChosen() { return 0; }
    virtual void FetchClears(std::function<void()> end) { end(); }
    virtual void ShowBuyTryCount() {}
    virtual void RefreshDetail() {}  // at first, and after a popup has closed

    static std::vector<Acts> ActsOf(const Array<ActEventInfo::DifficultyGroup>& groups);
    void ShowAct(int difficulty, int act);  // both from 0
    int CurrentDifficulty() const { return _difficulty; }
    int CurrentAct() const { return _act; }

  private:
    Routine CoEnter();
    bool ShowActOf(int32_t stageClassId);
    void ShowLastOpenAct();
    int LastOpenAct(int difficulty) const;  // -1: none
    bool IsOpenDifficulty(int difficulty) const;
    const Act& Stages() const { return _sets[size_t(_difficulty)][size_t(_act)]; }

    void ClickStageObj(LobbyGameStoryStageObj& obj);
    void ClickDifficultyTab(Difficulty difficulty);
    void ClickArrow(int index);
    void ClickSkillCost();

    std::vector<Acts> _sets;
    int _difficulty = 0, _act = 0;
    Ref<CommonEffect> _skillCostGlow;

    Child<ActRoad> NAMED(actRoad, Inside(rootObj));
    Child<Label> NAMED(nameLabel, Inside(rootObj));
    Child<Countdown> NAMED(remainTimeLabel, Inside(rootObj));
    Child<Label> NAMED(infoTextLabel, Inside(rootObj));
    Child<Widget> NAMED(difficultyBtnObj, Inside(rootObj));
    Children<LobbyGameStoryDifficultyBtn> NAMED(difficultyBtns, 2, Inside(difficultyBtnObj));
    Click NAMED(skillCostButton, &StageSetScreen::ClickSkillCost, Inside(rootObj));
    Clicks NAMED(arrows, 2, &StageSetScreen::ClickArrow, Inside(rootObj));

  protected:
    Child<StageRow> NAMED(stageRow, Inside(rootObj));
};

}  // namespace vyr
