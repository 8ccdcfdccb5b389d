/*
 * Plays the slot machine after a challenge, with results that are fixed before it starts. CoPlay
 * works out the bonuses, lets the reels turn, shows the bonuses, raises the amounts and waits for
 * a touch. Each reel runs a routine of its own; a click only sets a flag that this routine reads,
 * and CoTurn goes on once every reel reports that it has finished. The player thus decides when a
 * reel stops, but not on what.
 */
#include "minigame/MiniGameSlotGame.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Timeline.h"
#include "minigame/MiniGameResults.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::MiniGameSlotGameObj)
COMPONENT(vyr::MiniGameSlotGame)

namespace vyr {

namespace {

// Both the reels and CoTurn wait this long, so that the looping sound sets in as the goods begin
// to change.
constexpr float OpeningSeconds = 2;  // then the reels begin to turn

const std::vector<RewardGoodFixed>& SlotGoods() { return InfoManager::MiniGachaGameInfo().SlotGoods; }

void PlayEffect(const Widget& place, UIEffect effect) {
    CommonEffect::Make(place.GetObject(), effect)->Play();
}

// Ends with whoever holds it.
class LoopingSound {
  public:
    explicit LoopingSound(ExceptionSfxType sound) : _playing(SoundManager::PlaySfxSound(sound, true)) {}
    ~LoopingSound() { SoundManager::StopSfx(_playing); }
    // A copy would stop the same sound a second time, and too early.
    LoopingSound(const LoopingSound&) = delete;

  private:
    int _playing;
};

}  // namespace

// ---- A reel ----

void MiniGameSlotGameObj::OnWake() {
    // Its details are not to be read while it turns.
    _icon = MakeIcon<CommonItemIcon>(
        iconObj->GetObject(), 0, 1.2f, [this] { return !_isFinished; }, false);
    ShowGood(0);
    stopButton->Off();
}

// What the server says of a table that is newer than this one may not be there.
void MiniGameSlotGameObj::ShowGood(size_t index) {
    if (SlotGoods().empty()) return;
    // An index beyond the table shows the first good: with 8 goods, 9 becomes 0. A negative one
    // turns into a huge size_t and ends up there too. The good is kept because SetFinalReward
    // counts up from its amount.
    _good = SlotGoods()[index < SlotGoods().size() ? index : 0];
    _icon->Set(_good);
    _icon->bgSprite->Off();
    _icon->SetCountText(FormatText("x{0:n0}", _good.Count));
}

void MiniGameSlotGameObj::Play(int finalIndex) {
    // Both flags are cleared before the routine starts, or CoTurn could take the reel for finished
    // from the last game.
    _isClicked = _isFinished = false;
    stopButton->On();
    stoppedObj->Off();
    StartRoutine(CoPlay(finalIndex));
}

Routine MiniGameSlotGameObj::CoPlay(int finalIndex) {
    constexpr float goodSeconds = 0.05f;
    co_await Seconds(OpeningSeconds);
    // The button works from the start, so a click during the opening skips this loop and the final
    // good appears as soon as the opening is over. Later clicks take effect at the next change,
    // within about 0.05 seconds.
    while (!_isClicked) {
        ShowGood(static_cast<size_t>(Random::Below(static_cast<int>(SlotGoods().size()))));
        co_await Seconds(goodSeconds);
    }
    ShowGood(static_cast<size_t>(finalIndex));
    PlayEffect(*cardObj, UIEffect::UIMiniGameSlotStopCard);
    // Set last, once the final good is in place: it lets CoTurn go on and opens the icon's
    // details.
    _isFinished = true;
}

void MiniGameSlotGameObj::ClickStop() {
    _isClicked = true;
    SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameBallHitTarget);
    stopButton->Off();
    stoppedObj->On();
    PlayEffect(*stoppedObj, UIEffect::UIMiniGameSlotButtonLight);
}

void MiniGameSlotGameObj::SetFinalReward(int32_t addPercent) {
    constexpr float seconds = 1;
    PlayEffect(*cardObj, UIEffect::UIMiniGameBonusBoxSlot);
    // The percentage comes on top of the amount: 50 with 30 percent becomes 65, and 10 with 25
    // percent becomes 12, as the fraction is dropped. The product is taken in 64 bits so that
    // large amounts don't overflow.
    int64_t final = int64_t(_good.Count) * (100 + addPercent) / 100;
    TweenValue(GetObject(), float(_good.Count), float(final), seconds, [this](float count) {
        _icon->SetCountText(FormatText("x{0:n0}", static_cast<int64_t>(count)));
    });
}

// ---- All of them ----

void MiniGameSlotGame::OnWake() {
    _timeline = UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::MiniGameSlot, GetObject());
}

