// The glow around a button behind which a reward waits.
#pragma once
#include <cstdint>

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class RewardBtnGlow {
  public:
    // The depth says how far in front of the sprite. One that plays already goes on.
    static void PlayGlowEffect(Sprite& sprite, int depth, int32_t effectId);
    static void HideGlowEffect(Sprite& sprite);
};

}  // namespace vyr
