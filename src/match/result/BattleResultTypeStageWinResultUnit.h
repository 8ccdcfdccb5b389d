// What a won stage has brought the squad and the player: the squad comes in, then everything counts up.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "match/result/ResultLineup.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultSquad;
class BattleResultType;
class CommonEffect;

class BattleResultTypeStageWinResultUnit : public Component {
  public:
    using Action = std::function<void()>;
    void Show(BattleResultType& manager, Action nextAction, Action showStatisticsAction);
    bool IsPlayShow() const { return _isPlayShow; }

  private:
    void InitShow();
    void SetButtons();
    void LockButtons(bool isLocked);
    void SetPlayerExp(float gained);
    Routine CoPlayShow();
    Routine CoShowMvp();
    Routine CoCountProperty(PropertyType type, int32_t gained, Ref<Label> total, Ref<Label> plus);
    Routine CoCountPlayerExp();
    void PlayBonusEffects();
    void PlayShowEnd();

    void ClickNextBtn() { _nextAction(); }
    void ClickStatisticsBtn() { _showStatisticsAction(); }
    void ClickRetryBtn();
    void ClickFanBtn();

    Ref<BattleResultType> _manager;
    Action _nextAction, _showStatisticsAction;
    ResultLineup _lineup;
    Ref<CommonEffect> _goldBonusEffect;
    int32_t _plusTeamFanCoin = 0, _plusGold = 0, _playerPrevExp = 0, _playerPlusExp = 0;
    bool _isPlayShow = false;

    Child<BattleResultSquad> NAMED(squad);
    Child<Label> NAMED(playerLevelLabel);
    Child<Label> NAMED(playerExpPlusLabel);
    Child<ProgressBar> NAMED(playerExpProgressBar);
    Child<Label> NAMED(goldLabel);
    Child<Label> NAMED(goldPlusLabel);
    Child<Object> NAMED(fanObj);
    Child<Label> NAMED(teamFanCoinLabel, Inside(fanObj));
    Child<Label> NAMED(teamFanCoinPlusLabel, Inside(fanObj));
    Click NAMED(statisticsButton, &BattleResultTypeStageWinResultUnit::ClickStatisticsBtn);
    Click NAMED(fanButton, &BattleResultTypeStageWinResultUnit::ClickFanBtn);
    Click NAMED(retryButton, &BattleResultTypeStageWinResultUnit::ClickRetryBtn);
    Child<Object> NAMED(staminaObj, Inside(retryButton));
    Child<Label> NAMED(retryBtnStaminaLabel, Inside(staminaObj));
    Click NAMED(nextButton, &BattleResultTypeStageWinResultUnit::ClickNextBtn);
};

}  // namespace vyr
