#include "match/result/BattleResultTypeTournamentLose.h"

#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultFanCoins.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultType.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageExits.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

COMPONENT(vyr::BattleResultTypeTournamentLose)

namespace vyr {

void BattleResultTypeTournamentLose::Show(BattleResultType& manager) {
    _manager = &manager;
    manager.CanFinish = false;
    On();
    titleSprite->SetName(ResultTexts::LoseSprite());
    tournamentNameLabel->SetText(ResultTexts::TournamentName());
    myTeam->SetPlayer(manager.Outcome(), 0);
    enemyTeam->SetPlayer(manager.Outcome(), 1);
    squad->SetBeaten(ResultLineup::Of(manager.Outcome()));
    fanCoins->Set(manager.Outcome());
    fanCoins->ShowAll();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    StartRoutine(CoShow());
}

// A touch that still belongs to the match should not lead on.
Routine BattleResultTypeTournamentLose::CoShow() {
    co_await Seconds(0.2f);
    _manager->CanFinish = true;
}

void BattleResultTypeTournamentLose::ClickOkBtn() { StageExits::GoBack(_manager->Outcome()); }

}  // namespace vyr
