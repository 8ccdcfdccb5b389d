// A lost stage. The ways on: back to the stages, once more, or growing stronger.
#pragma once
#include "match/result/BattleResultTypeLose.h"

namespace engine {
class Label;
}

namespace vyr {

class BattleResultTypeStageLoseMoveSceneObj;
class CommonUnitAnimator;
struct ResultLineup;

class BattleResultTypeStageLose : public BattleResultTypeLose {
  protected:
    void ShowDetail() override;

  private:
    void ShowLamp(const ResultLineup& lineup);
    // Runs only when the second figure shows, as ShowLamp checks that before starting it.
    Routine CoRise();
    void SetButtons();
    // Does nothing after its wait unless the run goes on after a defeat.
    Routine CoGoOnWithRun();

    void ClickRetryBtn();
    void ClickMoveGachaBtn();
    void ClickMoveCharacterInvenBtn();

    // Two, to match the arrays of two poses in ShowLamp, which are read with the same index. A
    // third figure would read past their end.
    Children<CommonUnitAnimator> NAMED(lampFigures, 2);
    // Decides in SetFor whether it shows at all; ShowDetail reads that state afterwards.
    Child<BattleResultTypeStageLoseMoveSceneObj> NAMED(suggestion);
    Child<Label> NAMED(adviceLabel);
    Click NAMED(moveGachaButton, &BattleResultTypeStageLose::ClickMoveGachaBtn);
    Click NAMED(moveCharacterInvenButton, &BattleResultTypeStageLose::ClickMoveCharacterInvenBtn);
    // Uses the base class's method, so this button and the back key leave by the same way.
    Click NAMED(storyButton, &BattleResultTypeStageLose::ClickBackBtn);
    Child<Label> NAMED(storyBtnLabel, Inside(storyButton));
    Click NAMED(retryButton, &BattleResultTypeStageLose::ClickRetryBtn);
    Child<Object> NAMED(staminaObj, Inside(retryButton));
    Child<Label> NAMED(retryStaminaLabel, Inside(staminaObj));
};

}  // namespace vyr
