/*
 * Shows what a match has brought: Show fills the squad, the player and the fan coins from one
 * outcome and starts CoPlayShow, which counts them up one after the other. The buttons stay locked
 * and the manager's CanFinish stays false until that routine has run to its end. Afterwards the
 * buttons call the two actions given to Show, or go to a retry.
 */
#include "match/result/BattleResultTypeStageWinResultUnit.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "match/result/BattleResultFanCoins.h"
#include "match/result/BattleResultPlayer.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultType.h"
#include "match/result/PopupBattleResultMvp.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageRetry.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/popups/PopupPlayerLevelUp.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleResultTypeStageWinResultUnit)

namespace vyr {

// ---- What it shows ----

void BattleResultTypeStageWinResultUnit::Show(BattleResultType& manager, Action nextAction,
                                              Action showStatisticsAction) {
    _manager = &manager;
    _nextAction = std::move(nextAction);
    _showStatisticsAction = std::move(showStatisticsAction);
    manager.CanFinish = false;
    On();
    _lineup = ResultLineup::Of(manager.Outcome());
    squad->Set(_lineup);
    player->Set(manager.Outcome());
    fanCoins->Set(manager.Outcome());
    SetButtons();
    StartRoutine(CoPlayShow());
}

void BattleResultTypeStageWinResultUnit::SetButtons() {
    const BattleOutcome& outcome = _manager->Outcome();
    bool knowsGame = MyPlayer()->IsEndTutorial();
    statisticsButton->SetActive(knowsGame && !outcome.IsSkip);
    retryButton->SetActive(knowsGame && outcome.IsStage());
    // An empty text means no cost to show, and hides the stamina part of the button.
    std::string stamina = ResultTexts::StaminaOfRetry(outcome.Battle);
    retryBtnStaminaLabel->SetText(stamina);
    staminaObj->SetActive(!stamina.empty());
    // Comes last, when the text and the visibility of the cost are settled.
    LayOutAgain(*retryButton->GetObject());
}

// The one place that changes _isPlayShow, so IsPlayShow and the buttons agree.
void BattleResultTypeStageWinResultUnit::LockButtons(bool isLocked) {
    _isPlayShow = isLocked;
    fanCoins->Lock(isLocked);
    for (TouchBox* button : {statisticsButton.Get(), retryButton.Get(), nextButton.Get()})
        button->SetEnabled(!isLocked);
}

// ---- The show ----

Routine BattleResultTypeStageWinResultUnit::CoPlayShow() {
    // A reference held across all the waits below: the manager's outcome must outlive this
    // routine.
    const BattleOutcome& outcome = _manager->Outcome();
    auto isRun = [&] { return outcome.IsStage() && StageAutoRun::IsOn(); };  // it may end meanwhile
    bool isStory = outcome.Battle.BattleType == BattleType::Story;
    LockButtons(true);
    // The best player's popup is left out during an auto run and while the result of a repeat is
    // open. Otherwise the show waits here until the popup calls end.
    if (!isRun() && !PopupManager::IsShowPopup(PopupType::AutoRepeatResult))
        co_await Finished([&](Action end) { PopupBattleResultMvp::Show(_lineup, isStory, end); });

    co_await squad->CoEnter();
    co_await squad->CoCountExp();
    co_await fanCoins->CoCountUp();
    co_await player->CoCountExp();
    if (isStory) {
        squad->PlayBonusEffects();
        player->PlayBonusEffect();
    }
    co_await player->CoCountGold();
    // Asked afresh after the counting: if the run was switched off meanwhile, the level popup
    // comes in place of the countdown.
    if (isRun())
        StageAutoRun::CountDown(outcome);
    else
        co_await Finished([this](Action end) { ShowNewLevel(end); });

    LockButtons(false);
    _manager->CanFinish = true;
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
}

// Must call end on both ways, for CoPlayShow waits on it with the buttons still locked.
void BattleResultTypeStageWinResultUnit::ShowNewLevel(Action end) {
    if (MyPlayer()->HasNewLevel())
        PopupPlayerLevelUp::Show({.closed = end});
    else
        end();
}

void BattleResultTypeStageWinResultUnit::ClickRetryBtn() { StageRetry::GoToSquad(_manager->Outcome()); }

}  // namespace vyr
