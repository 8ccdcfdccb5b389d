/*
 * Moves two kinds of text with a unit: BattleDebugText for one second, BattleAddFanObj through the
 * stages of burst, rise, count, hold and fade. Both Play methods set texts and colors at once and
 * leave the motion to a routine that turns the object off at its end. BattleDebugText places
 * itself within its routine, while BattleAddFanObj follows the unit in OnLateStep, apart from its
 * timeline. So a pause halts the fan stages but not the following.
 */
#include "match/hud/BattleFloatingTexts.h"

#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/FanCoinInfo.h"
#include "engine/Clock.h"
#include "engine/Ease.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleDebugText)
COMPONENT(vyr::BattleAddFanObj)

namespace vyr {

// ---- Numbers of plays ----

void BattleDebugText::Play(BattleHudManager& manager, BattleUnit& unit, const std::string& text,
                           const std::string& iconName, Color color) {
    On();
    label->SetText(text);
    label->SetColor(color);
    typeSprite->SetName("Icon_" + iconName);
    StartRoutine(CoPlay(&manager, &unit));
}

Routine BattleDebugText::CoPlay(Ref<BattleHudManager> manager, Ref<BattleUnit> unit) {
    float start = Random::Between(40.0f, 60.0f), climb = Random::Between(160.0f, 200.0f);
    // Ends early once the unit is gone, since its head bone is read below.
    for (float time = 0; time < 1 && unit; time += Clock::RealDelta()) {
        // Fast at first, then slowing: with start 50 and climb 180, half a second already gives 50
        // + 180 * 0.875 = 207.5.
        float left = 1 - time, risen = start + climb * (1 - left * left * left);
        bool isCovering = manager->IsCoveringPlay(*unit, label->GetObject()->Position(), {110, 50});
        // Full from 0.2 to 0.75 seconds unless it covers play, which caps it at 0.2; at 0.9
        // seconds it is down to 0.4.
        float alpha = std::min({5 * time, isCovering ? 0.2f : 1.0f, 4 * left});  // it comes fast and goes slowly
        GetObject()->SetPosition(manager->GetTextPlace(unit->UnitAnimator()->GetBone("Bip001 Head")->Position(), risen, 1));
        for (Widget* part : std::initializer_list<Widget*>{label, typeSprite}) {
            glm::vec3 place = part->GetObject()->LocalPosition();
            part->GetObject()->SetLocalPosition({place.x, risen, 0});
            part->SetAlpha(alpha);
        }
        co_await NextFrame();
    }
    Off();
}

// ---- Fans ----

void BattleAddFanObj::Play(BattleHudManager& manager, BattleUnit& unit, const BattleAddFanCoinData& data,
                           Action arrived) {
    On();
    _manager = &manager;
    _unit = &unit;
    _isPause = false;
    float rate = static_cast<float>(InfoManager::FanCoinInfo().BattleFan.FeverModePercent) / 100;
    feverRateLabel->SetText("x" + FormatText("{0:0.0}", rate) + "UP");
    feverRateLabel->SetActive(data.IsFever);
    countLabel->SetColor(data.IsFever ? Color::Hex(0xFF8FF0) : Color());
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlay(data, std::move(arrived)));
}

void BattleAddFanObj::OnLateStep() {
    if (_unit) GetObject()->SetPosition(_manager->GetPlaceAbove(*_unit, 0.5f));
}

// Zero while paused, so the loops of CoPlay keep waiting for frames without their time moving on.
float BattleAddFanObj::GetStep() const { return _isPause ? 0 : Clock::RealDelta(); }

void BattleAddFanObj::PlayBurst(uint8_t addType) {
    for (const auto& [id, made] : _bursts) made->Hide();
    UIEffect effect = addType == 3   ? UIEffect::UIBattleFan
                      : addType == 2 ? UIEffect::UIBattleFanGreat
                                     : UIEffect::UIBattleFanGood;
    Ref<CommonEffect>& burst = _bursts.GetOrAdd(effect);
    CommonEffect::PlayAtInRealTime(burst, burstPlace->GetObject(), static_cast<int32_t>(effect));
}

// Both parameters are taken by value, because the routine outlives the call that started it and a
// reference could dangle.
Routine BattleAddFanObj::CoPlay(BattleAddFanCoinData data, Action arrived) {
    constexpr float delay = 0.25f, moveSeconds = 0.25f, countSeconds = 0.3f, hold = 0.1f, height = 105,
                    beatSeconds = 0.05f;
    auto show = [this](float count) { countLabel->SetText("💗 " + FormatText("{0:n0}", Truncate(count))); };
    countWidget->SetAlpha(0);
    show(0);
    PlayBurst(data.Data.AddType);
    for (float time = 0; time < delay; time += GetStep()) co_await NextFrame();
    for (float time = 0; time < moveSeconds; time += GetStep()) {
        countWidget->SetAlpha(time / moveSeconds);
        countWidget->GetObject()->SetLocalPosition({0, height * time / moveSeconds, 0});
        co_await NextFrame();
    }
    countWidget->SetAlpha(1);
    // Called once the number has risen and before it counts up. A new Play before this point stops
    // the routine, and the old callback is not run.
    if (arrived) arrived(data);
    for (float time = 0; time < countSeconds; time += GetStep()) {
        show(static_cast<float>(data.AddFan) * time / countSeconds);
        // A triangle wave: 0 at the start, 1 at 0.05 seconds, 0 again at 0.1, so the label swells
        // to 1.4 and back three times in 0.3 seconds.
        float beat = std::abs(std::remainder(time, 2 * beatSeconds)) / beatSeconds;
        countLabel->GetObject()->SetLocalScale({1 + 0.4f * beat, 1 + 0.4f * beat, 1});
        co_await NextFrame();
    }
    // The last frame can end in mid-beat and short of the sum, so scale and number are both set
    // exactly.
    countLabel->GetObject()->SetLocalScale({1, 1, 1});
    show(static_cast<float>(data.AddFan));
    for (float time = 0; time < hold; time += GetStep()) co_await NextFrame();
    for (float time = 0; time < moveSeconds; time += GetStep()) {
        countWidget->SetAlpha(1 - time / moveSeconds);
        co_await NextFrame();
    }
    Off();
}

}  // namespace vyr
