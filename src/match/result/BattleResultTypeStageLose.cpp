#include "match/result/BattleResultTypeStageLose.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultFanCoins.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultType.h"
#include "match/result/ResultTexts.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"
#include "match/result/StageRetry.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

COMPONENT(vyr::BattleResultTypeStageLose)

namespace vyr {

// ---- What it shows ----

void BattleResultTypeStageLose::Show(BattleResultType& manager) {
    _manager = &manager;
    manager.CanFinish = false;
    On();
    titleSprite->SetName(ResultTexts::LoseSprite());
    myTeam->SetMine(manager.Outcome());
    enemyTeam->SetEnemyOfStage(manager.Outcome());
    squad->SetBeaten(ResultLineup::Of(manager.Outcome()));
    fanCoins->Set(manager.Outcome());
    fanCoins->ShowAll();
    SetButtons();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    StartRoutine(CoShow());
}

void BattleResultTypeStageLose::SetButtons() {
    const BattleStart& battle = _manager->Outcome().Battle;
    bool isDayDungeon = battle.BattleType == BattleType::DayDungeon,
         isEvent = battle.ActEventId != 0 || battle.EventStageId != 0;
    storyBtnLabel->SetText(LanguageManager::GetText(isDayDungeon ? LanguageKey::MoveDayDungeonScene
                                                    : isEvent    ? LanguageKey::MoveActEventScene
                                                                 : LanguageKey::MoveStoryScene));
    staminaObj->SetActive(!isDayDungeon);
    const StageInfo* stage = InfoManager::StageInfos().Find(battle.StageClassId);
    if (stage) retryStaminaLabel->SetText("-" + std::to_string(stage->Stamina));
}

// A touch that still belongs to the match should not lead on.
Routine BattleResultTypeStageLose::CoShow() {
    constexpr float untilBackKey = 0.2f, untilNextMatch = 3;
    co_await Seconds(untilBackKey);
    _manager->CanFinish = true;
    co_await Seconds(untilNextMatch - untilBackKey);
    if (StageAutoRun::GoesOnAfterDefeat()) StageAutoRun::CountDown(_manager->Outcome());
}

// ---- Touches ----

void BattleResultTypeStageLose::ClickStoryBtn() { StageExits::GoBack(_manager->Outcome()); }
void BattleResultTypeStageLose::ClickRetryBtn() {
    StageRetry::GoToSquadAfterDefeat(_manager->Outcome().Battle);
}
void BattleResultTypeStageLose::ClickMoveGachaBtn() {
    StageExits::GoTo(SceneType::LobbyGacha, SceneLobbyGachaArg{});
}
void BattleResultTypeStageLose::ClickMoveCharacterInvenBtn() {
    StageExits::GoTo(SceneType::LobbyCharacterInven,
                     SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade});
}

}  // namespace vyr
