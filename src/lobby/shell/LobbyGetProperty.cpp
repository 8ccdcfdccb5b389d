/*
 * Lets icons fly from a gain to the bars and counts the bars up as they land. Show starts CoPlay,
 * which sends gold, ruby and experience through Count into PlayObj; that throws ten icons and
 * starts CoCount, which moves the number between first and last arrival. _playCount holds the
 * counts still running, and StopAll ends them together. The player already has the gain, so the
 * bars lag behind him and catch up. New levels are shown when experience has counted up, or by
 * OnStep once all is quiet.
 */
#include "lobby/shell/LobbyGetProperty.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/UIEffect.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyGetPropertyExp.h"
#include "lobby/shell/LobbyGetPropertyObj.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyPropertyBar.h"
#include "lobby/shell/LobbyScene.h"
#include "story/tutorial/TutoSceneManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/popups/PopupPlayerLevelUp.h"
#include "ui/ports/ShowPorts.h"

COMPONENT(vyr::LobbyGetProperty)

namespace vyr {

void LobbyGetProperty::OnWake() {
    playerExpShow->Hide();
    UpdateExp();
}
void LobbyGetProperty::OnDisable() { Hide(); }

void LobbyGetProperty::UpdateExp() { playerExpShow->SetExp(MyPlayer()->TotalExp); }

void LobbyGetProperty::Show(int32_t gold, int32_t ruby, int32_t playerExp) {
    // Read before StopAll, which sets the count to 0.
    bool isRunning = _playCount > 0;
    StopAll();
    if (isRunning) {  // from before this gain, not from where the last count was cut off
        // If the player now has 500 gold and 100 of it is this gain, the bar starts at 400.
        propertyBar->ChangeGold(MyPlayer()->Gold() - gold);
        propertyBar->ChangeRuby(MyPlayer()->Ruby() - ruby);
    }
    StartRoutine(_coPlay, CoPlay(gold, ruby, playerExp));
}

// A stopped count never reaches its ended function, so _playCount and the screen lock have to be
// put back here.
void LobbyGetProperty::StopAll() {
    _coPlay.Stop();
    for (RoutineHandle& count : _counts) count.Stop();
    _counts.clear();
    for (const Ref<LobbyGetPropertyObj>& icon : _objList) icon->Off();
    _playCount = 0;
    _levelUpLock.reset();
}

void LobbyGetProperty::Hide() {
    StopAll();
    if (_goldGetEffect) _goldGetEffect->Hide();
    if (_rubyGetEffect) _rubyGetEffect->Hide();
    playerExpShow->Hide();
}

Routine LobbyGetProperty::CoPlay(int32_t gold, int32_t ruby, int32_t playerExp) {
    co_await While([] { return GachaShowPort::Get().IsShow(); });
    if (gold > 0) FlyGold();
    if (ruby > 0) FlyRuby();
    // The bar is still out but behind the player, so an earlier count was stopped. It is finished
    // now, even if this gain brings no experience.
    bool isCutOff = playerExpShow->IsActive() && playerExpShow->Exp() != MyPlayer()->TotalExp;
    if (playerExp > 0 || isCutOff) {
        // Held until FlyExp has ended or StopAll is called, so the player can't wander off before
        // the level is shown.
        if (MyPlayer()->HasNewLevel()) _levelUpLock = std::make_unique<ScreenLock>();
        playerExpShow->SlideIn();
        // FlyExp reads where the bar stands, so SlideIn gets a frame first.
        co_await NextFrame();
        FlyExp();
    }
    SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCoinSpread);
}

// Levels that came in another way, or whose show was cut off, follow as soon as nothing else is going on.
void LobbyGetProperty::OnStep() {
    // The lock path in FlyExp shows the level itself; while a play or a count runs, this one keeps
    // out of its way.
    if (MyPlayer() && MyPlayer()->HasNewLevel() && !_coPlay.IsRunning() && _playCount == 0 && IsQuiet())
        PopupPlayerLevelUp::Show({});
}

// Without a current screen nothing counts as quiet.
bool LobbyGetProperty::IsQuiet() {
    LobbyScene* screen = LobbyManager::GetInstance()->GetCurrentLobbyScene();
    return screen && screen->IsTimelineEnd() && screen->IsFree() && TutoSceneManager::IsOver() &&
           !FrontUiManager::IsScreenLocked() && !GachaShowPort::Get().IsShow() &&
           !DialoguePort::Get().IsPlaying();
}

// ---- what flies ----

void LobbyGetProperty::FlyGold() {
    // The start is what the bar shows, not what the player had, so the number goes on without a
    // jump.
    Count(
        {.good = {GoodType::Property, int32_t(PropertyType::Gold), 0, 0},
         .to = propertyBar->goldSprite->GetObject()->Position(),
         .startValue = propertyBar->Gold(),
         .endValue = MyPlayer()->Gold(),
         .valueChanged = [this](int32_t value) { propertyBar->ChangeGold(value); },
         .arrived =
             [this] { PlayArrival(_goldGetEffect, UIEffect::UIGetPropertyGold, *propertyBar->goldSprite); }});
}

