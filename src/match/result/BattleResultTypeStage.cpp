/*
 * Sends the result of a match against the computer to one of three child views: the win, the lost
 * stage or the lost tournament. Stage results are reported to StageAutoRun before their view
 * opens, so the view already finds the run up to date.
 */
#include "match/result/BattleResultTypeStage.h"

#include "match/result/BattleResultTypeStageLose.h"
#include "match/result/BattleResultTypeStageWin.h"
#include "match/result/BattleResultTypeTournamentLose.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"

COMPONENT(vyr::BattleResultTypeStage)

namespace vyr {

void BattleResultTypeStage::ShowDetail() {
    if (!Outcome().IsWin) return ShowLose();
    if (Outcome().IsStage()) StageAutoRun::AddWin(Outcome());
    stageWin->Show(*this);
}

void BattleResultTypeStage::ShowLose() {
    bool isTournament = Outcome().Battle.BattleType == BattleType::Tournament;
    // A defeat in neither a stage nor a tournament has no view here. It leaves at once, and _lose
    // is not set.
    if (!isTournament && !Outcome().IsStage()) return StageExits::GoBack(Outcome());
    if (!isTournament) StageAutoRun::AddLoss(Outcome());
    _lose = isTournament ? static_cast<BattleResultTypeLose*>(tournamentLose.Get()) : stageLose.Get();
    _lose->Show(*this);
}

void BattleResultTypeStage::EscapeDetail() {
    bool isRun = Outcome().IsStage() && StageAutoRun::IsOn();
    if (Outcome().IsWin) {
        // During a run the back key does not step through a win, as the run moves on by itself.
        // After a defeat it is held back only if the run goes on in spite of it.
        if (!isRun && !stageWin->IsBusy()) stageWin->Next();
    } else if (_lose && !(isRun && StageAutoRun::GoesOnAfterDefeat())) {
        _lose->ClickBackBtn();
    }
}

}  // namespace vyr
