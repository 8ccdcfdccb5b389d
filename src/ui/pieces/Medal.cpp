/*
 * Picks the disc's ground and tint by ranking; outside 1 to 3 it returns before touching the disc.
 */
#include "ui/pieces/Medal.h"

#include "engine/widgets/Sprite.h"

namespace vyr {

bool ShowMedal(engine::Sprite& disc, int32_t ranking) {
    constexpr const char* Grounds[] = {"kit/disc:sun", "kit/disc:steel", "kit/disc:sun"};
    constexpr engine::Color Bronze = engine::Color::Hex(0xE8A98A);
    if (ranking < 1 || ranking > 3) return false;
    disc.SetName(Grounds[ranking - 1]);
    // The third has the same ground as the first and differs by its tint alone.
    disc.SetColor(ranking == 3 ? Bronze : engine::Color());
    return true;
}

}  // namespace vyr
