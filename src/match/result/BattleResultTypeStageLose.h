// A lost stage: the score, the squad, and the ways on: back to the stages, once more, or growing stronger.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultFanCoins;
class BattleResultSquad;
class BattleResultTeam;
class BattleResultType;

class BattleResultTypeStageLose : public Component {
  public:
    void Show(BattleResultType& manager);
    void ClickStoryBtn();  // also the back key

  private:
    void SetButtons();
    Routine CoShow();

    void ClickRetryBtn();
    void ClickMoveGachaBtn();
    void ClickMoveCharacterInvenBtn();

    Ref<BattleResultType> _manager;

    Child<Sprite> NAMED(titleSprite);
    Child<BattleResultTeam> NAMED(myTeam);
    Child<BattleResultTeam> NAMED(enemyTeam);
    Child<BattleResultSquad> NAMED(squad);
    Child<BattleResultFanCoins> NAMED(fanCoins);
    Click NAMED(moveGachaButton, &BattleResultTypeStageLose::ClickMoveGachaBtn);
    Click NAMED(moveCharacterInvenButton, &BattleResultTypeStageLose::ClickMoveCharacterInvenBtn);
    Click NAMED(storyButton, &BattleResultTypeStageLose::ClickStoryBtn);
    Child<Label> NAMED(storyBtnLabel, Inside(storyButton));
    Click NAMED(retryButton, &BattleResultTypeStageLose::ClickRetryBtn);
    Child<Object> NAMED(staminaObj, Inside(retryButton));
    Child<Label> NAMED(retryStaminaLabel, Inside(staminaObj));
};

}  // namespace vyr
