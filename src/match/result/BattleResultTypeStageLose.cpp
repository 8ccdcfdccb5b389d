#include "match/result/BattleResultTypeStageLose.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/BattleResultType.h"
#include "match/result/PopupBattleResultFanCoin.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageExits.h"
#include "match/result/StageRetry.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleResultTypeStageLose)

namespace vyr {

// ---- What it shows ----

void BattleResultTypeStageLose::Show(BattleResultType& manager) {
    _manager = &manager;
    manager.CanFinish = false;
    On();
    bool isJapanese = LanguageManager::Code() == LanguageManager::LanguageCode::Jpn;
    titleSprite->SetName(isJapanese ? "lose_jpn" : "lose");
    myTeam->SetMine(manager.Outcome());
    enemyTeam->SetEnemyOfStage(manager.Outcome());
    ResultLineup lineup = ResultLineup::OfStage(manager.Outcome());
    for (ResultMember& member : lineup.Members) member.Record = nullptr;  // nobody wants to read that now
    squad->Set(lineup);
    squad->ShowExp(false);
    squad->MakeSad();
    SetButtons();
    SetFanCoins();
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

void BattleResultTypeStageLose::SetFanCoins() {
    const BattleOutcome& outcome = _manager->Outcome();
    fanObj->SetActive(MyPlayer()->IsOpenFanCoinContent(outcome.Battle.BattleType));
    _plusTeamFanCoin = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::FanCoin));
    teamFanCoinLabel->SetText(FormatText("{0:n0} [7CFFB6]+{1:n0}[-]",
                                         MyPlayer()->Property->GetProperty(PropertyType::FanCoin),
                                         _plusTeamFanCoin));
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
void BattleResultTypeStageLose::ClickFanBtn() {
    PopupManager::Show<PopupBattleResultFanCoin>({&_manager->Outcome().Gains, _plusTeamFanCoin});
}

}  // namespace vyr
