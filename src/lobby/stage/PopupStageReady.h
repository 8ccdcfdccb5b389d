// What waits in a stage: the opponents, the conditions of the stars, the rewards, and what the match costs.
// From here the player goes on to the squad, skips the match with tickets, or swipes to the stages beside it.
//
//   PopupManager::Show<PopupStageReady>({.entrance = {.Stage = &stage}, .actNum = 2, .stageNum = 3});
#pragma once
#include <glm/vec2.hpp>

#include "data/enums/ResultCode.h"
#include "data/tables/RewardGood.h"
#include "lobby/stage/PopupStageSkipTicket.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class PopupStageInfoStar;
class PopupStageReadyRewardObj;
struct ResponseStageEnter;

class PopupStageReady : public PopupBase {
  public:
    struct Values {
        StageEntrance entrance;
        int32_t actNum = 0;
        int32_t stageNum = 0;        // from 1; 0 for the hidden stage of an act
        RewardGoodFixed targetGood;  // what the player is looking for, if anything
        std::function<void()> closed;
        std::function<void(int32_t stageClassId)> stageLeft;  // the stage that showed last
        std::function<void()> showBuyTryCntPopup;             // of a day dungeon
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void OnEnable() override;  // also when the player comes back from his squad

  private:
    void ShowStage();
    std::string ActName() const;
    void ShowTitle();
    void ShowStars();
    void ShowEnemy();
    void ShowRecommended();
    void ShowRewards();
    void ResetSkipTicketCount();

    void StartStaminaRecoveryCheck();
    Routine CoStaminaRecoveryTimeCheck();
    void ShowCost(int32_t now, int32_t after);

    void ClickStartBtn();
    bool CanPay();  // otherwise the player is told where there is more
    void RequestStageEnter();
    void SendStageEnter();
    void ResultStageEnter(const ResponseStageEnter& answer);
    void ResultDayDungeonStageEnter();
    void ResultDayDungeonStageEnterError(ResultCode code);
    void StartBattle(BattleType type, int32_t stageClassId);

    void ClickSkipTicketUseBtn();
    void ShowSkipTicketResult(const PopupStageSkipTicket::Result& result);
    void ClickHelp();

    void PressBg();
    void ReleaseBg();
    Routine CoPressBg(int finger);
    void MoveStage(bool isPrev);

    Values _values;
    const StageInfo* _stageInfo = nullptr;
    Rows<PopupStageReadyRewardObj> _rewards;
    RoutineHandle _coStaminaCheck, _coTouchCheck;
    glm::vec2 _startTouchPos{0.0f}, _endTouchPos{0.0f};

    Click NAMED(helpButton, &PopupStageReady::ClickHelp);
    Child<TouchBox> NAMED(swipeArea);
    Child<Picture> NAMED(stageTexture);
    Child<Label> NAMED(actLabel);
    Child<Label> NAMED(numberLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(hintLabel);
    Children<PopupStageInfoStar> NAMED(stars, 3);

    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(enemyLabel);
    Child<Label> NAMED(schoolLabel);
    Children<CommonUnitIcon> NAMED(enemyUnitIcons, 6);
    Child<Object> NAMED(recommandObj);
    Children<CommonUnitIcon> NAMED(recommandUnitIcons, 3, Inside(recommandObj));
    Child<Label> NAMED(hurdleAtkLabel);
    Child<Label> NAMED(hurdleDefLabel);
    Child<Object> NAMED(squadObj);  // the player's own, used last
    Child<Label> NAMED(squadAtkLabel, Inside(squadObj));
    Child<Label> NAMED(squadDefLabel, Inside(squadObj));

    Child<ScrollView> NAMED(rewardView);
    Child<Grid> NAMED(rewardGrid, Inside(rewardView));
    Template<PopupStageReadyRewardObj> NAMED(rewardPattern, Inside(rewardGrid));
    Child<Widget> NAMED(costObj);
    Child<Sprite> NAMED(staminaSprite, Inside(costObj));
    Child<Label> NAMED(costLabel, Inside(costObj));
    Child<Label> NAMED(costCaptionLabel);
    Child<Label> NAMED(staminaTimeLabel);

    Click NAMED(skipTicketButton, &PopupStageReady::ClickSkipTicketUseBtn);
    Child<Sprite> NAMED(skipTicketLockSprite);
    Child<Label> NAMED(skipTicketCountLabel);
    Child<Label> NAMED(skipTicketLockLabel);
    Click NAMED(closeButton, &PopupStageReady::Close);
    Click NAMED(cancelButton, &PopupStageReady::Close);
    Click NAMED(startButton, &PopupStageReady::ClickStartBtn);
};

}  // namespace vyr
