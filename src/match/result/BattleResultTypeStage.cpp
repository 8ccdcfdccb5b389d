#include "match/result/BattleResultTypeStage.h"

#include "match/result/BattleResultTypeStageLose.h"
#include "match/result/BattleResultTypeStageWin.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"

COMPONENT(vyr::BattleResultTypeStage)

namespace vyr {

void BattleResultTypeStage::ShowDetail() {
    if (!Outcome().IsWin) return ShowLose();
    if (Outcome().Battle.BattleType != BattleType::DailyStage) StageAutoRun::AddWin(Outcome());
    stageWin->Show(*this);
}

void BattleResultTypeStage::ShowLose() {
    if (Outcome().Battle.BattleType == BattleType::DailyStage)
        return StageExits::GoTo(SceneType::LobbyGameDailyStage);
    StageAutoRun::AddLoss(Outcome());
    stageLose->Show(*this);
}

void BattleResultTypeStage::EscapeDetail() {
    if (Outcome().IsWin) {
        if (!StageAutoRun::IsOn() && !stageWin->IsPlayingGains()) stageWin->Next();
    } else if (stageLose->IsActive() && !StageAutoRun::GoesOnAfterDefeat()) {
        stageLose->ClickStoryBtn();
    }
}

}  // namespace vyr
