// What the serve game shows between the strike and the next serve, or the way back.
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "minigame/MiniGameBlind.h"
#include "minigame/MiniGameManager.h"
#include "minigame/MiniGameResults.h"
#include "minigame/MiniGameSlotGame.h"
#include "minigame/PopupMiniGachaGameReward.h"
#include "minigame/ServeStage.h"
#include "minigame/TimingRing.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/popup/ScreenFill.h"

namespace vyr {

namespace {

constexpr float Dim = 0.55f, FadeSeconds = 0.4f, Moment = 0.2f;
constexpr float ResultSeconds = 3.15f, BonusSeconds = 2.05f;  // the latter in a challenge

// How many different recorded flights there are.
int CloseUpCount(ServeFlight::BallResultType result) {
    using enum ServeFlight::BallResultType;
    switch (result) {
        case NormalHit: return 6;
        case MultiBounceHit: return 1;
        case BounceHit:
        case BounceMiss:
        case MultiBounceMiss: return 2;
        default: return 0;
    }
}

}  // namespace

Routine MiniGameManager::CoFade(float alpha, float seconds) {
    TweenAlpha(blindSprite->GetObject(), alpha, seconds);
    co_await CoWait(seconds);
}

// The ball stands still in the air while it is told how well it was struck.
Routine MiniGameManager::CoShowHit() {
    co_await CoFade(Dim, FadeSeconds);
    Pause(PauseReason::Show);
    hitResultObj->Show(_hitResult, _isChallenge);
    co_await CoWait(_isChallenge ? ResultSeconds + BonusSeconds : ResultSeconds);
    hitResultObj->Hide();
    ballFocusObj->Off();
    Resume(PauseReason::Show);
    co_await CoFade(0, Moment);
}

// Who missed it sees it come to rest first.
Routine MiniGameManager::CoShowMiss() {
    co_await Until(
        [this] { return !_flight.IsFlying() || _flight.State == ServeFlight::BallState::Dropped; });
    co_await CoFade(Dim, FadeSeconds);
    hitResultObj->Show(HitResultType::Miss, _isChallenge);
    co_await CoWait(_isChallenge ? ResultSeconds + BonusSeconds : ResultSeconds);
    hitResultObj->Hide();
    ballFocusObj->Off();
    co_await CoAwaitAnswer();
    stage->ShowFace(ServeStage::Feeling::Sad);
}

// Over to the other side of the net: a recorded flight, or the one that has begun.
Routine MiniGameManager::CoShowTarget() {
    if (_ballResult == BallResultType::Miss) {  // it falls at the server's feet
        co_await Until([this] { return !_flight.IsFlying(); });
        co_return;
    }
    Pause(PauseReason::Show);
    co_await CoFade(1, Moment);
    stage->ShowTargetView();
    playBtn->Off();
    int count = CloseUpCount(_ballResult);
    if (count > 0) _flight.State = ServeFlight::BallState::PlayingTimeline;
    Resume(PauseReason::Show);
    co_await CoFade(0, Moment);
    if (count > 0)
        co_await stage->CoPlayCloseUp(EnumName(_ballResult) + std::to_string(_flight.Next(1, count + 1)));
    else
        co_await Until([this] { return !_flight.IsFlying(); });
}

Routine MiniGameManager::CoShowResult() {
    using enum BallResultType;
    _unitState = UnitState::ShowResult;
    if (_hitResult == HitResultType::Miss) co_return;  // that has been told
    stage->ShowFace(_ballResult == NormalHit                               ? ServeStage::Feeling::Glad
                    : _ballResult > NormalHit && _ballResult <= BallingHit ? ServeStage::Feeling::Amazed
                                                                           : ServeStage::Feeling::Sad);
    co_await CoFade(Dim, 0.3f);
    ballResultObj->Show(_hitResult, _ballResult, _isChallenge);
    co_await CoWait(_isChallenge ? 4.7f : 3.0f);
}

// Behind the blind everything is put back.
Routine MiniGameManager::CoFinishCycle() {
    _unitState = UnitState::FinishCycle;
    ballResultObj->Hide();
    co_await CoFade(1, FadeSeconds);
    stage->ShowServeView();
    stage->WaitWithBall();
    _flight.State = ServeFlight::BallState::OnHand;
    playBtnSprite->SetName("minigame_start_button");
    playBtn->On();
    co_await CoFade(0, FadeSeconds);
}

Routine MiniGameManager::CoPlaySlots() {
    ballResultObj->Hide();
    co_await CoFade(1, FadeSeconds);
    playBtn->Off();
    slotGame->On();
    Panel& panel = *slotGame->GetComponent<Panel>();
    panel.SetAlpha(0);
    TweenAlpha(slotGame->GetObject(), 1, FadeSeconds);
    co_await CoWait(FadeSeconds);
    blindSprite->SetAlpha(0);
    co_await slotGame->CoPlay(_hitResult, _ballResult, _slotIndexArray);
}

// What was won is shown before the way back; who gave up has won nothing.
Routine MiniGameManager::CoFinishChallenge() {
    movingBlind->Show();
    co_await Seconds(MiniGameBlind::SlideSeconds);
    if (_rewards.empty()) {
        BackDetail();
        co_return;
    }
    int32_t stars = static_cast<int32_t>(HitResultType::Miss) - static_cast<int32_t>(_hitResult);
    PopupMiniGachaGameReward::Values values{.starCount = stars};
    for (const RewardGoodShowData& good : _rewards) values.rewards.push_back(good.Reward);
    PopupManager::Show<PopupMiniGachaGameReward>(values);
    movingBlind->Hide();
}

}  // namespace vyr