// Counts for each reel how many show the same and keeps the highest: {3, 7, 3} gives 2, {1, 2, 3}
// gives 1. Below 2 there is no match, even if the table had a row for it.
const MiniGachaGameInfo::SlotGameData* MiniGameSlotGame::FindMatch(const Reels& reels) {
    int64_t most = 0;
    for (uint8_t reel : reels) most = std::max<int64_t>(most, std::ranges::count(reels, reel));
    const std::vector<Info::SlotGameData>& games = InfoManager::MiniGachaGameInfo().SlotGames;
    auto game = std::ranges::find_if(games, [most](const auto& row) { return row.MatchCount == most; });
    return most < 2 || game == games.end() ? nullptr : &*game;
}

Routine MiniGameSlotGame::CoPlay(Info::HitResultType hitResult, Info::BallResultType ballResult,
                                 Reels reels) {
    On();
    int32_t serveBonus = 0;
    if (const Info::HitResultData* hit = InfoManager::MiniGachaGameInfo().HitResults.Find(hitResult)) {
        const Info::BallResultData* ball = hit->GetBallResultData(ballResult);
        // Strike and ball add up, and the match is added later, not multiplied: 20 + 30 from the
        // serve and 40 from the reels raise an amount of 100 to 190.
        serveBonus = hit->AddBonusCountPercent + (ball ? ball->AddBonusCountPercent : 0);
    }
    const Info::SlotGameData* match = FindMatch(reels);
    int32_t matchBonus = match ? match->AddBonusCountPercent : 0;
    co_await CoTurn(reels);
    co_await CoShowBonus(serveBonus, match ? match->MatchCount : 0, matchBonus);
    if (serveBonus + matchBonus != 0) {
        int sound = SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameCountUp);
        for (MiniGameSlotGameObj& reel : slotGameObjs) reel.SetFinalReward(serveBonus + matchBonus);
        // As long as the reels take to count up in SetFinalReward; the sound has to cover it.
        co_await Seconds(1);
        SoundManager::StopSfx(sound);
        co_await Seconds(0.5f);
    }
    co_await CoWaitForTouch();
}

Routine MiniGameSlotGame::CoTurn(Reels reels) {
    if (_timeline) _timeline->Play();
    PlayEffect(*machineObj, UIEffect::UIMiniGameSlotParticle);
    SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameSlotStart);
    for (int i = 0; i < slotGameObjs.Count(); i++) slotGameObjs[i].Play(reels[static_cast<size_t>(i)]);
    co_await Seconds(OpeningSeconds);
    {
        // The braces end the sound right after the last reel, before the pause that follows.
        LoopingSound turning(ExceptionSfxType::MiniGameSlotLoop);
        // The reels may be stopped in any order: one that finished early is simply passed over
        // when its turn comes.
        for (MiniGameSlotGameObj& reel : slotGameObjs) co_await Until([&reel] { return reel.IsFinished(); });
    }
    co_await Seconds(1);
}

Routine MiniGameSlotGame::CoShowBonus(int32_t serveBonus, int32_t matchCount, int32_t matchBonus) {
    constexpr float fadeSeconds = 0.25f;
    infoObj->Off();
    resultBlind->On();
    if (matchCount > 1) {
        word->Show(matchCount > 2 ? UIEffect::UIMiniGameTripleText : UIEffect::UIMiniGameDouble);
        if (matchCount > 2) PlayEffect(*blindSprite, UIEffect::UIMiniGameTriple);
        co_await Seconds(1.5f);
    }
    bonusObj->On();
    bonusObj->SetAlpha(1);
    slotAddPercentLine->Hide();
    PlayEffect(*bonusObj, UIEffect::UIMiniGameReward);
    // Started rather than awaited, so that both lines run side by side. Without a match the second
    // handle stays empty and counts as done.
    RoutineHandle lines[] = {StartRoutine(winningRateLine->CoShow(serveBonus)), {}};
    if (matchCount > 1) {
        slotAddPercentLine->SetCaption(FormatText("×{0}", matchCount));
        lines[1] = StartRoutine(slotAddPercentLine->CoShow(matchBonus));
    }
    co_await Until([lines = std::to_array(lines)] { return !lines[0] && !lines[1]; });
    co_await Seconds(1.5f);
    PlayEffect(*bonusObj, UIEffect::UIMiniGameBonusBox);
    TweenAlpha(bonusObj->GetObject(), 0, fadeSeconds);
    co_await Seconds(fadeSeconds);
    bonusObj->Off();
    word->Hide();
    resultBlind->Off();
}

Routine MiniGameSlotGame::CoWaitForTouch() {
    constexpr float blink = 0.75f;
    // Cleared before the collider is switched on, so that only a touch from now on counts.
    _isTouched = false;
    touchCollider->On();
    touchLabel->On();
    touchLabel->SetText(LanguageManager::GetTypeText(LanguageType::EffectText,
                                                     static_cast<int32_t>(UIEffect::UILobbyGachaTouchText)));
    touchLabel->SetAlpha(0);
    TweenAlpha(touchLabel->GetObject(), 1, blink).ThereAndBack(Tween::Forever);
    co_await Until([this] { return _isTouched; });
    // The blinking has no end of its own.
    Tween::CancelAll(touchLabel->GetObject());
}

}  // namespace vyr
