/*
 * Counts the time since Play and draws it as a ring that shrinks evenly, meets the circle when the
 * seconds are up and goes on inward until OnStep turns the widget off.
 */
#include "minigame/TimingRing.h"

#include <cmath>

#include "engine/Clock.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::TimingRing)

namespace vyr {

namespace {

constexpr float CircleRadius = 84, StartRadius = 270, LeastRadius = 30;

}  // namespace

void TimingRing::Play(float seconds, float perfectSeconds, float greatSeconds) {
    _time = 0;
    // Radius and Draw divide by this, so it must stay above zero.
    _seconds = std::max(seconds, 0.1f);
    _perfect = perfectSeconds;
    _great = greatSeconds;
    _isPaused = false;
    On();
}

float TimingRing::Radius() const {
    return CircleRadius + (StartRadius - CircleRadius) * (1 - _time / _seconds);
}

void TimingRing::OnStep() {
    if (!_isPaused) _time += Clock::Delta();
    if (Radius() < LeastRadius) Off();
}

void TimingRing::Draw(const Brush& brush) const {
    auto ring = [&](float middle, float width, Color color) {
        brush.To.Ring(brush.DrawOrder, brush.On, {0, 0}, middle + width / 2, width,
                      color.WithAlpha(color.a * brush.Tint.a));
    };
    constexpr Color closing = Color::Hex(0x5CE1F5);
    // Turns seconds into width: with Play(1.3f, 0.05f, 0.08f) the radius falls 186 / 1.3 = 143 a
    // second, so the great band is 2 * 143 * 0.08 = 23 wide, half for early strikes, half for late
    // ones.
    float speed = (StartRadius - CircleRadius) / _seconds;
    bool isPerfect = std::abs(SecondsLeft()) < _perfect;
    ring(CircleRadius, 2 * speed * _great + 8, palette::White);
    ring(CircleRadius, 2 * speed * _great, palette::Gain);
    ring(CircleRadius, 2 * speed * _perfect, Color::Hex(0xFFB21F));
    ring(Radius(), 18, palette::Night);
    ring(Radius(), 11, isPerfect ? palette::White : closing);
}

}  // namespace vyr
