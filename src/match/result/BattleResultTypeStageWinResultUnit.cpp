#include "match/result/BattleResultTypeStageWinResultUnit.h"

#include <algorithm>

#include "app/SoundManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "match/result/BattleResultSquad.h"
#include "match/result/BattleResultType.h"
#include "match/result/ExpGain.h"
#include "match/result/PopupBattleResultFanCoin.h"
#include "match/result/PopupBattleResultMvp.h"
#include "match/result/StageAutoRun.h"
#include "match/result/StageRetry.h"
#include "ui/Finished.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleResultTypeStageWinResultUnit)

namespace vyr {

constexpr float CountSeconds = 0.25f;

static std::string Number(int32_t number) { return FormatText("{0:n0}", number); }

// ---- What it shows ----

void BattleResultTypeStageWinResultUnit::Show(BattleResultType& manager, Action nextAction,
                                              Action showStatisticsAction) {
    _manager = &manager;
    _nextAction = std::move(nextAction);
    _showStatisticsAction = std::move(showStatisticsAction);
    manager.CanFinish = false;
    On();
    bool isDaily = manager.Outcome().Battle.BattleType == BattleType::DailyStage;
    _lineup =
        isDaily ? ResultLineup::OfDailySchool(manager.Outcome()) : ResultLineup::OfStage(manager.Outcome());
    squad->Set(_lineup);
    InitShow();
    SetButtons();
    StartRoutine(CoPlayShow());
}

// The player has everything already: it shows what was there before, and counts up to what is there now.
void BattleResultTypeStageWinResultUnit::InitShow() {
    const BattleOutcome& outcome = _manager->Outcome();
    _plusTeamFanCoin = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::FanCoin));
    _plusGold = outcome.RewardCount(GoodType::Property, int32_t(PropertyType::Gold));
    _playerPlusExp = outcome.RewardCount(GoodType::PlayerValue, int32_t(PlayerValueType::AddExp));
    _playerPrevExp = std::max(0, MyPlayer()->TotalExp - _playerPlusExp);
    SetPlayerExp(0);
    goldLabel->SetText(Number(MyPlayer()->Gold() - _plusGold));
    teamFanCoinLabel->SetText(
        Number(MyPlayer()->Property->GetProperty(PropertyType::FanCoin) - _plusTeamFanCoin));
    for (Label* label : {goldPlusLabel.Get(), teamFanCoinPlusLabel.Get()}) label->SetText("+0");
    fanObj->SetActive(MyPlayer()->IsOpenFanCoinContent(outcome.Battle.BattleType));
    fanButton->SetActive(fanObj->IsActiveSelf());
}

void BattleResultTypeStageWinResultUnit::SetPlayerExp(float gained) {
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    float total = float(_playerPrevExp) + gained;
    playerLevelLabel->SetText(std::to_string(table.GetLevel(int32_t(total))));
    playerExpProgressBar->SetValue(ExpGain::PartOfLevel(table, total));
    playerExpPlusLabel->SetText("+" + Number(int32_t(gained)));
}

void BattleResultTypeStageWinResultUnit::SetButtons() {
    const BattleOutcome& outcome = _manager->Outcome();
    BattleType type = outcome.Battle.BattleType;
    bool isStage = type != BattleType::DailyStage, knowsGame = MyPlayer()->IsEndTutorial();
    statisticsButton->SetActive(isStage ? knowsGame : !outcome.IsSkip);
    retryButton->SetActive(isStage && knowsGame);
    staminaObj->SetActive(type != BattleType::DayDungeon);
    const StageInfo* stage = InfoManager::StageInfos().Find(outcome.Battle.StageClassId);
    if (stage) retryBtnStaminaLabel->SetText("-" + std::to_string(stage->Stamina));
}

void BattleResultTypeStageWinResultUnit::LockButtons(bool isLocked) {
    _isPlayShow = isLocked;
    for (TouchBox* button : {statisticsButton.Get(), fanButton.Get(), retryButton.Get(), nextButton.Get()})
        button->SetEnabled(!isLocked);
}

