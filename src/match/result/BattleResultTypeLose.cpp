/*
 * Fills the parts of a defeat that its derived views share, then leaves the rest to their
 * ShowDetail. Show stores _manager before anything else, because Outcome reads through it and
 * ShowDetail relies on Outcome. CanFinish on the manager is false from the start of Show until
 * CoLetGo sets it, 0.2 seconds after the view is filled.
 */
#include "match/result/BattleResultTypeLose.h"

#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultFanCoins.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultType.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageExits.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

namespace vyr {

const BattleOutcome& BattleResultTypeLose::Outcome() const { return _manager->Outcome(); }

void BattleResultTypeLose::Show(BattleResultType& manager) {
    _manager = &manager;
    manager.CanFinish = false;
    On();
    titleSprite->SetName(ResultTexts::Word("lose"));
    squad->SetBeaten(ResultLineup::Of(Outcome()));
    fanCoins->Set(Outcome());
    fanCoins->ShowAll();
    ShowDetail();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    StartRoutine(CoLetGo());
}

// A touch that still belongs to the match should not lead on.
Routine BattleResultTypeLose::CoLetGo() {
    co_await Seconds(0.2f);
    _manager->CanFinish = true;
}

void BattleResultTypeLose::ClickBackBtn() { StageExits::GoBack(Outcome()); }

}  // namespace vyr
