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
    if (Outcome().Battle.BattleType == BattleType::Tournament) return tournamentLose->Show(*this);
    if (!Outcome().IsStage()) return StageExits::GoBack(Outcome());
    StageAutoRun::AddLoss(Outcome());
    stageLose->Show(*this);
}

void BattleResultTypeStage::EscapeDetail() {
    bool isRun = Outcome().IsStage() && StageAutoRun::IsOn();
    if (Outcome().IsWin) {
        if (!isRun && !stageWin->IsBusy()) stageWin->Next();
    } else if (tournamentLose->IsActive()) {
        tournamentLose->ClickOkBtn();
    } else if (stageLose->IsActive() && !StageAutoRun::GoesOnAfterDefeat()) {
        stageLose->ClickStoryBtn();
    }
}

}  // namespace vyr
