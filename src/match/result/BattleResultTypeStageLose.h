// A lost stage: the score, the squad, and the ways on: back to the stages, once more, or growing stronger.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultSquad;
class BattleResultTeam;
class BattleResultType;

class BattleResultTypeStageLose : public Component {
  public:
    void Show(BattleResultType& manager);
    void ClickStoryBtn();  // also the back key

  private:
    void SetButtons();
    void SetFanCoins();
    Routine CoShow();

    void ClickRetryBtn();
    void ClickMoveGachaBtn();
    void ClickMoveCharacterInvenBtn();
    void ClickFanBtn();

    Ref<BattleResultType> _manager;
    int32_t _plusTeamFanCoin = 0;

    Child<Sprite> NAMED(titleSprite);
    Child<BattleResultTeam> NAMED(myTeam);
    Child<BattleResultTeam> NAMED(enemyTeam);
    Child<BattleResultSquad> NAMED(squad);
    Child<Object> NAMED(fanObj);
    Child<Label> NAMED(teamFanCoinLabel, Inside(fanObj));
    Click NAMED(fanButton, &BattleResultTypeStageLose::ClickFanBtn, Inside(fanObj));
    Click NAMED(moveGachaButton, &BattleResultTypeStageLose::ClickMoveGachaBtn);
    Click NAMED(moveCharacterInvenButton, &BattleResultTypeStageLose::ClickMoveCharacterInvenBtn);
    Click NAMED(storyButton, &BattleResultTypeStageLose::ClickStoryBtn);
    Child<Label> NAMED(storyBtnLabel, Inside(storyButton));
    Click NAMED(retryButton, &BattleResultTypeStageLose::ClickRetryBtn);
    Child<Object> NAMED(staminaObj, Inside(retryButton));
    Child<Label> NAMED(retryStaminaLabel, Inside(staminaObj));
};

}  // namespace vyr
