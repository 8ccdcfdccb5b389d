/*
 * Leads through a won match in numbered steps: 0 the stars, 1 the rewards, 2 the squad, 3 the way
 * out. The stars and the rewards are handed Next as the way to go on.
 */
#include "match/result/BattleResultTypeStageWin.h"

#include "engine/Bound.h"
#include "match/result/BattleResultType.h"
#include "match/result/BattleResultTypeStageWinResult.h"
#include "match/result/BattleResultTypeStageWinStar.h"
#include "match/result/StageExits.h"
#include "ui/pieces/FallingPaper.h"

COMPONENT(vyr::BattleResultTypeStageWin)

namespace vyr {

void BattleResultTypeStageWin::Show(BattleResultType& manager) {
    _manager = &manager;
    On();
    _resultStep = manager.Outcome().IsStage() ? 0 : 1;  // others have no stars
    Next();
}

// The step is raised before ShowNext runs, so a view may call Next from within its own opening.
// Without rewards, step 1 does so and step 2 follows correctly. Calls after step 3 do nothing.
void BattleResultTypeStageWin::Next() { ShowNext(_resultStep++); }

void BattleResultTypeStageWin::ShowNext(int step) {
    auto next = Bound(this, &BattleResultTypeStageWin::Next);
    switch (step) {
        case 0: return stageWinStar->Show(*_manager, next);
        case 1: stageWinStar->Off(); return stageWinResult->ShowReward(*_manager, next);
        case 2: return stageWinResult->ShowUnits();
        case 3: return StageExits::GoOn(_manager->Outcome());
        default: return;
    }
}

bool BattleResultTypeStageWin::IsBusy() const { return stageWinResult->IsBusy(); }

}  // namespace vyr
