/*
 * Catches touches and drags in a huge box until _end is reached. That is infinity until OnFor
 * first sets it, so a plain On lasts until somebody calls Off.
 */
#include "ui/front/TouchCover.h"

#include "engine/Clock.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"

COMPONENT(vyr::TouchCover)

namespace vyr {

void TouchCover::OnWake() {
    constexpr float Everywhere = 10000;
    _touches->SetArea({0, 0}, {Everywhere, Everywhere});
    _touches->SetPassesDrag(false);
}

void TouchCover::OnFor(float seconds) {
    Off();  // what is switched on last lies on top
    _end = Clock::RealTime() + seconds;
    SetActive(seconds > 0);
}

void TouchCover::OnStep() {
    if (Clock::RealTime() >= _end) Off();
}

}  // namespace vyr
