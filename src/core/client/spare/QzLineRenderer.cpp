/*
 * Runs one routine that waits, stretches a line of two points from shooter to target over several
 * frames, and then destroys the object, hides the line or leaves it.
 */
#include "core/client/spare/QzLineRenderer.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/Clock.h"
#include "engine/world/Renderer.h"

COMPONENT(vyr::QzLineRenderer)

namespace vyr {

void QzLineRenderer::OnWake() {
    _line->IsInWorld = true;
    _line->SetEnabled(false);
    if (isAutoPlay) Play();
}

void QzLineRenderer::Play() { StartRoutine(Playing()); }

Routine QzLineRenderer::Playing() {
    if (delayTime > 0) co_await Seconds(delayTime);
    glm::vec3 start = shooter->Position(), end = target->Position();
    // A distance of 10 at speed 5 takes 10 * 10 / 5 = 20 seconds. At distance 0 the loop is
    // skipped.
    float time = glm::distance(start, end) * 10 / speed;
    _line->SetEnabled(true);
    _line->Points = {start, start};
    for (float elapsed = 0; elapsed < time;) {
        co_await NextFrame();
        elapsed += Clock::SmoothDelta();
        _line->Points[1] = glm::mix(start, end, std::min(elapsed / time, 1.0f));
    }
    // The line grew towards where the target stood at the start; now it ends where the target is.
    _line->Points[1] = target->Position();
    if (endWaitingTime > 0) co_await Seconds(endWaitingTime);
    if (isAutoDestroy)
        GetObject()->Destroy();
    else if (isHideWhenFinish)
        _line->SetEnabled(false);
}

}  // namespace vyr
