/*
 * Runs the main view of real-time PvP: it fills the labels, then plays the news one after another
 * in a coroutine. Show first draws the state from before the news, and CoShow moves on from there
 * to the present one. The coin label has two sources: RefreshPurse follows the purse, but while
 * _isHoldingCoin is set the label is left to the coin animation. HoldRealPvpCoin starts such a
 * hold, and CoPlayRealPvpCoinReward or the next Show ends it. Init must run before all this, as it
 * links the parts and the screen.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMain.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientRankContents.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Bound.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/PopupPvPSeasonRanking.h"
#include "lobby/pvp/PopupPvPSeasonReward.h"
#include "lobby/pvp/PopupSeasonReward.h"
#include "lobby/pvp/SeasonEnd.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMainHotTime.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMainLeague.h"
#include "lobby/realtimepvp/LobbyRealtimePvpManager.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMainTier.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMainTimeBoxes.h"
#include "lobby/realtimepvp/PopupTimeBoxReward.h"
#include "lobby/shell/LobbyGetProperty.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/Finished.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyRealtimePvpMain)

namespace vyr {

static ClientRankContentRealtimePvPInstance& RealPvp() { return *MyPlayer()->RealPvP; }

static int32_t HeldCoins() { return MyPlayer()->Property->GetProperty(PropertyType::RealPvpCoin); }
static int32_t CoinsIn(const std::vector<RewardGoodShowData>& goods) {
    int32_t coins = 0;
    for (const RewardGoodShowData& one : goods) {
        // Both fields are compared, since TypeValue means something else for other goods. Two coin
        // rewards of 50 and 30 beside a unit give 80.
        bool isCoin = one.Reward.Type == GoodType::Property &&
                      one.Reward.TypeValue == int32_t(PropertyType::RealPvpCoin);
        if (isCoin) coins += one.Reward.Count;
    }
    return coins;
}

void LobbyRealtimePvpMain::Init(LobbyRealtimePvpManager* screen) {
    _screen = screen;
    realtimePvpTier->Init(this);
    timeBoxes->Init(this, Bound(this, &LobbyRealtimePvpMain::ShowBoxReward));
    // The start label belongs to this view, but the hot time part writes its text.
    hotTime->Init(*startBtnLabel);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &LobbyRealtimePvpMain::RefreshPurse);
}

bool LobbyRealtimePvpMain::HasEntered() const { return _screen->IsTimelineEnd(); }

void LobbyRealtimePvpMain::Show() {
    On();
    // A hold whose coins never flew would otherwise keep RefreshPurse from updating the label.
    _isHoldingCoin = false;
    RefreshPurse();
    fanLimitLabel->SetText(FormatText("{0:n0}[BCD0F2]/{1:n0}[-]", MyPlayer()->DailyProperty->DailyRealFan,
                                      InfoManager::RealPvpInfo().MaxFanPerDay));
    timeBoxes->TimeBoxRefresh();
    ShowTier();
    StartRoutine(_coShow, CoShow());
}

// ---- what has come since ----

Routine LobbyRealtimePvpMain::CoShow() {
    // Each step is awaited before the next begins, so the shows do not overlap.
    if (realtimePvpTier->HasNewPoint()) co_await CoPlayTierPointUp();
    // Taken out of the player, so that the same box is not announced at the next Show. A slot with
    // BoxClassId 0 is passed over.
    auto newSlot = std::exchange(MyPlayer()->NewTimeBoxSlot, nullptr);
    if (newSlot && newSlot->BoxClassId != 0) co_await timeBoxes->CoShowNewBox(newSlot->SlotId);
    // Turns a callback into something to wait for: the routine goes on once ShowWaiting has called
    // end, and only then comes the watched match.
    co_await Finished([this](Action end) { PopupSeasonReward::ShowWaiting(this, RealPvp(), end); });
    ShowWatchedResult();
}

void LobbyRealtimePvpMain::ShowTier() {
    const SeasonRealPvpInstance& season = *RealPvp().Season();
    // The league begins above the last tier: with a final TierIndex of 20, 20 still shows the tier
    // and 21 the league.
    bool isLeague = season.TierIndex > InfoManager::RealPvpInfo().FinalTier->TierIndex;
    // While a new point is untold, the tier last seen is drawn, even if the season has already
    // reached the league. CoPlayTierPointUp then starts from that picture and calls ShowTier again
    // afterwards.
    if (realtimePvpTier->HasNewPoint()) {
        realtimePvpLeague->Off();
        return realtimePvpTier->Show(RealPvp().LastCheckTierIndex, RealPvp().LastCheckTierPoint);
    }
    realtimePvpLeague->SetActive(isLeague);
    realtimePvpTier->SetActive(!isLeague);
    isLeague ? realtimePvpLeague->Show() : realtimePvpTier->Show(season.TierIndex, season.TierPoint);
}

Routine LobbyRealtimePvpMain::CoPlayTierPointUp() {
    ScreenLock lock;
    // The list is emptied as it is read, so its coins are held back once. This must come before
    // the animation, or the label would give away the new total.
    HoldRealPvpCoin(CoinsIn(std::exchange(RealPvp().TierRewardList, {})));
    co_await realtimePvpTier->CoPlayTierPointUp();
    bool wasLeague = realtimePvpLeague->IsActive();
    ShowTier();
    // Only a league that ShowTier has just turned on grows in from nothing; otherwise the work is
    // done here.
    if (wasLeague || !realtimePvpLeague->IsActive()) co_return;
    Object* league = realtimePvpLeague->GetObject();
    league->SetLocalScale({0, 0, 1});
    TweenScale(league, {1, 1, 1}, 0.1f).RealTime();
}

void LobbyRealtimePvpMain::ShowWatchedResult() {
    // An empty PlayerNameA means that no match was watched.
    if (auto result = TakeArg(&SceneLobbyRealtimePvpArg::ResultData); !result.PlayerNameA.empty())
        PopupManager::Show(PopupType::BattleSimpleResult, result);
}

// ---- coins ----

void LobbyRealtimePvpMain::RefreshPurse() {
    if (MyPlayer() && !_isHoldingCoin) ChangeRealPvpCoin(HeldCoins());
}

void LobbyRealtimePvpMain::ChangeRealPvpCoin(int32_t value) {
    realPvpCoinLabel->SetText(FormatText("{0:n0}", value));
}

// The gain must already be in the purse, because it is subtracted from what is held: 500 held with
// 80 gained shows 420, and the flight then counts from 420 to 500.
void LobbyRealtimePvpMain::HoldRealPvpCoin(int32_t gained) {
    _isHoldingCoin = true;
    _startRealPvpCoin = HeldCoins() - gained;
    ChangeRealPvpCoin(_startRealPvpCoin);
}

Routine LobbyRealtimePvpMain::CoPlayRealPvpCoinReward(glm::vec3 from) {
    // With nothing gained there is no flight, but the hold below is still released. The lock lasts
    // only for the flight, as it ends with this block.
    if (_startRealPvpCoin < HeldCoins()) {
        ScreenLock lock;
        co_await LobbyManager::GetInstance()->getProperty->PlayObj(
            {.good = {GoodType::Property, int32_t(PropertyType::RealPvpCoin), 0, 0},
             .from = from,
             .to = realPvpCoinSprite->GetObject()->Position(),
             .startValue = _startRealPvpCoin,
             .endValue = HeldCoins(),
             .valueChanged = Bound(this, &LobbyRealtimePvpMain::ChangeRealPvpCoin),
             .arrived = Bound(this, &LobbyRealtimePvpMain::AddRealPvpCoin)});
    }
    // Must be cleared before RefreshPurse, which does nothing during a hold. The refresh also
    // catches purse changes that were ignored meanwhile.
    _isHoldingCoin = false;
    RefreshPurse();
}

void LobbyRealtimePvpMain::AddRealPvpCoin() {
    constexpr int32_t arrival = 90286;
    CommonEffect::PlayAt(_addRealPvpCoinEffect, realPvpCoinSprite->GetObject(), arrival);
}

// Of a box that was opened.
void LobbyRealtimePvpMain::ShowBoxReward(int32_t boxClassId, const Gains& gains) {
    // The hold begins before the popup opens, so the label behind it keeps the old amount until
    // the popup is closed and the coins fly.
    HoldRealPvpCoin(CoinsIn(gains.Goods));
    PopupManager::Show<PopupTimeBoxReward>(
        {.boxClassId = boxClassId, .gains = gains, .closed = Bound(this, [this] {
             StartRoutine(CoPlayRealPvpCoinReward({}));
         })});
}

// ---- its buttons ----

void LobbyRealtimePvpMain::ClickStartBtn() {
    // With the season locked, the player is told so and stays on this view.
    if (SeasonEnd::IsLocked(RankContentType::RealPvp)) return SeasonEnd::Tell();
    LobbyManager::GetInstance()->ChangeLobbyScene(
        SceneType::LobbySquad, SceneLobbySquadArg{.InitBattleType = BattleType::RealPvp});
}

void LobbyRealtimePvpMain::ClickFriendshipBtn() {
    _screen->UpdateSceneState(LobbyRealtimePvpManager::SceneState::Friendship);
}

void LobbyRealtimePvpMain::ClickStoreBtn() {
    // Show is handed over as the way back, so the purse and the news are brought up to date on
    // return.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial,
                                               SceneLobbyStoreSpecialArg{ModeStoreType::RealPvP},
                                               Bound(this, &LobbyRealtimePvpMain::Show));
}

void LobbyRealtimePvpMain::ClickRankingBtn() {
    PopupManager::Show<PopupPvPSeasonRanking>(BattleType::RealPvp);
}
void LobbyRealtimePvpMain::ClickSeasonRewardBtn() {
    PopupManager::Show<PopupPvPSeasonReward>(RankContentType::RealPvp);
}

}  // namespace vyr
