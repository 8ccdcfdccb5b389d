/*
 * Shows the rewards of a won match beside some cheering figures and controls when the player may
 * go on. Show fills the view and starts CoPlayShow; a touch during the show stops that routine and
 * lets CoSkipPlayShow bring the rewards to their end faster. Both routines report through
 * CanFinish on the manager, which ClickNextBtn reads to tell going on from skipping. In an
 * automatic run CoPlayShow goes on without a touch.
 */
#include "match/result/BattleResultTypeStageWinResultReward.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/BattleResultType.h"
#include "match/result/BattleResultTypeStageWinResultRewardObj.h"
#include "match/result/RewardShow.h"
#include "match/result/StageAutoRun.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::BattleResultTypeStageWinResultReward)

namespace vyr {

namespace {

bool IsProperty(const RewardGoodFixed& reward, PropertyType type) {
    return reward.Type == GoodType::Property && reward.TypeValue == static_cast<int32_t>(type);
}

// Names the kind of drop event that can apply to a battle. A story battle splits into three, and
// an act event goes before an event stage if both ids are set. A tournament, like other types not
// listed, gives None.
DropEventScheduleInstance::ModeType ModeOf(const BattleStart& battle) {
    using Mode = DropEventScheduleInstance::ModeType;
    switch (battle.BattleType) {
        case BattleType::DailyStage: return Mode::DailyStage;
        case BattleType::DayDungeon: return Mode::DayDungeon;
        case BattleType::Story:
            return battle.ActEventId != 0     ? Mode::ActEvent
                   : battle.EventStageId != 0 ? Mode::EventStage
                                              : Mode::Stage;
        default: return Mode::None;
    }
}

}  // namespace

// ---- What there is ----

void BattleResultTypeStageWinResultReward::Show(BattleResultType& manager, std::function<void()> nextAction) {
    _manager = &manager;
    _nextAction = std::move(nextAction);
    manager.CanFinish = false;
    On();
    titleSprite->SetName("reward_" + ToLower(EnumName(LanguageManager::Code())));
    textLabel->SetActive(manager.Outcome().Battle.BattleType == BattleType::Story);
    ShowTeam();
    MakeRewards();
    // Without rewards the view is passed over: the next action runs at once and no routine starts.
    if (rewards->IsEmpty()) return _nextAction();
    StartRoutine(_coPlayShow, CoPlayShow());
}

// Some of the squad celebrate beside it.
void BattleResultTypeStageWinResultReward::ShowTeam() {
    const BattleOutcome& outcome = _manager->Outcome();
    int count = 0;
    for (const BattleResultUnit& unit : outcome.Units) {
        // Skips the other team, and also everybody after the last figure has been filled, which
        // keeps count within range. If the own team is smaller than the number of figures, the
        // rest stay as they were.
        if (unit.Team != outcome.MyTeam || count == figures.Count()) continue;
        figures[count].SetUnit(unit.ClassId, unit.SchoolId, unit.CustomModelId);
        figures[count].Cheer(count);
        count++;
    }
}

void BattleResultTypeStageWinResultReward::MakeRewards() {
    const BattleOutcome& outcome = _manager->Outcome();
    rewards->Set(outcome.Rewards(), [&](RewardShow::Good& good, const RewardGoodFixed& reward) {
        good.icon->SetDropUp(IsRaised(reward));
        // Depends on the battle type and the reward alone. Gold from a story battle gets this mark
        // even when IsRaised is false.
        good.HasBonus =
            outcome.Battle.BattleType == BattleType::Story && IsProperty(reward, PropertyType::Gold);
    });
}

// Something has brought the player more of it than usual.
bool BattleResultTypeStageWinResultReward::IsRaised(const RewardGoodFixed& reward) const {
    using Mode = DropEventScheduleInstance::ModeType;
    const ClientPlayerInstance& player = *MyPlayer();
    const BattleStart& battle = _manager->Outcome().Battle;
    Mode mode = ModeOf(battle);
    // A running drop event is enough for any kind of reward, so it is asked first. What follows
    // looks at single kinds.
    if (RewardDisplay::GetDropEventPercent(reward, mode, InfoManager::Now()) > 0) return true;
    if (IsProperty(reward, PropertyType::FanCoin))
        return player.GetPlayerBuffPower(PlayerBuffType::FanCoinPer, 0) > 0;
    // The gold buff counts only for plain stages and act events. Gold from a daily stage, for
    // example, falls through to the next check and returns false there, as it is not ActEventGold.
    if (IsProperty(reward, PropertyType::Gold) && (mode == Mode::Stage || mode == Mode::ActEvent))
        return player.GetPlayerBuffPower(PlayerBuffType::AddStageGoldPer, 0) > 0;
    if (reward.Type != GoodType::ActEventGold || battle.ActEventId == 0) return false;
    // The bonus is judged by the deck last used for story battles as it is now, not by the units
    // in the outcome. If there is no such deck, there is no bonus.
    const auto* deck = player.DeckList.Find(GameManager::GetLastDeckType(BattleType::Story));
    return deck && BattleForm::IsGetActEventBonus(battle.ActEventId, **deck);
}

// ---- The show ----

Routine BattleResultTypeStageWinResultReward::CoPlayShow() {
    co_await rewards->CoPlay();
    // Here the way on also waits for the login to be complete, even when the rewards have finished
    // playing.
    co_await Until(SignManager::IsLoginComplete);
    _manager->CanFinish = true;
    if (!_manager->Outcome().IsStage() || !StageAutoRun::IsOn()) co_return;
    // The run goes on by itself, so the way is closed again first. Otherwise a touch in the last
    // 0.1 seconds would call the next action in addition to this routine.
    _manager->CanFinish = false;
    co_await Seconds(0.1f);
    _nextAction();
}

Routine BattleResultTypeStageWinResultReward::CoSkipPlayShow() {
    co_await rewards->CoHurry();
    _manager->CanFinish = true;
}

void BattleResultTypeStageWinResultReward::ClickNextBtn() {
    // While the skip is under way, further touches change nothing.
    if (_coSkipPlayShow) return;
    if (_manager->CanFinish) return _nextAction();
    // The first routine must stop before the skip starts, or both would work on the same rewards.
    // Its automatic step at the end goes with it, so after a skip it takes another touch to go on.
    _coPlayShow.Stop();
    StartRoutine(_coSkipPlayShow, CoSkipPlayShow());
}

}  // namespace vyr