void LobbyGetProperty::FlyRuby() {
    Count(
        {.good = {GoodType::Property, int32_t(PropertyType::RubyCommon), 0, 0},
         .to = propertyBar->rubySprite->GetObject()->Position(),
         .startValue = propertyBar->Ruby(),
         .endValue = MyPlayer()->Ruby(),
         .valueChanged = [this](int32_t value) { propertyBar->ChangeRuby(value); },
         .arrived =
             [this] { PlayArrival(_rubyGetEffect, UIEffect::UIGetPropertyWing, *propertyBar->rubySprite); }});
}

void LobbyGetProperty::FlyExp() {
    int32_t startExp = playerExpShow->Exp();
    auto show = [this, startExp](int32_t exp) {
        playerExpShow->RefreshExp(exp);
        // The plus counts from where this flight began: from 1200, a value of 1250 shows 50.
        playerExpShow->ShowPlus(exp - startExp);
    };
    auto arrived = [this] {
        SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCollectCoin);
        playerExpShow->Flash();
    };
    auto ended = [this] {
        playerExpShow->SlideOutSoon();
        // Taking the lock out also releases it before the popup is shown. Without a lock there was
        // no new level at the start, and nothing pops up.
        if (std::exchange(_levelUpLock, nullptr)) PopupPlayerLevelUp::Show({});
    };
    Count({.good = {GoodType::PlayerValue, int32_t(PlayerValueType::AddExp), 0, 0},
           .to = playerExpShow->expProgress->GetObject()->Position(),
           .startValue = startExp,
           .endValue = MyPlayer()->TotalExp,
           .valueChanged = show,
           .arrived = arrived,
           .ended = ended});
}

// The effect is passed by reference, so the one made at the first arrival is kept in the member
// and played again for the other icons and later gains.
void LobbyGetProperty::PlayArrival(Ref<CommonEffect>& effect, UIEffect type, Sprite& target) {
    if (!effect) {
        effect = CommonEffect::Make(target.GetObject(), type);
        effect->SetQueueBeside(target);
    }
    effect->Play();
    SoundManager::PlaySfxSound(ExceptionSfxType::MinigameCollectCoin);
}

// A part of the show: a later one ends it.
void LobbyGetProperty::Count(Flight flight) {
    _playCount++;
    // The flight's own ended function is moved into the new one, which lowers the count first and
    // then calls it.
    flight.ended = [this, ended = std::move(flight.ended)] {
        _playCount--;
        if (ended) ended();
    };
    _counts.push_back(PlayObj(flight));
}

// Called from outside, it isn't in _counts or _playCount: StopAll switches off its icons but not
// its count, which the caller can stop by the returned handle.
RoutineHandle LobbyGetProperty::PlayObj(const Flight& flight) {
    constexpr int Icons = 10;
    // Both start at the far end, so the first icon sets them. With the default times arrivals lie
    // between 0.4 + 0.7 = 1.1 and 0.6 + 1.0 = 1.6 seconds.
    float first = randomTime1Max + randomTime2Max, last = 0;
    for (int i = 0; i < Icons; i++) {
        float scatter = Random::Between(randomTime1Min, randomTime1Max);
        float flightTime = Random::Between(randomTime2Min, randomTime2Max);
        first = std::min(first, scatter + flightTime);
        last = std::max(last, scatter + flightTime);
        GetPropertyObj().Show(flight.good, flight.from, flight.to, scatter, flightTime, flight.arrived);
    }
    return StartRoutine(CoCount(flight, first, last));
}

// Counts from the first arrival to the last.
Routine LobbyGetProperty::CoCount(Flight flight, float first, float last) {
    co_await Seconds(first);
    float gap = last - first;
    for (float time = 0; time < gap; time += Clock::Delta()) {
        // Reckoned in double, so a wide span can't overflow. From 100 to 200 with a gap of 0.4,
        // the value after 0.1 seconds is 125.
        auto gained = double(flight.endValue) - flight.startValue;
        flight.valueChanged(int32_t(flight.startValue + gained * double(time / gap)));
        co_await NextFrame();
    }
    // The loop stops short of the end, so the exact value is set here. With a gap of 0 the loop
    // doesn't run, and nothing is divided by it.
    flight.valueChanged(flight.endValue);
    if (flight.ended) flight.ended();
}

// Hands out an icon that is switched off, or makes a new one. The caller must show it before
// asking again, or it may get the same one.
LobbyGetPropertyObj& LobbyGetProperty::GetPropertyObj() {
    for (const Ref<LobbyGetPropertyObj>& icon : _objList) {
        if (!icon->IsActive()) return *icon;
    }
    _objList.push_back(MakeInstance(objPref.Get(), GetObject()));
    return *_objList.back();
}

}  // namespace vyr