// ---- The show ----

Routine BattleResultTypeStageWinResultUnit::CoPlayShow() {
    LockButtons(true);
    co_await CoShowMvp();
    co_await squad->CoEnter();
    co_await squad->CoCountExp();
    co_await CoCountProperty(PropertyType::FanCoin, _plusTeamFanCoin, teamFanCoinLabel.Get(),
                             teamFanCoinPlusLabel.Get());
    co_await CoCountPlayerExp();
    if (_manager->Outcome().Battle.BattleType == BattleType::Story) PlayBonusEffects();
    co_await CoCountProperty(PropertyType::Gold, _plusGold, goldLabel.Get(), goldPlusLabel.Get());
    co_await Finished([this](Action end) {
        bool isStage = _manager->Outcome().Battle.BattleType != BattleType::DailyStage;
        bool hasRisen = PlayerInstance::GetLevelFromTotalExp(_playerPrevExp) < MyPlayer()->Level();
        if (isStage && StageAutoRun::IsOn())
            StageAutoRun::CountDown(_manager->Outcome());
        else if (hasRisen)
            return FrontUiManager::ShowPlayerLevelUp(end);
        end();
    });
    PlayShowEnd();
}

Routine BattleResultTypeStageWinResultUnit::CoShowMvp() {
    const ResultMember* mvp = _lineup.FindMvp();
    bool isStage = _manager->Outcome().Battle.BattleType != BattleType::DailyStage;
    if (!mvp || (isStage && StageAutoRun::IsOn()) || PopupManager::IsShowPopup(PopupType::AutoRepeatResult))
        co_return;
    co_await Finished([this, mvp](Action end) {
        PopupManager::Show<PopupBattleResultMvp>(
            {.unitClassId = mvp->Unit->ClassId(),
             .schoolId = _lineup.SchoolId,
             .record = mvp->Record,
             .bestRecords = _lineup.BestRecords(),
             .hasBonus = _manager->Outcome().Battle.BattleType == BattleType::Story,
             .closed = end});
    });
}

Routine BattleResultTypeStageWinResultUnit::CoCountProperty(PropertyType type, int32_t gained,
                                                            Ref<Label> total, Ref<Label> plus) {
    if (gained <= 0) co_return;
    int32_t before = MyPlayer()->Property->GetProperty(type) - gained;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultGoldUp);
    TweenValue(total->GetObject(), 0, float(gained), CountSeconds, [=](float value) {
        total->SetText(Number(before + int32_t(value)));
        plus->SetText("+" + Number(int32_t(value)));
    });
    co_await Seconds(0.5f);
}

Routine BattleResultTypeStageWinResultUnit::CoCountPlayerExp() {
    if (_playerPlusExp <= 0) co_return;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultExpUp);
    TweenValue(playerLevelLabel->GetObject(), 0, float(_playerPlusExp), CountSeconds,
               [this](float gained) { SetPlayerExp(gained); });
    co_await Seconds(0.5f);
}

void BattleResultTypeStageWinResultUnit::PlayBonusEffects() {
    squad->PlayBonusEffects();
    if (!_goldBonusEffect)
        _goldBonusEffect = CommonEffect::Make(goldPlusLabel->GetObject(), UIEffect::UIResultPlayBonus);
    _goldBonusEffect->Play();
}

void BattleResultTypeStageWinResultUnit::PlayShowEnd() {
    LockButtons(false);
    _manager->CanFinish = true;
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
}

// ---- Touches ----

void BattleResultTypeStageWinResultUnit::ClickRetryBtn() {
    StageRetry::GoToSquad(_manager->Outcome().Battle);
}

void BattleResultTypeStageWinResultUnit::ClickFanBtn() {
    PopupManager::Show<PopupBattleResultFanCoin>({&_manager->Outcome().Gains, _plusTeamFanCoin});
}

}  // namespace vyr
