#include "match/result/BattleResultTypeStageLose.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "match/result/BattleOutcome.h"
#include "match/result/BattleResultScore.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultTypeStageLoseMoveSceneObj.h"
#include "match/result/ResultLineup.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"
#include "match/result/StageRetry.h"

COMPONENT(vyr::BattleResultTypeStageLose)

namespace vyr {

// ---- What it shows ----

void BattleResultTypeStageLose::ShowDetail() {
    score->myTeam->SetMine(Outcome());
    score->enemyTeam->SetEnemyOfStage(Outcome());
    suggestion->SetFor(ResultLineup::Of(Outcome()));
    adviceLabel->SetText(ResultTexts::AdviceAfter(Outcome(), suggestion->IsActive()));
    SetButtons();
    StartRoutine(CoGoOnWithRun());
}

void BattleResultTypeStageLose::SetButtons() {
    const BattleStart& battle = Outcome().Battle;
    bool isDayDungeon = battle.BattleType == BattleType::DayDungeon,
         isEvent = battle.ActEventId != 0 || battle.EventStageId != 0;
    storyBtnLabel->SetText(LanguageManager::GetText(isDayDungeon ? LanguageKey::MoveDayDungeonScene
                                                    : isEvent    ? LanguageKey::MoveActEventScene
                                                                 : LanguageKey::MoveStoryScene));
    std::string stamina = ResultTexts::StaminaOfRetry(battle);
    retryStaminaLabel->SetText(stamina);
    staminaObj->SetActive(!stamina.empty());
    LayOutAgain(*retryButton->GetObject());
}

Routine BattleResultTypeStageLose::CoGoOnWithRun() {
    co_await Seconds(3);
    if (StageAutoRun::GoesOnAfterDefeat()) StageAutoRun::CountDown(Outcome());
}

// ---- Touches ----

void BattleResultTypeStageLose::ClickRetryBtn() { StageRetry::GoToSquadAfterDefeat(Outcome()); }
void BattleResultTypeStageLose::ClickMoveGachaBtn() {
    StageExits::GoTo(SceneType::LobbyGacha, SceneLobbyGachaArg{});
}
void BattleResultTypeStageLose::ClickMoveCharacterInvenBtn() {
    StageExits::GoTo(SceneType::LobbyCharacterInven,
                     SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade});
}

}  // namespace vyr
