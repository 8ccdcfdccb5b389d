// The first view of a won stage: who played, and one star after the other for what was reached.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultTeam;
class BattleResultType;
class CommonUnitAnimator;
class PopupStageInfoStar;
class StageInfo;
enum class UIEffect : int32_t;

class BattleResultTypeStageWinStar : public Component {
  public:
    void Show(BattleResultType& manager, std::function<void()> nextAction);

    void OnWake() override;

  private:
    void ClickNextBtn();
    void ClickSkipResultEffect();
    void ShowTeam();
    void SetConditions(const StageInfo& stage);
    void SetUpShow();
    Routine CoPlayShow();
    void PopCup();
    void PopStar(Sprite& star);
    void EndShow();
    void PlayLoopingEffect();
    bool HasStar(int index) const;

    Ref<BattleResultType> _manager;
    std::function<void()> _nextAction;
    RoutineHandle _coPlayShow;
    Ref<Timeline> _timeline;  // none when this view has no recorded moves
    int32_t _clearStar = 0;   // a bit for each star
    bool _isPlayShow = false;

    Children<CommonUnitAnimator> NAMED(cheeringFigures, 6);
    Child<BattleResultTeam> NAMED(myTeam);
    Child<BattleResultTeam> NAMED(enemyTeam);
    Child<Object> NAMED(resultObj);
    Child<Sprite> NAMED(clearCup, Inside(resultObj));
    Children<Sprite> NAMED(emptyStars, 3, Inside(resultObj));
    Children<Sprite> NAMED(clearStars, 3, Inside(resultObj));
    Child<Sprite> NAMED(winSprite);
    Child<Object> NAMED(starConditionObj);
    Children<PopupStageInfoStar> NAMED(starConditions, 3, Inside(starConditionObj));
    Child<Label> NAMED(stageNumLabel);
    Click NAMED(nextButton, &BattleResultTypeStageWinStar::ClickNextBtn);
    Click NAMED(skipButton, &BattleResultTypeStageWinStar::ClickSkipResultEffect);
};

}  // namespace vyr
