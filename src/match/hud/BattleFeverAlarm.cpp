/*
 * Shows the fans won and lights segments as fever nears, with effects for a newly lit segment and
 * for the fever itself. Init decides through _isOpen whether the player has this content; if not,
 * Show, Play and AddFan do nothing. AddFan counts up in a routine kept in _coPlay, which the next
 * AddFan or HideRefresh stops first, so that two counts don't write the label in turn.
 */
#include "match/hud/BattleFeverAlarm.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/UIEffect.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::BattleFeverAlarm)

namespace vyr {

void BattleFeverAlarm::Init(BattleType battleType) {
    _isOpen = MyPlayer()->IsOpenFanCoinContent(battleType);
    SetActive(_isOpen);
    ShowTotal(0);
    Stop();
    SetPercent(0);
}

void BattleFeverAlarm::Show() {
    if (_isOpen) On();
}

void BattleFeverAlarm::SetPercent(int32_t percent) {
    int32_t step = 100 / feverSprites.Count();
    for (int i = 0; i < feverSprites.Count(); i++) {
        // With five sprites a step is 20: at 45 percent the first two are lit, and the effect
        // plays just for those not lit at the last call.
        bool isLit = percent >= step * (i + 1), wasLit = i < _litCount;
        feverSprites[i].SetName(isLit ? "fever_on" : "fever_off");
        if (isLit && !wasLit && _isOpen) PlaySegment(i);
    }
    _litCount = percent / std::max(step, 1);
}

void BattleFeverAlarm::PlaySegment(int index) {
    Ref<CommonEffect>& effect = _segmentEffects.at(static_cast<size_t>(index));
    // Needs the segment effects to follow UIBattleFever_1 in order and without gaps.
    auto id = static_cast<UIEffect>(static_cast<int32_t>(UIEffect::UIBattleFever_1) + index);
    CommonEffect::PlayAtInRealTime(effect, feverSprites[index].GetObject(), static_cast<int32_t>(id));
}

void BattleFeverAlarm::Play() {
    if (!_isOpen) return;
    if (!_feverEffect) _feverEffect = CommonEffect::Make(GetObject(), UIEffect::UIBattleFever);
    if (!_feverEffect->IsPlaying()) _feverEffect->Play();
    totalFanLabel->SetColor(Color::Hex(0xFF8FF0));
}

void BattleFeverAlarm::Stop() {
    if (_feverEffect) _feverEffect->Hide();
    totalFanLabel->SetColor({});
}

void BattleFeverAlarm::ShowTotal(int32_t total) { totalFanLabel->SetText(FormatText("{0:n0}", total)); }

void BattleFeverAlarm::HideRefresh(int32_t totalFan) {
    _coPlay.Stop();
    _totalFan = totalFan;
    ShowTotal(totalFan);
}

void BattleFeverAlarm::AddFan(int32_t addFan) {
    if (!_isOpen) return;
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlayAddFan(addFan));
}

// It jumps once for each of the first three.
Routine BattleFeverAlarm::CoPlayAddFan(int32_t addFan) {
    constexpr float jumpSeconds = 0.1f;
    // Even an addFan of 0 gives one jump, so seconds is at least 0.1 and the division below
    // doesn't meet zero.
    int32_t before = _totalFan, jumps = std::clamp(addFan, 1, 3);
    float seconds = jumpSeconds * static_cast<float>(jumps);
    // Raised before the first wait, so if another AddFan cuts this routine off, the new count
    // starts from the full sum.
    _totalFan += addFan;
    Object* label = totalFanLabel->GetObject();
    Tween::CancelAll(label);
    label->SetLocalScale({1, 1, 1});
    TweenScale(label, {1.4f, 1.4f, 1}, jumpSeconds / 2).ThereAndBack(jumps).RealTime();
    for (float time = 0; time < seconds; time += Clock::RealDelta()) {
        ShowTotal(before + Truncate(static_cast<float>(addFan) * time / seconds));
        co_await NextFrame();
    }
    ShowTotal(_totalFan);
}

}  // namespace vyr
