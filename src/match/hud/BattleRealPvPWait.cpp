/*
 * Shows a notice while the other player is choosing, with a gauge of the time left. Wait sets the
 * text and runs the gauge but does not open the notice; Play does that. WaitForNextPlay opens it
 * by itself when nothing has come for a while. Hide ends all routines and the waiting state, and a
 * lock keeps every one of these from showing anything.
 */
#include "match/hud/BattleRealPvPWait.h"

#include "app/GameManager.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleSkillTurns.h"

COMPONENT(vyr::BattleRealPvPWait)

namespace vyr {

void BattleRealPvPWait::Init(BattleManager& manager, bool isOnlineMode) {
    _manager = &manager;
    _isLock = !isOnlineMode;
    Hide();
}

// Who watches has no opponent.
std::string BattleRealPvPWait::NameOf(uint32_t playerId) const {
    const auto& players = _manager->Players();
    auto player = std::ranges::find(players, playerId, &VyrBattlePlayerArg::Id);
    return player == players.end() ? "" : player->Name.OrEmpty();
}

void BattleRealPvPWait::Wait(WaitType type, uint32_t playerId, int32_t skillClassId) {
    if (_isLock) return;
    // A delayed notice still pending would otherwise write its own text over this one.
    _coNextPlay.Stop();
    _isWaiting = true;
    std::string name = NameOf(playerId);
    if (type == WaitType::UseSpecialSkill) {
        // At needs an existing skill, so this type has to come with a skillClassId; the others
        // leave it at 0.
        textLabel->SetText(
            LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitUseSpecial, name,
                                     GameTexts::GetSkillName(*InfoManager::SkillInfos().At(skillClassId))));
    } else if (type != WaitType::None) {
        textLabel->SetText(LanguageManager::GetText(type == WaitType::UseTarget
                                                        ? LanguageKey::RealPvPEnemySelectWaitUseTarget
                                                        : LanguageKey::RealPvPEnemySelectWait,
                                                    name));
    }
    _coWait.Stop();
    StartRoutine(_coWait, CoWait(name));
}

// The name is taken by value, because the routine runs on after Wait and its local string are
// gone.
Routine BattleRealPvPWait::CoWait(std::string name) {
    float whole = _manager->turns->CardSelectTime();
    // The gauge stands still during a pause. A time of 0 skips the loop, and with it the division,
    // and goes straight to the network text.
    for (float left = whole; left > 0; left -= _manager->IsPause ? 0 : Clock::RealDelta()) {
        progressBar->SetValue(left / whole);
        progressBar->SetColor(BattleSkillContainer::GetTimerGaugeColor(left / whole));
        co_await NextFrame();
    }
    textLabel->SetText(LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitNetwork, name));
}

void BattleRealPvPWait::WaitForNextPlay() {
    _coNextPlay.Stop();
    // While a choice is being waited for, the text and gauge of Wait stay; only Hide ends that
    // state.
    if (!_isLock && !_isWaiting) StartRoutine(_coNextPlay, CoWaitForNextPlay());
}

Routine BattleRealPvPWait::CoWaitForNextPlay() {
    constexpr float usual = 2;
    co_await RealSeconds(usual);
    const auto& players = _manager->Players();
    auto other = std::ranges::find_if(
        players, [](const VyrBattlePlayerArg& player) { return player.DbId != GameManager::MyPlayerId(); });
    // Asked after the two seconds, as a notice may have come up meanwhile.
    if (other == players.end() || _manager->HasNotice()) co_return;
    textLabel->SetText(
        LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitNetwork, other->Name.OrEmpty()));
    progressBar->SetValue(0);
    // Play adds its own delay of one second, so the notice is seen after about three.
    Play();
}

void BattleRealPvPWait::SetLock(bool isLock) {
    _isLock = isLock;
    if (isLock) Hide();
}

void BattleRealPvPWait::Play() {
    if (_isLock || _manager->skillContainer->IsPlaying()) return;
    obj->On();
    // What is left of an earlier opening would work against the new one, which starts again from a
    // width of 0.
    Tween::CancelAll(obj->GetObject());
    _coPlay.Stop();
    _coPlayIcon.Stop();
    StartRoutine(_coPlay, CoPlay());
    StartRoutine(_coPlayIcon, CoPlayIcon());
}

// Already on, but without width and alpha for the first second: if Hide comes within it, the
// player sees nothing.
Routine BattleRealPvPWait::CoPlay() {
    constexpr float delay = 1, seconds = 0.1f;
    obj->GetObject()->SetLocalScale({0, 1, 1});
    obj->SetAlpha(0);
    co_await RealSeconds(delay);
    TweenScaleX(obj->GetObject(), 1, seconds).RealTime();
    TweenValue(obj->GetObject(), 0, 1, seconds, [this](float alpha) { obj->SetAlpha(alpha); }).RealTime();
}

Routine BattleRealPvPWait::CoPlayIcon() {
    // Runs 0, 1, 2, 1, 2 and so on without an end; Play and Hide stop it.
    for (int picture = 0;; picture = picture == 1 ? 2 : 1) {
        iconSprite->SetName("rtpvp_mirel" + std::to_string(picture));
        co_await RealSeconds(0.1f);
    }
}

void BattleRealPvPWait::Hide() {
    _isWaiting = false;
    for (RoutineHandle* routine : {&_coWait, &_coPlay, &_coPlayIcon, &_coNextPlay}) routine->Stop();
    obj->Off();
}

}  // namespace vyr
