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
    static void PlayGlowEffect(Sprite& sprite, int depth, int32_t effectId);  // goes on when it plays already
    static void HideGlowEffect(Sprite& sprite);
};

}  // namespace vyr
