/*
 * Draws the ground of a popup and, on waking, gives its touch box an area far larger than the
 * popup, so that touches beside it are caught as well.
 */
#include "engine/widgets/PopupGround.h"

#include "engine/input/TouchBox.h"
#include "engine/look/LookArtist.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::PopupGround)

namespace engine {

TouchBox& PopupGround::Touches() const { return *_touches; }

void PopupGround::OnWake() {
    constexpr float Everywhere = 100000;
    _touches->SetArea({0, 0}, {Everywhere, Everywhere});
    _touches->SetPassesDrag(false);
}

GroundTone PopupGround::Tone() const { return GroundTone::Dark; }
void PopupGround::Draw(const Brush& brush) const { DrawLook(brush, Area(), "kit/popup"); }

}  // namespace engine
