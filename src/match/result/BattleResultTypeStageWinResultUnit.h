// What a match has brought the squad and the player: the squad comes in, then everything counts up.
#pragma once
#include "engine/Component.h"
#include "match/result/ResultLineup.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class BattleResultFanCoins;
class BattleResultPlayer;
class BattleResultSquad;
class BattleResultType;

class BattleResultTypeStageWinResultUnit : public Component {
  public:
    using Action = std::function<void()>;
    // Both actions must be set: the clicks call them unchecked, and an empty std::function throws.
    void Show(BattleResultType& manager, Action nextAction, Action showStatisticsAction);
    // True from the start of the show until its last popup has closed or the countdown of an auto
    // run has begun.
    bool IsPlayShow() const { return _isPlayShow; }

  private:
    void SetButtons();
    // Locks or frees the three buttons and the fan coins together, and sets _isPlayShow with them.
    void LockButtons(bool isLocked);
    Routine CoPlayShow();
    // Calls end when the level popup closes, or at once when there is no new level.
    void ShowNewLevel(Action end);

    void ClickNextBtn() { _nextAction(); }
    void ClickStatisticsBtn() { _showStatisticsAction(); }
    void ClickRetryBtn();

    Ref<BattleResultType> _manager;
    Action _nextAction, _showStatisticsAction;
    // Made once in Show and kept, since the popup of the best player reads it after Show has
    // returned.
    ResultLineup _lineup;
    bool _isPlayShow = false;

    Child<BattleResultSquad> NAMED(squad);
    Child<BattleResultPlayer> NAMED(player);
    Child<BattleResultFanCoins> NAMED(fanCoins);
    Click NAMED(statisticsButton, &BattleResultTypeStageWinResultUnit::ClickStatisticsBtn);
    Click NAMED(retryButton, &BattleResultTypeStageWinResultUnit::ClickRetryBtn);
    Child<Object> NAMED(staminaObj, Inside(retryButton));
    Child<Label> NAMED(retryBtnStaminaLabel, Inside(staminaObj));
    Click NAMED(nextButton, &BattleResultTypeStageWinResultUnit::ClickNextBtn);
};

}  // namespace vyr
