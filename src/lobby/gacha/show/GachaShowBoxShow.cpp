/*
 * Plays a gear box that is thrown in, waits and bursts open. SetPackages resets the show and picks
 * the box by the best tier; CoPlayBoxThrow and then CoPlayBoxOpen note when each part began and
 * wait for it to play. Draw keeps no state of its own: it works out each picture from the time
 * since those two moments, so the routines and the drawing share only the start times and the
 * tier.
 */
#include "lobby/gacha/show/GachaShowBoxShow.h"

#include <algorithm>
#include <cmath>

#include "data/load/InfoManager.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/film/FilmScene.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "ui/SoundManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::GachaShowBoxShow)

namespace vyr {

constexpr int32_t ThrowSound = 4154, OpenSound = 4155;

void GachaShowBoxShow::Init(GachaShowManager* manager) {
    _manager = manager;
    Off();
}

void GachaShowBoxShow::SetPackages(const std::vector<RewardGoodFixed>& gachaList) {
    Off();
    _thrownAt = _openedAt = -1;
    _sets.Clear();
    // A tween still running from the last show would write its alpha over the 0 set next.
    Tween::CancelAll(blindSprite->GetObject());
    blindSprite->SetAlpha(0);
    // The floor of 1 gives a box even when no good is found as gear. Tiers 2, 4 and 3 give the box
    // of tier 4.
    _tier = 1;
    for (const RewardGoodFixed& good : gachaList) {
        const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(good.TypeValue);
        if (gear) _tier = std::max<int>(_tier, gear->Tier);
    }
}

Routine GachaShowBoxShow::CoPlayBoxThrow() {
    SoundManager::PlaySfxSound(ThrowSound);
    // Set before On, because Draw counts the throw from this moment.
    _thrownAt = Clock::Time();
    On();
    co_await Seconds(0.8f);
}

Routine GachaShowBoxShow::CoPlayBoxOpen() {
    SoundManager::PlaySfxSound(OpenSound);
    _openedAt = Clock::Time();
    // Delay and length make 0.95 seconds, so the blind is full just before the wait of 1 second
    // ends.
    TweenAlpha(blindSprite->GetObject(), 1, 0.5f).Delay(0.45f);
    co_await Seconds(1);
}

void GachaShowBoxShow::Draw(const Brush& brush) const {
    FilmBrush film(brush.To, brush.DrawOrder, GetObject()->WorldMatrix(), brush.Tint.a);
    FilmGrade grade = FilmGrade::OfTier(_tier);
    FigureLook nobody;
    FilmScene scene{film, _sets, {float(Clock::Time() - _thrownAt)}, 0, grade, nobody};
    scene.Arena(0);
    film.SoftRays({60, 0}, 1600, scene.At.Now * 9, FilmGold.WithAlpha(0.5f), 16);
    // Two clocks run from here on: one since the throw, and one since the opening that stays at -1
    // until the box opens, which holds back what starts at 0.
    FilmTime thrown{float(Clock::Time() - _thrownAt)},
        opened{_openedAt < 0 ? -1 : float(Clock::Time() - _openedAt)};
    film.Show("cracks", {.At = {60, -410}, .Size = 0.9f * thrown.Part(0.3f, 0.4f)});
    DrawBox(film, thrown, opened);
    float dust = thrown.Out(0.3f, 0.5f), alpha = 1 - thrown.Part(0.9f, 1.3f);
    for (float x : {-420.0f, 540.0f})
        film.Show("dust_1_tint", {.At = {x, -420}, .Size = 1.3f * dust, .Alpha = alpha});
    // A higher tier makes a richer show: tier 3 asks for 12 sparks here and 36 pieces of confetti
    // below, whose time runs at double speed.
    if (thrown.IsFrom(0.8f)) scene.Sparks(6 + 2 * _tier, {800, 440}, thrown.Now);
    if (opened.IsFrom(0)) scene.Confetti(_tier * 12, opened.Now * 2);
}

// It squashes when it lands, and hops as long as it waits.
void GachaShowBoxShow::DrawBox(const FilmBrush& film, FilmTime thrown, FilmTime opened) const {
    // The flight ends at 0.3 seconds, and the squash starts right there. With flat at 1 the box is
    // 1.12 times as wide and 0.88 times as high; it returns to 0 as the box settles.
    float flown = thrown.In(0, 0.3f), flat = thrown.Part(0.3f, 0.38f) - thrown.Back(0.38f, 0.6f);
    // A round lasts 1.2 seconds, with the hop in its first 0.25. Waiting begins at 1 second, so
    // the first hop starts at 1.2 and peaks at 1.325, 40 units up; the next one starts at 2.4.
    float round = std::fmod(thrown.Now, 1.2f);
    bool waits = thrown.IsFrom(1) && !opened.IsFrom(0);
    float hop = waits && round < 0.25f ? std::sin(round / 0.25f * 3.14159f) : 0;
    // One frame for all parts, so the body, light, lid and lock move, grow, turn and squash
    // together. The box starts at 0.34 of its size and turned by -70, and lands at full size and
    // upright.
    FilmBrush box = film.In({.At = glm::mix(glm::vec2(-480, 330), glm::vec2(60, -414 + 40 * hop), flown),
                             .Size = 0.34f + 0.66f * flown,
                             .Turn = -70 * (1 - flown) + 4 * hop,
                             .Stretch = {1 + 0.12f * flat, 1 - 0.12f * flat}});
    std::string name = "gear_" + std::to_string(_tier);
    float away = opened.Out(0, 0.4f);
    box.Show(name + "_body", {.Pivot = {0.5f, 0}});
    // Shown after the body and before the lid. Its alpha stays at 0 until the opening and then
    // rises within 0.1 seconds, while the lid and the lock take 0.4 to fly off.
    box.Show("gear_light_tint", {.At = {10, 360}, .Alpha = opened.Part(0, 0.1f), .Pivot = {0.5f, 0}},
             FilmGold);
    box.Show(name + "_lid", {.At = glm::mix(glm::vec2(6, 375), glm::vec2(700, 900), away),
                             .Turn = 130 * away,
                             .Pivot = {0.5f, 0}});
    box.Show(name + "_lock",
             {.At = glm::mix(glm::vec2(-48, 386), glm::vec2(-500, 700), away), .Turn = -200 * away});
}

}  // namespace vyr
