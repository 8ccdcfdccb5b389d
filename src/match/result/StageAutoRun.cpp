/*
 * Keeps the tally of an auto-repeat run and decides after a defeat whether it goes on. The run
 * itself lives in MyPlayer; AddWin and AddLoss do nothing when none is on.
 */
#include "match/result/StageAutoRun.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "engine/Tween.h"
#include "match/result/BattleResultManager.h"
#include "match/result/StageRetry.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

static ClientStageAutoRepeatInstance* Run() { return MyPlayer()->StageAutoRepeat.get(); }

bool StageAutoRun::IsOn() { return Run() && Run()->IsAutoRepeat; }
bool StageAutoRun::GoesOnAfterDefeat() { return IsOn() && Run()->IgnoreLose; }

void StageAutoRun::AddWin(const BattleOutcome& outcome) {
    if (!IsOn()) return;
    Run()->AddReward(outcome.Rewards());
    Run()->SetWinCount(Run()->WinCount + 1);
    PopupManager::Show(PopupType::StageAutoStart, outcome.Battle);
}

void StageAutoRun::AddLoss(const BattleOutcome& outcome) {
    constexpr float untilSummary = 2;
    if (!IsOn()) return;
    Run()->AddReward(outcome.Rewards());  // fans come all the same
    Run()->SetLoseCount(Run()->LoseCount + 1);
    if (GoesOnAfterDefeat()) return PopupManager::Show(PopupType::StageAutoStart, outcome.Battle);
    // Switched off before the summary is shown, so IsOn answers false from here on.
    Run()->SetAutoRepeat(false);
    if (BattleResultManager* result = BattleResultManager::GetInstance()) {
        // The tween changes nothing; it serves as a timer of two seconds on the result's object.
        TweenValue(result->GetObject(), 0, 1, untilSummary, [](float) {}).Then([] {
            PopupManager::Show(PopupType::AutoRepeatResult);
        });
    }
}

void StageAutoRun::CountDown(const BattleOutcome& outcome) {
    // The battle is copied into the callback, because outcome may be gone when the timer ends.
    StageAutoStartPort::Get().StartTimer([played = outcome.Battle] { StageRetry::Start(played); });
}

}  // namespace vyr
