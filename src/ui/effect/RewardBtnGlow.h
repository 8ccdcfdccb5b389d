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
    // The depth says how far in front of the sprite; there is one kind, 1. One that plays already goes on.
    static void PlayGlowEffect(Sprite& sprite, int depth, int32_t kind);
    static void HideGlowEffect(Sprite& sprite);
};

}  // namespace vyr
