/*
 * Widens the view on narrow screens until 1848 units fit across, by raising half the height shown.
 */
#include "match/result/ResultCamera.h"

#include <algorithm>

#include "engine/draw/Screen.h"

COMPONENT(vyr::ResultCamera)

namespace vyr {

ResultCamera::ResultCamera() {
    constexpr float width = 1848;
    float ratio = float(Screen::Width()) / float(Screen::Height());
    Size = std::max(Size, width / ratio / 2);
}

}  // namespace vyr
