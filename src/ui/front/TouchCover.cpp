#include "ui/front/TouchCover.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"

COMPONENT(vyr::TouchCover)

namespace vyr {

void TouchCover::OnWake() {
    constexpr float Everywhere = 10000;
    _touches->SetArea({0, 0}, {Everywhere, Everywhere});
    _touches->SetPassesDrag(false);
}

}  // namespace vyr
