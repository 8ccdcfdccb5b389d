#include "match/hud/BattleRealPvPWait.h"

#include "core/common/Numbers.h"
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

void BattleRealPvPWait::Wait(int32_t skillClassId, WaitType type) {
    if (_isLock) return;
    _isWaiting = true;
    if (type == WaitType::UseSpecialSkill) {
        textLabel->SetText(FormatText(LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitUseSpecial),
                                      GameTexts::GetSkillName(*InfoManager::SkillInfos().At(skillClassId))));
    } else if (type != WaitType::None) {
        textLabel->SetText(LanguageManager::GetText(type == WaitType::UseTarget
                                                        ? LanguageKey::RealPvPEnemySelectWaitUseTarget
                                                        : LanguageKey::RealPvPEnemySelectWait));
    }
    _coWait.Stop();
    StartRoutine(_coWait, CoWait());
}

Routine BattleRealPvPWait::CoWait() {
    float whole = _manager->turns->CardSelectTime();
    for (float left = whole; left > 0; left -= _manager->IsPause ? 0 : Clock::RealDelta()) {
        progressBar->SetValue(left / whole);
        progressBar->SetColor(BattleSkillContainer::GetTimerGaugeColor(left / whole));
        co_await NextFrame();
    }
    textLabel->SetText(LanguageManager::GetText(LanguageKey::RealPvPEnemySelectWaitNetwork));
}

void BattleRealPvPWait::Play() {
    if (_isLock || _manager->skillContainer->IsPlaying()) return;
    obj->On();
    Tween::CancelAll(obj->GetObject());
    _coPlay.Stop();
    _coPlayIcon.Stop();
    StartRoutine(_coPlay, CoPlay());
    StartRoutine(_coPlayIcon, CoPlayIcon());
}

Routine BattleRealPvPWait::CoPlay() {
    constexpr float delay = 1, seconds = 0.1f;
    obj->GetObject()->SetLocalScale({0, 1, 1});
    obj->SetAlpha(0);
    co_await RealSeconds(delay);
    TweenScaleX(obj->GetObject(), 1, seconds).RealTime();
    TweenValue(obj->GetObject(), 0, 1, seconds, [this](float alpha) { obj->SetAlpha(alpha); }).RealTime();
}

Routine BattleRealPvPWait::CoPlayIcon() {
    for (int picture = 0;; picture = picture == 1 ? 2 : 1) {
        iconSprite->SetName("rtpvp_mirel" + std::to_string(picture));
        co_await RealSeconds(0.1f);
    }
}

void BattleRealPvPWait::Hide() {
    _isWaiting = false;
    for (RoutineHandle* routine : {&_coWait, &_coPlay, &_coPlayIcon}) routine->Stop();
    obj->Off();
}

}  // namespace vyr
